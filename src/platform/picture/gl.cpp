/*
 * Fills `gl` with the driver's functions, one for each name in GL_FUNCTIONS. Until Load has run
 * they are null; a missing one throws.
 */
#include "platform/picture/gl.h"

#include <stdexcept>

#include <SDL2/SDL_video.h>

GL gl;

void GL::Load() {
    const auto find = [](auto& function, const char* name) {
        function = reinterpret_cast<std::remove_reference_t<decltype(function)>>(SDL_GL_GetProcAddress(name));
        if (!function) throw std::runtime_error(std::string("The graphics driver lacks ") + name + ".");
    };
#define GL_FIND(name) find(name, "gl" #name);
    GL_FUNCTIONS(GL_FIND)
#undef GL_FIND
}
