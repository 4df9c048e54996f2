/*
 * Keeps the state of a drag: Move begins it and passes each movement on, Drop ends it, and
 * `amount` counts the drags under way across all widgets.
 */
#include "platform/widgets/drag.h"

#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "platform/widgets/widget.h"

Drag* Drag::Around(Object* object) {
    for (; object; object = object->Parent()) {
        if (auto* drag = object->Get<Drag>()) return drag;
    }
    return nullptr;
}

bool Drag::Possible() const {
    const auto* widget = owner.Get<Widget>();
    return widget && widget->Pressable() && owner.InScene() && !underWay;
}

void Drag::Move(Vec2 movement) {
    if (!std::exchange(underWay, true)) ++amount;
    if (const auto handler = dragged.Kept()) Stage::Guard(*this, "a drag", [&] { handler(movement); });
}

void Drag::Drop() {
    // Cleared before the handler runs, so another Drop from within it does nothing.
    if (!std::exchange(underWay, false)) return;
    --amount;
    if (const auto handler = dropped.Kept()) Stage::Guard(*this, "a drop", handler);
}
