#include "homemap/move_player.h"
#include "homemap/selection.h"
#include "platform/input/touch.h"
#include "platform/physics/collider.h"
#include "platform/physics/physics.h"
#include "platform/physics/physics_body.h"
#include "platform/picture/camera.h"
#include "platform/stage/clock.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "platform/widgets/joystick.h"
#include "state/puntos.h"

// Fingers and joystick. On the map the ant walks by writing its place; in the hive's maze through physics, so that no
// wall is too thin for it.

namespace {

constexpr float ordinaryStep = 0.02f, fineStep = 0.01f;

Joystick* Stick() {
    static Ref<Joystick> stick;
    if (!stick) {
        if (Object* object = Stage::Find("joystick")) stick = object->Get<Joystick>();
    }
    return stick.Get();
}

Vec2 StickDirection() {
    const Joystick* stick = Stick();
    return stick ? stick->Direction() : Vec2{};
}

Vec2 MapPlaceOfFinger() { return Camera::The()->FromScreen(Touches::Place()); }

}  // namespace

bool MovePlayer::TakesInput() const {
    return !dungentryopen && !Puntos.menuopen && !dead && !fighting && ant->Active();
}

void MovePlayer::ReadInput() {
    if (!TakesInput() || !Camera::The()) return;
    if (insidebeehive) return ReadHiveInput();
    if (Puntos.joystickmode) SteerByJoystick();
    if (Touches::OverInterface()) return;
    if (Touches::Pressed()) {
        TapMap();
    } else if (!Puntos.joystickmode && Touches::Count() == 1 && Touches::Moved() != Vec2{}) {
        DragMap();
    }
}

void MovePlayer::SteerByJoystick() {
    const Vec2 direction = StickDirection();
    if (direction == Vec2{}) {
        if (!pickingup && !gathering) Walk(false);
        return;
    }
    CancelGathering();
    gathering = moving = false;
    if (!carrying && !armymode) pickingup = false;
    if (Clock::Frame() > 0) Step(direction * (speed * Clock::Frame()));
    targetPosition = owner.Position();
}

void MovePlayer::TapMap() {
    const Vec2 point = MapPlaceOfFinger();
    const Collider* hit = Physics::At(point);
    if (!hit) return;
    const bool walkable = Selection::Walks(hit->owner.Tag());
    if (Puntos.joystickmode) {
        MoveStickToFinger();
        if (walkable && (pickingup || gathering)) targetPosition = point;
    } else if (walkable) {
        HideMarker();  // so that it appears anew
        WalkTo(point);
    }
}

void MovePlayer::MoveStickToFinger() {
    Joystick* stick = Stick();
    if (!stick) return;
    stick->MoveTo(Touches::Place());
    Puntos.joypos = stick->ScreenPlace();
    Puntos.joystickmoved = true;
}

void MovePlayer::DragMap() {
    const Vec2 point = MapPlaceOfFinger();
    const Collider* hit = Physics::At(point);
    if (hit && Selection::Walks(hit->owner.Tag())) WalkTo(point);
}

void MovePlayer::WalkTo(Vec2 point) {
    CancelGathering();
    gathering = pickingup = false;
    targetPosition = point;
    moving = true;
    clicker->SetPosition(point);
    clicker->SetActive(true);
}

// --- In the hive ---

void MovePlayer::ReadHiveInput() {
    if (Puntos.joystickmode) {
        moving = StickDirection() != Vec2{};
        if (moving && !carrying && !armymode) pickingup = false;
    } else {
        if (Touches::Held() && !Touches::OverInterface()) {
            targetPosition = MapPlaceOfFinger();
            moving = true;
        }
        if (moving && Distance(owner.Position(), targetPosition) <= 0.25f) moving = false;
    }
    if (moving && gathernow) CancelGathering();
    Walk(moving);
}

Vec2 MovePlayer::HiveDirection() const {
    return Puntos.joystickmode ? StickDirection() : (targetPosition - owner.Position()).Unit();
}

void MovePlayer::PhysicsStep() {
    Clock::physicsStep = insidebeehive ? fineStep : ordinaryStep;
    if (!insidebeehive || !moving) return;
    const Vec2 way = HiveDirection() * (speed * Clock::physicsStep);
    if (way == Vec2{}) return;
    owner.Get<PhysicsBody>()->MoveTo(owner.Position() + way);
    owner.SetTurn(TurnOf(way));
}
