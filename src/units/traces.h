#pragma once

#include <unordered_map>

#include "platform/stage/component.h"

class Fighter;
class Particles;

/// What ants and creatures leave on the ground for a moment: dust behind those who hurry, ripples around those who
/// drink. One for a scene, with particles "dust" and "ripples" below it.
class Traces : public Component {
public:
    void Created() override;
    void LateFrame() override;

private:
    struct Walker {
        Vec2 place;
        float due = 0;  // seconds until the next trace
    };
    void Leave(Walker& walker, const Fighter& fighter, float speed, bool atWater);

    Ref<Particles> dust, ripples;
    std::unordered_map<const Fighter*, Walker> walkers;  // only those in view
};
