#include "colony/black_soldier.h"
#include "colony/def_point.h"
#include "colony/player_egg_borner.h"
#include "dungeon/dungeon_generator.h"
#include "economy/deeds.h"
#include "economy/skin_manager.h"
#include "homemap/move_player.h"
#include "homemap/player_disguise.h"
#include "interface/alerts.h"
#include "interface/menus.h"
#include "interface/timers.h"
#include "interface/touch_menu.h"
#include "platform/stage/clock.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "platform/widgets/follow.h"
#include "platform/widgets/label.h"
#include "state/colony.h"
#include "state/creatures.h"
#include "state/dungeon.h"
#include "state/quests.h"
#include "state/shops.h"
#include "state/species.h"
#include "state/stocks.h"
#include "texts/lang.h"
#include "texts/map.h"
#include "texts/news.h"
#include "texts/shortages.h"
#include "units/army_command.h"
#include "units/body.h"
#include "units/detour.h"
#include "units/fighter.h"
#include "units/landmarks.h"
#include "units/rebirth.h"

// What the ant's army and its death need from the home map.

namespace {

/// These two are no species, so their ranks among `Species::armyorder` are given here.
constexpr int redQueensPlace = 2, vinegaroonsPlace = 22;

/// The orders for the army when the ant goes through a door.
constexpr struct {
    std::string_view door;
    int order;
} orders[] = {{"INredanthill", BlackSoldier::IntoRedNest},
              {"Outredanthill", BlackSoldier::OutOfRedNest},
              {"upTree", BlackSoldier::ClimbTree},
              {"downTree", BlackSoldier::ComeDownTree}};

void Order(const Object& soldier, int order) { soldier.Get<BlackSoldier>()->changedstatus = order; }

/// True if no place is left for another creature, neither in the army nor in the storage.
bool CreaturesAreFull() {
    constexpr size_t places = 12;
    return Puntos.creatures.creatures.size() >= places &&
           Puntos.creatures.storeplaces <= static_cast<int>(Puntos.creatures.storedins.size());
}

}  // namespace

// --- The army ---

void MovePlayer::TakeCommand() {
    army = owner.Need<ArmyCommand>("");
    army->rules.order = [](const Fighter& enemy) {
        constexpr int never = -1;
        const Kind& kind = enemy.What();
        if (enemy.owner.Tag() != kind.word) return never;
        if (&kind == &Kind::RedQueen) return redQueensPlace;
        if (&kind == &Kind::Vinegar) return vinegaroonsPlace;
        return kind.species && kind.species->armyorder ? kind.species->armyorder : never;
    };
    army->rules.largest = [] { return Puntos.shops.hsarbonus[Puntos.shops.hsarlv]; };
    army->rules.mayCall = [this] { return MayCall(); };
    army->rules.join = [this](Object& soldier) {
        Order(soldier, Where() == Place::RedNest ? BlackSoldier::IntoRedNest
                       : Where() == Place::Tree  ? BlackSoldier::ClimbTree
                                                 : BlackSoldier::Defend);
    };
    army->rules.attack = [this](Object& soldier, Fighter& target) {
        const bool onItsWay = Where() == Place::RedNest && soldier.Get<Body>()->place != Place::RedNest;
        if (!onItsWay) soldier.Get<BlackSoldier>()->GetTarget(target);
    };
    army->rules.follow = [](Object& soldier) { Order(soldier, BlackSoldier::Defend); };
    army->rules.release = [](Object& soldier) { soldier.Get<BlackSoldier>()->Release(); };
    army->rules.changed = [this] { ShowArmy(); };
}

bool MovePlayer::MayCall() const {
    const bool indoors = Where() == Place::Nest || Where() == Place::Hive;
    if (Puntos.colony.antsoldierpop < 1) {
        Alerts::ShowAlert(Lang::nosoldiers);
    } else if (indoors) {
        Alerts::ShowAlert(Lang::callfromoutside);
    }
    return Puntos.colony.antsoldierpop >= 1 && !indoors;
}

void MovePlayer::CallSoldiers() {
    if (!army->CallSoldiers()) return;
    MoveBt();
    Alerts::ShowAlert(Lang::assemble);
    Happened(Deed::ArmyCalled);
}

void MovePlayer::AttackBt() {
    const Fighter* target = army->Target();
    if (target && target->What().species && !Puntos.dungeon.dungeon && CreaturesAreFull()) Alerts::ShowAlertFull();
    army->AttackBt();
}

void MovePlayer::CancelAttack() { army->CancelAttack(); }
void MovePlayer::ReleaseArmy() { army->ReleaseArmy(); }

/// Soldiers hunt rivals without an order.
bool MovePlayer::ArmyFights() const {
    const auto hunts = [](const Object* soldier) {
        return soldier->Get<BlackSoldier>()->changedstatus == BlackSoldier::HuntRival;
    };
    return army->Aim() || std::ranges::any_of(Stage::WithTag("SoldierArmy"), hunts);
}

/// As long as there is an army, the touch menu shows its buttons.
void MovePlayer::ShowArmy() {
    TouchMenu* menu = TouchMenu::The();
    if (!menu) return;
    if (army->armymode) {
        const unsigned order = army->armyattacking ? TouchMenu::Retreat : TouchMenu::Attack;
        menu->Show(Lang::soldierarmy, "icon/army", order | TouchMenu::Disband, std::to_string(army->currentarmy));
        menu->SetTargetNear(army->Target());
    } else if (menu->Offers(TouchMenu::Disband)) {
        menu->Hide();
    }
}

/// The army gives up its attack, and follows the ant through the doors that have an order.
void MovePlayer::LeadArmyThrough(const Portal& door) {
    army->CancelAttack();
    for (const auto& [name, order] : orders) {
        if (name != door.area) continue;
        for (const Object* soldier : Stage::WithTag("SoldierArmy")) Order(*soldier, order);
    }
}

// --- The defence point ---

void MovePlayer::BTDeployDef() {
    DefPoint* point = DefPoint::The();
    if (!deploydef && point && point->owner.Active()) return point->Release();
    deploydef = !deploydef && MayCall();
}

void MovePlayer::DeployDef(Vec2 place) {
    deploydef = false;
    DefPoint* point = DefPoint::The();
    if (!point || point->owner.Active()) return;
    point->owner.SetPosition(place);
    point->owner.SetActive(true);
    point->CallSoldiers(Where() == Place::RedNest, Where() == Place::Tree);
}

/// The point can only be placed where an ant can walk to.
bool MovePlayer::PlacesDefence(Vec2 point) {
    if (!deploydef) return false;
    if (Detour::Exists(owner.Position(), point, Where())) DeployDef(point);
    return true;
}

// --- Death ---

void MovePlayer::PrepareForDeath() {
    rebirth = owner.Need<Rebirth>("");
    rebirth->rules.stops = [this] {
        DungeonGenerator::The()->CancelEntry();
        MoveBt();
        StopMoving();
    };
    rebirth->rules.fights = [this](bool held) {
        if (held && carried) DropBt();
        ShowScenery("bloodsheet", held);
    };
    rebirth->rules.costs = [this](Text) {
        ReleaseArmy();
        if (carried) DropBt();
        // A tenth, rounded up, but never the last one.
        fungusdiscount = Puntos.stock.fungusammount >= 2 ? (Puntos.stock.fungusammount + 9) / 10 : 0;
        Puntos.stock.fungusammount -= fungusdiscount;
    };
    rebirth->rules.tells = [this](Text motive) {
        if (motive) Alerts::ShowAlertWindow(Alerts::Outcome, motive, "icon/grave", [this] { rebirth->Reborn(); });
        return bool(motive);
    };
    rebirth->rules.reborn = [this] { LieInEgg(); };
}

void MovePlayer::LieInEgg() {
    constexpr float wholeDisguise = 5000;
    if (PlayerDisguise::On() && Timers::The()) Timers::The()->LoseBeeTime(wholeDisguise);
    ant->SetActive(false);
    ResetPos();
    if (PlayerEggBorner* egg = PlayerEggBorner::The()) egg->owner.SetActive(true);
}

void MovePlayer::AfterBorn() {
    body->Rise();
    fighter->Rise();
    owner.SetTurn(90);
    ant->SetActive(true);
    SkinManager::Dress(owner);  // a new costume only reaches living ants
    if (Puntos.quests.tutindexcompleted > 0) Alerts::ShowAlert(Lang::reborned);
    Menus::UpdateResources();
    if (const int lost = std::exchange(fungusdiscount, 0); lost > 0) Start(ShowLoss(lost));
}

/// The number rises from the ant and fades.
Routine MovePlayer::ShowLoss(int fungus) {
    constexpr float seconds = 2.5f, rises = 0.9f, fades = 0.8f;
    Follow& loss = owner.Need<Follow>("minusfood");
    loss.owner.Need<Label>("minusfoodtext").SetText("- " + std::to_string(fungus));
    loss.owner.SetActive(true);
    for (float shown = 0; shown < seconds; shown += Clock::Frame()) {
        loss.above = 0.6f + rises * shown / seconds;
        loss.alpha = std::min((seconds - shown) / fades, 1.0f);
        co_await NextFrame();
    }
    loss.owner.SetActive(false);
}
