#include "platform/input/window_events.h"

#include <SDL2/SDL.h>

#include "platform/input/keyboard.h"
#include "platform/input/touch.h"
#include "platform/stage/stage.h"

Vec2 (*WindowEvents::toScreen)(float x, float y) = [](float x, float y) { return Vec2{x, -y}; };

namespace {

constexpr int mouse = -1;

Vec2 PlaceOf(int x, int y) { return WindowEvents::toScreen(static_cast<float>(x), static_cast<float>(y)); }

// SDL gives a finger's place as shares of the window's width and height.
Vec2 PlaceOf(const SDL_TouchFingerEvent& finger) {
    int width = 1, height = 1;
    if (SDL_Window* window = SDL_GetWindowFromID(finger.windowID)) SDL_GetWindowSize(window, &width, &height);
    return WindowEvents::toScreen(finger.x * static_cast<float>(width), finger.y * static_cast<float>(height));
}

void ReadFinger(const SDL_TouchFingerEvent& event) {
    const int id = static_cast<int>(event.fingerId & 0xffff);
    if (event.type == SDL_FINGERDOWN) Touches::Press(id, PlaceOf(event));
    if (event.type == SDL_FINGERMOTION) Touches::Move(id, PlaceOf(event));
    if (event.type == SDL_FINGERUP) Touches::Lift(id);
}

// Shortcuts such as Ctrl+C work with other alphabets too: there the key's place on the keyboard tells the Latin letter.
SDL_Keycode LatinKey(const SDL_Keysym& key) {
    const bool latin = key.sym < 0x80 || key.sym & SDLK_SCANCODE_MASK;
    const bool letter = key.scancode >= SDL_SCANCODE_A && key.scancode <= SDL_SCANCODE_Z;
    return latin || !letter ? key.sym : SDLK_a + (key.scancode - SDL_SCANCODE_A);
}

void ReadKey(const SDL_Keysym& key) {
    const bool control = key.mod & (KMOD_CTRL | KMOD_GUI);
    const auto type = [&](KeyPress::Meaning meaning) { Keyboard::Type({meaning, "", (key.mod & KMOD_SHIFT) != 0}); };
    switch (LatinKey(key)) {
        case SDLK_LEFT:
            return type(KeyPress::Left);
        case SDLK_RIGHT:
            return type(KeyPress::Right);
        case SDLK_UP:
            return type(KeyPress::Up);
        case SDLK_DOWN:
            return type(KeyPress::Down);
        case SDLK_HOME:
            return type(KeyPress::Home);
        case SDLK_END:
            return type(KeyPress::End);
        case SDLK_BACKSPACE:
            return type(KeyPress::Backspace);
        case SDLK_DELETE:
            return type(KeyPress::Delete);
        case SDLK_RETURN:
        case SDLK_KP_ENTER:
            return type(KeyPress::Enter);
        case SDLK_ESCAPE:
            return type(KeyPress::Escape);
        case SDLK_a:
            return control ? type(KeyPress::SelectAll) : void();
        case SDLK_c:
            return control ? type(KeyPress::Copy) : void();
        case SDLK_x:
            return control ? type(KeyPress::Cut) : void();
        case SDLK_v:
            return control ? type(KeyPress::Paste) : void();
        default:
            return;
    }
}

// Ctrl with a letter of another alphabet also arrives as typed text. Ctrl with Alt is AltGr, which does type.
bool MeantAsShortcut() {
    const int held = SDL_GetModState();
    return held & (KMOD_CTRL | KMOD_GUI) && !(held & (KMOD_ALT | KMOD_MODE));
}

// SDL doesn't notice that the mouse button is released while the window is minimised. It then takes the next press for
// the old one and only reports its release, which has to count as a whole click.
bool focused = true, heldAtLoss = false;

void ReadWindow(const SDL_WindowEvent& event) {
    const bool lost = event.event == SDL_WINDOWEVENT_FOCUS_LOST;
    if (!lost && event.event != SDL_WINDOWEVENT_FOCUS_GAINED) return;
    focused = !lost;
    if (lost) {
        heldAtLoss = std::ranges::count(Touches::All(), mouse, &Finger::id) > 0;
        Touches::Forget();
    }
    Stage::TellFocus(focused);
}

void ReadButton(const SDL_MouseButtonEvent& event) {
    if (event.which == SDL_TOUCH_MOUSEID || event.button != SDL_BUTTON_LEFT) return;
    const bool pressed = event.type == SDL_MOUSEBUTTONDOWN, missedPress = std::exchange(heldAtLoss, false) && focused;
    if (pressed || missedPress) Touches::Press(mouse, PlaceOf(event.x, event.y));
    if (!pressed) Touches::Lift(mouse);
}

void Read(const SDL_Event& event) {
    // SDL also reports each touch as a mouse event, which is ignored: the finger is enough.
    switch (event.type) {
        case SDL_MOUSEMOTION:
            if (event.motion.which != SDL_TOUCH_MOUSEID) Touches::Move(mouse, PlaceOf(event.motion.x, event.motion.y));
            break;
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
            ReadButton(event.button);
            break;
        case SDL_MOUSEWHEEL:
            Touches::Turn(event.wheel.preciseY);
            break;
        case SDL_FINGERDOWN:
        case SDL_FINGERMOTION:
        case SDL_FINGERUP:
            ReadFinger(event.tfinger);
            break;
        case SDL_TEXTINPUT:
            if (!MeantAsShortcut()) Keyboard::Type(event.text.text);
            break;
        case SDL_KEYDOWN:
            ReadKey(event.key.keysym);
            break;
        case SDL_WINDOWEVENT:
            ReadWindow(event.window);
            break;
        case SDL_QUIT:
            Stage::AskToQuit();
            break;
    }
}

}  // namespace

void WindowEvents::Read() {
    SDL_Event event;
    while (SDL_PollEvent(&event)) ::Read(event);
}
