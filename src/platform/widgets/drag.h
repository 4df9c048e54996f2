#pragma once

#include "platform/stage/component.h"
#include "platform/widgets/callback.h"

/// Lets a widget be dragged: `drags="yes"`.
///
/// The drag begins once a finger that came down on the widget, or on something in it, has moved 10 points. A button or
/// list that had the finger then loses it; but in a list with more entries than fit, a steep pull up or down scrolls
/// the list instead. Until it is dropped, the widget lies over everything else and is not clipped by its list. It does
/// not move by itself: `dragged` has to move it. A widget that is not pressable cannot be dragged.
///
///     drag.dragged = [&](Vec2 movement) { card.SetLocalPosition(card.LocalPosition() + movement); };
///     drag.dropped = [&] { card.SetLocalPosition({}); };
///
/// A list puts its entries into place in every frame, so an entry itself cannot be dragged out of it: make a widget
/// inside the entry draggable.
class Drag : public Component {
public:
    /// In points of the canvas, since the last call.
    Callback<void(Vec2 movement)> dragged;
    /// Once for each drag, also when the finger was lost or the widget left the scene under it.
    Callback<void()> dropped;

    Drag() = default;
    Drag(const Drag& other) : Component(other) {}

    /// The Drag of the object or its nearest parent that has one, or null.
    static Drag* Around(Object* object);
    /// Whether a finger can begin a drag now.
    bool Possible() const;
    bool UnderWay() const { return underWay; }
    /// Whether any widget is being dragged.
    static bool AnyUnderWay() { return amount > 0; }

    // --- The finger ---
    void Move(Vec2 movement);
    void Drop();

    void Disabled() override { Drop(); }

private:
    bool underWay = false;
    inline static int amount = 0;
};
