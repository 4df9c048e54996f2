#pragma once

#include "platform/stage/component.h"

class Fighter;
struct PlantType;

/// A plant's shot. It flies straight on and bursts on the first unit that it can hit, or after 22 map units. The plant
/// may be gone by then.
class CannonBall : public Component {
public:
    /// Call this before it is switched on.
    void Aim(const PlantType& type, int damage, Fighter& plant, Vec2 at);

    void Frame() override;

private:
    /// The unit that it hits now; null if there is none.
    Fighter* InWay() const;
    void Burst();

    const PlantType* type = nullptr;
    int damage = 0;
    Ref<Fighter> plant;
    Vec2 start, way;
};
