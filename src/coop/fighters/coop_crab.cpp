#include "coop/fighters/coop_crab.h"

#include "coop/fighters/boss_health.h"
#include "coop/framework/room_link.h"
#include "homemap/follow_player.h"
#include "platform/picture/animation.h"
#include "platform/picture/particles.h"
#include "platform/sound/sound.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/random.h"
#include "platform/widgets/label.h"
#include "state/coop.h"
#include "state/events.h"
#include "units/body.h"
#include "units/kind.h"
#include "units/landmarks.h"
#include "units/lane.h"

static const Behaviour known("CoopCrab", Behaviour::Adds<CoopCrab>);

namespace {

constexpr CoopBoss::Manner crab{
    .every = 12, .warns = 3, .rests = 2, .warning = "warning_crab", .stride = 1.3f, .scar = "crater"};

enum Attack { Spits = 1, Pinches, Stomps, Sweeps, Charges };

// The variant of two attacks is their direction in degrees. These two values mean straight ahead.
constexpr int aheadOfVolley = -90, aheadOfJet = -10;
constexpr int spread = 40;  // to each side

constexpr double lasts = 4;        // seconds: volley, stomp and sweep
constexpr float eighth = 45;       // degrees
constexpr float slowestSpin = 12;  // at this speed it stops once its legs are back in place

const std::vector<Vec2>& Waypoints() { return Way("wps"); }

/// Glowing where it leaves the crab, then the colour of sand or water.
ParticleKind Jet(std::string_view name, float reach, float half, Colour to) {
    constexpr float pace = 13;  // map units a second
    return {.name = name,
            .picture = "effect/puff",
            .perSecond = 170,
            .life = {reach / pace, reach / pace},
            .speed = {pace, pace},
            .direction = {-half, half},
            .size = {0.3f, 0.5f},
            .grows = 3,
            .from = Colour::Hex(0xfffbe8),
            .to = to.Alpha(0.5f),
            .between = {Colour::Hex(0xffe2a0), Colour::Hex(0xff9a4a), Colour::Hex(0xf47a3c),
                        Mix(Colour::Hex(0xf47a3c), to, 0.6f)},
            .outlined = 0.04f,
            .radius = 0.35f,
            .each = 3};
}

/// A mark on the ground that stays until it has faded.
ParticleKind Trace(std::string_view name, std::string_view picture, float seconds) {
    return {.name = name,
            .picture = picture,
            .atOnce = 1,
            .life = {seconds, seconds},
            .to = Colour().Alpha(0),
            .between = {Colour(), Colour()},
            .layer = DrawLayer::Paths};
}

const bool taught = [] {
    const Colour foam = Colour::Hex(0xeef8fb);
    Particles::Teach({Trace("crater", "crabblow/crater", 8),
                      Trace("rolledsand", "crabblow/rolled", 5),
                      Jet("sandjet", 9, 5, Colour::Hex(0xe3c08a)),
                      Jet("foamjet", 10, 5, foam),
                      {.name = "foamtrail",
                       .picture = "crabblow/bubble",
                       .perSecond = 34,
                       .life = {0.5f, 1.1f},
                       .speed = {0.1f, 0.6f},
                       .size = {0.4f, 1.1f},
                       .grows = 0.3f,
                       .spread = {1, 1},
                       .to = Colour().Alpha(0),
                       .between = {Colour()}},
                      {.name = "foamburst",
                       .picture = "crabblow/bubble",
                       .atOnce = 22,
                       .life = {0.4f, 0.9f},
                       .speed = {0.8f, 3.6f},
                       .size = {0.5f, 1.3f},
                       .grows = 0.4f,
                       .spread = {0.8f, 0.8f},
                       .to = Colour().Alpha(0),
                       .between = {Colour(), Colour()}}});
    return true;
}();

}  // namespace

CoopCrab::CoopCrab() : CoopBoss(crab) {}

void CoopCrab::Created() {
    CoopBoss::Created();
    whirl = owner.Need("picture/whirl");
    shotcont = owner.Need("shotcont");
    preshot = owner.Need<Warning>("shotcont/preshot");
    for (size_t i = 0; i < spits.size(); ++i) spits[i] = owner.Need("shotcont/spit" + std::to_string(i + 1));
    for (size_t i = 0; i < claws.size(); ++i) {
        const std::string which = i == 0 ? "left" : "right";
        claws[i] = {owner.Need<Warning>("opens" + which), owner.Need("aoe" + which), owner.Need("dash" + which)};
    }
    shadow = owner.Need<Warning>("shadow");
    trickle = owner.Need<Warning>("trickle");
    sandshoot = owner.Need("sandshoot");
    sandboom = owner.Need("sandboom");
    side = owner.Need<Warning>("side");
    shoot = owner.Need("shoot");
    lane = owner.Need<Lane>("lane");
    lane->furrow = "rolledsand";
}

void CoopCrab::Enabled() {
    CoopBoss::Enabled();
    FollowPlayer::KeepInSight(owner, 15);  // also from the opposite shore
    constexpr int plain = 1, christmas = 4;
    fighter->Become(Kind::BeachCrab);
    if (Puntos.events.xcrabcoop) {
        anim->SetKind("snow_crab");
        owner.Need<Label>("HpCanvas/hptext").Say("xcrablong");
    }
    body->speed = Puntos.coop.crabcoopspeed[Puntos.events.xcrabcoop ? christmas : plain];
    body->agility = 2;
}

void CoopCrab::Frame() {
    CoopBoss::Frame();
    if (fighter->dead) return;
    // On its way it already faces as it will at its waypoint, where it looks at the middle of the room.
    if (!aims) body->Face(owner.Position() + Landmark("roomcenter") - Waypoints()[static_cast<size_t>(wpindex)]);
    if (spin > 0) Whirl();
}

// --- Between attacks ---

/// Does nothing for the waypoint where it already stands, or to which it is rolling.
void CoopCrab::GetPos(int waypoint) {
    if (waypoint < 0 || waypoint >= std::ssize(Waypoints()) || waypoint == wpindex) return;
    wpindex = waypoint;
    walks = true;
}

void CoopCrab::CatchUp() {
    if (std::exchange(walks, false)) owner.SetPosition(Waypoints()[static_cast<size_t>(wpindex)]);
}

int CoopCrab::NextWaypoint() const {
    const int last = static_cast<int>(Waypoints().size()) - 1;
    if (wpindex == 0) return 1;
    if (wpindex == last) return last - 1;
    return wpindex + (Random::Whole(0, 2) ? 1 : -1);
}

/// The leader's crab chooses the next waypoint. On the other screens it stands still until that is reported.
void CoopCrab::Roam() {
    if (!walks && Leads()) {
        GetPos(NextWaypoint());
        RoomLink::The()->Tell(RoomRecord::waypoint, wpindex);
    }
    if (!walks) return;
    walks = !Sidle(Waypoints()[static_cast<size_t>(wpindex)]);
    body->Walk(walks);
    if (!walks) course = Start(Rest());
}

/// One step towards a place, without turning to it. True once it has arrived.
bool CoopCrab::Sidle(Vec2 where, float share) {
    const float pace = body->speed * share;
    body->KeepStep(pace);
    owner.SetPosition(StepToward(owner.Position(), where, pace * Clock::Frame()));
    return owner.Position() == where;
}

// --- Attacks ---

CoopBoss::Choice CoopCrab::Choose() {
    const bool harder = health->Left() * 2 <= health->Full();
    const int attack = harder ? Random::Whole(Stomps, Charges + 1) : Random::Whole(Spits, Stomps + 1);
    if (attack == Stomps && !harder) return {attack, aheadOfJet};
    Choice next = Any(attack);
    while (attack == Charges && next.variant == wpindex) next = Any(attack);
    return next;
}

CoopBoss::Variants CoopCrab::VariantsOf(int attack) const {
    switch (attack) {
        case Spits:
            return {aheadOfVolley - spread, 2 * spread};
        case Pinches:
            return {0, 3};
        case Stomps:
            return {aheadOfJet - spread, 2 * spread};
        case Sweeps:
            return {0, 2};
        case Charges:
            return {0, static_cast<int>(Waypoints().size())};
        default:
            return {};
    }
}

Routine CoopCrab::Play(int attack, int variant) {
    walks = false;
    switch (attack) {
        case Spits:
            return Volley(static_cast<float>(variant - aheadOfVolley));
        case Pinches:
            return Pinch(variant);
        case Stomps:
            return Stomp(static_cast<float>(variant - aheadOfJet));
        case Sweeps:
            return Sweep(variant == 0 ? -1 : 1);
        default:
            wpindex = variant;
            // The others only hear of a waypoint when the value changes. If this one weren't sent, they would miss a
            // walk back to the waypoint that was sent before it.
            if (Leads()) RoomLink::The()->Tell(RoomRecord::waypoint, variant);
            return Charge(Waypoints()[static_cast<size_t>(variant)]);
    }
}

/// Three balls of foam, one behind the other.
Routine CoopCrab::Volley(float aside) {
    constexpr float mouth = 2.4f, pace = 4, apart = 0.5f;  // map units, map units a second, seconds
    shotcont->SetLocalTurn(aside);
    co_await Warn("foams", *preshot);
    Stand("spits");
    aims = true;
    for (float since = 0; since < lasts; since += Clock::Frame()) {
        for (size_t i = 0; i < spits.size(); ++i) {
            const float flies = since - apart * static_cast<float>(i);
            if (flies < 0) continue;
            if (!spits[i]->Active()) Sound::From(owner.Position(), "foam");
            spits[i]->SetLocalPosition({mouth + pace * flies, 0});
            spits[i]->SetActive(true);
        }
        co_await NextFrame();
    }
    for (const auto& spit : spits) {
        Particles::Burst("foamburst", spit->Position());
        spit->SetActive(false);
    }
    Stand(nullptr);
    co_await Rest();
}

/// 0 the left one, 1 the right one, 2 both.
Routine CoopCrab::Pinch(int which) {
    constexpr struct {
        const char *opens, *snaps;
    } poses[] = {{"atkpinzl", "snapsl"}, {"atkpinzr", "snapsr"}, {"atkpinzboth", "snapsboth"}};
    constexpr int both = 2;
    if (which == both) claws[1].opens->Show(crab.warns);
    co_await Warn(poses[which].opens, *claws[which == 1].opens);
    claws[1].opens->Hide();
    Stand(poses[which].snaps);
    aims = true;
    for (int claw = 0; claw < std::ssize(claws); ++claw) {
        if (which != both && which != claw) continue;
        claws[static_cast<size_t>(claw)].aoe->SetActive(true);
        claws[static_cast<size_t>(claw)].dash->SetActive(true);
    }
    Sound::From(owner.Position(), "strike_crab");
    co_await Rest();  // the claws stay deadly meanwhile
}

/// It rises, comes down, and the sand shoots up ahead.
Routine CoopCrab::Stomp(float aside) {
    trickle->owner.SetLocalTurn(aside);
    sandshoot->SetLocalTurn(aside);
    trickle->Show(crab.warns);
    co_await Warn("stomp", *shadow);
    trickle->Hide();
    Stand("stamps");
    aims = true;
    sandboom->SetActive(true);
    sandshoot->SetActive(true);
    Shatter(owner.Position());
    Sound::From(owner.Position(), "sand");
    co_await Seconds(lasts);
    sandboom->SetActive(false);
    sandshoot->SetActive(false);
    Stand(nullptr);
    co_await Rest();
}

/// A jet that goes to one side and comes back. `way` is 1 to its left, -1 to its right.
Routine CoopCrab::Sweep(float way) {
    constexpr float out = 1.5f, back = 2.5f, pace = 0.8f * eighth;  // seconds, seconds, degrees a second
    side->owner.SetLocalTurn(way > 0 ? 0 : -pace * out);            // the mark is drawn for the left side
    co_await Warn("foams", *side);
    Stand("spits");
    aims = true;
    shoot->SetActive(true);
    Sound::From(owner.Position(), "jet");
    const float ahead = owner.Turn();
    for (float since = 0; since < lasts; since += Clock::Frame()) {
        owner.SetTurn(ahead + way * pace * (std::min(since, out) - std::max(since - back, 0.0f)));
        co_await NextFrame();
    }
    shoot->SetActive(false);
    Stand(nullptr);
    co_await Rest();
}

/// It pulls in its legs, spins, and rolls over every ant in its way.
Routine CoopCrab::Charge(Vec2 where) {
    constexpr float halfWidth = 2.2f, share = 1.4f, near = 2;
    constexpr float first = 8, gathers = 20, brakes = -20, runsDown = -45;
    lane->Lead(owner.Position(), where, halfWidth);
    spin = first;
    quickens = gathers;
    Sound::From(owner.Position(), "whirl");
    co_await Warn("contract", *lane);
    lane->Show(0);  // until it has arrived
    rams = true;
    for (bool there = false; !there; lane->Plough(owner.Position())) {
        quickens = Distance(owner.Position(), where) < near ? brakes : 0;
        there = Sidle(where, share);
        if (!there) co_await NextFrame();
    }
    lane->Hide();
    Particles::Burst("dustwave", where);
    Sound::From(where, "stomp");
    quickens = runsDown;
    co_await Rest();
}

/// Only its picture spins. The next attack starts from the crab's heading, which must be the same on all screens.
void CoopCrab::Whirl() {
    Object& picture = anim->owner;
    spin = std::max(spin + quickens * Clock::Frame(), slowestSpin);
    const float turn = picture.LocalTurn() + spin * eighth * Clock::Frame();
    const bool stops = spin == slowestSpin && quickens < 0 && turn >= 360;
    picture.SetLocalTurn(stops ? 0 : std::fmod(turn, 360.0f));
    whirl->SetActive(!stops);
    if (stops) spin = 0;
}

void CoopCrab::Clear() {
    aims = false;
    spin = 0;
    anim->owner.SetLocalTurn(0);
    for (const auto& warning : {preshot, side, shadow, trickle, claws[0].opens, claws[1].opens}) warning->Hide();
    lane->Hide();
    for (const auto& part : {whirl, shoot, sandshoot, sandboom}) part->SetActive(false);
    for (const auto& spit : spits) spit->SetActive(false);
    for (const Claw& claw : claws) {
        claw.aoe->SetActive(false);
        claw.dash->SetActive(false);
    }
}
