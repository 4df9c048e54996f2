/*
 * Gives a rival soldier one of five roles, which decide where it stays, what it attacks and what
 * its death sets off. Appear takes an ant from the pool and sets the role before switching it on.
 * SetOut lays the role's area and speed over those of RivalSoldier, and Act picks the behaviour.
 * Roles are compared by address, so an ant points to a shared constant and holds no copy.
 */
#include "colony/fire_ant.h"

#include "garden/aphid_farm.h"
#include "garden/convoy.h"
#include "platform/stage/layout.h"
#include "platform/stage/pool.h"
#include "platform/stage/stage.h"
#include "state/home_map.h"
#include "units/body.h"
#include "units/bonuses.h"
#include "units/landmarks.h"

static const Behaviour known("FireAnt", Behaviour::Adds<FireAnt>);

const FireAnt::Role FireAnt::Guard{.stays = [] { return Puntos.map.aphidfarmpos; },
                                   .share = 0.5f,
                                   .looks = true,
                                   .lies = 4,
                                   .fallen = [] { AphidFarmHandler::The()->GuardFallen(); }};
const FireAnt::Role FireAnt::Raider{.stays = nullptr, .share = 1, .looks = false, .lies = 4, .fallen = [] {}};
// Same values as Raider but an address of its own, by which Act tells the two apart.
const FireAnt::Role FireAnt::Leaver = Raider;
const FireAnt::Role FireAnt::DungeonFighter{
    .stays = [] { return Landmark("fireantspawnpoint"); }, .share = 1, .looks = true, .lies = 1, .fallen = [] {}};
const FireAnt::Role FireAnt::QueensFighter{.stays = [] { return Landmark("queensfireants"); },
                                           .share = 1,
                                           .looks = true,
                                           .lies = 1,
                                           .fallen = [] {},
                                           .keeps = {5, 2.5f}};

FireAnt* FireAnt::Appear(const Role& role, Vec2 place) {
    Object* ant = Pool::TakeByTag("FireAnt");
    if (!ant) return nullptr;
    auto& soldier = *ant->Get<FireAnt>();
    soldier.role = &role;
    ant->SetPosition(place);
    ant->SetActive(true);
    return &soldier;
}

void FireAnt::Frame() {
    if (Strays() && !fighter->dead && Doing() == Attack) EndHunt();
    RivalSoldier::Frame();
}

bool FireAnt::Strays() const {
    constexpr float afterPrey = 0.5f;
    if (role->keeps == Vec2{}) return false;
    const Vec2 away = owner.Position() - wander.centre;
    // With `keeps` of 5 by 2.5 it gives up beyond 5.5 to the side or 3 up or down, measured from
    // the centre it wanders around.
    return std::abs(away.x) > role->keeps.x + afterPrey || std::abs(away.y) > role->keeps.y + afterPrey;
}

void FireAnt::SetOut() {
    // Comes first, so that the role's values replace the general ones.
    RivalSoldier::SetOut();
    if (role->stays) wander.centre = role->stays();
    if (role->keeps != Vec2{}) wander.halfWidths = role->keeps;
    wander.share = role->share;
    body->speed = FireAntSpeed(body->speed);
}

void FireAnt::Act() {
    if (role->stays) return RivalSoldier::Act();
    if (role == &Raider) return SeekPrey();
    if (body->StepTo(Landmark("despawnspot"))) owner.SetActive(false);
}

void FireAnt::GetDespawnSpot() {
    if (fighter->dead) return;
    role = &Leaver;
    SetOut();
}

// --- After the convoy ---

void FireAnt::SeekPrey() {
    if (rest.Running()) return;
    Fighter* next = Convoy::AnyOutside();
    // Without prey this is null, and the raider stands still and asks again next frame.
    body->Walk(next);
    if (next) GetTarget(*next);
}

/// A raider that has killed its prey rests for a moment.
void FireAnt::BoutOver(Fighter* enemy) {
    constexpr double pause = 2;
    RivalSoldier::BoutOver(enemy);
    if (role != &Raider || !enemy || !enemy->dead) return;
    body->Walk(false);
    // The routine does nothing; SeekPrey looks at whether it still runs, and so waits 2 seconds.
    rest = After(pause, [] {});
}

// --- Dead ---

void FireAnt::Fall(Text motive) {
    body->death.lies = role->lies;
    RivalSoldier::Fall(motive);
    role->fallen();
}

// Marks the ant dead by hand and not through Fall, so `role->fallen` isn't called here.
void FireAnt::DieDungDis() {
    if (fighter->dead) return;
    Stop();
    fighter->dead = true;
    fighter->Enter(Fighter::State::Down);
    body->death = {.spins = 0, .turns = 0, .lies = role->lies};
    body->Die();
}
