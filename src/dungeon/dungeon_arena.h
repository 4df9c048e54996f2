#pragma once

#include "creatures/meadow.h"

/// The rules of the fire ants' nest. Ants strike each other there as in the meadow, and their deaths count the same;
/// but only the run hears of them, and nobody asks a server whether a creature may fall. Whoever is above at the same
/// time fights on by the meadow's rules.
class DungeonArena : public Meadow {
public:
    std::span<const Kind* const> PreyOf(const Fighter& hunter) const override;
    const Blow* BlowOf(const Fighter& who, const Fighter& whom) const override;
    Harm HarmBy(const Weapon& weapon, const Fighter& victim) const override;
    Answer<bool> MayFall(const Fighter&) override { return true; }
    void Struck(Fighter&) override {}
    void Fallen(Fighter& fighter) override;

private:
    bool Holds(Vec2 place) const override;
};
