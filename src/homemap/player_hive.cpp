#include "homemap/move_player.h"
#include "platform/input/touch.h"
#include "platform/physics/physics_body.h"
#include "platform/stage/clock.h"
#include "platform/stage/object.h"
#include "state/puntos.h"
#include "units/body.h"
#include "units/steering.h"

// In the hive's maze the ant walks through physics, so that no wall is too thin for it, and as long as a finger holds.

namespace {
constexpr float ordinaryStep = 0.02f, fineStep = 0.01f;
constexpr float closeEnough = 0.25f;
}  // namespace

void MovePlayer::ReadHiveInput() {
    if (!steering->TakesInput()) return;
    if (Puntos.joystickmode) {
        crawling = steering->Stick() != Vec2{};
    } else {
        if (Touches::Held() && !Touches::OverInterface()) {
            hiveGoal = Steering::Finger();
            crawling = true;
        }
        if (Distance(owner.Position(), hiveGoal) <= closeEnough) crawling = false;
    }
    if (crawling) SetOff();
    body->Walk(crawling);
}

Vec2 MovePlayer::HiveDirection() const {
    return Puntos.joystickmode ? steering->Stick() : (hiveGoal - owner.Position()).Unit();
}

void MovePlayer::PhysicsStep() {
    const bool inHive = Where() == Place::Hive;
    Clock::physicsStep = inHive ? fineStep : ordinaryStep;
    if (!inHive || !crawling) return;
    const Vec2 way = HiveDirection() * (body->speed * Clock::physicsStep);
    if (way == Vec2{}) return;
    owner.Get<PhysicsBody>()->MoveTo(owner.Position() + way);
    owner.SetTurn(TurnOf(way));
}
