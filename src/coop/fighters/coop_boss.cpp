#include "coop/fighters/coop_boss.h"

#include "coop/fighters/boss_health.h"
#include "coop/framework/room_link.h"
#include "platform/picture/animation.h"
#include "platform/sound/sound.h"
#include "platform/stage/object.h"
#include "units/arena.h"
#include "units/body.h"
#include "units/warning.h"

void CoopBoss::Created() {
    body = owner.Need<Body>("");
    fighter = owner.Need<Fighter>("");
    health = owner.Need<BossHealth>("");
    anim = owner.Need<Animator>("picture");
}

bool CoopBoss::Leads() { return RoomLink::The()->Leads(); }

void CoopBoss::Frame() {
    if (fighter->dead) return;
    if (!attacks.Running() && Leads() && health->IsHurt()) attacks = Start(Attacks());
    if (!course.Running()) Roam();
}

// --- Who decides ---

/// A game that stands still while its window is away can leave an attack unfinished: the third time it finds itself
/// busy, it gives that one up.
Routine CoopBoss::Attacks() {
    constexpr int patience = 3;
    for (int waited = 0;;) {
        co_await RealSeconds(manner.every);
        if (!busy) {
            waited = 0;
            const Choice next = Choose();
            Attack(next.attack, next.variant);
        } else if (++waited == patience) {
            waited = 0;
            EndAttack();
        }
    }
}

bool CoopBoss::Attack(int attack, int variant) {
    if (fighter->dead || !Knows(attack, variant)) return false;
    (RoomLink::The()->*manner.tell)(attack, variant);
    Begin(attack, variant);
    return true;
}

void CoopBoss::GetAtk(int attack, int variant) {
    if (!owner.InScene() || Leads() || fighter->dead || !Knows(attack, variant)) return;
    Begin(attack, variant);
}

// --- An attack ---

void CoopBoss::Begin(int attack, int variant) {
    EndAttack();
    busy = true;
    course = Start(ToTheEnd(attack, variant));
}

Routine CoopBoss::ToTheEnd(int attack, int variant) {
    co_await Play(attack, variant);
    EndAttack();
}

Routine CoopBoss::Warn(const char* flag, Warning& where) {
    pose = flag;
    anim->SetFlag(pose, true);
    body->Walk(false);
    where.Show(static_cast<float>(manner.warns));
    Sound::From(owner.Position(), "warning");
    co_await RealSeconds(manner.warns);
    where.Hide();
    anim->SetFlag(pose, false);
}

Routine CoopBoss::Rest() {
    busy = rams = false;
    body->Walk(false);
    co_await Seconds(manner.rests);
}

void CoopBoss::EndAttack() {
    course.Stop();
    busy = rams = false;
    if (pose) anim->SetFlag(std::exchange(pose, nullptr), false);
    Clear();
}

void CoopBoss::OverlapStay(const Touch& touch) {
    Fighter* victim = rams ? Fighter::Of(touch.otherCollider) : nullptr;
    if (victim) victim->HitBy({.way = Weapon::Touch, .by = fighter.Get()});
}

// --- Struck ---

/// Its hit points are those of all screens, and fall once everybody has heard of the blow.
void CoopBoss::Struck(Fighter* by) {
    const int dealt = fighter->hitpoints - std::exchange(fighter->currenthitpoints, fighter->hitpoints);
    const bool spat = by && &by->What() == &Kind::Player;
    spat ? health->GettingShot(dealt) : health->Strike(dealt);
}

void CoopBoss::Stop() {
    attacks.Stop();
    EndAttack();
    body->Walk(false);
}
