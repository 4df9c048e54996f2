#include "dungeon/dung_move_player.h"

#include <limits>

#include "colony/black_soldier.h"
#include "dungeon/dungeon_generator.h"
#include "dungeon/dungeon_tools.h"
#include "homemap/follow_player.h"
#include "homemap/move_player.h"
#include "homemap/selection.h"
#include "interface/touch_menu.h"
#include "persistence/online.h"
#include "persistence/reload.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "state/settings.h"
#include "state/shops.h"
#include "texts/lang.h"
#include "texts/map.h"
#include "units/arena.h"
#include "units/body.h"
#include "units/bonuses.h"
#include "units/fighter.h"
#include "units/landmarks.h"

static const Behaviour known("DungMovePlayer", Behaviour::Adds<DungMovePlayer>);

namespace {

/// What the player can send the army at. Of several equally near, the first in this list is marked. Fire ants aren't in
/// it, as they come by themselves.
constexpr std::string_view targets[] = {"Spider", "Mantis", "FireQueen", "Scorpion", "RBeetle", "Beetle", "Bombardier"};

int PlaceAmongTargets(const Fighter& unit) {
    const auto place = std::ranges::find(targets, unit.What().word);
    return unit.Whose() == Side::Rivals && place != std::end(targets) ? static_cast<int>(place - targets) : -1;
}

}  // namespace

void DungMovePlayer::Created() {
    body = owner.Need<Body>("");
    fighter = owner.Need<Fighter>("");
    steering = owner.Need<Steering>("");
    army = owner.Need<ArmyCommand>("");
    rebirth = owner.Need<Rebirth>("");
    SetSwitchedOn(false);
}

void DungMovePlayer::Frame() {
    if (!Puntos.settings.zoomlock) FollowPlayer::ZoomCam();
}

bool DungMovePlayer::Dead() const { return fighter->dead; }

void DungMovePlayer::RecomputeSpeed() {
    constexpr float own = 4;
    body->speed = PlayerSpeed(own);
}

// --- In and out ---

void DungMovePlayer::Initialize() {
    above = {steering->rules, army->rules, rebirth->rules};
    TakeOver();
    SetSwitchedOn(true);
    teleporting = false;
    Appear();
    fighter->Enter(*Arena::At(owner.Position()));
    army->CallSoldiers();
    currentarmy = std::min(army->currentarmy, Puntos.shops.rssmaxbonus[Puntos.shops.rssmaxlv]);
    ShowArmy();
    DungeonGenerator::The()->BeginRun();
}

/// It walks in through the upper gate.
void DungMovePlayer::Appear() {
    const Vec2 gate = Landmark("spawnpoint");
    RecomputeSpeed();
    steering->PutAt(gate - Vec2{0, 1});
    steering->WalkTo(gate - Vec2{0, 2});
    FollowPlayer::JumpTo(gate);
}

void DungMovePlayer::ResetDungPos() {
    Appear();
    for (const Object* soldier : Stage::WithTag("SoldierArmy")) soldier->Get<BlackSoldier>()->MoveDungeon();
    army->CancelAttack();
}

void DungMovePlayer::MoveOutDungeon() {
    StopRoutines();
    SetSwitchedOn(false);
    DungeonTools::The()->End();
    rebirth->LeaveFight();
    rebirth->Reborn();
    fighter->StopRoutines();  // a spray may be about to kill it
    fighter->Rise();
    for (const char* tag : {"SoldierArmy", "BlackSoldier"}) {
        for (const Object* soldier : Stage::WithTag(tag)) {
            if (soldier->Get<Body>()->place == Place::Dungeon) soldier->Get<BlackSoldier>()->MoveOutDungeon();
        }
    }
    army->ReleaseArmy();
    steering->rules = above.steering;
    army->rules = above.army;
    rebirth->rules = above.rebirth;
    if (TouchMenu* menu = TouchMenu::The()) menu->Hide();
    DungeonGenerator::The()->ResetDungAfterExit();
    MovePlayer::The()->ReturnFromDung();
    fighter->Enter(*Arena::At(owner.Position()));
    Reload::GoIfAsked();
}

// --- The gate to the next chamber ---

void DungMovePlayer::OverlapBegin(const Touch& touch) {
    if (touch.other.Name() != "doornext") return;
    inGate = true;
    TakeGate();
}

void DungMovePlayer::OverlapEnd(const Touch& touch) {
    if (touch.other.Name() == "doornext") inGate = false;
}

/// Only takes an ant that still stands in it when the server answers. While offline the gate stays shut. To ask
/// again, the ant has to step out of it and in again.
Handler DungMovePlayer::TakeGate() {
    if (teleporting || Dead()) co_return;
    teleporting = true;
    const bool online = co_await Online::Check();
    teleporting = false;
    if (!online || !inGate || DungeonGenerator::The()->Now() != DungeonGenerator::Run::Cleared) co_return;
    DungeonTools::The()->End();
    DungeonGenerator::The()->Next();
}

// --- What is different down here ---

void DungMovePlayer::TakeOver() {
    steering->rules = {
        .takes = [](const Object& under, Vec2 place) { return DungeonTools::The()->TakesTap(under, place); },
        .leads = [](const Object& under, Vec2) { return Selection::Walks(under.Tag()); },
    };
    army->rules = {
        .sees = 10,
        .drops = std::numeric_limits<float>::max(),  // the ant can mark the queen, step back, and attack then
        .every = 0,
        .nearest = true,
        .order = PlaceAmongTargets,
        .mayCall = [] { return true; },
        .join = [](Object& soldier) { soldier.Get<BlackSoldier>()->MoveDungeon(); },
        .attack = [](Object& soldier, Fighter& target) { soldier.Get<BlackSoldier>()->GetTarget(target); },
        .follow = [](Object& soldier) { soldier.Get<BlackSoldier>()->changedstatus = BlackSoldier::Defend; },
        .release = [](Object&) {},
        .changed = [this] { ShowArmy(); },
    };
    rebirth->rules = {
        .stops =
            [this] {
                steering->Stop();
                body->Walk(false);
            },
        .fights = [](bool held) { ShowScenery("bloodsheet", held); },
        .reborn = [this] { Reborn(); },
        .withstands =
            [this] {
                if (!choking.Running()) choking = Start(Choke());
            },
    };
}

void DungMovePlayer::Reborn() {
    body->Rise();
    fighter->Rise();
    Appear();
}

/// A cloud holds a shielded ant only once, however long it hangs there.
Routine DungMovePlayer::Choke() {
    constexpr double holds = 2.4, hangs = 1;
    steering->held = true;
    body->Walk(false);
    co_await RealSeconds(holds);
    steering->held = false;
    co_await RealSeconds(hangs);
}

// --- Its army ---

int DungMovePlayer::Company() {
    return static_cast<int>(std::ranges::count_if(Fighter::All(), [](const Fighter* one) {
        return !one->dead && (&one->What() == &Kind::BlackSoldier || &one->What() == &Kind::SoldierArmy);
    }));
}

void DungMovePlayer::ArmySoldierDie() {
    if (!SwitchedOn()) return;  // the run is over: a spray has killed a soldier that stayed behind
    if (--currentarmy == 0) DungeonGenerator::The()->Freeze(DungeonGenerator::ArmyLost);
    ShowArmy();
}

void DungMovePlayer::ShowArmy() const {
    TouchMenu* menu = TouchMenu::The();
    if (!menu) return;
    menu->Show(Lang::soldierarmy, "icon/army", army->armyattacking ? TouchMenu::Retreat : TouchMenu::Attack,
               std::to_string(std::max(currentarmy, 0)));
    menu->SetTargetNear(army->Target());
}
