#pragma once

#include "colony/black_soldier.h"

class Sprite;

/// One of the player's soldiers in a raid. It behaves as at home, but free ones stay where the raid began, and a flower
/// of the garden can make it invincible for a while.
class PVPSoldier : public BlackSoldier {
public:
    void Created() override;
    void Enabled() override;
    void LateFrame() override;

    /// For ten seconds in each raid, nobody attacks it and nothing kills it. It keeps its role.
    void BecomeInvincible();

private:
    Routine StayInvincible();
    std::string_view Home() const override { return "spawnpoint"; }
    void Dress() override {}  // PVPPopulate does that: it depends on both colonies

    Ref<Sprite> ant, skin2;
    float invtimer = 0;  // seconds that are left
};
