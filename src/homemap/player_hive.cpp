#include "homemap/follow_player.h"
#include "homemap/move_player.h"
#include "interface/sound_fxs.h"
#include "platform/input/touch.h"
#include "platform/physics/physics_body.h"
#include "platform/stage/clock.h"
#include "platform/stage/object.h"
#include "state/home_map.h"
#include "state/settings.h"
#include "units/body.h"
#include "units/landmarks.h"
#include "units/steering.h"

// In the hive's maze the ant is moved by physics, so that it can't slip through thin walls. It follows a finger that is
// held down.

namespace {
constexpr float ordinaryStep = 0.02f, fineStep = 0.01f;
constexpr float closeEnough = 0.25f;
}  // namespace

void MovePlayer::VisitHive(bool inside) {
    Puntos.map.beemode = inside;
    ShowScenery("hiveobj", inside);
    FollowPlayer::VisitHive(inside);
    if (Puntos.settings.music == 1) inside ? SoundFxs::MusicBee() : SoundFxs::EndMusicBee();
    led = false;
    if (inside) WalkTo(owner.Position() - Vec2{0, 0.5f});
}

/// The map closes, and other scenes have no hive.
void MovePlayer::Disabled() {
    Puntos.map.beemode = false;
    Clock::physicsStep = ordinaryStep;
}

void MovePlayer::WalkTo(Vec2 place) {
    if (Where() != Place::Hive) return steering->WalkTo(place);
    hiveGoal = place;
    crawling = true;
}

void MovePlayer::ReadHiveInput() {
    if (!steering->TakesInput()) return;
    // The finger that led the ant in through the door would lead it out again, so it has to be lifted first.
    if (Puntos.settings.joystickmode) {
        const bool pulled = steering->Stick() != Vec2{};
        led = led || !pulled;
        crawling = led && pulled;
        if (crawling) SetOff();
    } else {
        led = led ? Touches::Held() : Touches::Pressed();
        if (led && !Touches::OverInterface()) {
            SetOff();
            WalkTo(Steering::Finger());
            steering->Mark(hiveGoal);
        }
        if (crawling && Distance(owner.Position(), hiveGoal) <= closeEnough) StopMoving();
    }
    body->Walk(crawling);
}

Vec2 MovePlayer::HiveDirection() const {
    return Puntos.settings.joystickmode ? steering->Stick() : (hiveGoal - owner.Position()).Unit();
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
