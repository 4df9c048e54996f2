#pragma once

#include "platform/picture/particles.h"

/// A cloud that harms whoever is touched by one of its particles. It sits beside Particles that hit, on an object below
/// the one whose weapon it is; show and hide that object. What is in the air when it is hidden goes on as harmless
/// "wisps", if there are such beside it.
class Spray : public Component, public HearsParticles {
public:
    int motive = 0;  ///< what the player reads who dies of it
    int damage = 1;  ///< of each particle, where that costs hit points

    void Created() override;
    void ParticleHit(Collider& met) override;
    void Disabled() override;
};
