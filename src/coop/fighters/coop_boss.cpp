/*
 * Drives a boss through its fight and keeps the screens in step. In the leader's game Frame starts
 * the routine Attacks, which picks a move with Choose and passes it to Attack; that tells the room
 * and calls Begin. The other games enter Begin through GetAtk. Begin runs the subclass's Play as
 * `course`, and while `course` runs, be it attack or rest, Roam isn't called. EndAttack is the one
 * way back to the neutral state, so every exit goes through it. Damage is handed on to BossHealth
 * by Struck.
 */
#include "coop/fighters/coop_boss.h"

#include "coop/fighters/boss_health.h"
#include "coop/framework/room_link.h"
#include "homemap/follow_player.h"
#include "platform/picture/animation.h"
#include "platform/picture/particles.h"
#include "platform/picture/sprite.h"
#include "platform/sound/sound.h"
#include "platform/stage/clock.h"
#include "platform/stage/object.h"
#include "platform/stage/random.h"
#include "platform/stage/stage.h"
#include "state/raid.h"
#include "units/arena.h"
#include "units/body.h"
#include "units/landmarks.h"
#include "units/warning.h"

namespace {

/// A mark on the ground that stays until it has faded.
ParticleKind Scar(std::string_view name, std::string_view picture, float size, float seconds) {
    return {.name = name,
            .picture = picture,
            .atOnce = 1,
            .life = {seconds, seconds},
            .size = {size, size},
            .spin = {0, 0.01f},  // particles that spin start at a random angle, so no two marks look alike
            .to = Colour().Alpha(0),
            .between = {Colour(), Colour()},
            .layer = DrawLayer::Paths};
}

// The constant exists so that its initialiser runs once at program start and registers the
// particles. BossHealth::Die bursts "dustwave" and "shattered" by these names too.
const bool taught = [] {
    const Colour sand = Colour::Hex(0xcdb09a, 0.9f);
    Particles::Teach({Scar("scar", "danger/scar", 1, 7),
                      {.name = "shattered",
                       .picture = "effect/clod",
                       .atOnce = 34,
                       .life = {1.4f, 3},
                       .speed = {2, 7},
                       .size = {1.2f, 3.4f},
                       .spin = {-300, 300},
                       .leap = {3, 7},
                       .spread = {1.6f, 1.2f},
                       .to = Colour().Alpha(0),
                       .between = {Colour(), Colour(), Colour()},
                       .layer = DrawLayer::Units},
                      {.name = "dustwave",
                       .picture = "effect/puff",
                       .atOnce = 70,
                       .life = {0.4f, 0.75f},
                       .speed = {5, 8.5f},
                       .size = {0.4f, 1.1f},
                       .grows = 0.4f,
                       .spread = {1, 0.8f},
                       .from = sand,
                       .to = sand.Alpha(0),
                       .between = {sand, sand},
                       .outlined = 0.03f,
                       .layer = DrawLayer::Units},
                      {.name = "tread",
                       .picture = "effect/puff",
                       .atOnce = 9,
                       .life = {0.35f, 0.7f},
                       .speed = {0.6f, 1.8f},
                       .size = {0.2f, 0.5f},
                       .grows = 1.4f,
                       .spread = {2.6f, 2},
                       .from = sand.Alpha(0.6f),
                       .to = sand.Alpha(0)}});
    return true;
}();

}  // namespace

void CoopBoss::Created() {
    body = owner.Need<Body>("");
    fighter = owner.Need<Fighter>("");
    health = owner.Need<BossHealth>("");
    anim = owner.Need<Animator>("picture");
}

bool CoopBoss::Leads() { return RoomLink::The()->Leads(); }

void CoopBoss::Enabled() {
    // Without this, the first Tread would count the way from wherever the boss was before as a
    // step.
    before = owner.Position();
    Shatter(before);
    FollowPlayer::KeepInSight(owner);
    if (manner.company) ShowScenery(manner.company, true);
}

void CoopBoss::Disabled() {
    if (manner.company) ShowScenery(manner.company, false);
}

void CoopBoss::Frame() {
    if (fighter->dead) return;
    Tread();
    // Nobody is attacked until the boss has been hurt. The test is made in each frame, so a game
    // in which Leads turns true later starts the attacks then.
    if (!attacks.Running() && Leads() && health->IsHurt()) attacks = Start(Attacks());
    if (!course.Running()) Roam();
}

/// Its heavy steps can be heard and seen; however fast it runs, no more than four a second.
void CoopBoss::Tread() {
    const Vec2 now = owner.Position();
    const float step = Distance(now, std::exchange(before, now));
    // The cap also keeps a sudden jump from counting as a long walk. With a stride of 2 and a
    // frame of 0.02 seconds, at most 0.16 units count, so a step takes at least a quarter of a
    // second.
    walked += std::min(step, 4 * manner.stride * Clock::Frame());
    if (manner.stride == 0 || walked < manner.stride) return;
    walked = 0;
    Sound::From(now, "stomp");
    Particles::Burst("tread", now);
}

void CoopBoss::Shatter(Vec2 place) const {
    for (const char* part : {manner.scar, "dustwave", "shattered"}) Particles::Burst(part, place);
}

// --- Choosing attacks ---

/// A charge may never arrive. An attack that is still on when the third new one is due is therefore given up.
Routine CoopBoss::Attacks() {
    constexpr int patience = 3;
    for (int waited = 0;;) {
        co_await RealSeconds(manner.every);
        // `busy` ends when Rest begins, so a new attack may cut a rest short. If `every` were 5,
        // an attack begun at 0 and still busy at 5, 10 and 15 would be ended at 15, and the next
        // one would start at 20.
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
    // An unknown move is refused before the room hears of it, so no screen plays what the leader's
    // doesn't.
    if (fighter->dead || !Knows(attack, variant)) return false;
    RoomLink::The()->Tell(health->IsSecond() ? RoomRecord::secondMove : RoomRecord::move, {attack, variant});
    Begin(attack, variant);
    return true;
}

void CoopBoss::GetAtk(int attack, int variant) {
    // The leader's game has already begun this attack in Attack; beginning it again here would
    // restart it.
    if (!owner.InScene() || Leads() || fighter->dead || !Knows(attack, variant)) return;
    Begin(attack, variant);
}

void CoopBoss::Miss(int, int) {
    if (!fighter->dead) EndAttack();
}

bool CoopBoss::Knows(int attack, int variant) const {
    const auto [first, amount] = VariantsOf(attack);
    // With `first` 1 and `amount` 3, the variants 1, 2 and 3 pass. An amount of 0 lets none pass.
    return variant >= first && variant < first + amount;
}

CoopBoss::Choice CoopBoss::Any(int attack) const {
    const auto [first, amount] = VariantsOf(attack);
    return {attack, Random::Whole(first, first + amount)};
}

// --- An attack ---

void CoopBoss::Begin(int attack, int variant) {
    // Stops the old attack or rest first, so that two courses never move the boss at once and no
    // old warning stays visible.
    EndAttack();
    busy = true;
    course = Start(ToTheEnd(attack, variant));
}

Routine CoopBoss::ToTheEnd(int attack, int variant) {
    co_await Play(attack, variant);
    EndAttack();
}

Routine CoopBoss::Warn(const char* how, Warning& where, double seconds) {
    if (seconds == 0) seconds = manner.warns;
    Stand(how);
    body->Walk(false);
    where.Show(static_cast<float>(seconds));
    Sound::From(owner.Position(), manner.warning);
    // If the attack is stopped during this wait, the lines below don't run; the mark is then
    // hidden by Clear, which EndAttack calls.
    co_await RealSeconds(seconds);
    where.Hide();
}

void CoopBoss::Stand(const char* how) {
    if (pose) anim->SetFlag(pose, false);
    // Only the pointer is kept, and it is read again at the next change, so the name must live
    // that long, as a string literal does.
    pose = how;
    if (pose) anim->SetFlag(pose, true);
}

Routine CoopBoss::Rest() {
    // Cleared before the wait, not after it: the boss stops killing by touch at once, and Attacks
    // may choose again.
    busy = rams = false;
    body->Walk(false);
    co_await Seconds(manner.rests);
}

void CoopBoss::EndAttack() {
    course.Stop();
    busy = rams = false;
    Stand(nullptr);
    Clear();
}

void CoopBoss::OverlapStay(const Touch& touch) {
    // Outside a ramming attack `victim` stays null, so touching the boss does no harm.
    Fighter* victim = rams ? Fighter::Of(touch.otherCollider) : nullptr;
    if (victim) victim->HitBy({.way = Weapon::Touch, .by = fighter.Get()});
}

// --- Struck ---

/// Undoes the damage here and leaves it to BossHealth, which holds the hit points that all screens share.
void CoopBoss::Struck(Fighter* by) {
    // At 100 hit points, a blow that left 97 gives a `dealt` of 3, and the fighter is set back to
    // 100. So the fighter doesn't run out of hit points through small blows; its death comes from
    // BossHealth::Die.
    const int dealt = fighter->hitpoints - std::exchange(fighter->currenthitpoints, fighter->hitpoints);
    const bool spat = by && &by->What() == &Kind::Player;
    // A blow without a known attacker counts as a bite.
    spat ? health->GettingShot(dealt) : health->Strike(dealt);
}

void CoopBoss::Stop() {
    // The chooser goes first, so that nothing starts a new attack once the current one has ended.
    attacks.Stop();
    EndAttack();
    body->Walk(false);
}

/// It lies there for a while and fades out before it disappears, together with its `company`.
void CoopBoss::Fall(Text) {
    constexpr double lies = 4;
    constexpr float fades = 0.9f;
    After(lies, [this] {
        std::vector<Object*> parts = anim->owner.Everything();
        if (Object* company = manner.company ? Stage::Find(manner.company) : nullptr) {
            std::ranges::copy(company->Everything(), std::back_inserter(parts));
        }
        // Parts without a sprite are skipped. The company fades here, and Disabled hides it when
        // the boss's object is switched off.
        for (const Object* part : parts) {
            if (Sprite* sprite = part->Get<Sprite>()) sprite->Fade(0, fades);
        }
    });
}
