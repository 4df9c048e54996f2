#include "units/spray.h"

#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "units/arena.h"
#include "units/fighter.h"

static const Behaviour known("Spray", Behaviour::Adds<Spray>);

namespace {

/// White hot where it leaves, then fire, then steam.
ParticleKind Fire(std::string_view name, float reach) {
    constexpr float speed = 8;  // map units a second
    return {.name = name,
            .picture = "effect/puff",
            .perSecond = 150,
            .life = {reach / speed, reach / speed},
            .speed = {speed, speed},
            .direction = {-15, 15},
            .size = {0.26f, 0.42f},
            .grows = 4.4f,
            .from = Colour::Hex(0xfffbe0),
            .to = Colour::Hex(0xb4acba, 0.5f),
            .between = {Colour::Hex(0xffe27a), Colour::Hex(0xffb53c), Colour::Hex(0xf4873c), Colour::Hex(0xdc8a68),
                        Colour::Hex(0xccaaa0)},
            .outlined = 0.035f,
            .radius = 0.3f,
            .meets = {"Player", "Ants", "Rivals"},
            .each = 3};
}

const bool taught = [] {
    Particles::Teach({Fire("fire", 7.5f),
                      Fire("tailfire", 5),
                      {.name = "wisps",
                       .picture = "effect/puff",
                       .life = {0.4f, 0.9f},
                       .speed = {0.4f, 1.6f},
                       .grows = 0.5f,
                       .from = Colour::Hex(0xd8ccca, 0.55f),
                       .to = Colour::Hex(0xe6e0de, 0)}});
    return true;
}();

}  // namespace

void Spray::Created() {
    auto& cloud = *owner.Get<Particles>();  // everybody can be seen in it
    cloud.layer = DrawLayer::Units;
    cloud.order = -1;
}

void Spray::ParticleHit(Collider& met) {
    if (Fighter* victim = Fighter::Of(met)) victim->HitBy({Weapon::Spray, motive, damage, Fighter::Of(owner)});
}

void Spray::Disabled() {
    if (owner.Active() || !owner.Parent()) return;  // it left the scene with its bearer
    Object* wisps = owner.Parent()->Child("wisps");
    if (!wisps) return;
    wisps->SetActive(true);
    wisps->Get<Particles>()->Inherit(*owner.Get<Particles>());
}
