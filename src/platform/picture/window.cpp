#include "platform/picture/window.h"

#include <malloc.h>
#include <stdexcept>

#include <SDL2/SDL.h>
#include <SDL2/SDL_image.h>

#include "platform/picture/gl.h"
#include "platform/picture/map_drawing.h"
#include "platform/picture/painter.h"
#include "platform/picture/textures.h"
#include "platform/stage/stage.h"

namespace {

SDL_Window* window = nullptr;
SDL_GLContext context = nullptr;

[[noreturn]] void Refuse(const std::string& what) {
    const std::string reason = SDL_GetError();
    Window::Close();
    throw std::runtime_error(what + ": " + reason);
}

void AskForContext() {
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 2);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 1);
    SDL_GL_SetAttribute(SDL_GL_DOUBLEBUFFER, 1);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);
}

/// Whether the screen has room for a window so many times as large, with its title bar.
bool HasRoom(const Window::Settings& settings, int times) {
    constexpr int titleBar = 40;
    SDL_Rect room;
    if (SDL_GetDisplayUsableBounds(0, &room) != 0) return times == 1;
    return room.w >= times * settings.width && room.h >= times * (settings.height + titleBar);
}

}  // namespace

void Window::Open(const Settings& settings) {
    Close();
#ifdef M_MMAP_THRESHOLD
    // Pages of pictures come and go. Only with a fixed threshold does malloc give their memory back to the system.
    mallopt(M_MMAP_THRESHOLD, 1 << 17);
#endif
    if (!settings.visible) SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "offscreen", SDL_HINT_OVERRIDE);
    // Otherwise the machine would never sleep while the window is open, and KDE would draw its desktop without shadows.
    SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");
    SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0");
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) Refuse("No picture can be shown");
    AskForContext();
    uint32_t flags = SDL_WINDOW_OPENGL | SDL_WINDOW_ALLOW_HIGHDPI;
    int times = 1;
    if (settings.resizable) flags |= SDL_WINDOW_RESIZABLE;
    if (settings.resizable && settings.visible) {
        if (!HasRoom(settings, 1)) flags |= SDL_WINDOW_MAXIMIZED;  // or buttons at its lower edge couldn't be seen
        if (HasRoom(settings, 2)) times = 2;                       // or it would be tiny on a screen with many pixels
    }
    window = SDL_CreateWindow(settings.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED,
                              times * settings.width, times * settings.height, flags);
    if (!window) Refuse("No window can be opened");
    if (settings.resizable) SDL_SetWindowMinimumSize(window, 640, 360);  // below that nothing can be read
    context = SDL_GL_CreateContext(window);
    if (!context) Refuse("OpenGL is not to be had");
    gl.Load();
    IMG_Init(IMG_INIT_PNG | IMG_INIT_JPG);  // here, since pictures are read in several threads
    // Avoids tearing. The game's pace doesn't depend on it: screens differ, and some never wait.
    SDL_GL_SetSwapInterval(settings.visible ? 1 : 0);
    Stage::hooks.draw = [] {
        if (!(SDL_GetWindowFlags(window) & (SDL_WINDOW_MINIMIZED | SDL_WINDOW_HIDDEN))) MapDrawing::DrawFrame();
    };
    Stage::hooks.sceneEnded = &Textures::LeaveScene;
}

void Window::Close() {
    if (context) {
        Textures::Forget();
        MapDrawing::ThePainter().Forget();
        SDL_GL_DeleteContext(std::exchange(context, nullptr));
        Stage::hooks.draw = Stage::hooks.sceneEnded = nullptr;
    }
    if (window) SDL_DestroyWindow(std::exchange(window, nullptr));
    if (SDL_WasInit(SDL_INIT_VIDEO)) SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

void Window::Hide() {
    if (window) SDL_HideWindow(window);
}

bool Window::IsOpen() { return context != nullptr; }

bool Window::HasDisplay() {
    const bool before = SDL_WasInit(SDL_INIT_VIDEO);
    if (!before && SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) return false;
    const std::string_view driver = SDL_GetCurrentVideoDriver();
    if (!before) SDL_QuitSubSystem(SDL_INIT_VIDEO);
    return driver != "offscreen" && driver != "dummy";
}

Vec2 Window::Size() {
    if (!window) return {1280, 720};
    int width, height;
    SDL_GL_GetDrawableSize(window, &width, &height);
    return {static_cast<float>(width), static_cast<float>(height)};
}

Vec2 Window::FromPointer(float x, float y) {
    int width = 1280, height = 720;
    if (window) SDL_GetWindowSize(window, &width, &height);
    const Vec2 size = Size();
    return {x * size.x / static_cast<float>(width), size.y - y * size.y / static_cast<float>(height)};
}

void Window::Present() {
    SDL_GL_SwapWindow(window);
    if (!HasDisplay()) gl.Finish();  // without a screen nothing waits for the frames, and they would pile up in memory
}

void Window::SaveScreenshot(const std::string& file) {
    if (!window) throw std::runtime_error("There is no window to take a picture of.");
    // The last frame may have been lost when it was shown: draw it again, and read it without showing it.
    MapDrawing::DrawFrame(false);
    const int width = Round(Size().x), height = Round(Size().y);
    std::vector<uint8_t> rows(static_cast<size_t>(4 * width * height));
    gl.PixelStorei(GL_PACK_ALIGNMENT, 1);
    gl.ReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, rows.data());
    const auto stride = static_cast<size_t>(4 * width);
    for (size_t low = 0, high = static_cast<size_t>(height) - 1; low < high; ++low, --high) {
        std::swap_ranges(&rows[low * stride], &rows[low * stride] + stride, &rows[high * stride]);
    }
    for (size_t i = 3; i < rows.size(); i += 4) rows[i] = 255;
    SDL_Surface* picture =
        SDL_CreateRGBSurfaceWithFormatFrom(rows.data(), width, height, 32, 4 * width, SDL_PIXELFORMAT_RGBA32);
    const bool saved = picture && IMG_SavePNG(picture, file.c_str()) == 0;
    SDL_FreeSurface(picture);
    if (!saved) throw std::runtime_error("The picture could not be written: " + file);
}
