/*
 * Turns this player's hits into reports and the room's answers into lost hit points. Strike,
 * GettingShot and GettingHit add to `own` and send it through RoomLink; GetHP takes the sum for
 * all players, lowers `left` and calls Die. Fill must come first, as GetHP ignores everything
 * while `full` is 0.
 */
#include "coop/fighters/boss_health.h"

#include "coop/framework/fight_course.h"
#include "coop/framework/room_link.h"
#include "coop/framework/room_rules.h"
#include "platform/picture/animation.h"
#include "platform/picture/particles.h"
#include "platform/sound/sound.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "platform/stage/tween.h"
#include "platform/widgets/image.h"
#include "state/coop.h"
#include "units/fighter.h"

static const Behaviour known("BossHealth", Behaviour::Adds<BossHealth>);

namespace {

constexpr int together = 5;  // hit points in one report
constexpr double lies = 5;   // game seconds
constexpr double wet = 3;    // real seconds until this player's next spit counts
constexpr const char* names[] = {"boss", "secondboss"};

}  // namespace

BossHealth* BossHealth::Of(int boss) {
    Object* object = Stage::FindAlsoInactive(names[boss - 1]);
    return object ? object->Get<BossHealth>() : nullptr;
}

BossHealth& BossHealth::Last() { return *Of(RoomRules::Now().bosses[1].final ? 2 : 1); }

bool BossHealth::IsSecond() const { return owner.Name() == names[1]; }

void BossHealth::Fill(int hitpoints) {
    full = left = hitpoints;
    own = 0;
    dead = false;
    // Both values must start equal, because CoopBoss::Struck takes the difference between them as
    // the damage of a blow.
    if (Fighter* fighter = owner.Get<Fighter>()) fighter->hitpoints = fighter->currenthitpoints = hitpoints;
    owner.Need<Image>("HpCanvas/HPBar").fill = 1;
    owner.Need("HpCanvas").SetActive(true);
}

void BossHealth::Strike(int damage) {
    if (dead) return;
    Count(damage);
    // Bites between two reports aren't lost: the report carries the whole total, so at 10 it
    // includes what was bitten since 5.
    if (own % together == 0) Report();
}

void BossHealth::GettingShot(int damage) {
    if (dead || Clock::Real() < dries) return;
    dries = Clock::Real() + wet;
    Count(damage);
    Report();
}

void BossHealth::Splashed() const {
    constexpr float high = 1.3f, settles = 0.4f;
    Object& bar = owner.Need("HpCanvas/HPBar");
    bar.SetLocalScale({high, high});
    Tweens::Scale(bar, {1, 1}, settles).Curve(Ease::Back);
}

void BossHealth::GettingHit(int damage) {
    if (dead || (immortal && left < 1)) return;  // or everybody's shares would add up to more than 100 %
    Count(damage);
    Report();
}

void BossHealth::Count(int damage) {
    own += damage;
    Puntos.coop.coopdmg += damage;
}

void BossHealth::Report() const { IsSecond() ? RoomLink::The()->SendQueenHp(own) : RoomLink::The()->SendKingHp(own); }

void BossHealth::GetHP(int64_t dealt) {
    // Late or repeated reports change nothing: with 100 full and 30 dealt, 70 are left, and an
    // older report of 20 gives 80 and is ignored. The difference is compared before it is cut off
    // at 0, so a boss kept at 0 by `immortal` still reacts to a dealt total of 101, since -1 is
    // below 0.
    if (dead || full == 0 || full - dealt >= left) return;
    left = static_cast<int>(std::max<int64_t>(full - dealt, 0));
    owner.Need<Image>("HpCanvas/HPBar").fill = static_cast<float>(left) / static_cast<float>(full);
    if (left < 1 && !immortal) Die();
}

/// The death of the first of two bosses opens the door to the second; the death of the last one wins the fight.
void BossHealth::Die() {
    dead = true;
    owner.Need("HpCanvas").SetActive(false);
    if (Fighter* fighter = owner.Get<Fighter>()) fighter->Die();
    owner.Need<Animator>("picture").SetFlag("dead", true);
    Sound::Play("fall");
    // The view doesn't shake, as the player is still steering.
    for (const char* part : {"dustwave", "shattered"}) Particles::Burst(part, owner.Position());
    this == &Last() ? RoomLink::The()->Win() : FightCourse::ShowSecondDoor(true);
    // CoopBoss::Fall waits 4 seconds and fades for 0.9, so the object must stay a little longer
    // than 4.9.
    After(lies, [this] { owner.SetActive(false); });
}
