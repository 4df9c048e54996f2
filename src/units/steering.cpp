#include "units/steering.h"

#include "platform/input/touch.h"
#include "platform/physics/collider.h"
#include "platform/physics/physics.h"
#include "platform/picture/camera.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "platform/widgets/joystick.h"
#include "state/home_map.h"
#include "state/settings.h"
#include "units/body.h"
#include "units/fighter.h"
#include "units/joystick_place.h"
#include "units/landmarks.h"
#include "units/portals.h"
#include "units/walls.h"

static const Behaviour known("Steering", Behaviour::Adds<Steering>);

namespace {

constexpr float reach = 0.45f;        // slightly more than the radius of the ant's collider: walls never push it
constexpr float stride = 0.3f;        // longest step: after a long frame, the ant must not jump over a wall
constexpr float turnsWithin = 0.05f;  // seconds: at once would look like a jump

}  // namespace

void Steering::Created() {
    body = owner.Need<Body>("");
    body->players = true;
    fighter = owner.Get<Fighter>();
    marker = Stage::FindAlsoInactive("clicker");
    if (marker) marker->SetActive(false);
}

void Steering::Started() {
    if (Object* stick = Stage::FindAlsoInactive("joystick")) joystick = stick->Get<Joystick>();
    ShowJoystick();
}

void Steering::Frame() {
    if (Touches::Count() == 0 || Touches::Pressed()) onward = {};
    const bool walked = std::exchange(stepped, false);
    if (TakesInput()) ReadFinger();
    if (walking && !held) WalkOn();
    if (walked && !stepped) body->Walk(false);
}

// --- Fingers ---

bool Steering::TakesInput() const {
    return !held && !Puntos.map.menuopen && !(fighter && fighter->dead) && body->Shown() && Camera::The();
}

Vec2 Steering::Stick() const { return joystick ? joystick->Direction() : Vec2{}; }

Vec2 Steering::Finger() { return Camera::The()->FromScreen(Touches::Place()); }

void Steering::ReadFinger() {
    if (Puntos.settings.joystickmode) {
        if (const Vec2 direction = Stick(); direction != Vec2{}) FollowStick(direction);
    }
    if (Touches::OverInterface()) return;
    const bool drags = !Puntos.settings.joystickmode && Touches::Count() == 1 && Touches::Moved() != Vec2{};
    if (Touches::Pressed() || drags) Tap();
}

/// After a door, a finger that still points the old way is ignored: it would lead the ant straight out again.
bool Steering::TurnsBack(Vec2 way) {
    if (Dot(way, onward) < 0) return true;
    onward = {};
    return false;
}

void Steering::FollowStick(Vec2 direction) {
    if (TurnsBack(direction)) return;
    if (rules.setsOff) rules.setsOff();
    Stop();
    Step(direction * (body->speed * Clock::Frame()));
}

/// With the joystick, a tap moves the joystick there unless it is locked, and only changes the course of an ant that is
/// already walking to a place.
void Steering::Tap() {
    const Vec2 point = Finger();
    const Collider* under = Physics::At(point);
    if (!under) return;
    if (Touches::Pressed()) taken = false;
    if (rules.takes && rules.takes(under->owner, point)) taken = true;
    if (taken) return;
    const bool leads = !rules.leads || rules.leads(under->owner, point);
    if (!Puntos.settings.joystickmode) {
        if (leads) Lead(point);
        return;
    }
    if (joystick) joystick->owner.Get<JoystickPlace>()->ComeTo(Touches::Place());
    if (leads && walking) target = point;
}

void Steering::ShowJoystick() {
    if (joystick) joystick->owner.SetActive(Puntos.settings.joystickmode);
}

void Steering::Lead(Vec2 point) {
    if (TurnsBack(point - owner.Position())) return;
    if (rules.setsOff) rules.setsOff();
    WalkTo(point);
    Mark(point);
}

/// A tap's mark appears anew, that of a drag moves along.
void Steering::Mark(Vec2 point) {
    if (!marker) return;
    if (Touches::Pressed()) marker->SetActive(false);
    marker->SetPosition(point);
    marker->SetActive(true);
}

// --- Walking ---

void Steering::WalkTo(Vec2 place) {
    target = place;
    walking = true;
}

void Steering::Stop() {
    walking = false;
    if (marker) marker->SetActive(false);
}

void Steering::PutAt(Vec2 place) {
    owner.SetPosition(place);
    onward = {};
    Stop();
}

/// It slips past a corner, and stops where a wall stands in its way.
void Steering::WalkOn() {
    const Vec2 here = owner.Position();
    if (here == target) return Stop();
    const Vec2 way = StepToward(here, target, body->speed * Clock::Frame()) - here;
    if (way != Vec2{} && Step(way) < 0.5f) Stop();
}

/// Moves along walls, never into them. Returns the share of the way that the ant has covered.
float Steering::Step(Vec2 way) {
    const float seconds = Clock::Frame(), length = way.Length();
    if (length == 0) return 1;
    const Vec2 from = owner.Position();
    const float parts = std::ceil(length / stride);
    Vec2 to = from;
    for (float part = 0; part < parts; ++part) to = BesideWalls(to + way / parts, reach);
    owner.SetPosition(to);
    owner.SetTurn(LerpTurn(owner.Turn(), TurnOf(way), seconds / turnsWithin));
    body->Walk(true);
    body->KeepStep(length / seconds);
    stepped = true;
    return Dot(to - from, way) / way.Squared();
}

// --- What it touches ---

void Steering::OverlapStay(const Touch& touch) {
    if (fighter && fighter->dead) return;
    if (touch.other.Tag() == "BouncerWall" && rules.dryGround) {
        const auto points = rules.dryGround();
        const auto nearer = [here = owner.Position()](Vec2 a, Vec2 b) {
            return SquaredDistance(a, here) < SquaredDistance(b, here);
        };
        const auto nearest = std::ranges::min_element(points, nearer);
        if (nearest != points.end()) PutAt(*nearest);
    } else if (const Portal* door = rules.door ? rules.door(touch.other) : nullptr) {
        GoThrough(*door);
    }
}

void Steering::GoThrough(const Portal& door) {
    const Vec2 marker = Landmark(door.marker);
    PutAt(marker + Vec2{0, door.player});
    WalkTo(marker + Vec2{0, door.onward});
    onward = {0, door.onward - door.player};
    body->place = door.to;
    if (rules.passed) rules.passed(door);
}
