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
#include "units/chosen_place.h"

static const Behaviour known("JoystickPlace", Behaviour::Adds<JoystickPlace>);

namespace {
constexpr ChosenPlace chosen{Puntos.settings.joypos, "joyposx", "joyposy"};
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
    if (saved.x > 1 || saved.y > 1) chosen.Choose(Canvas::FromScreen(saved));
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
    PutWhereFree(*joystick, chosen.MiddleOf(*joystick, start));
}

void JoystickPlace::ComeTo(Vec2 screen) {
    if (locked || joystick->Held()) return;
    chosen.Choose(Canvas::FromScreen(screen));
    thumbsUntil = 0;
}
