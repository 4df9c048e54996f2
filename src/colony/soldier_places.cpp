#include "colony/black_soldier.h"
#include "colony/def_point.h"
#include "platform/stage/clock.h"
#include "platform/stage/object.h"
#include "units/arena.h"
#include "units/army_command.h"
#include "units/body.h"
#include "units/landmarks.h"
#include "units/steering.h"

// Whom a soldier follows, and its way from place to place.

namespace {

/// The first doorway on the way from one place to another; there may be further ones.
std::string_view DoorBetween(Place from, Place to) {
    switch (from) {
        case Place::Nest:
            return "OUTanthill";
        case Place::RedNest:
            return "Outredanthill";
        case Place::Tree:
            return "downTree";
        default:
            return to == Place::RedNest ? "INredanthill" : to == Place::Tree ? "upTree" : "";
    }
}

/// How far soldiers spread to each side of their leader in the red nest: little, since its tunnels are narrow, but more
/// for an army of over 15.
float WidthInNest() {
    constexpr float narrow = 1.5f, wide = 3;
    const ArmyCommand* army = ArmyCommand::The();
    const float amount = army ? static_cast<float>(army->currentarmy) : 0;
    return std::clamp(narrow * std::sqrt(amount / 15), narrow, wide);
}

}  // namespace

// --- Whom it follows ---

/// The player's ant or the defence point; null for a free soldier.
Object* BlackSoldier::Leader() const {
    if (&fighter->What() == &Kind::SoldierArmy) return Steering::The() ? &Steering::The()->owner : nullptr;
    const DefPoint* point = &fighter->What() == &Kind::DefSoldier ? DefPoint::The() : nullptr;
    return point && point->Placed() ? &point->owner : nullptr;
}

Place BlackSoldier::LeadersPlace() const {
    if (body->place == Place::Dungeon) return Place::Dungeon;
    const bool army = &fighter->What() == &Kind::SoldierArmy;
    const Place place = army ? Steering::The()->owner.Get<Body>()->place : PlaceAt(DefPoint::The()->owner.Position());
    // An army waits outside the doors through which it may not go.
    return place == Place::Nest ? Place::Outside : place == Place::Hive ? Place::Tree : place;
}

bool BlackSoldier::LeftBehind() const {
    return &fighter->What() == &Kind::SoldierArmy && Steering::The() && LeadersPlace() != body->place;
}

/// Goes to its leader, wherever that is, and walks about around it.
void BlackSoldier::StayWithLeader() {
    Object* leader = Leader();
    if (!leader) return Release();
    if (TravelTo(LeadersPlace())) return;
    if (detour.Toward(leader->Position(), owner.Position(), body->place) != leader->Position()) {
        guard.Resume();
        WalkTo(leader->Position());
        return;
    }
    guard.leader = leader;
    guard.halfWidth = body->place == Place::RedNest ? WidthInNest() : 3.5f;
    guard.Step(*body);
    // A soldier that was called back goes on ignoring rivals for a moment once it is here.
    constexpr double stays = 2;  // game seconds
    const bool there = Distance(owner.Position(), leader->Position()) < guard.halfWidth;
    if (there) returnsUntil = std::min(returnsUntil, Clock::Game() + stays);
}

// --- Its way ---

/// One step toward another place; false when it is there.
bool BlackSoldier::TravelTo(Place goal) {
    if (body->place == goal) return false;
    door = Portal::Of(DoorBetween(body->place, goal));
    if (!door) return false;
    if (body->place == Place::Nest && path.Step(*body, "waypoints_nursery_anthill", 0.8f) != Path::Arrived) return true;
    if (!WalkTo(Landmark(door->here))) return true;
    body->GoThrough(*door);
    door = nullptr;
    SetOff();
    return true;
}

/// One step; true when it stands there.
bool BlackSoldier::WalkTo(Vec2 goal) {
    const Vec2 next = detour.Toward(goal, owner.Position(), body->place);
    return body->StepTo(next) && next == goal;
}

// --- The dungeon ---

void BlackSoldier::MoveDungeon() {
    static constexpr Portal entrance{.marker = "spawnpoint", .to = Place::Dungeon, .ants = {0, -1}, .aside = {1, 0}};
    if (fighter->dead) return;
    fighter->Become(Kind::SoldierArmy);
    CancelAllAttacks();
    body->GoThrough(entrance);
    fighter->Enter(*Arena::At(owner.Position()));
    changedstatus = Defend;
    TakeUpOrder();
}

void BlackSoldier::MoveOutDungeon() {
    if (fighter->dead) return;
    body->GoThrough(*Portal::Of("OUTanthill"));
    fighter->Enter(*Arena::At(owner.Position()));
    Release();
}
