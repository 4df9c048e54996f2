#include "colony/black_soldier.h"
#include "platform/stage/clock.h"
#include "platform/stage/object.h"
#include "units/army_command.h"
#include "units/body.h"

// A soldier's fights: those that it is sent into, and those that it looks for.

/// Rivals who come near. Whoever has been sent at somebody, is called back or runs after the player has no eyes for
/// them.
void BlackSoldier::LookForRivals() {
    if (status == Attack || ComesBack() || LeftBehind() || !sight.Look(*fighter)) return;
    Fighter* rival = sight.Prey();
    if (blows->Enemy() != rival) blows->Stop();
    if (!rival) return;  // one who got too far away is still chased, until another one is nearer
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

/// Called away from somebody who can still strike.
void BlackSoldier::Retreat() {
    constexpr double patience = 5;  // seconds, for the whole way to the player
    Fighter* enemy = Enemy();
    if (enemy) returnsUntil = Clock::Game() + patience;
    spared = status == Attack ? enemy : nullptr;
}

bool BlackSoldier::ComesBack() const {
    return (status == Defend || status == HuntRival) && Clock::Game() < returnsUntil;
}

/// On its way back it fights only who stands in its way. Whom it was sent at does not count, wherever he is.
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

/// Null when there is nobody any more whom it could strike.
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

/// Back to what it did before; whoever was sent out returns to the player, and all others with him.
void BlackSoldier::EndChase() {
    blows->Stop();
    sight.LetGo();
    target = nullptr;
    if (status != changedstatus) return;  // it has been told something else meanwhile
    const bool sent = status == Attack;
    changedstatus = sent ? Defend : previousstatus;
    TakeUpOrder();
    if (sent && ArmyCommand::The()) ArmyCommand::The()->CancelAttack();
}
