/*
 * Runs effects made of many small pictures, each described by a row in a table of kinds. Showing
 * the object calls Enabled, which clears the old particles and lets Play emit the first ones; from
 * then on LateFrame moves them, removes the expired and emits more. PhysicsStep checks the way
 * flown since the last step and tells a listener on the same object what was hit. Draw derives
 * size and colour from the share of its life that a particle has used up. A kind has to be set
 * before anything can be emitted.
 */
#include "platform/picture/particles.h"

#include <deque>

#include "platform/physics/collider.h"
#include "platform/physics/physics.h"
#include "platform/physics/physics_body.h"
#include "platform/picture/decor_chance.h"
#include "platform/picture/painter.h"
#include "platform/picture/textures.h"
#include "platform/stage/clock.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"

namespace {

constexpr Colour white, clear{1, 1, 1, 0};

// Kinds with only `atOnce` end by themselves; those with `perSecond` go on until they are stopped
// or hidden. Fields must stay in the order of their declaration, as designated initializers
// demand.
std::vector<ParticleKind> Kinds() {
    return {
        {.name = "dust",
         .picture = "effect/dust",
         .atOnce = 7,
         .life = {0.4f, 0.8f},
         .speed = {0.4f, 1.4f},
         .size = {0.5f, 1},
         .grows = 1.8f,
         .spin = {-60, 60},
         .spread = {0.3f, 0.3f},
         .from = white.Alpha(0.8f),
         .to = clear},
        {.name = "blood",
         .picture = "effect/blood",
         .atOnce = 8,
         .life = {0.3f, 0.6f},
         .speed = {1, 2.6f},
         .size = {0.4f, 1},
         .grows = 0.5f,
         .to = clear},
        {.name = "sparkles",
         .picture = "effect/sparkle",
         .perSecond = 8,
         .life = {0.5f, 1},
         .speed = {0.1f, 0.5f},
         .direction = {60, 120},
         .size = {0.4f, 1},
         .grows = 0.3f,
         .spin = {-90, 90},
         .spread = {1.4f, 1},
         .to = clear},
        {.name = "splash",
         .picture = "effect/splash",
         .atOnce = 9,
         .life = {0.3f, 0.6f},
         .speed = {0.8f, 2},
         .size = {0.4f, 0.9f},
         .to = clear},
        {.name = "scraps",
         .picture = "effect/scrap",
         .atOnce = 7,
         .life = {0.6f, 1.1f},
         .speed = {0.8f, 2.2f},
         .size = {0.8f, 1.5f},
         .spin = {-400, 400},
         .leap = {2, 4},
         .to = clear,
         .between = {white, white}},
        {.name = "shells",
         .picture = "effect/shell",
         .atOnce = 8,
         .life = {0.9f, 1.6f},
         .speed = {0.5f, 1.7f},
         .size = {0.6f, 1.2f},
         .spin = {-400, 400},
         .leap = {2.4f, 4.6f},
         .to = clear,
         .between = {white, white, white}},
        {.name = "joy",
         .picture = "effect/sparkle",
         .atOnce = 16,
         .life = {0.5f, 1.1f},
         .speed = {0.8f, 3},
         .size = {0.4f, 1.1f},
         .grows = 0.2f,
         .spin = {-120, 120},
         .spread = {1.2f, 0.8f},
         .to = clear,
         .between = {white, white}},
        {.name = "rain",
         .picture = "effect/rain",
         .perSecond = 2.4f,
         .life = {0.5f, 0.7f},
         .speed = {15, 18},
         .direction = {258, 258},
         .size = {0.8f, 1.2f},
         .turn = -12,
         .from = white.Alpha(0.55f),
         .to = white.Alpha(0.4f),
         .layer = DrawLayer::Weather,
         .overView = true},
        {.name = "snow",
         .picture = "effect/snow",
         .perSecond = 0.35f,
         .life = {5, 8},
         .speed = {0.7f, 1.3f},
         .direction = {250, 290},
         .size = {0.5f, 1.2f},
         .spin = {-40, 40},
         .to = white.Alpha(0.7f),
         .layer = DrawLayer::Weather,
         .overView = true},
        {.name = "clouds",
         .picture = "effect/cloud",
         .perSecond = 0.0002f,
         .life = {20, 30},
         .speed = {0.6f, 1},
         .direction = {170, 190},
         .size = {0.7f, 1.3f},
         .to = clear,
         .layer = DrawLayer::Weather,
         .overView = true},
    };
}

// SetKind keeps pointers to these rows. Adding at either end of a deque leaves its elements where
// they are, whereas a vector could move them and leave the pointers dangling.
std::deque<ParticleKind>& All() {
    static std::deque<ParticleKind> all = [] {
        const auto kinds = Kinds();
        return std::deque<ParticleKind>(kinds.begin(), kinds.end());
    }();
    return all;
}

DecorChance chance(1);

float In(ParticleKind::Range range) { return chance.Between(range.from, range.to); }

}  // namespace

// New rows go to the front, where SetKind looks first, so a taught kind replaces a built-in one of
// the same name. Names and other texts are only viewed, so they must live as long as the table.
void Particles::Teach(std::vector<ParticleKind> rows) { All().insert(All().begin(), rows.begin(), rows.end()); }

// Keeps a pool of emitters: an inactive one is used again, and a new one is added only if all are
// busy. `hidesWhenOver` is what returns them; a kind with `perSecond` would never be over and
// would keep its emitter.
void Particles::Burst(std::string_view kind, Vec2 place) {
    static std::vector<Ref<Particles>> all;
    // Objects can disappear while the list stays, so empty references go first; the search below
    // follows each of them.
    std::erase_if(all, [](const Ref<Particles>& gone) { return !gone; });
    auto free = std::ranges::find_if(all, [](const Ref<Particles>& burst) { return !burst->owner.Active(); });
    if (free == all.end()) free = all.insert(free, Stage::Add("burst").Add<Particles>());
    Particles& burst = **free;
    // Switched off first, so that switching on below starts the effect anew. Kind and place have
    // to be set in between, since the first particles are emitted on activation.
    burst.owner.SetActive(false);
    burst.SetKind(kind);
    burst.hidesWhenOver = true;
    burst.owner.SetPosition(place);
    burst.owner.SetActive(true);
}

void Particles::SetKind(std::string_view name) {
    const auto found = std::find_if(All().begin(), All().end(), [&](const auto& row) { return row.name == name; });
    if (found == All().end()) return Stage::Missing("particles \"" + std::string(name) + "\"");
    kind = &*found;
    picture = &Pictures::Get(kind->picture);
    layer = kind->layer;
    adds = kind->adds;
}

void Particles::Enabled() {
    particles.clear();
    Play();
}

void Particles::Play() {
    if (!kind) return;
    emitting = true;
    due = 0;
    // Blood at a strength of 0.5 starts with 8 * 0.5 = 4 particles. Those already in the air stay;
    // only Enabled removes them.
    for (int i = Round(static_cast<float>(kind->atOnce) * strength); i > 0; --i) Emit();
    emitting = kind->perSecond > 0;
}

// Where particles begin: around the object; for weather, in the camera's view and where drops can fall into it from.
Area Particles::Source() const {
    const Camera* camera = Camera::The();
    if (!kind->overView || !camera) return {owner.Position(), kind->spread};
    const Area view = camera->View();
    // The longest way a particle can fly, for rain 18 * 0.7 = 12.6. The box grows by this much and
    // moves half of it back against the flight, so the extra room lies mostly on the side that the
    // drops come from.
    const float way = kind->speed.to * kind->life.to;
    return {view.middle - Turned({way / 2, 0}, kind->direction.from), view.size + Vec2{way, way}};
}

void Particles::Emit() { EmitAt(Source().At({chance.Between(0, 1), chance.Between(0, 1)})); }

void Particles::EmitAt(Vec2 place) {
    // Weather ignores how its object is turned.
    const float direction = In(kind->direction) + (kind->overView ? 0 : owner.Turn());
    const float turn = kind->ahead ? direction : kind->turn;
    particles.push_back({place, Turned({In(kind->speed), 0}, direction),
                         kind->spin == ParticleKind::Range{} ? turn : In({0, 360}), In(kind->spin), In(kind->size), 0,
                         In(kind->life)});
    if (kind->leap.to > 0) particles.back().rising = In(kind->leap);
    // With `each` at 3, the particles 0, 3, 6 and so on can hit. `each` must not be 0, as it is a
    // divisor.
    particles.back().hits = kind->radius > 0 && emitted++ % kind->each == 0;
}

// The copies start at the size the old ones have reached: size 1 growing to 1.8 is 1.4 at half its
// life. They keep place, turn and direction but take speed, spin and life from the new kind, and
// they hit nothing. `other` must not be this effect itself, since the list grows during the loop.
void Particles::Inherit(const Particles& other) {
    for (const Particle& left : other.particles) {
        const float size = left.size * Lerp(1, other.kind->grows, left.age / left.life);
        particles.push_back({left.place, Turned({In(kind->speed), 0}, TurnOf(left.speed)), left.turn, In(kind->spin),
                             size, 0, In(kind->life)});
    }
}

void Particles::Particle::Move(const ParticleKind& kind, float seconds) {
    age += seconds;
    speed += kind.pull * seconds;
    place += speed * seconds;
    turn += spin * seconds;
    // `height` is kept apart from `place`, which stays on the ground, where the shadow is drawn. A
    // leap of 2.8 lasts about 2 * 2.8 / 14 = 0.4 seconds; on landing the particle stops moving and
    // spinning but lives on until its time is up.
    if (kind.leap.to == 0) return;
    constexpr float weight = 14;
    rising -= weight * seconds;
    height += rising * seconds;
    if (height > 0) return;
    height = spin = 0;
    speed = {};
}

void Particles::LateFrame() {
    if (!kind) return;
    const float seconds = Clock::Frame();
    for (Particle& particle : particles) {
        particle.Move(*kind, seconds);
    }
    // Also removes particles that PhysicsStep ended by setting their age to their life.
    std::erase_if(particles, [](const Particle& particle) { return particle.age >= particle.life; });
    if (emitting) {
        // Weather is emitted per square unit, so that it is equally dense at every zoom.
        const float area = kind->overView ? Source().size.x * Source().size.y : 1;
        // `due` carries fractions from frame to frame. Sparkles at 8 a second add 0.133 in a frame
        // of 1/60 second, so the first appears in the 8th frame and about 0.067 is kept.
        for (due += seconds * kind->perSecond * strength * area; due >= 1; --due) Emit();
    }
    if (hidesWhenOver && Over()) owner.SetActive(false);
}

// --- Hitting ---

void Particles::PhysicsStep() {
    if (!kind || kind->radius == 0 || particles.empty()) return;
    std::vector<Physics::Flight> flights;
    std::vector<Particle*> flying;
    for (Particle& particle : particles) {
        if (!particle.hits) continue;
        // Takes the stretch since the last check and moves its start forward, so no part of the
        // way is left out or checked twice, however many frames lie between two steps.
        flights.push_back({std::exchange(particle.looked, particle.place), particle.place});
        flying.push_back(&particle);
    }
    std::vector<Ref<Collider>> hit;
    for (const auto& [flight, met] : Physics::Along(flights, kind->radius)) {
        // `flights` and `flying` are filled side by side, so the index of a flight finds its
        // particle. The pointers hold only while the list of particles is left alone, so listeners
        // are not called in this loop.
        Particle& particle = *flying[flight];
        // An ended particle stays in the list until the next LateFrame, so its age has to be
        // checked here.
        if (particle.age >= particle.life || !Hits(met)) continue;
        if (kind->stops) particle.age = particle.life;
        hit.emplace_back(met);
    }
    // The listener may hide the emitter or start it anew.
    auto* listener = owner.Get<HearsParticles>();
    // A listener may also destroy colliders that are still waiting in this list, so each reference
    // is tested again. A collider met by several particles is reported once for each.
    for (const Ref<Collider>& met : hit) {
        if (listener && met && owner.InScene()) listener->ParticleHit(*met);
    }
}

bool Particles::Hits(const Collider& met) const {
    // The effect's own layers replace those of the kind; they are not added to them.
    const std::span<const std::string_view> touched = meets.empty() ? std::span(kind->meets) : meets;
    if (std::ranges::find(touched, met.owner.Layer()) == touched.end()) return false;
    const auto* own = owner.Above<PhysicsBody>();
    // Without a body above the emitter there is nothing to spare, so a matching layer is enough.
    return !own || met.owner.Above<PhysicsBody>() != own;
}

// --- Looks ---

void Particles::Prepare(const Area&) const {
    if (picture) Textures::Prepare(picture->page);
}

Area Particles::Bounds() const {
    if (particles.empty()) return {owner.Position(), {}};
    Area bounds{particles[0].place, {}};
    for (const Particle& particle : particles) bounds.Include(particle.place);
    // Only the middles were included; this adds one unit on each side for the pictures around
    // them.
    bounds.size += Vec2{2, 2};
    return bounds;
}

namespace {

// The stops are spread evenly over the life. Shells have three in between, so four ways: at a
// share of 0.9, `along` is 3.6, which is 0.6 of the way from the last white to clear. They fade
// only in their last quarter. The cap on `last` keeps a share of 1 from reaching past the final
// stop.
Colour ColourAt(const ParticleKind& kind, float share) {
    const size_t ways = kind.between.size() + 1;
    const float along = share * static_cast<float>(ways);
    const size_t last = std::min(static_cast<size_t>(along), ways - 1);
    const auto stop = [&](size_t i) { return i == 0 ? kind.from : i == ways ? kind.to : kind.between[i - 1]; };
    return Mix(stop(last), stop(last + 1), along - static_cast<float>(last));
}

}  // namespace

void Particles::Draw(Painter& painter, int pass) const {
    const bool leaps = kind && kind->leap.to > 0;
    const bool shape = pass + 1 < Passes();  // the first pass lies under all of them: shadows, or their common edge
    for (const Particle& particle : particles) {
        const float share = particle.age / particle.life;
        Vec2 size = picture->Size() * particle.size * Lerp(1, kind->grows, share);
        // The edge is added on both sides, hence twice its width.
        if (shape) size += Vec2{2, 2} * kind->outlined;
        if (!painter.View().Meets({particle.place, size * 2})) continue;
        const Vec2 right = Turned({size.x, 0}, particle.turn), up = Turned({0, size.y}, particle.turn);
        // Weather particles appear in plain sight, so they fade in.
        const float begun = kind->overView ? std::min(1.0f, share * 6) : 1;
        const Colour colour = ColourAt(*kind, share) * FullTint() * Colour{1, 1, 1, begun};
        const Vec2 corner = particle.place - (right + up) / 2;
        if (!shape) {
            // Only the picture is lifted by `height`; its shadow in the first pass stays at
            // `place`.
            painter.Draw(*picture, corner + Vec2{0, particle.height}, right, up, Packed(colour));
        } else if (leaps) {
            constexpr Vec2 aside{0.05f, -0.07f};
            // The shadow takes its alpha from the particle, so both fade together.
            painter.DrawShape(*picture, corner + aside, right, up, Painter::Packed({0, 0, 0, 0.4f * colour.a}));
        } else {
            constexpr Colour dark{0.42f, 0.3f, 0.26f};
            // Slightly larger and darker copies lie under all the particles, so where particles
            // overlap the edge is covered, and it shows only around the whole group.
            painter.DrawShape(*picture, corner, right, up, Painter::Packed(colour * dark));
        }
    }
}
