#pragma once

#include "platform/picture/particles.h"
#include "units/hazard.h"

/// A cloud that affects every fighter touched by its particles. It sits beside Particles that hit, on an object below
/// the fighter whose weapon it is; show and hide that object. Particles that are still in the air when it is hidden fly
/// on as harmless "wisps", if there is an object of that name beside it.
///
/// In layouts: "Spray" harms; "Healer" heals creatures of its own side; "PlayerSpit" and "Paralyzer" paralyse the
/// rivals' creatures. What a cloud can touch depends on its side: see the rows in its source.
class Spray : public Hazard, public HearsParticles {
public:
    Spray(Weapon::Way way = Weapon::Spray) : Hazard(way, 3) {}

    void Created() override;
    void Enabled() override;
    void ParticleHit(Collider& met) override { Reach(met); }
    void Disabled() override;
};
