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
constexpr float strides = 0.16f;             // map units from puff to puff
constexpr float sips = 0.8f;                 // seconds
constexpr float shore = 2.4f;                // map units around a source of water
constexpr float rear = 0.5f, mouth = 0.65f;

constexpr Colour sand = Colour::Hex(0xf2e2c2, 0.95f);

const bool taught = [] {
    Particles::Teach({{.name = "footdust",
                       .picture = "effect/puff",
                       .life = {0.5f, 0.8f},
                       .speed = {0.1f, 0.4f},
                       .size = {0.24f, 0.36f},
                       .grows = 0.5f,
                       .from = sand,
                       .to = sand.Alpha(0),
                       .between = {sand, sand, sand},
                       .outlined = 0.012f,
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
    std::unordered_map<const Fighter*, Walker> before = std::exchange(walkers, {});
    for (const Fighter* fighter : Fighter::All()) {
        const Vec2 place = fighter->owner.Position();
        if (fighter->dead || fighter->How() != Fighter::State::Ground || !view.Has(place)) continue;
        const auto known = before.find(fighter);
        Walker walker = known == before.end() ? Walker{place} : known->second;
        const float speed = Distance(std::exchange(walker.place, place), place) / seconds;
        const bool drinks = speed == 0 && std::ranges::any_of(waters, [&](const Object* water) {
                                return SquaredDistance(water->Position(), place) < shore * shore;
                            });
        Leave(walker, *fighter, speed, drinks);
        walkers[fighter] = walker;
    }
}

void Traces::Leave(Walker& walker, const Fighter& fighter, float speed, bool drinks) {
    const bool runs = speed > hurries && speed < jumps;
    walker.due -= Clock::Frame();
    if (walker.due > 0 || (!runs && !drinks)) return;
    const Vec2 ahead = fighter.owner.Forward();
    if (runs) dust->EmitAt(walker.place - ahead * rear);
    if (drinks) ripples->EmitAt(walker.place + ahead * mouth);
    walker.due = runs ? strides / speed : sips;
}
