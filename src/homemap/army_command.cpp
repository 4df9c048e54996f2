#include "homemap/army_command.h"

#include "colony/def_point.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "units/body.h"
#include "units/fighter.h"

static const Behaviour known("ArmyCommand", Behaviour::Adds<ArmyCommand>);

/// One whom soldiers can reach.
static bool There(const Ref<Fighter>& enemy) {
    const bool alive = enemy.SameLife() && enemy->owner.InScene() && !enemy->dead;
    return alive && enemy->How() == Fighter::State::Ground;
}

// --- Who follows ---

bool ArmyCommand::Call10Soldiers() {
    if (owner.Get<Fighter>()->dead || !rules.mayCall()) return false;
    armymode = true;
    GetClosers(rules.largest() - currentarmy);
    if (!search.Running()) search = Start(FindTargetRut());
    Changed();
    return true;
}

void ArmyCommand::GetClosers(int amount) {
    std::vector<Object*> free = Stage::WithTag("BlackSoldier");
    std::erase_if(free, [](const Object* soldier) { return soldier->Get<Fighter>()->dead; });
    const Vec2 here = owner.Position();
    std::ranges::stable_sort(free, {},
                             [here](const Object* soldier) { return SquaredDistance(soldier->Position(), here); });
    for (Object* soldier : free) {
        if (amount-- <= 0) break;
        soldier->Get<Fighter>()->Become(Kind::SoldierArmy);
        rules.join(*soldier);
    }
    Count();
}

/// One who dies slowly may belong to an army that was dismissed meanwhile.
void ArmyCommand::Count() { currentarmy = armymode ? static_cast<int>(Stage::WithTag("SoldierArmy").size()) : 0; }

void ArmyCommand::ReleaseArmy() {
    for (Object* soldier : Stage::WithTag("SoldierArmy")) rules.release(*soldier);
    search.Stop();
    armymode = armyattacking = false;
    Count();
    ForgetTarget();
}

void ArmyCommand::ArmySoldierDie() {
    if (!armymode) return;
    Count();
    currentarmy < 1 ? ReleaseArmy() : Changed();
}

// --- Whom they attack ---

Fighter* ArmyCommand::Target() const { return targetdetected && There(closest) ? closest.Get() : nullptr; }

Fighter* ArmyCommand::Aim() const { return armyattacking && There(sentAt) ? sentAt.Get() : Target(); }

Routine ArmyCommand::FindTargetRut() {
    while (armymode) {
        co_await Seconds(rules.every);
        if (armyattacking && !There(sentAt)) CancelAttack();
        Target() ? CheckIfCancelAttack() : FindTarget();
    }
}

void ArmyCommand::FindTarget() {
    targetdetected = false;
    for (const std::string_view tag : rules.targets) {
        for (Object* object : Stage::WithTag(tag)) {
            Fighter* fighter = object->Get<Fighter>();
            if (!fighter || SquaredDistance(object->Position(), owner.Position()) >= rules.sees) continue;
            targetdetected = fighter->How() != Fighter::State::Flying;
            if (targetdetected) closest = fighter;
        }
    }
    Changed();
}

void ArmyCommand::CheckIfCancelAttack() {
    if (SquaredDistance(closest->owner.Position(), owner.Position()) > rules.drops) ForgetTarget();
}

void ArmyCommand::ForgetTarget() {
    closest = nullptr;
    targetdetected = false;
    Changed();
}

void ArmyCommand::AttackBt() {
    Fighter* target = Target();
    if (!target || owner.Get<Fighter>()->dead) return;
    sentAt = target;
    armyattacking = true;
    for (Object* soldier : Stage::WithTag("SoldierArmy")) rules.attack(*soldier, *target);
    Changed();
}

void ArmyCommand::CancelAttack() {
    for (Object* soldier : Stage::WithTag("SoldierArmy")) rules.follow(*soldier);
    armyattacking = false;
    ForgetTarget();
}

void ArmyCommand::Changed() {
    if (rules.changed) rules.changed();
}

// --- The guarded spot ---

void ArmyCommand::BTDeployDef() {
    DefPoint* point = DefPoint::The();
    if (!deploydef && point && point->owner.Active()) return point->Release();
    deploydef = !deploydef && rules.mayCall();
}

void ArmyCommand::DeployDef(Vec2 place) {
    deploydef = false;
    DefPoint* point = DefPoint::The();
    if (!point || point->owner.Active()) return;
    point->owner.SetPosition(place);
    point->owner.SetActive(true);
    const Place where = owner.Get<Body>()->place;
    point->CallSoldiers(where == Place::RedNest, where == Place::Tree);
}
