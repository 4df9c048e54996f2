/*
 * Runs a boss that wanders until it is struck and then attacks in a fixed rhythm. Frame and the
 * routine Fight share the work through phase: while it is Attacking or Rushing, the routine moves
 * the body and Frame keeps off; while it is Resting or Peaceful, Frame counts the rest or lets it
 * wander. The first blow starts Fight, and struckAt sets the beat for the attacks that follow.
 * CalmDown ends it all, whether after a time without blows, on Stop or when the object is switched
 * on.
 */
#include "creatures/vinegaroon.h"

#include "creatures/vinegaroon_reward.h"
#include "platform/picture/particles.h"
#include "platform/picture/sprite.h"
#include "platform/sound/sound.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/random.h"
#include "state/chambers.h"
#include "state/shops.h"
#include "texts/map.h"
#include "units/arena.h"
#include "units/body.h"
#include "units/deadly_area.h"
#include "units/health_bar.h"
#include "units/lane.h"
#include "units/spray.h"
#include "units/warning.h"

static const Behaviour known("Vinegaroon", Behaviour::Adds<Vinegaroon>);

namespace {

constexpr Text motive = Lang::killedbyvine;
constexpr Vec2 lowest{-45, -13}, highest{107, 70};
constexpr float speed = 4, roams = 8;

// Seconds.
constexpr double betweenAttacks = 6, longestSpray = 6;
constexpr float windUp = 3.5f, rests = 4, forgives = 25;

/// A sharp yellow jet, then a stinking mist.
const bool taught = [] {
    Particles::Teach({{.name = "vinegar",
                       .picture = "effect/puff",
                       .perSecond = 170,
                       .life = {0.75f, 0.75f},
                       .speed = {8, 8},
                       .direction = {-15, 15},
                       .size = {0.24f, 0.4f},
                       .grows = 4,
                       .from = Colour::Hex(0xfdffd8),
                       .to = Colour::Hex(0xa894b4, 0.4f),
                       .between = {Colour::Hex(0xf2fa8e), Colour::Hex(0xd6ea52), Colour::Hex(0xbcd24e),
                                   Colour::Hex(0xb0b878), Colour::Hex(0xaca498)},
                       .outlined = 0.035f,
                       .radius = 0.3f,
                       .meets = {"Player", "Ants", "Rivals"},
                       .each = 3}});
    return true;
}();

}  // namespace

// Clamps each axis by itself: {120, -20} becomes {107, -13}.
Vec2 Vinegaroon::Within(Vec2 place) {
    return {std::clamp(place.x, lowest.x, highest.x), std::clamp(place.y, lowest.y, highest.y)};
}

// --- It comes ---

void Vinegaroon::Created() {
    body = owner.Need<Body>("");
    fighter = owner.Need<Fighter>("");
    healthBar = owner.Need<HealthBar>("HpCanvas");
    alarm = owner.Need("chatbubble");
    wide = owner.Need<Warning>("wide");
    near = owner.Need<Warning>("near");
    lane = owner.Need<Lane>("lane");
    spray = owner.Need("shoot");
    whip = owner.Need("dash");
    area = owner.Need("AOEVine");
    spray->Need<Spray>("").motive = area->Need<DeadlyArea>("").motive = motive;
}

void Vinegaroon::Enabled() {
    fighter->Enter(Fighter::State::Ground);
    // A queen's chamber at level 4 and hsarlv at 2 give 540 + 180 = 720. The minimum of 1 keeps
    // Fury from dividing by 0.
    fighter->hitpoints = fighter->currenthitpoints =
        std::max(135 * Puntos.chambers[Chamber::Queen].level + 90 * Puntos.shops.hsarlv, 1);
    body->speed = speed;
    // Both corners are clamped on their own, so near the border the range shrinks and its centre
    // moves inwards: at x = 104 it runs from 96 to 107, with its centre at 101.5 and a half width
    // of 5.5.
    const Vec2 far{roams, roams}, from = Within(owner.Position() - far), to = Within(owner.Position() + far);
    wander.centre = (from + to) / 2;
    wander.halfWidths = (to - from) / 2;
    wander.pause = rests;
    CalmDown();
}

// --- Each frame ---

void Vinegaroon::Frame() {
    if (fighter->dead) return;
    // Counted before the returns below, so time spent attacking and resting also counts as time
    // without a blow.
    if (fight.Running()) unharmed += Clock::Frame();
    if (phase == Attacking || phase == Rushing) return;
    if (phase == Resting) {
        rest -= Clock::Frame();
        if (rest > 0) return;
        // What the last attack left switched on goes away only now, when the rest is over.
        HideWeapons();
        phase = Peaceful;
    }
    // Reached only between attacks: it does not calm down in the middle of one, or while it rests.
    if (unharmed >= forgives) CalmDown();
    wander.Step(*body);
}

void Vinegaroon::CalmDown() {
    // The routine has to stop first, or it could wake up later and attack out of a peaceful phase.
    fight.Stop();
    HideWeapons();
    phase = Peaceful;
    unharmed = 0;
    healthBar->owner.SetActive(false);
    wander.Restart();
}

// Undoes what any of the attacks may have set, including the higher agility of a rush. A routine
// that is stopped halfway never gets to its own tidying up, so this must cover every weapon and
// mark.
void Vinegaroon::HideWeapons() {
    for (const Ref<Object>& weapon : {alarm, spray, whip, area}) weapon->SetActive(false);
    wide->Hide();
    near->Hide();
    lane->Hide();
    body->agility = 2;
    body->Bite(false);
    body->Walk(false);
}

// --- The fight ---

void Vinegaroon::Struck(Fighter*) {
    unharmed = 0;
    healthBar->Show(*fighter);
    // Later blows only reset the patience and refresh the bar; a second routine would attack in
    // parallel.
    if (fight.Running()) return;
    // The first blow counts like an attack, so the first real one begins six seconds later.
    struckAt = Clock::Real();
    fight = Start(Fight());
}

// An attack that takes longer than the time between two attacks skips the next one.
Routine Vinegaroon::Fight() {
    while (true) {
        // Waits for the next multiple of six seconds after struckAt. If 4.9 seconds have passed,
        // 1.1 remain, which cuts the rest of 4 seconds short; if 6.5 have passed, it waits 5.5 and
        // so starts at 12.
        co_await RealSeconds(betweenAttacks - std::fmod(Clock::Real() - struckAt, betweenAttacks));
        HideWeapons();
        phase = Attacking;
        const int attack = Random::Whole(1, 4);
        if (attack == 1) co_await SprayAround();
        if (attack == 2) co_await Rush();
        if (attack == 3) co_await Swing();
        phase = Resting;
        rest = rests;
        body->Walk(false);
        wander.Restart();
    }
}

float Vinegaroon::Fury() const {
    // Both are cast, as whole numbers would divide to 0 after the first wound. With 90 percent
    // left the result is 0.5, with 80 percent or less it is 1.
    const float left = static_cast<float>(fighter->currenthitpoints) / static_cast<float>(fighter->hitpoints);
    return std::clamp(1 - left, 0.0f, 0.2f) * 5;
}

Routine Vinegaroon::WindUp(Ref<Warning> mark) {
    body->Bite(true);
    mark->Show(windUp);
    Sound::From(owner.Position(), "warning");
    co_await RealSeconds(windUp);
    mark->Hide();
    body->Bite(false);
    // The beat counts from the end of the warning, when the weapon strikes, not from its
    // beginning.
    struckAt = Clock::Real();
}

/// Nearly once round. The angrier it is, the quicker it turns.
Routine Vinegaroon::SprayAround() {
    constexpr float nearlyRound = 354;
    // 54 degrees a second when unhurt and 72 from 4 percent of damage on. It is fixed before the
    // warning, so blows during the warning change nothing.
    const float pace = 45 * std::clamp(1.2f + 2 * Fury(), 1.2f, 1.6f);
    const float side = Random::Chance(0.5f) ? 1 : -1;
    co_await WindUp(wide);
    body->Walk(true);
    spray->SetActive(true);
    Sound::From(owner.Position(), "blast");
    float turned = 0;
    // At 54 degrees a second a round would take over 6.5 seconds, so an unhurt one is cut off
    // after about 324 degrees; at 72 it is through in about 5.
    while (turned < nearlyRound && Clock::Real() - struckAt < longestSpray) {
        const float step = pace * Clock::Frame();
        owner.SetTurn(owner.Turn() + side * step);
        turned += step;
        co_await NextFrame{};
    }
    // Cut off by time, the whole spray vanishes at once. After a full turn only its particles are
    // stopped, and the object stays on until HideWeapons.
    if (turned < nearlyRound) {
        spray->SetActive(false);
    } else {
        spray->Get<Particles>()->Stop();
    }
}

/// Rushes blindly over everyone in its way.
Routine Vinegaroon::Rush() {
    constexpr float far = 8, halfWidth = 1.7f;
    static constexpr Vec2 ways[] = {{-1, 1}, {0, 1}, {1, 1}, {-1, 0}, {1, 0}, {-1, -1}, {0, -1}, {1, -1}};
    // The diagonal ways are longer, about 11.3 instead of 8, and the border shortens any of them.
    const Vec2 end = Within(owner.Position() + Random::Of(std::span<const Vec2>(ways)) * far);
    const float haste = 6 + 2 * Fury();
    body->agility = 4;
    body->Walk(true);
    alarm->SetActive(true);
    lane->Lead(owner.Position(), end, halfWidth);
    lane->Show(windUp);
    Sound::From(owner.Position(), "warning");
    // It does not use WindUp, because it has to keep turning towards its goal while the warning
    // lasts.
    for (const double from = Clock::Real(); Clock::Real() - from < windUp;) {
        body->Face(end);
        co_await NextFrame{};
    }
    alarm->SetActive(false);
    struckAt = Clock::Real();
    // From here on OverlapStay kills, until Fight sets the phase to Resting on arrival.
    phase = Rushing;
    lane->Show(0);  // stays full until it has arrived
    while (!body->StepTo(end, haste)) co_await NextFrame{};
    lane->Hide();
    Sound::From(owner.Position(), "stomp");
}

Routine Vinegaroon::Swing() {
    co_await WindUp(near);
    area->SetActive(true);
    whip->SetActive(true);
    auto& trail = *whip->Get<Sprite>();
    // The last swing faded the trail to 0, so it has to be made visible again.
    trail.alpha = 1;
    trail.Fade(0, 0.7f).Curve(Ease::In);
    Sound::From(owner.Position(), "claw");
}

void Vinegaroon::OverlapStay(const Touch& touch) {
    // Touching it is harmless except in a rush. Since lasting contact counts too, an ant that
    // already stood against it is hit when the rush begins.
    Fighter* other = phase == Rushing ? Fighter::Of(touch.otherCollider) : nullptr;
    if (other && other->Whose() == Side::Ours) other->HitBy({Weapon::Touch, motive, 1, fighter.Get()});
}

// --- It falls ---

void Vinegaroon::Stop() { CalmDown(); }

void Vinegaroon::Fall(Text) {
    body->LieDown();
    Sound::From(owner.Position(), "fall");
    // The place is handed over now, because the payment may come after the body has gone.
    if (VineReward* reward = VineReward::The()) reward->Pay(owner.Position());
    After(7, [this] { owner.SetActive(false); });
}
