#pragma once

#include <span>
#include <vector>

#include "units/arena.h"

/// The rules of a raid: who takes part, who can be reached, and what a death counts for. Fighters ask and inform only
/// this class, so that all losses are counted in one place.
///
/// One class, five files: `raid_arena`, `registries` (who is there), `raid_prey` (who fights whom),
/// `raid_harm` (what weapons do), `raid_deaths`.
class RaidArena : public Arena {
public:
    RaidArena();
    static RaidArena* The();

    /// Whether both sides have been placed. Components that wait for this begin their work as soon as it is true.
    static bool Begun();

    // --- Who is there: units from being switched on until they are dead, hidden or removed ---
    // Where two units are equally near, the one that comes first in these lists is chosen.
    static std::vector<Fighter*> PlayerUnits();      ///< on the ground: the ant, soldiers, creatures
    static std::vector<Fighter*> PlayerCreatures();  ///< only the creatures among these
    static std::vector<Fighter*> PlayerFlyUnits();   ///< in the air
    static std::vector<Fighter*> EnemyCreatures();   ///< on the ground
    /// The wounded creature of the defender that is nearest to a place. It is on the ground outside the nest, and never
    /// a butterfly. Null if there is none.
    static Fighter* ToHeal(Vec2 place);
    /// Whether all defenders that must die before the queen are dead, so that shots, areas and creatures can hurt her.
    /// Soldiers can hurt her before that.
    static bool QueenExposed();

    // --- The nest's door ---
    /// Whether the player's ant is in the raided nest. Its creatures follow it through the door.
    bool insideredanthill = false;

    // --- The decisions of every arena ---
    std::span<const Kind* const> PreyOf(const Fighter& hunter) const override;
    const Caste* CasteOf(const Fighter& ant) const override;
    const Blow* BlowOf(const Fighter& who, const Fighter& whom) const override;
    Harm HarmBy(const Weapon& weapon, const Fighter& victim) const override;
    void Fallen(Fighter& fighter) override;
};
