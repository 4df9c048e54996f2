#pragma once

#include <functional>

#include "platform/stage/ref.h"
#include "platform/stage/vec.h"

class Object;

/// A change of one property over time. It dies with its target, not with routines, and goes on while the target is
/// hidden. A new tween of the same property replaces the old one, whose completion is then never called.
///
///     Tweens::Move(panel, {0, 0}, 0.3f).Curve(Ease::Back).Then([this] { Shown(); });
enum class Ease : unsigned char { Linear, In, Out, InOut, Back, PingPong };

class Tween {
public:
    Tween& Curve(Ease ease);
    Tween& Delay(float seconds);
    /// On the real clock instead of game time.
    Tween& RealTime();
    /// Runs at the end, also when the duration is 0 or the target was hidden meanwhile.
    Tween& Then(std::function<void()> done);

private:
    friend class Tweens;
    unsigned long id = 0;
};

class Tweens {
public:
    /// In world coordinates.
    static Tween Move(Object& target, Vec2 to, float seconds);
    static Tween MoveLocal(Object& target, Vec2 to, float seconds);
    static Tween MoveLocalX(Object& target, float to, float seconds);
    static Tween MoveLocalY(Object& target, float to, float seconds);
    /// Over the shorter way.
    static Tween TurnTo(Object& target, float degrees, float seconds);
    static Tween Scale(Object& target, Vec2 to, float seconds);
    /// Any number: `step` is called with each value, the last time exactly with `to`. `property` tells tweens of one
    /// target apart (one of the same name replaces the other); fades of pictures and widgets are built on this.
    static Tween Value(Living& target, const char* property, float from, float to, float seconds,
                       std::function<void(float)> step);
    static void CancelAll(const Living& target);

    /// Driven by the stage, once a frame.
    static void Run();
    static void Clear();
};
