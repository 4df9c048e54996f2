/*
 * Collects key presses in one list while the frame reads another; Advance swaps them, so what
 * Typed answers stays the same in between. Calls to SDL are skipped while its video part isn't
 * running.
 */
#include "platform/input/keyboard.h"

#include <utility>

#include <SDL2/SDL.h>

namespace {
std::vector<KeyPress> typed, coming;
}  // namespace

const std::vector<KeyPress>& Keyboard::Typed() { return typed; }
void Keyboard::Type(KeyPress key) { coming.push_back(std::move(key)); }
void Keyboard::Advance() { typed = std::exchange(coming, {}); }

void Keyboard::Open() {
    if (SDL_WasInit(SDL_INIT_VIDEO)) SDL_StartTextInput();
}
void Keyboard::Close() {
    if (SDL_WasInit(SDL_INIT_VIDEO)) SDL_StopTextInput();
}

std::string Keyboard::Clipboard() {
    char* text = SDL_WasInit(SDL_INIT_VIDEO) ? SDL_GetClipboardText() : nullptr;
    const std::string copy = text ? text : "";
    // SDL allocates the text, so it is freed here once copied.
    SDL_free(text);
    return copy;
}
void Keyboard::SetClipboard(const std::string& text) {
    if (SDL_WasInit(SDL_INIT_VIDEO)) SDL_SetClipboardText(text.c_str());
}
