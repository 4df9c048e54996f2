/*
 * Shows blows with objects from a pool, each of which switches itself off when its show is over.
 * Hit and Strike give up at once if the camera doesn't see the place; otherwise they get an object
 * through At, and Show sets it up and starts the routine Last, which times the rest. Hit also
 * makes the victim's sprites recoil, which needs no pooled object. The table `feels` holds the
 * amounts and times for each strength, and the particle kinds are taught while the program starts.
 */
#include "units/impact.h"

#include "platform/picture/jolt.h"
#include "platform/picture/particles.h"
#include "platform/picture/sprite.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/pool.h"
#include "units/side_rings.h"

static const Behaviour known("Impact", Behaviour::Adds<Impact>);

namespace {

/// A row for each Strength.
struct Feel {
    const char* parts;  // what flies about besides the sparks
    float back;         // map units by which the victim's picture jumps back
    float burst;        // scale of its picture
    float sparks;       // multiplies their number
    float stops;        // seconds for which the view stops
    double stays;       // seconds until the last crumb has vanished; few for ants, since they bite so often
};
// Indexed by Strength, so the rows must stay in the order Light, Firm, Heavy. Each `parts` must
// also be the name of a child in the layout, as Created and Show look it up.
constexpr Feel feels[] = {
    {"light", 0.2f, 0.45f, 0.5f, 0, 0.7}, {"firm", 0.42f, 0.9f, 1, 0.04f, 1.4}, {"heavy", 0.42f, 1.5f, 2.5f, 0.04f, 2}};

constexpr double flash = 2.0 / 60, blade = 0.12;  // seconds
constexpr float cracksFade = 0.5f;

/// Spreads as a ring, which breaks up only when it has nearly faded.
ParticleKind Dust(std::string_view name, int amount, float speed, float size) {
    const Colour sand = Colour::Hex(0xe3cba4, 0.92f);
    // All puffs start at once with nearly the same speed, which keeps them together as a ring:
    // "bitedust" gets 2.2 to 2.97. The repeated colour in `between` holds off the fading until
    // late.
    return {.name = name,
            .picture = "effect/puff",
            .atOnce = amount,
            .life = {0.28f, 0.36f},
            .speed = {speed, speed * 1.35f},
            .size = {size * 0.4f, size},
            .grows = 0.5f,
            .spread = {0.4f, 0.3f},
            .from = sand,
            .to = sand.Alpha(0),
            .between = {sand, sand, sand},
            .outlined = 0.025f};
}

/// Clods that are thrown up, and lie about for a moment.
ParticleKind Earth(std::string_view name, int amount, ParticleKind::Range speed,
                   ParticleKind::Range life = {0.7f, 1.3f}) {
    return {.name = name,
            .picture = "effect/clod",
            .atOnce = amount,
            .life = life,
            .speed = speed,
            .size = {0.9f, 2.2f},
            .spin = {-300, 300},
            .leap = {2, 4.6f},
            .spread = {0.4f, 0.3f},
            .to = Colour().Alpha(0),
            .between = {Colour(), Colour(), Colour()}};
}

// The value itself doesn't matter: initializing it runs the lambda once, before any impact is
// shown.
const bool taught = [] {
    Particles::Teach({Dust("bitedust", 12, 2.2f, 0.5f),
                      Earth("bitecrumbs", 3, {0.8f, 2.2f}, {0.45f, 0.75f}),
                      {.name = "bitedrops",
                       .picture = "effect/blood",
                       .atOnce = 4,
                       .life = {0.4f, 0.75f},
                       .speed = {1, 2.4f},
                       .size = {0.4f, 0.9f},
                       .leap = {1.4f, 2.8f},
                       .to = Colour().Alpha(0),
                       .between = {Colour(), Colour()}},
                      Dust("hitdust", 26, 3.2f, 0.6f),
                      Dust("hitwave", 60, 6.6f, 1),
                      Earth("hitearth", 6, {0.8f, 2.8f}),
                      Earth("hitclods", 20, {2.5f, 5.5f}),
                      {.name = "hitsparks",
                       .picture = "effect/spark",
                       .atOnce = 8,
                       .life = {0.12f, 0.3f},
                       .speed = {3.5f, 8},
                       .size = {0.5f, 1.1f},
                       .grows = 0.3f,
                       .ahead = true,
                       .spread = {0.3f, 0.3f}}});
    return true;
}();

// The area is 2 units wider and higher than the view, so a blow just outside the edge still
// counts. Without a camera nothing is seen.
bool Seen(Vec2 place) {
    const Camera* camera = Camera::The();
    return camera && Area{camera->View().middle, camera->View().size + Vec2{2, 2}}.Has(place);
}

}  // namespace

void Impact::Created() {
    for (const Feel& feel : feels) {
        auto& dust = owner.Need(feel.parts).Need<Particles>("dust");  // drawn below the units, so that it hides nobody
        dust.layer = DrawLayer::Units;
        dust.order = -1;
    }
}

Impact* Impact::At(Vec2 place) {
    // The template is loaded at a scene's first blow.
    if (!Pool::Template("Impact")) Layout::Load("parts/impact");
    Object* taken = Pool::Take("Impact");
    if (!taken) return nullptr;  // the pool is empty: enough is flying about
    taken->SetPosition(place);
    return taken->Get<Impact>();
}

void Impact::Hit(Object& struck, Vec2 from, Strength strength) {
    const Vec2 place = struck.Position(), way = (place - from).Unit();
    if (!Seen(place)) return;
    // The recoil goes through all parts, as a victim's picture may consist of several sprites.
    // Those on other layers and those with `adds` set stay where they are.
    for (Object* part : struck.Everything()) {
        Sprite* sprite = part->Get<Sprite>();
        if (sprite && sprite->layer == DrawLayer::Units && !sprite->adds) sprite->Recoil(way * feels[strength].back);
    }
    // The impact sits 0.3 units from the victim's centre, on the side that the blow came from.
    Impact* impact = At(place - way * 0.3f);
    // This comes before the check for null, so the rings learn of the fight even when the pool has
    // nothing left.
    SideRings::FightAt(place);
    if (!impact) return;
    impact->owner.SetTurn(TurnOf(way));
    impact->Show(strength, strength == Heavy);
}

void Impact::Strike(Vec2 place, Strength strength) {
    if (!Seen(place)) return;
    // No victim is known here, so there is no recoil and no direction, and therefore no sickle
    // either, even for a heavy blow.
    if (Impact* impact = At(place)) impact->Show(strength, false);
}

void Impact::Show(Strength strength, bool sickle) {
    const Feel& feel = feels[strength];
    owner.Need<Particles>("sparks").strength = feel.sparks;
    // `feel` refers to a row of the table itself, so comparing addresses finds it. The other parts
    // must be switched off because the object may have shown another strength before.
    for (const Feel& one : feels) owner.Need(one.parts).SetActive(&one == &feel);
    owner.Need("burst").SetLocalScale({feel.burst, feel.burst});
    owner.SetActive(true);
    Start(Last(strength, sickle));
    if (feel.stops > 0) Jolt::Hold(feel.stops);
    if (strength == Heavy) Jolt::Shake(6, 0.15f);
}

Routine Impact::Last(Strength strength, bool sickle) {
    Object &burst = owner.Need("burst"), &blow = owner.Need("sickle");
    Sprite& cracks = owner.Need<Sprite>("heavy/cracks");
    // Objects are used again: an earlier heavy impact has left the cracks at alpha 0, and every
    // earlier one has switched the burst off.
    cracks.alpha = 1;
    burst.SetActive(true);
    blow.SetActive(sickle);
    co_await Seconds(flash);
    burst.SetActive(false);
    co_await Seconds(blade);
    blow.SetActive(false);
    co_await Seconds(feels[strength].stays);
    if (strength == Heavy) {
        cracks.Fade(0, cracksFade);
        co_await Seconds(cracksFade);
    }
    owner.SetActive(false);
}
