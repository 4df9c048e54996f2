#pragma once

#include "platform/stage/component.h"
#include "state/garden.h"
#include "units/fighter.h"

class Animator;
class HealthBar;
struct PlantType;

/// A plant of the defender's garden that shoots at units that come near. Soldiers can fell it, but that scores nothing.
class PVPCannon : public Component, public Mind {
public:
    /// Call this before it is switched on. A plant of an unknown type never shoots.
    void Initialize(const Defplant& plant);

    void Created() override;
    void Enabled() override;
    void Frame() override;

    void Stop() override { CancelAllAttacks(); }
    void Fall(Text motive) override;
    void Struck(Fighter* by) override;

private:
    Routine FindPrey();
    void FindBlackAnts();
    float SquaredWayTo(const Fighter& unit) const;
    /// Its target can still be aimed at.
    bool Aims() const;
    Routine ShootLoop();
    void Fire() const;
    void CancelAllAttacks();

    Routine Wither();

    const PlantType* type = nullptr;
    int level = 1, damage = 0;
    float atkrate = 0, rango = 0;

    Ref<Fighter> fighter, target;
    Ref<Animator> flower;
    Ref<Object> alarm;
    Ref<HealthBar> healthBar;
    RoutineHandle shoot;
};
