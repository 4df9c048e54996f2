#pragma once

#include "units/arena.h"

/// The rules of a room of friends. Bosses kill whom they touch, soldiers bite bosses, and nobody looks for prey: the
/// players say who attacks whom.
///
/// Each game hits its own player's ant and soldiers alone, by what it shows. The others hear who fell.
class RoomArena : public Arena {
public:
    std::span<const Kind* const> PreyOf(const Fighter&) const override { return {}; }
    const Blow* BlowOf(const Fighter& who, const Fighter& whom) const override;
    Harm HarmBy(const Weapon& weapon, const Fighter& victim) const override;
    void Fallen(Fighter& fighter) override;
};
