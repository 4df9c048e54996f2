#include "platform/input/keyboard.h"

#include <SDL2/SDL.h>
#include <gtest/gtest.h>

#include "platform/input/window_events.h"

namespace {

// With a Cyrillic layout, Ctrl+C arrives as a press of the key "с", and once more as the typed text "с".
TEST(KeyboardTest, CopiesWithOtherAlphabets) {
    SDL_InitSubSystem(SDL_INIT_EVENTS);
    SDL_SetModState(KMOD_LCTRL);
    SDL_Event key{.type = SDL_KEYDOWN}, text{.type = SDL_TEXTINPUT};
    key.key.keysym = {.scancode = SDL_SCANCODE_C, .sym = 0x441, .mod = KMOD_LCTRL};
    SDL_strlcpy(text.text.text, "с", sizeof text.text.text);
    SDL_PushEvent(&key);
    SDL_PushEvent(&text);
    WindowEvents::Read();
    Keyboard::Advance();
    ASSERT_EQ(Keyboard::Typed().size(), 1u);
    EXPECT_EQ(Keyboard::Typed()[0].meaning, KeyPress::Copy);
    SDL_SetModState(KMOD_NONE);
    Keyboard::Advance();
    SDL_QuitSubSystem(SDL_INIT_EVENTS);
}

}  // namespace
