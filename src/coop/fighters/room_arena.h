#pragma once

#include "units/arena.h"

/// The rules of a room of friends. Bosses kill the ants they touch, soldiers bite bosses, and no unit looks for prey by
/// itself: the players give the orders.
///
/// Each game decides only for its own player's ant and soldiers whether they are hit, by what its own screen shows. The
/// other games are told who fell.
class RoomArena : public Arena {
public:
    std::span<const Kind* const> PreyOf(const Fighter&) const override { return {}; }
    const Blow* BlowOf(const Fighter& who, const Fighter& whom) const override;
    Harm HarmBy(const Weapon& weapon, const Fighter& victim) const override;
    void Fallen(Fighter& fighter) override;
};
