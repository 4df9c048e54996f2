#pragma once

#include "creatures/meadow.h"

/// The rules of the fire ants' nest. Ants strike each other there as in the meadow, and their deaths count the same.
/// The deaths of creatures only matter for the run, and don't need the server's answer. Fighters above ground at the
/// same time keep to the meadow's rules.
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
