#pragma once

#include "platform/stage/component.h"

class Fighter;
struct PlantType;

/// What a plant has shot: it flies straight on, and bursts on the first body that it can hit, or after 22 units. The
/// plant may have fallen meanwhile.
class CannonBall : public Component {
public:
    /// Before it is switched on.
    void Aim(const PlantType& type, int damage, Fighter& plant, Vec2 at);

    void Frame() override;

private:
    /// Whoever is in its way; null when it is free.
    Fighter* InWay() const;
    void Burst();

    const PlantType* type = nullptr;
    int damage = 0;
    Ref<Fighter> plant;
    Vec2 start, way;
};
