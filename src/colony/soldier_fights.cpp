#include "colony/black_soldier.h"
#include "platform/stage/clock.h"
#include "platform/stage/object.h"
#include "units/army_command.h"
#include "units/body.h"

// A soldier's fights: those that it is sent into, and those that it begins by itself.

/// Attacks rivals that come near. A soldier ignores them if it was sent at an enemy, was called back, or has to catch
/// up with the player.
void BlackSoldier::LookForRivals() {
    if (status == Attack || ComesBack() || LeftBehind() || !sight.Look(*fighter)) return;
    Fighter* rival = sight.Prey();
    if (blows->Enemy() != rival) blows->Stop();
    if (!rival) return;  // a rival that got too far away is still chased, until another one comes near
    target = rival;
    status = changedstatus = HuntRival;
}

void BlackSoldier::GetTarget(Fighter& enemy) {
    if (fighter->dead) return;
    CancelAllAttacks();
    changedstatus = Attack;
    TakeUpOrder();
    returnsUntil = 0;
    target = enemy;
}

/// It was called back. If it leaves a living enemy behind, it ignores rivals for a while: see ComesBack.
void BlackSoldier::Retreat() {
    constexpr double patience = 5;  // seconds, for the whole way to the player
    Fighter* enemy = Enemy();
    if (enemy) returnsUntil = Clock::Game() + patience;
    spared = status == Attack ? enemy : nullptr;
}

bool BlackSoldier::ComesBack() const {
    return (status == Defend || status == HuntRival) && Clock::Game() < returnsUntil;
}

/// On its way back it only fights attackers that stand in its way, and never the enemy that it had been sent at.
void BlackSoldier::FightBack(Fighter& attacker) {
    const Object* leader = Leader();
    const bool left = spared.SameLife() && spared == &attacker;
    if (!ComesBack() || status != Defend || !leader || left) return;
    const Vec2 here = owner.Position();
    if (Dot(attacker.owner.Position() - here, leader->Position() - here) <= 0) return;
    target = attacker;
    status = changedstatus = HuntRival;
}

void BlackSoldier::CancelAllAttacks() {
    if (fighter->dead) return;
    blows->Stop();
    target = nullptr;
    sight.Begin();
    fighter->RestartHealing();
    body->Walk(true);
}

void BlackSoldier::ContactBegin(const Touch& touch) {
    const std::string& tag = touch.other.Tag();
    if (tag == "MapLimits" || tag == "BouncerWall") guard.GoToLeader();
}

void BlackSoldier::ContactStay(const Touch& touch) {
    Fighter* other = Fighter::Of(touch.otherCollider);
    if (!other) return;
    if (other == Enemy()) return void(blows->Begin(*other));
    guard.Avoid(other->owner.Position(), *body);
}

/// Its target; null if there is none, or if it can't be struck any more.
Fighter* BlackSoldier::Enemy() const {
    const bool there = target.SameLife() && target->owner.InScene();
    if (!there || target->dead || target->How() != Fighter::State::Ground) return nullptr;
    const Body* others = target->owner.Get<Body>();
    return !others || others->place == body->place ? target.Get() : nullptr;
}

void BlackSoldier::Chase() {
    const Fighter* enemy = Enemy();
    if (!enemy) return EndChase();
    if (blows->Fighting()) return blows->StayClose();
    WalkTo(enemy->owner.Position());
}

void BlackSoldier::BoutOver(Fighter*) {
    if (!Enemy()) EndChase();
}

/// Returns to its previous order. If it was sent at its enemy, the whole army is called back to the player.
void BlackSoldier::EndChase() {
    blows->Stop();
    sight.LetGo();
    target = nullptr;
    if (status != changedstatus) return;  // it has got another order meanwhile
    const bool sent = status == Attack;
    changedstatus = sent ? Defend : previousstatus;
    TakeUpOrder();
    if (sent && ArmyCommand::The()) ArmyCommand::The()->CancelAttack();
}
