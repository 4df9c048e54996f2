#pragma once

#include "platform/stage/component.h"
#include "platform/widgets/callback.h"

/// Lets a widget be dragged: `drags="yes"`.
///
/// Once a finger that came down on it, or on something in it, has moved 10 points, the drag begins, and a button or a
/// list that had the finger loses it; but a list with more than fits is scrolled by who pulls steeply up or down. Until
/// it is dropped the widget lies over everything else and is not clipped by its list. It stays where it is unless its
/// owner moves it. One that is not pressable cannot be dragged.
///
///     drag.dragged = [&](Vec2 movement) { card.SetLocalPosition(card.LocalPosition() + movement); };
///     drag.dropped = [&] { card.SetLocalPosition({}); };
///
/// A list puts its entries into place in every frame: what is dragged out of one stands in an entry, and is none
/// itself.
class Drag : public Component {
public:
    /// In points of the canvas, since the last call.
    Callback<void(Vec2 movement)> dragged;
    /// Once for each drag, also when the finger was lost or the widget left the scene under it.
    Callback<void()> dropped;

    Drag() = default;
    Drag(const Drag& other) : Component(other) {}

    /// The one that a finger on this object would take along, or null.
    static Drag* Around(Object* object);
    /// A finger may begin one now.
    bool Possible() const;
    bool UnderWay() const { return underWay; }
    /// Of any widget.
    static bool AnyUnderWay() { return amount > 0; }

    // --- The finger ---
    void Move(Vec2 movement);
    void Drop();

    void Disabled() override { Drop(); }

private:
    bool underWay = false;
    inline static int amount = 0;
};
