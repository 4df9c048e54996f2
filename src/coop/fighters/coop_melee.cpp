#include "coop/fighters/coop_melee.h"

#include "coop/fighters/boss_health.h"
#include "coop/framework/room_link.h"
#include "platform/sound/sound.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/random.h"
#include "state/puntos.h"
#include "units/body.h"
#include "units/impact.h"
#include "units/landmarks.h"
#include "units/warning.h"

static const Behaviour known("CoopMelee", Behaviour::Adds<CoopMelee>);

namespace {

constexpr CoopBoss::Manner king{.every = 10, .warns = 3.5, .rests = 3, .tell = &RoomLink::SendKingAtk};

constexpr float roams = 4;       // to each side of his throne
constexpr float strolls = 0.5f;  // of his speed

/// As places travel: he walks to the very same spot on all screens.
Vec2 Hundredths(Vec2 place) { return Vec2{std::nearbyint(place.x * 100), std::nearbyint(place.y * 100)} / 100; }

enum Attack { Spins = 1, Rushes, Slams };

/// They are counted from `first` on.
struct Variants {
    int first = 0, amount = 0;
};
Variants VariantsOf(int attack) {
    switch (attack) {
        case Spins:
            return {1, 2};
        case Rushes:
            return {0, static_cast<int>(Way("targs").size())};
        case Slams:
            return {1, 1};
        default:
            return {};
    }
}

}  // namespace

CoopMelee::CoopMelee() : CoopBoss(king) {}

void CoopMelee::Created() {
    CoopBoss::Created();
    preshot = owner.Need<Warning>("preshot");
    lane = owner.Need<Warning>("lane");
    shadow = owner.Need<Warning>("shadow");
    shoot = owner.Need("shoot");
    aoe = owner.Need("aoe");
    dash = owner.Need("dash");
}

void CoopMelee::Enabled() {
    home = owner.Position();
    body->speed = Puntos.tkspeed[1];
}

void CoopMelee::Frame() {
    CoopBoss::Frame();
    if (goal) body->Face(*goal);
}

// --- Between attacks ---

/// On the other screens he stands until he hears where the leader's has gone.
void CoopMelee::Roam() {
    if (!target && Leads()) {
        target = Hundredths(Random::Around(home, {roams, roams}));
        RoomLink::The()->SendKingPos(*target);
    }
    if (!target) return;
    const bool there = body->StepTo(*target, strolls);
    body->Walk(!there);
    if (!there) return;
    target.reset();
    course = Start(Rest());
}

// --- Attacks ---

CoopBoss::Choice CoopMelee::Choose() {
    const int attack = Random::Whole(Spins, Slams + 1);
    const auto [first, amount] = VariantsOf(attack);
    return {attack, Random::Whole(first, first + amount)};
}

bool CoopMelee::Knows(int attack, int variant) const {
    const auto [first, amount] = VariantsOf(attack);
    return variant >= first && variant < first + amount;
}

Routine CoopMelee::Play(int attack, int variant) {
    if (attack == Spins) return Spin(variant == 1 ? 1 : -1);
    if (attack == Rushes) return Rush(Way("targs")[static_cast<size_t>(variant)]);
    return Slam();
}

/// As all know it, or he would be quicker on the screen of whoever has just struck him.
float CoopMelee::Quick(float unhurt, float hurt) const { return health->Left() < health->Full() ? hurt : unhurt; }

/// He sprays, and turns on the spot until he is nearly once round. `way` is 1 to his left, -1 to his right.
Routine CoopMelee::Spin(int way) {
    constexpr float round = 354;
    constexpr double longest = 6;  // real seconds
    const auto side = static_cast<float>(way);
    Object& arrow = preshot->owner.Need("way");
    arrow.SetLocalPosition({4, 2.6f * side});
    arrow.SetLocalTurn(90 * side);
    const float pace = 45 * Quick(1.2f, 1.6f);
    co_await Warn("shoot", *preshot);
    shoot->SetActive(true);
    Sound::From(owner.Position(), "strike_king");
    body->Walk(true);
    const double end = Clock::Real() + longest;
    for (float turned = 0; turned < round && Clock::Real() < end;) {
        co_await NextFrame();
        const float step = pace * Clock::Frame();
        owner.SetTurn(owner.Turn() + side * step);
        turned += step;
    }
    shoot->SetActive(false);
    co_await Rest();
}

/// He turns to where he will run, scrapes the ground, and runs down whoever is in his way.
Routine CoopMelee::Rush(Vec2 where) {
    constexpr float halfWidth = 1.6f;
    goal = where;
    const float half = std::max(Distance(owner.Position(), where) / 2, halfWidth);
    lane->owner.SetLocalPosition({half, 0});
    lane->owner.SetLocalScale({half, halfWidth});
    const float pace = Quick(6, 8);
    co_await Warn("move", *lane);
    rams = true;
    body->Walk(true);
    while (!body->StepTo(where, pace)) co_await NextFrame();
    goal.reset();
    Impact::Strike(where, Impact::Firm);
    Sound::From(where, "strike_king");
    co_await Rest();
}

/// He rears up, and comes down where his shadow lay.
Routine CoopMelee::Slam() {
    co_await Warn("swing", *shadow);
    aoe->SetActive(true);
    dash->SetActive(true);
    Impact::Strike(owner.Position(), Impact::Heavy);
    Sound::From(owner.Position(), "strike_king");
    co_await Rest();  // the ground stays deadly meanwhile
}

void CoopMelee::Clear() {
    goal.reset();
    for (const auto& warning : {preshot, lane, shadow}) warning->Hide();
    for (const auto& part : {shoot, aoe, dash}) part->SetActive(false);
}
