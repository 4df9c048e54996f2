#include "pvp/combatants/cannon_ball.h"

#include "platform/physics/collider.h"
#include "platform/physics/physics.h"
#include "platform/picture/particles.h"
#include "platform/picture/sprite.h"
#include "platform/sound/sound.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "pvp/combatants/plant_type.h"
#include "units/arena.h"
#include "units/fighter.h"

static const Behaviour known("CannonBall", Behaviour::Adds<CannonBall>);

namespace {

constexpr float radius = 0.3f, farthest = 22;

/// How each type bursts, by its number.
struct Bang {
    std::string_view husks, smoke;
    Colour colour;
    float reach;  // how far smoke and husks fly, in map units a second
    int amount;
};
constexpr Bang bangs[] = {{"seedhusks", "seedsmoke", Colour::Hex(0xd9f2a0), 2.2f, 10},
                          {"seedhusks2", "seedsmoke2", Colour::Hex(0xf2f7ee), 1.5f, 6},
                          {"seedhusks3", "seedsmoke3", Colour::Hex(0xffa04a), 4.6f, 26},
                          {"seedhusks4", "seedsmoke4", Colour::Hex(0xffd24a), 2.4f, 9},
                          {"seedhusks5", "seedsmoke5", Colour::Hex(0xd8c2f2), 3, 22}};

const bool taught = [] {
    std::vector<ParticleKind> rows;
    for (const Bang& bang : bangs) {
        rows.push_back({.name = bang.smoke,
                        .picture = "effect/puff",
                        .atOnce = bang.amount,
                        .life = {0.3f, 0.6f},
                        .speed = {bang.reach * 0.3f, bang.reach},
                        .size = {0.3f, 0.8f},
                        .grows = 1.6f,
                        .from = bang.colour,
                        .to = bang.colour.Alpha(0),
                        .between = {bang.colour.Alpha(0.8f)},
                        .outlined = 0.03f});
        rows.push_back({.name = bang.husks,
                        .picture = "effect/shell",
                        .atOnce = bang.amount / 2,
                        .life = {0.4f, 0.9f},
                        .speed = {bang.reach * 0.5f, bang.reach * 1.2f},
                        .size = {0.5f, 1},
                        .spin = {-400, 400},
                        .leap = {1.6f, 3},
                        .from = bang.colour,
                        .to = bang.colour.Alpha(0),
                        .between = {bang.colour, bang.colour}});
    }
    Particles::Teach(std::move(rows));
    return true;
}();

}  // namespace

void CannonBall::Aim(const PlantType& row, int strength, Fighter& shooter, Vec2 at) {
    type = &row;
    damage = strength;
    plant = shooter;
    start = owner.Position();
    way = (at - start).Unit();
    owner.SetTurn(TurnOf(way));
    owner.Get<Sprite>()->Show("flower/ball" + std::to_string(type->Number()));
}

void CannonBall::Frame() {
    const Vec2 here = owner.Position();
    if (here != start) {
        Fighter* hit = InWay();
        if (hit && plant) hit->HitBy({Weapon::Shot, {}, damage, plant.Get()});
        if (hit || Distance(here, start) > farthest) return Burst();
    }
    owner.SetPosition(here + way * type->speed * Clock::Frame());
    constexpr float spins = 180;  // degrees for each unit of its way
    // The dart for flyers keeps its point ahead.
    if (type->meets != PlantType::Flyers) owner.SetTurn(owner.Turn() + spins * type->speed * Clock::Frame());
}

Fighter* CannonBall::InWay() const {
    for (const Collider* met : Physics::InCircle(owner.Position(), radius)) {
        Fighter* unit = Fighter::Of(*met);
        if (unit && type->Hits(*unit)) return unit;
    }
    return nullptr;
}

void CannonBall::Burst() {
    const Bang& bang = bangs[type->Number() - 1];
    Particles::Burst(bang.smoke, owner.Position());
    Particles::Burst(bang.husks, owner.Position());
    if (type->blind > 0) Sound::From(owner.Position(), "burst");  // only the largest ones are heard
    owner.SetActive(false);
}
