/*
 * Keeps an army together and picks its enemy, while the functions in `rules` carry out what
 * joining, attacking, following and leaving mean. Who belongs to the army isn't stored: it is
 * whoever has the army's kind and isn't down, counted anew when needed. While there is an army, a
 * routine looks for an enemy or drops one that is too far away. The enemy in view and the one
 * under attack are kept apart, so that an attack outlasts the ant's walking off.
 */
#include "units/army_command.h"

#include <limits>

#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "units/fighter.h"

static const Behaviour known("ArmyCommand", Behaviour::Adds<ArmyCommand>);

namespace {

/// An enemy that soldiers can reach.
bool There(const Ref<Fighter>& enemy) {
    const bool alive = enemy.SameLife() && enemy->owner.InScene() && !enemy->dead;
    return alive && enemy->How() == Fighter::State::Ground;
}

/// All soldiers of one kind that haven't fallen: also invincible ones, and those that a spray will kill in a moment.
std::vector<Fighter*> Standing(const Kind& kind) {
    const auto all = Fighter::All();
    // A copy, so that callers can give orders in a loop while those change a soldier's kind or
    // state.
    std::vector<Fighter*> standing(all.begin(), all.end());
    std::erase_if(standing,
                  [&](const Fighter* each) { return &each->What() != &kind || each->How() == Fighter::State::Down; });
    return standing;
}

}  // namespace

void ArmyCommand::Created() {
    armyindicator = Stage::FindAlsoInactive("armyindicator");
    targetindicator = Stage::FindAlsoInactive("targetindicator");
}

// --- Its soldiers ---

bool ArmyCommand::CallSoldiers() {
    // A dead ant is turned away first, so that mayCall doesn't send the player a message for it.
    if (owner.Get<Fighter>()->dead || !rules.mayCall()) return false;
    // Has to be set before GetClosers, whose Count would otherwise give 0.
    armymode = true;
    // With room for 10 and 7 in the army, 3 may join. At 0 or below nobody does.
    GetClosers(rules.largest ? rules.largest() - currentarmy : std::numeric_limits<int>::max());
    if (!search.Running()) search = Start(LookForTargets());
    Changed();
    return true;
}

void ArmyCommand::GetClosers(int amount) {
    std::vector<Fighter*> free = Standing(Kind::BlackSoldier);
    // Standing also lists soldiers that are dead but not yet down; these can't be recruited.
    std::erase_if(free, [](const Fighter* soldier) { return soldier->dead; });
    const Vec2 here = owner.Position();
    std::ranges::stable_sort(
        free, {}, [here](const Fighter* soldier) { return SquaredDistance(soldier->owner.Position(), here); });
    for (Fighter* soldier : free) {
        if (amount-- <= 0) break;
        // Changes the kind first, so that the soldier already belongs to the army when `join`
        // sends it to the ant.
        soldier->Become(*rules.army);
        rules.join(soldier->owner);
    }
    Count();
}

/// Without an army it is 0, although a soldier that a spray is killing may still be of the army's kind.
void ArmyCommand::Count() { currentarmy = armymode ? static_cast<int>(Standing(*rules.army).size()) : 0; }

void ArmyCommand::ReleaseArmy() {
    for (const Fighter* soldier : Standing(*rules.army)) rules.release(soldier->owner);
    search.Stop();
    armymode = armyattacking = false;
    Count();
    ForgetTarget();
}

void ArmyCommand::ArmySoldierDie() {
    if (!armymode) return;
    Count();
    // Losing the last soldier dissolves the army. ReleaseArmy reports the change itself, by way of
    // ForgetTarget.
    currentarmy < 1 ? ReleaseArmy() : Changed();
}

// --- Their target ---

Fighter* ArmyCommand::Target() const { return targetdetected && There(closest) ? closest.Get() : nullptr; }

Fighter* ArmyCommand::Aim() const { return armyattacking && There(sentAt) ? sentAt.Get() : Target(); }

Routine ArmyCommand::LookForTargets() {
    while (armymode) {
        co_await Seconds(rules.every);
        // Comes before the search: CancelAttack also forgets the target, so the next line looks
        // for a new one at once.
        if (armyattacking && !There(sentAt)) CancelAttack();
        Target() ? CheckIfCancelAttack() : FindTarget();
    }
}

void ArmyCommand::FindTarget() {
    const Vec2 here = owner.Position();
    Fighter* best = nullptr;
    int bestPlace = 0;
    float nearest = rules.sees;
    const bool looks = !owner.Get<Fighter>()->dead;
    for (Fighter* fighter : looks ? Fighter::All() : std::span<Fighter* const>()) {
        // The ant itself and its soldiers come up here too, so `order` must answer -1 for them.
        const float away = SquaredDistance(fighter->owner.Position(), here);
        if (away >= rules.sees || (rules.nearest && away > nearest)) continue;
        const int place = rules.order(*fighter);
        // With `nearest`, of two enemies at squared distance 9 with orders 2 and 0, the second
        // wins. Without it, a later fighter of equal order replaces the earlier one.
        const bool behind = rules.nearest ? best && away == nearest && place >= bestPlace : place < bestPlace;
        if (place < 0 || behind) continue;
        best = fighter;
        bestPlace = place;
        nearest = away;
    }
    targetdetected = best && best->How() != Fighter::State::Flying;
    // Without a find, the old enemy stays in `closest`; Target therefore asks `targetdetected`
    // first.
    if (targetdetected) closest = best;
    Changed();
}

void ArmyCommand::CheckIfCancelAttack() {
    // `closest` can be followed here because Target has just approved it. With the default numbers
    // an enemy is found within about 4.6 map units and lost beyond 6.3, so one at the edge doesn't
    // flicker.
    const bool far = SquaredDistance(closest->owner.Position(), owner.Position()) > rules.drops;
    if (far || owner.Get<Fighter>()->dead) ForgetTarget();
}

void ArmyCommand::ForgetTarget() {
    closest = nullptr;
    targetdetected = false;
    Changed();
}

void ArmyCommand::AttackBt() {
    Fighter* target = Target();
    if (!target || owner.Get<Fighter>()->dead) return;
    // Remembered apart from `closest`, which is forgotten when the ant walks away.
    sentAt = target;
    armyattacking = true;
    for (const Fighter* soldier : Standing(*rules.army)) rules.attack(soldier->owner, *target);
    Changed();
}

void ArmyCommand::CancelAttack() {
    for (const Fighter* soldier : Standing(*rules.army)) rules.follow(soldier->owner);
    armyattacking = false;
    ForgetTarget();
}

void ArmyCommand::Changed() {
    if (rules.changed) rules.changed();
}

// --- The marks ---

/// One mark over the ant, and one over and under the enemy that the army attacks or would attack.
void ArmyCommand::LateFrame() {
    const Fighter* target = armymode ? Aim() : nullptr;
    const auto mark = [](const Ref<Object>& sign, const Object* whom) {
        if (!sign) return;
        if (sign->Active() != bool(whom)) sign->SetActive(whom);
        if (whom) sign->SetPosition(whom->Position());
    };
    mark(armyindicator, armymode ? &owner : nullptr);
    mark(targetindicator, target ? &target->owner : nullptr);
}
