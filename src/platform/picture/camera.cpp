#include "platform/picture/camera.h"

#include "platform/picture/window.h"
#include "platform/stage/layout.h"

Area Camera::View() const {
    const Vec2 window = Window::Size();
    return {owner.Position(), {2 * size * window.x / window.y, 2 * size}};
}

Vec2 Camera::ToViewport(Vec2 map) const { return View().ShareOf(map); }
Vec2 Camera::FromViewport(Vec2 viewport) const { return View().At(viewport); }

Vec2 Camera::ToScreen(Vec2 map) const { return ToViewport(map) * Window::Size(); }
Vec2 Camera::FromScreen(Vec2 screen) const {
    const Vec2 window = Window::Size();
    return FromViewport(Area{window / 2, window}.ShareOf(screen));
}
