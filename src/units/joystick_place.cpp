#include "units/joystick_place.h"

#include "platform/picture/canvas.h"
#include "platform/services/device.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/widgets/button.h"
#include "platform/widgets/image.h"
#include "platform/widgets/joystick.h"
#include "platform/widgets/on_screen.h"
#include "state/home_map.h"
#include "state/settings.h"

static const Behaviour known("JoystickPlace", Behaviour::Adds<JoystickPlace>);

namespace {
Area Screen() { return {{}, Canvas::Size()}; }
}  // namespace

void JoystickPlace::Created() {
    joystick = owner.Need<Joystick>("");
    lock = owner.Need<Button>("joy");
    lock->pressed = [this] {
        Lock(!locked);
        Settings::Set("joylocked", locked ? 1 : 0);
    };
    Lock(Settings::Whole("joylocked") == 1);
    start = owner.LocalPosition();
    // Earlier versions saved pixels. They become shares once, as they would mean another place in each window.
    const Vec2 saved = Puntos.settings.joypos;
    if (saved.x > 1 || saved.y > 1) Choose(saved);
}

void JoystickPlace::Lock(bool closed) {
    locked = closed;
    lock->Icon().Show(locked ? "icon/locked" : "icon/unlocked");
}

/// A thumb that steers is lifted now and then. Meanwhile the joystick stays, or the thumb would come down on a button.
void JoystickPlace::Frame() {
    constexpr double lifted = 0.4;
    if (joystick->Held()) thumbsUntil = Clock::Real() + lifted;
    if (Clock::Real() < thumbsUntil || Puntos.map.menuopen) return;
    const Vec2 share = Puntos.settings.joypos;
    const bool chosen = Puntos.settings.joystickmoved && Area{{0.5f, 0.5f}, {1, 1}}.Has(share);
    PutWhereFree(*joystick, chosen ? Screen().At(share) : joystick->Place().middle + start - owner.LocalPosition());
}

void JoystickPlace::ComeTo(Vec2 screen) {
    if (locked || joystick->Held()) return;
    Choose(screen);
    thumbsUntil = 0;
}

void JoystickPlace::Choose(Vec2 screen) {
    const Vec2 share = Screen().ShareOf(Canvas::FromScreen(screen));
    Puntos.settings.joypos = {std::clamp(share.x, 0.0f, 1.0f), std::clamp(share.y, 0.0f, 1.0f)};
    Puntos.settings.joystickmoved = true;
    Settings::Set("joyposx", Puntos.settings.joypos.x);
    Settings::Set("joyposy", Puntos.settings.joypos.y);
}
