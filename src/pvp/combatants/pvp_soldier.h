#pragma once

#include "colony/black_soldier.h"

class Sprite;

/// A soldier of the player's in a raid: it lives as at home, but free ones stay where the raid began, and a flower of
/// the garden makes it invincible for a while.
class PVPSoldier : public BlackSoldier {
public:
    void Created() override;
    void Enabled() override;
    void LateFrame() override;

    /// Nobody goes for it any more and nothing kills it, for ten seconds in each raid. Its role stays.
    void BecomeInvincible();

private:
    Routine StayInvincible();
    std::string_view Home() const override { return "spawnpoint"; }
    void Dress() override {}  // whoever places it knows both colonies' costumes

    Ref<Sprite> ant, skin2;
    float invtimer = 0;  // seconds that are left
};
