#pragma once

#include "platform/picture/particles.h"
#include "units/hazard.h"

/// A cloud that does something to whoever is touched by its particles. It sits beside Particles that hit, on an object
/// below the one whose weapon it is; show and hide that object. What is in the air when it is hidden goes on as
/// harmless "wisps", if there are such beside it.
///
/// In layouts: "Spray" harms; "Healer" heals creatures of its own side; "PlayerSpit" and "Paralyzer" hold the
/// defender's where they are. Whom a cloud can touch depends on whose it is, see the rows in its source.
class Spray : public Hazard, public HearsParticles {
public:
    Spray(Weapon::Way way = Weapon::Spray) : Hazard(way, 3) {}

    void Created() override;
    void Enabled() override;
    void ParticleHit(Collider& met) override { Reach(met); }
    void Disabled() override;
};
