#include "colony/black_soldier.h"

#include "economy/skin_manager.h"
#include "platform/picture/animation.h"
#include "platform/picture/drawn.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/pool.h"
#include "platform/stage/random.h"
#include "platform/stage/tween.h"
#include "units/body.h"
#include "units/bonuses.h"
#include "units/caste.h"
#include "units/landmarks.h"

static const Behaviour known("BlackSoldier", Behaviour::Adds<BlackSoldier>);

// --- Life ---

void BlackSoldier::Created() {
    body = owner.Get<Body>();
    body->agility = 8;
    fighter = owner.Get<Fighter>();
    blows = owner.Get<Blows>();
    pennant = owner.Need("ant/pennant");
    wander.halfWidths = {8, 8};
    wander.share = 0.25f;
    guard.leash = 9;
}

void BlackSoldier::Dress() { SkinManager::Dress(owner); }

void BlackSoldier::Enabled() {
    Dress();
    Caste::Of(Kind::BlackSoldier).Raise(*fighter, *body, sight);
    target = spared = nullptr;
    returnsUntil = 0;
    role = nullptr;
    changedstatus = previousstatus = LeaveNest;
    TakeUpOrder();
}

void BlackSoldier::Frame() {
    if (fighter->dead) return;
    ShowRole();
    if (LeftBehind() && (status == Attack || status == HuntRival)) changedstatus = Defend;
    if (status != changedstatus) {
        if (status == Attack || status == HuntRival) Retreat();
        CancelAllAttacks();
        TakeUpOrder();
    }
    LookForRivals();
    door = nullptr;
    if (!body->ComesOut()) (this->*steps[status])();
    body->FadeAt(door);
    pennant->Get<Drawn>()->alpha = pennant->Parent()->Get<Drawn>()->alpha;
}

void BlackSoldier::Stop() {
    blows->Stop();
    body->Walk(false);
}

void BlackSoldier::Fall(Text) {
    if (body->place == Place::Dungeon) body->death.lies = 2;
    body->Die();
    pennant->SetActive(false);
    if (Object* grave = Pool::TakeByTag("RipIcon")) {
        grave->SetPosition(owner.Position() + Vec2{0, 0.6f});
        grave->SetActive(true);
    }
}

void BlackSoldier::DeadByFall() {
    constexpr float seconds = 3.5f, deep = 30;
    if (fighter->dead) return;
    fighter->Die();
    Tweens::Move(owner, owner.Position() - Vec2{0, deep}, seconds).Curve(Ease::In);
}

/// The army and the defenders carry different pennants, and free soldiers none.
void BlackSoldier::ShowRole() {
    if (std::exchange(role, &fighter->What()) == &fighter->What()) return;
    pennant->SetActive(role != &Kind::BlackSoldier);
    pennant->Get<Animator>()->SetKind(role == &Kind::DefSoldier ? "guard_pennant" : "army_pennant");
}

// --- Its orders ---

const BlackSoldier::Step BlackSoldier::steps[] = {
    &BlackSoldier::StayHome,        // LeaveNest
    &BlackSoldier::StayHome,        // IdleAtNest
    &BlackSoldier::StayWithLeader,  // Defend
    &BlackSoldier::Chase,           // Attack
    &BlackSoldier::StayWithLeader,  // IntoRedNest: following its leader takes it through the door
    &BlackSoldier::StayWithLeader,  // OutOfRedNest
    &BlackSoldier::Chase,           // HuntRival
    &BlackSoldier::StayWithLeader,  // ClimbTree
    &BlackSoldier::StayWithLeader,  // ComeDownTree
};

void BlackSoldier::TakeUpOrder() {
    status = changedstatus = std::clamp<int>(changedstatus, LeaveNest, ComeDownTree);
    if (status != HuntRival) previousstatus = status;
    SetOff();
}

void BlackSoldier::SetOff() {
    // What the colony has bought since its last order helps it at once. If it is hurt, it heals up to that.
    if (fighter->currenthitpoints == fighter->hitpoints) fighter->currenthitpoints = fighter->hitpoints = SoldierHp();
    homeward = true;
    beside = Random::Around({}, {3, 3});
    path.Leave();
    wander.Restart();
    guard.Resume();
    SpeedUpdater();
    body->Walk(true);
}

void BlackSoldier::Release() {
    fighter->Become(Kind::BlackSoldier);  // also a dying one: its army or defence point must not count its death
    if (fighter->dead) return;
    CancelAllAttacks();
    changedstatus = IdleAtNest;
    TakeUpOrder();
}

/// Goes home, and walks about there.
void BlackSoldier::StayHome() {
    if (TravelTo(Place::Outside)) return;
    wander.centre = Landmark(Home());
    if (!homeward) return wander.Step(*body);
    constexpr float near = 5;
    homeward = Distance(owner.Position(), wander.centre) > near && !WalkTo(wander.centre + beside);
}

// --- Its speed ---

void BlackSoldier::SpeedUpdater() { body->speed = GetSpeed(Caste::Of(Kind::BlackSoldier).speed); }

float BlackSoldier::GetSpeed(float base) const {
    const float speed = SoldierSpeed(base);
    const bool outside = body->place == Place::Outside || body->place == Place::Tree;
    return outside ? InRain(speed, 0.5f) : speed;
}
