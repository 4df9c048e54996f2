/*
 * Controls the player's ant in a raid by handing rules, as callbacks, to three helpers on the same
 * object: one for steering, one for the army, one for fights and deaths. The callbacks read shared
 * state: `deploymode` and `movemode` decide what a tap does, `switchedpos` marks the moments after
 * a door, and the body's place tells nest from outside. Passing the door and being reborn both
 * change that place, and scenery, camera and the arena's flag have to follow it. Soldiers are
 * called once by itself when the raid begins, later by order.
 */
#include "pvp/combatants/move_player_pvp.h"

#include "colony/black_soldier.h"
#include "homemap/follow_player.h"
#include "homemap/selection.h"
#include "platform/input/touch.h"
#include "platform/sound/sound.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "pvp/arena/pvp_army_handler.h"
#include "pvp/arena/raid_arena.h"
#include "pvp/arena/raid_costumes.h"
#include "pvp/battle/pvp_handler.h"
#include "pvp/combatants/pvp_dragger.h"
#include "state/colony.h"
#include "state/raid.h"
#include "state/settings.h"
#include "state/species.h"
#include "texts/lang.h"
#include "texts/news.h"
#include "units/army_command.h"
#include "units/body.h"
#include "units/bonuses.h"
#include "units/caste.h"
#include "units/fighter.h"
#include "units/landmarks.h"
#include "units/portals.h"
#include "units/rebirth.h"
#include "units/steering.h"

static const Behaviour known("MovePlayerPVP", Behaviour::Adds<MovePlayerPVP>);

namespace {

constexpr float ownSpeed = 4;         // before any bonus
constexpr double graceAfterDoor = 3;  // seconds

/// Whether a tap on this leads the ant there. Dead units count as ground.
bool LeadsTo(const Object& under) {
    const Fighter* unit = Fighter::Of(under);
    // A unit that still stands doesn't lead the ant anywhere, whatever its tag; things that aren't
    // units are judged by their tag alone.
    return unit ? unit->How() == Fighter::State::Down : Selection::Walks(under.Tag());
}

/// The army attacks creatures and plants, and the queen once all creatures and the flytrap have fallen.
bool IsTarget(const Fighter& unit) {
    if (unit.Whose() != Side::Rivals || unit.How() != Fighter::State::Ground || unit.dead) return false;
    const Kind& kind = unit.What();
    if (&kind == &Kind::RedQueen) return Puntos.raid.pvpenemytargets == 0;
    return kind.species || &kind == &Kind::Venus || &kind == &Kind::PVPCannon;
}

void Tell(Text news) {
    PVPHandler* battle = PVPHandler::The();
    if (news && battle) battle->Tell(news);
}

void DeselectPlant() {
    if (PVPArmyHandler* bar = PVPArmyHandler::The()) bar->PlayerDieDeselectPlant();
}

}  // namespace

// --- Life ---

void MovePlayerPVP::Created() {
    body = owner.Need<Body>("");
    fighter = owner.Need<Fighter>("");
    steering = owner.Need<Steering>("");
    antarrow = owner.Need("antarrow");
    steering->rules = {
        .takes = [this](const Object&, Vec2 point) { return TakesTap(point); },
        .leads = [this](const Object& under, Vec2) { return movemode && LeadsTo(under); },
        .setsOff = [this] { movemode = true; },
        .door = [this](const Object& area) { return DoorOf(area); },
        .passed = [this](const Portal& door) { HasPassed(door); },
        .dryGround = [] { return std::span(Way("bouncingpoints")); },
    };
    TakeCommand();
    PrepareForDeath();
}

void MovePlayerPVP::Started() {
    body->speed = PlayerSpeed(ownSpeed);
    FollowPlayer::RecallZoom();
}

void MovePlayerPVP::Frame() {
    if (!Puntos.settings.zoomlock) FollowPlayer::ZoomCam();
    // The raid may begin some frames after the ant is created, so this waits for it. The flag
    // keeps the soldiers from being called again in each later frame.
    if (!initialized && RaidArena::Begun()) {
        initialized = true;
        DressForRaid(owner);
        CallSoldiers();
    }
    PointToNest();
}

bool MovePlayerPVP::Dead() const { return fighter->dead; }

/// Places what is selected in the army bar. While the buttons may be moved, moves those of the army to the finger.
bool MovePlayerPVP::TakesTap(Vec2 point) {
    const bool taps = Touches::Pressed();
    if (deploymode) {
        // Input without a new press is swallowed too, so that a finger that is still down doesn't
        // steer the ant before the place has been chosen.
        if (!taps) return true;
        PVPArmyHandler::The()->Deployed(point);
        deploymode = false;
        movemode = true;
        return true;
    }
    if (taps && PVPDragger::Unlocked()) {
        PVPDragger::MoveOrders(Touches::Place());
        return Puntos.settings.joystickmode;  // the joystick stays where it is
    }
    return false;
}

// --- The nest's door ---

bool MovePlayerPVP::InNest() const { return body->place == Place::RedNest; }

const Portal* MovePlayerPVP::DoorOf(const Object& area) const {
    // While the steering is held, no area counts as a door.
    return steering->held ? nullptr : Portal::Of(area.Name());
}

void MovePlayerPVP::HasPassed(const Portal& door) {
    Sound::Play("door");
    // `Appear` and the arena's flag both read the body's place through `InNest`, so that place
    // must already be the new one when this is called.
    Appear(Landmark(door.marker));
    RaidArena::The()->insideredanthill = InNest();
    CancelAttack();
    switchedpos = true;
    // A second door restarts the grace. Without the stop, doors passed at 0 and 2 seconds would
    // let the first timer end it at 3 seconds instead of 5.
    grace.Stop();
    grace = After(graceAfterDoor, [this] { switchedpos = false; });
}

/// Shows another part of the arena.
void MovePlayerPVP::Appear(Vec2 place) const {
    FollowPlayer::JumpTo(place);
    ShowScenery("overfield", !InNest());
    ShowScenery("overnest", InNest());
}

void MovePlayerPVP::PointToNest() {
    constexpr float near = 10;
    const Vec2 way = Landmark("inredanthill") - owner.Position();
    // Lengths are compared squared, which saves a root: a way of (6, 8) gives 100 and hides the
    // arrow, (8, 8) gives 128 and shows it.
    const bool shown = !InNest() && !Dead() && way.Squared() > near * near;
    if (antarrow->Active() != shown) antarrow->SetActive(shown);
    if (shown) antarrow->SetTurn(TurnOf(way));
}

// --- Its army ---

void MovePlayerPVP::TakeCommand() {
    army = owner.Need<ArmyCommand>("");
    // Soldiers go to where the ant is, through the door if need be.
    const auto follow = [this](Object& soldier) {
        const bool inside = soldier.Get<Body>()->place == Place::RedNest;
        // On the ant's own side of the door a soldier defends. Otherwise the ant's side decides:
        // with the ant in the nest and the soldier outside, it is sent in; the other way round, it
        // is sent out.
        soldier.Get<BlackSoldier>()->changedstatus = inside == InNest() ? BlackSoldier::Defend
                                                     : InNest()         ? BlackSoldier::IntoRedNest
                                                                        : BlackSoldier::OutOfRedNest;
    };
    // A call needs at least one soldier in the colony and no army that already follows. Joining
    // and following share one lambda, so a soldier picks its side of the door in the same way in
    // both cases. All targets get the same rank, 0, and other units -1.
    army->rules = {
        .sees = 9,
        .drops = 20,
        .every = 0,
        .nearest = true,
        .order = [](const Fighter& unit) { return IsTarget(unit) ? 0 : -1; },
        .mayCall = [this] { return Puntos.colony.antsoldierpop >= 1 && !army->armymode; },
        .join = follow,
        .attack = [](Object& soldier, Fighter& target) { soldier.Get<BlackSoldier>()->GetTarget(target); },
        .follow = follow,
        .release = [](Object& soldier) { soldier.Get<BlackSoldier>()->Release(); },
    };
}

void MovePlayerPVP::CallSoldiers() {
    // If the call is refused, the count and the display stay as they were. A call that brings
    // nobody is followed by a release, so that no empty army remains.
    if (!army->CallSoldiers()) return;
    Puntos.raid.playerarmy = army->currentarmy;
    if (army->currentarmy < 1) ReleaseArmy();
    if (PVPHandler* battle = PVPHandler::The()) battle->UpdateNumbers();
}

void MovePlayerPVP::AttackBt() { army->AttackBt(); }
void MovePlayerPVP::CancelAttack() { army->CancelAttack(); }
void MovePlayerPVP::ReleaseArmy() { army->ReleaseArmy(); }

void MovePlayerPVP::ArmySoldierDie() {
    // Stops at 0: a count of 1 becomes 0, and 0 stays 0.
    Puntos.raid.playerarmy = std::max(Puntos.raid.playerarmy - 1, 0);
    army->ArmySoldierDie();
}

// --- Death ---

void MovePlayerPVP::PrepareForDeath() {
    rebirth = owner.Need<Rebirth>("");
    rebirth->rules = {
        .stops =
            [this] {
                steering->Stop();
                body->Walk(false);
            },
        .slips = [this] { return switchedpos; },
        .fights = [](bool held) { ShowScenery("bloodsheet", held); },
        .costs =
            [](Text motive) {
                DeselectPlant();
                // The text for ants speaks of red ones, but here they have their colony's colour, so it isn't shown.
                if (motive != Caste::Of(Kind::RedSoldier).motive) Tell(motive);
            },
        .reborn = [this] { Reborn(); },
    };
}

/// Always outside; its army and its creatures come out of the nest with it.
void MovePlayerPVP::Reborn() {
    // Must be read before the place is overwritten below, since the last steps depend on where the
    // ant died.
    const bool inside = InNest();
    const Vec2 place = Landmark("spawnpoint");
    body->Rise();
    fighter->Rise();
    steering->PutAt(place);
    owner.SetTurn(90);
    // Has to come before `Appear`, which chooses the scenery by this place; otherwise an ant that
    // died in the nest would rise outside with the nest still drawn.
    body->place = Place::Outside;
    Appear(place);
    // The stopped timer can no longer clear the flag, so it is cleared by hand.
    grace.Stop();
    switchedpos = false;
    DeselectPlant();
    Tell(Lang::reborned);
    // An ant that died outside hasn't changed sides, so its army's attack can go on.
    if (!inside) return;
    RaidArena::The()->insideredanthill = false;
    CancelAttack();
}
