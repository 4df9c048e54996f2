/*
 * Runs the player's own ant in a room of friends by giving Steering, ArmyCommand and Rebirth
 * callbacks, and by telling the room what happens. Created finds these parts and sets their rules;
 * Started sets speed and looks and starts the loop that reports the position. Passing a door sets
 * `room`, which allows attack orders and goes out with them, until a rebirth sets it back to 0.
 * Reports of the ant's place go through SendPos, which keeps the last place sent in `oldpos` so
 * that the loop stays silent while the ant stands still.
 */
#include "coop/fighters/move_player_coop.h"

#include <limits>

#include "coop/fighters/coop_soldier.h"
#include "coop/fighters/name_tag.h"
#include "coop/fighters/room_orders.h"
#include "coop/fighters/spitting.h"
#include "coop/framework/coop_room.h"
#include "coop/framework/room_mates.h"
#include "coop/framework/room_record.h"
#include "coop/framework/room_rules.h"
#include "economy/skin_manager.h"
#include "garden/pets.h"
#include "homemap/follow_player.h"
#include "homemap/selection.h"
#include "platform/picture/sprite.h"
#include "platform/sound/sound.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "state/account.h"
#include "state/clan.h"
#include "state/coop.h"
#include "state/garden.h"
#include "state/settings.h"
#include "units/army_command.h"
#include "units/body.h"
#include "units/fighter.h"
#include "units/landmarks.h"
#include "units/portals.h"
#include "units/rebirth.h"
#include "units/steering.h"

static const Behaviour known("MovePlayerCoop", Behaviour::Adds<MovePlayerCoop>);

namespace {

constexpr float ownSpeed = 4;
constexpr int blinks = 13;  // after a rebirth, while nothing can hurt it

// The order matters: HasPassed takes the first entry for the way into room 1, and both others for
// ways into room 2.
constexpr Portal doors[] = {
    {"doornext", "doornext", "roomspawnpoint", Place::Outside, -2, -2, -3, {}, {}},
    {"doornextQ", "doornextQ", "roomspawnpointQ", Place::Outside, -2, -2, -3, {}, {}},
    {"doornext2", "doornext2", "roomspawnpointQ", Place::Outside, -2, -2, -3, {}, {}},
};

/// By tag. If several are in reach, the one that comes last in this list is attacked.
constexpr std::string_view targets[] = {"TerKing", "TerQueen", "Crab"};

/// The ant also walks to a boss that is tapped, except for the living queen.
bool LeadsTo(std::string_view tag) {
    return Selection::Walks(tag) || tag == "TerKing" || tag == "Crab" || tag == "DeadRedQueen";
}

const Portal* DoorOf(const Object& area) {
    // The result points into the constant table, so it stays valid. Null means that the area is no
    // door.
    const auto door = std::ranges::find(doors, area.Name(), &Portal::area);
    return door == std::end(doors) ? nullptr : door;
}

float Faster(float speed, float percent) { return speed * (1 + percent / 100); }

}  // namespace

void MovePlayerCoop::Created() {
    body = owner.Need<Body>("");
    fighter = owner.Need<Fighter>("");
    spitting = owner.Need<Spitting>("");
    steering = owner.Need<Steering>("");
    // These rules decide what a tap does. `takes` is more than a question: TakesTap may also move
    // the order buttons.
    steering->rules = {
        .takes = [](const Object&, Vec2) { return RoomOrders::TakesTap(); },
        .leads = [](const Object& under, Vec2) { return LeadsTo(under.Tag()); },
        .door = DoorOf,
        .passed = [this](const Portal& door) { HasPassed(door); },
    };
    TakeCommand();
    PrepareForDeath();
}

void MovePlayerCoop::Started() {
    // Each kind of room has its own speed booster: boostspeed counts in rooms with soldiers,
    // boostplsp in those without.
    const bool boosted = CoopRoom::The()->Rules().soldiers ? Puntos.coop.boostspeed : Puntos.coop.boostplsp;
    // The two bonuses multiply. With 10 and 20 percent the speed is 4 * 1.1 * 1.2 = 5.28, not 5.2.
    body->speed = Faster(Faster(ownSpeed, Puntos.coop.coopextrapspeed),
                         boosted ? static_cast<float>(Puntos.coop.boostspeednum) : 0);
    Dress();
    Start(JoyPos());
}

void MovePlayerCoop::Dress() {
    SkinManager::Dress(owner);
    auto& tag = owner.Need<NameTag>("NickCanvas");
    tag.Show(Puntos.account.nickname, Puntos.coop.coopcolor, Puntos.clan.hasclan ? Puntos.clan.clanname : "",
             RoomLink::The()->Leads());
    tag.ShowBoosters(CoopRoom::The()->Boosters());
    owner.Need<Sprite>("print").tint = RoomMates::Readable(Puntos.coop.coopcolor);
    Pets::ShowFollower(owner);
    if (Puntos.garden.activepet) RoomMates::NamePet(*Stage::FindAlsoInactive("aphidpet"));
}

void MovePlayerCoop::Frame() {
    if (!Puntos.settings.zoomlock) FollowPlayer::ZoomCam();
}

// --- What it reports ---

/// Nothing can be reported before the player has entered the room, so the first report waits for that.
Routine MovePlayerCoop::JoyPos() {
    while (!CoopRoom::The()->IsIn()) co_await NextFrame();
    FollowPlayer::JumpTo(owner.Position());
    SendPos(AntReport::Walks);
    for (;;) {
        // The delay is read anew in each round, so a value set by HasPassed counts from the next
        // wait on, not for the one already running.
        co_await RealSeconds(delay);
        // A dead ant must not report walking: MoveOther::GetPos takes such a report as a sign that
        // the ant lives again, and would raise it on the friends' screens.
        if (!fighter->dead && owner.Position() != oldpos) SendPos(AntReport::Walks);
    }
}

void MovePlayerCoop::SendPos(int code) {
    // Remembered for every code, so that JoyPos doesn't repeat as a walk a place that went out
    // with a shorter notice, such as a death or an arrival.
    oldpos = owner.Position();
    RoomLink::The()->Tell(RoomRecord::place, {oldpos, code});
}

void MovePlayerCoop::HasPassed(const Portal& door) {
    room = door.area == doors[0].area ? 1 : 2;
    Sound::Play("door");
    FollowPlayer::JumpTo(Landmark(door.marker));
    SendPos(room == 1 ? AntReport::IntoBossRoom : AntReport::IntoSecondRoom);
    delay = RoomRules::Now().reports;
    room == 1 ? RoomLink::The()->EnterTerKingNew() : RoomLink::The()->EnterTerQueenRoom();
}

// --- Its soldiers ---

/// Once near a boss, the ant can send its soldiers from any distance. After a rebirth it must first go through the door
/// again.
void MovePlayerCoop::TakeCommand() {
    army = owner.Need<ArmyCommand>("");
    // Obey with null means having no boss to attack. Joining, following and being released all
    // come down to this here.
    const auto follow = [](Object& soldier) { soldier.Get<CoopSoldier>()->Obey(nullptr); };
    army->rules = {
        .sees = 13,
        .drops = std::numeric_limits<float>::max(),
        .every = 0,
        .order =
            [this](const Fighter& boss) {
                const auto target = std::ranges::find(targets, boss.owner.Tag());
                // -1 refuses the boss. Otherwise its index is its rank: TerKing 0, TerQueen 1,
                // Crab 2. While `room` is 0 each boss is refused, however near it is.
                return room == 0 || target == std::end(targets) ? -1 : static_cast<int>(target - targets);
            },
        .army = &Kind::BlackSoldier,
        .mayCall = [] { return true; },
        .join = follow,
        .attack = [](Object& soldier, Fighter& boss) { soldier.Get<CoopSoldier>()->Obey(&boss.owner); },
        .follow = follow,
        .release = follow,
        .changed = [this] { TellOrder(); },
    };
}

void MovePlayerCoop::CallSoldiers() {
    army->CallSoldiers();
    // If the call has gathered nobody, the command is given up at once.
    if (army->currentarmy < 1) army->ReleaseArmy();
}

void MovePlayerCoop::AttackBt() { army->AttackBt(); }
void MovePlayerCoop::CancelAttack() { army->CancelAttack(); }
void MovePlayerCoop::ArmySoldierDie() { army->ArmySoldierDie(); }

void MovePlayerCoop::TellOrder() {
    // Stores the new state and compares it with the one last told, so only a real change reaches
    // the others. If the army starts to attack, `sent` goes from false to true and SoldiersAtk
    // goes out once, however often `changed` is called during the attack.
    if (std::exchange(sent, army->armyattacking) == army->armyattacking) return;
    sent ? RoomLink::The()->SoldiersAtk(room) : RoomLink::The()->SoldiersCancelAtk();
}

// --- Death ---

void MovePlayerCoop::PrepareForDeath() {
    owner.Need<Rebirth>("").rules = {
        .stops =
            [this] {
                // The ant lets go of everything under way: its path, its walking picture, the
                // water it has drunk and the attack of its soldiers. Lose() also hides the spit
                // button.
                steering->Stop();
                body->Walk(false);
                spitting->Lose();
                if (army->armyattacking) army->CancelAttack();
            },
        .costs = [this](Text) { SendPos(AntReport::Dies); },
        .reborn = [this] { Reborn(); },
    };
}

/// At the room's entrance. Its soldiers come along.
void MovePlayerCoop::Reborn() {
    const Vec2 start = Landmark("spawnpoint");
    // Cleared before the soldiers are called, so that they can't be sent at a boss until HasPassed
    // sets it again.
    room = 0;
    body->Rise();
    fighter->Rise();
    // Put 4 below the landmark, the ant walks on to 5 below. MoveOther::ComeOut works out the same
    // places from the landmark alone, so a change here needs one there.
    steering->PutAt(start - Vec2{0, 4});
    steering->WalkTo(start - Vec2{0, 5});
    FollowPlayer::JumpTo(start);
    SendPos(AntReport::Reborn);
    army->CancelAttack();
    CallSoldiers();  // they may have come back to life while it lay there
    Start(Blink());
}

Routine MovePlayerCoop::Blink() {
    constexpr double half = 0.2;
    constexpr float pale = 0.35f;
    auto& picture = owner.Need<Sprite>("ant");
    fighter->Enter(Fighter::State::Invincible);
    // Each round takes 0.2 + 0.2 seconds, so 13 of them protect the ant for about 5.2 real
    // seconds. The state must go back to Ground afterwards, or the protection would not end.
    for (int blink = 0; blink < blinks; ++blink) {
        picture.alpha = pale;
        co_await RealSeconds(half);
        picture.alpha = 1;
        co_await RealSeconds(half);
    }
    fighter->Enter(Fighter::State::Ground);
}
