/*
 * Compares where each walking fighter in view stands with where it stood a frame earlier, and
 * derives its speed from that. The speed and the distance to water decide between a puff of dust,
 * a ripple and nothing, and a countdown for each fighter spaces the marks. The map of walkers is
 * rebuilt as this goes on, so whoever is passed over once starts afresh.
 */
#include "units/traces.h"

#include "platform/picture/camera.h"
#include "platform/picture/particles.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "units/fighter.h"

static const Behaviour known("Traces", Behaviour::Adds<Traces>);

namespace {

constexpr float hurries = 3.4f, jumps = 40;  // map units a second: a worker walks 3, nobody runs 40
constexpr float strides = 0.22f;             // map units from puff to puff
constexpr float sips = 0.8f;                 // seconds
constexpr float shore = 2.4f, wades = 1.7f;  // map units around a source of water
constexpr float rear = 0.5f, mouth = 0.65f;

constexpr Colour cream = Colour::Hex(0xfff1d6, 0.9f);

// The value itself is not read: initialising it is what calls Teach.
const bool taught = [] {
    Particles::Teach({{.name = "footdust",
                       .picture = "effect/smoke",
                       .life = {0.4f, 0.8f},
                       .speed = {0.1f, 0.5f},
                       .size = {0.28f, 0.55f},
                       .grows = 2.2f,
                       .spread = {0.3f, 0.24f},
                       .from = cream,
                       .to = cream.Alpha(0),
                       .layer = DrawLayer::Things},
                      {.name = "ripples",
                       .picture = "effect/ring",
                       .life = {1.3f, 1.3f},
                       .size = {0.16f, 0.2f},
                       .grows = 5,
                       .from = Colour::Hex(0xe6f7ff, 0.8f),
                       .to = Colour::Hex(0xe6f7ff, 0),
                       .layer = DrawLayer::Things}});
    return true;
}();

}  // namespace

void Traces::Created() {
    dust = owner.Need<Particles>("dust");
    ripples = owner.Need<Particles>("ripples");
}

void Traces::LateFrame() {
    const Camera* camera = Camera::The();
    const float seconds = Clock::Frame();
    if (!camera || seconds == 0) return;
    const Area view = camera->View();
    const std::vector<Object*> waters = Stage::WithTag("WaterSource");
    // Filling a new map from the old one drops dead, flying and unseen fighters without a separate
    // clean-up. The old pointers serve only as keys and are not followed.
    std::unordered_map<const Fighter*, Walker> before = std::exchange(walkers, {});
    for (const Fighter* fighter : Fighter::All()) {
        const Vec2 place = fighter->owner.Position();
        if (fighter->dead || fighter->How() != Fighter::State::Ground || !view.Has(place)) continue;
        if (&fighter->What() == &Kind::Bee) continue;  // always in the air
        const auto known = before.find(fighter);
        // A newcomer starts at its present place, so its first speed is 0 and not a leap from the
        // origin.
        Walker walker = known == before.end() ? Walker{place} : known->second;
        const float speed = Distance(std::exchange(walker.place, place), place) / seconds;
        // Whoever stands still counts as at the water from 2.4 units away, a moving one only
        // within 1.7.
        const float reach = speed == 0 ? shore : wades;
        const bool atWater = std::ranges::any_of(
            waters, [&](const Object* water) { return SquaredDistance(water->Position(), place) < reach * reach; });
        Leave(walker, *fighter, speed, atWater);
        walkers[fighter] = walker;
    }
}

void Traces::Leave(Walker& walker, const Fighter& fighter, float speed, bool atWater) {
    const bool runs = speed > hurries && speed < jumps, drinks = atWater && speed == 0;
    walker.due -= Clock::Frame();
    // The countdown runs on below 0 while there is nothing to leave, so the first trace of a run
    // comes at once.
    if (walker.due > 0 || (!runs && !drinks)) return;
    const Vec2 ahead = fighter.owner.Forward();
    if (atWater) {
        ripples->EmitAt(walker.place + ahead * (drinks ? mouth : 0));
    } else {
        dust->EmitAt(walker.place - ahead * rear);
    }
    // Dividing by the speed keeps the puffs equally far apart: at 4.4 units a second, 0.22 / 4.4
    // gives one every 0.05 seconds, and in water one every 0.15. The speed is 0 only for those who
    // drink, and they take the fixed time.
    walker.due = drinks ? sips : (atWater ? 3 : 1) * strides / speed;
}
