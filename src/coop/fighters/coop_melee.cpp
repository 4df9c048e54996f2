#include "coop/fighters/coop_melee.h"

#include "coop/fighters/boss_health.h"
#include "coop/framework/room_link.h"
#include "platform/picture/particles.h"
#include "platform/picture/sprite.h"
#include "platform/sound/sound.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/random.h"
#include "state/coop.h"
#include "units/body.h"
#include "units/landmarks.h"
#include "units/lane.h"
#include "units/warning.h"

static const Behaviour known("CoopMelee", Behaviour::Adds<CoopMelee>);

namespace {

constexpr CoopBoss::Manner king{
    .every = 10, .warns = 3.5, .rests = 3, .warning = "warning_king", .stride = 1.1f, .company = "decortermites"};

constexpr float roams = 4;       // to each side of his throne
constexpr float strolls = 0.5f;  // of his speed

/// Rounded as in the reports, so that he walks to the very same spot on all screens.
Vec2 Hundredths(Vec2 place) { return Vec2{std::nearbyint(place.x * 100), std::nearbyint(place.y * 100)} / 100; }

const bool taught = [] {
    Particles::Teach({{.name = "embers",
                       .picture = "effect/spark",
                       .perSecond = 42,
                       .life = {0.6f, 1.4f},
                       .speed = {0.2f, 0.8f},
                       .size = {0.5f, 1.1f},
                       .pull = {0, 1.6f},
                       .ahead = true,
                       .spread = {6, 5.4f},
                       .from = Colour::Hex(0xffe08a),
                       .to = Colour::Hex(0xff5a24, 0),
                       .adds = true}});
    return true;
}();

enum Attack { Spins = 1, Rushes, Slams };

}  // namespace

CoopMelee::CoopMelee() : CoopBoss(king) {}

void CoopMelee::Created() {
    CoopBoss::Created();
    preshot = owner.Need<Warning>("preshot");
    lane = owner.Need<Lane>("lane");
    shadow = owner.Need<Warning>("shadow");
    shoot = owner.Need("shoot");
    aoe = owner.Need("aoe");
    dash = owner.Need("dash");
}

void CoopMelee::Enabled() {
    CoopBoss::Enabled();
    home = owner.Position();
    body->speed = Puntos.coop.tkspeed[1];
}

void CoopMelee::Frame() {
    CoopBoss::Frame();
    if (goal) body->Face(*goal);
}

// --- Between attacks ---

/// Ignores reports that would lead him out of his hall.
void CoopMelee::GetPos(Vec2 place) {
    const Vec2 way = place - home;
    if (std::max(std::abs(way.x), std::abs(way.y)) < roams + 0.01f) target = place;
}

void CoopMelee::CatchUp() {
    if (target) owner.SetPosition(*target);
}

/// If he hasn't strolled on since, he is where he has rushed.
void CoopMelee::Miss(int attack, int variant) {
    CoopBoss::Miss(attack, variant);
    const auto& goals = Way("targs");
    if (!target && attack == Rushes) owner.SetPosition(goals[static_cast<size_t>(variant) % goals.size()]);
}

/// The leader's king chooses the next place. On the other screens he stands still until that is reported.
void CoopMelee::Roam() {
    if (!target && Leads()) {
        target = Hundredths(Random::Around(home, {roams, roams}));
        RoomLink::The()->Tell(RoomRecord::bossPlace, *target);
    }
    if (!target) return;
    const bool there = body->StepTo(*target, strolls);
    body->Walk(!there);
    if (!there) return;
    target.reset();
    course = Start(Rest());
}

// --- Attacks ---

CoopBoss::Choice CoopMelee::Choose() { return Any(Random::Whole(Spins, Slams + 1)); }

CoopBoss::Variants CoopMelee::VariantsOf(int attack) const {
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

/// Gives up the walk he was on: after the attack the leader's king chooses a new place and reports it.
Routine CoopMelee::Play(int attack, int variant) {
    target.reset();
    if (attack == Spins) return Spin(variant == 1 ? 1 : -1);
    if (attack == Rushes) return Rush(Way("targs")[static_cast<size_t>(variant)]);
    return Slam();
}

/// Goes by the shared hit points. With `IsHurt` he would be quicker on the screen of the player who has just hurt him.
float CoopMelee::Quick(float unhurt, float hurt) const { return health->Left() < health->Full() ? hurt : unhurt; }

/// He sprays while he makes nearly a full turn on the spot. `way` is 1 to his left, -1 to his right.
Routine CoopMelee::Spin(int way) {
    constexpr float round = 354;
    constexpr double longest = 6;  // real seconds
    const auto side = static_cast<float>(way);
    preshot->owner.Need<Sprite>("way").flipY = way < 0;
    const float pace = 45 * Quick(1.2f, 1.6f);
    co_await Warn("shoot", *preshot);
    Stand("spray");
    shoot->SetActive(true);
    Sound::From(owner.Position(), "spray_king");
    const double end = Clock::Real() + longest;
    for (float turned = 0; turned < round && Clock::Real() < end;) {
        co_await NextFrame();
        const float step = pace * Clock::Frame();
        owner.SetTurn(owner.Turn() + side * step);
        turned += step;
    }
    Stand(nullptr);
    shoot->SetActive(false);
    co_await Rest();
}

/// He turns to where he will run, scrapes the ground, and runs down every ant in his way.
Routine CoopMelee::Rush(Vec2 where) {
    constexpr float halfWidth = 1.6f;
    goal = where;
    lane->Lead(owner.Position(), where, halfWidth);
    const float pace = Quick(6, 8);
    co_await Warn("move", *lane);
    Stand(nullptr);
    rams = true;
    body->Walk(true);
    for (bool there = false; !there; lane->Plough(owner.Position())) {
        there = body->StepTo(where, pace);
        if (!there) co_await NextFrame();
    }
    goal.reset();
    Shatter(where);
    Sound::From(where, "strike_king");
    co_await Rest();
}

/// He rears up, and comes down where his shadow lay.
Routine CoopMelee::Slam() {
    co_await Warn("swing", *shadow);
    Stand(nullptr);
    aoe->SetActive(true);
    dash->SetActive(true);
    Shatter(owner.Position());
    Sound::From(owner.Position(), "strike_king");
    co_await Rest();  // the ground stays deadly meanwhile
}

void CoopMelee::Clear() {
    goal.reset();
    for (Warning* mark : {&*preshot, &*shadow, static_cast<Warning*>(&*lane)}) mark->Hide();
    for (const auto& part : {shoot, aoe, dash}) part->SetActive(false);
}
