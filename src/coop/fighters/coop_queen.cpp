#include "coop/fighters/coop_queen.h"

#include "coop/framework/room_link.h"
#include "platform/picture/particles.h"
#include "platform/sound/sound.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/random.h"
#include "platform/stage/tween.h"
#include "state/coop.h"
#include "units/body.h"
#include "units/landmarks.h"
#include "units/lane.h"

static const Behaviour known("CoopQueen", Behaviour::Adds<CoopQueen>);

namespace {

constexpr CoopBoss::Manner queen{
    .every = 11, .warns = 3.5, .rests = 3, .warning = "warning_queen", .company = "decortermitesQ"};

constexpr float ahead = 110;      // her heading when she looks at her hall,
constexpr float looksWest = 180;  // and the turn of her picture then
constexpr float turns = 20;       // degrees a second
constexpr float swings = 60;      // degrees a second while she aims

enum Attack { Blasts = 1, Dashes, Spits };

const bool taught = [] {
    const Colour amber = Colour::Hex(0xff8a3a);
    Particles::Teach({{.name = "bubbles",
                       .picture = "termites/bubble",
                       .atOnce = 190,
                       .life = {0.7f, 0.8f},
                       .speed = {1.5f, 6.2f},
                       .size = {0.5f, 1.3f},
                       .grows = 1.5f,
                       .to = Colour().Alpha(0.3f),
                       .between = {Colour(), Colour(), Colour()},
                       .layer = DrawLayer::Units},
                      {.name = "diggers",
                       .picture = "effect/clod",
                       .perSecond = 34,
                       .life = {0.5f, 1.1f},
                       .speed = {0.8f, 3},
                       .size = {1, 2.6f},
                       .spin = {-300, 300},
                       .leap = {2, 4.6f},
                       .spread = {1.4f, 1.4f},
                       .to = Colour().Alpha(0),
                       .between = {Colour(), Colour()}},
                      {.name = "bilesteam",
                       .picture = "effect/puff",
                       .perSecond = 46,
                       .life = {0.25f, 0.5f},
                       .speed = {0.2f, 0.9f},
                       .size = {0.4f, 0.9f},
                       .grows = 0.3f,
                       .spread = {1, 1},
                       .from = amber.Alpha(0.8f),
                       .to = amber.Alpha(0)},
                      {.name = "bileburst",
                       .picture = "termites/bubble",
                       .atOnce = 16,
                       .life = {0.25f, 0.5f},
                       .speed = {1, 3.4f},
                       .size = {0.3f, 0.8f},
                       .spread = {0.8f, 0.8f},
                       .to = Colour().Alpha(0),
                       .between = {Colour()}}});
    return true;
}();

}  // namespace

CoopQueen::CoopQueen() : CoopBoss(queen) {}

void CoopQueen::Created() {
    CoopBoss::Created();
    qbody = owner.Need("picture");
    headpos = qbody->Need("headpos");
    tailpos = qbody->Need("tailpos");
    swelling = qbody->Need<Warning>("swelling");
    shoot = qbody->Need("shoot");
    belly = qbody->Need("belly");
    way = owner.Need<Lane>("way");
    dashatk = owner.Need("dashatk");
    for (size_t i = 0; i < spits.size(); ++i) {
        const std::string number = std::to_string(i + 1);
        lanes[i] = owner.Need<Lane>("preshot/" + number);
        spits[i] = owner.Need("spits/" + number);
    }
}

void CoopQueen::Enabled() {
    CoopBoss::Enabled();
    heading = ahead;
    targetAngle.reset();
}

void CoopQueen::Frame() {
    CoopBoss::Frame();
    if (aims) TurnOn(swings);
}

/// Turns towards `targetAngle`. True once she has reached it.
bool CoopQueen::TurnOn(float pace) {
    const float most = pace * Clock::Frame();
    heading += std::clamp(*targetAngle - heading, -most, most);
    qbody->SetLocalTurn(looksWest + heading - ahead);
    return heading == *targetAngle;
}

/// She turns here and there, and rests after each turn.
void CoopQueen::Roam() {
    constexpr int from = 80, to = 140;
    if (!targetAngle) targetAngle = static_cast<float>(Random::Whole(from, to));
    body->Walk(true);
    if (!TurnOn(turns * Puntos.coop.tqspeed[1])) return;
    targetAngle.reset();
    course = Start(Rest());
}

// --- Attacks ---

CoopBoss::Choice CoopQueen::Choose() {
    constexpr int attacks[] = {Blasts, Dashes, Spits, Blasts};
    return Any(Random::Of(std::span<const int>(attacks)));
}

CoopBoss::Variants CoopQueen::VariantsOf(int attack) const {
    switch (attack) {
        case Blasts:
            return {0, 1};
        case Dashes:
            return {0, static_cast<int>(Way("targsQ").size())};
        case Spits:
            return {0, static_cast<int>(Way("sptargs").size())};
        default:
            return {};
    }
}

Routine CoopQueen::Play(int attack, int variant) {
    const auto index = static_cast<size_t>(variant);
    if (attack == Dashes) return Dash(Way("targsQ")[index]);
    if (attack == Spits) return Spit(Way("sptargs")[index]);
    return Blast();
}

/// Swings her head or her tail (`part`) towards a place, as far as she can bend. Returns where it will be then, so that
/// the attack starts from the same spot on all screens, whichever way she was turned before.
Vec2 CoopQueen::Point(const Object& part, Vec2 at) {
    constexpr float most = 70;
    const Vec2 place = part.LocalPosition();
    const float wanted = TurnOf(at - owner.Position()) - TurnOf(place);
    const float bends = std::clamp(TurnBetween(looksWest, wanted), -most, most);
    targetAngle = ahead + bends;
    aims = true;
    return owner.Position() + Turned(place, looksWest + bends);
}

/// She swells up and bursts. Once her bubbles have flown off, she falls back onto the ants beside her.
Routine CoopQueen::Blast() {
    constexpr double flight = 0.8, falls = 0.1;
    constexpr float first = 0.2f;  // of their reach
    co_await Warn("inflate", *swelling, queen.warns - flight);
    shoot->SetLocalScale({first, first});
    shoot->SetActive(true);
    Tweens::Scale(*shoot, {1, 1}, flight).RealTime();
    Particles::Burst("bubbles", headpos->Position());
    Sound::From(owner.Position(), "strike_queen");
    co_await RealSeconds(flight);
    Stand(nullptr);
    shoot->SetActive(false);
    belly->SetActive(true);
    co_await Seconds(falls);
    belly->SetActive(false);
    co_await Rest();
}

/// Something digs its way from under her tail to the place where the tail points, and throws up the floor of the hall.
Routine CoopQueen::Dash(Vec2 where) {
    constexpr float halfWidth = 1.2f, pace = 6, heaped = 0.3f;
    const Vec2 from = Point(*tailpos, where);
    way->Lead(from, where, halfWidth);
    dashatk->SetPosition(from);
    dashatk->SetTurn(TurnOf(where - from));
    dashatk->SetLocalScale({heaped, heaped});
    dashatk->SetActive(true);
    Tweens::Scale(*dashatk, {1, 1}, static_cast<float>(queen.warns)).RealTime();
    co_await Warn("swing", *way);
    Stand(nullptr);
    dashatk->Need("area").SetActive(true);
    Sound::From(from, "burrow");
    while (dashatk->Position() != where) {
        co_await NextFrame();
        dashatk->SetPosition(StepToward(dashatk->Position(), where, pace * Clock::Frame()));
        way->Plough(dashatk->Position());
    }
    Shatter(where);
    Sound::From(where, "burst");
    dashatk->SetActive(false);
    co_await Rest();
}

/// Three clouds fly from her mouth. When the middle one has arrived, all of them burst.
Routine CoopQueen::Spit(Vec2 where) {
    constexpr float halfWidth = 0.9f, pace = 5, apart = 8, beyond = 5;
    const Vec2 goal = where - Vec2{beyond, 0}, from = Point(*headpos, goal);
    const std::array goals{goal + Vec2{0, apart}, goal, goal - Vec2{0, apart}};
    for (size_t i = 0; i < lanes.size(); ++i) {
        lanes[i]->Lead(from, StepToward(from, goals[i], Distance(from, goal)), halfWidth);
        lanes[i]->Show(static_cast<float>(queen.warns));
    }
    co_await Warn("move", *lanes[1]);
    Stand(nullptr);
    for (const auto& lane : lanes) lane->Hide();
    for (const auto& spit : spits) {
        spit->SetPosition(from);
        spit->SetActive(true);
    }
    Sound::From(from, "strike_queen");
    while (spits[1]->Position() != goal) {
        co_await NextFrame();
        for (size_t i = 0; i < spits.size(); ++i) {
            spits[i]->SetPosition(StepToward(spits[i]->Position(), goals[i], pace * Clock::Frame()));
        }
    }
    for (const auto& spit : spits) {
        Particles::Burst("bileburst", spit->Position());
        spit->SetActive(false);
    }
    co_await Rest();
}

void CoopQueen::Clear() {
    aims = false;
    targetAngle.reset();
    swelling->Hide();
    way->Hide();
    for (const auto& lane : lanes) lane->Hide();
    for (const auto& weapon : {shoot, belly, dashatk, spits[0], spits[1], spits[2]}) weapon->SetActive(false);
    dashatk->Need("area").SetActive(false);
}
