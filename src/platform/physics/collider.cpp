/*
 * Passes changes of a collider's state on to PhysicsWorld, and skips those that change nothing.
 */
#include "platform/physics/collider.h"

#include "platform/physics/contacts.h"
#include "platform/physics/world.h"

// Only the settings are copied: id, body, fixtures and seat start empty, so the copy never shares
// the original's place in the physics world.
Collider::Collider(const Collider& original)
    : Component(original),
      findable(original.findable),
      shape(original.shape),
      trigger(original.trigger),
      on(original.on) {}

Collider::~Collider() { Contacts::Forget(*this); }

void Collider::SetOn(bool now) {
    if (on == now) return;
    on = now;
    PhysicsWorld::Lift(*this, true);
}

void Collider::SetShape(Shape now) {
    if (shape == now) return;
    shape = std::move(now);
    PhysicsWorld::Lift(*this, false);
}

void Collider::Enabled() { PhysicsWorld::Enter(*this); }
void Collider::Disabled() { PhysicsWorld::Leave(*this); }
