#pragma once

#include <vector>

#include "platform/picture/drawn.h"

/// Tells friend from foe: where blows fall, every fighter has a thin ring on the ground, ours blue, all others red. The
/// rings fade some seconds after the last blow.
class SideRings : public Drawn {
public:
    SideRings();
    /// Called by Impact: a blow has fallen at this place.
    static void FightAt(Vec2 place);

    void LateFrame() override;
    Area Bounds() const override;
    void Draw(Painter& painter, int pass) const override;

private:
    struct Quarrel {
        Vec2 place;
        double last;  // game seconds
    };
    float StrengthAt(Vec2 place) const;

    inline static Ref<SideRings> the;
    std::vector<Quarrel> quarrels;
};
