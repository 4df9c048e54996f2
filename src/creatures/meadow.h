#pragma once

#include "units/arena.h"
#include "units/strength.h"

class Creature;
struct Species;

/// The rules of the home map. Wild creatures hunt the colony's ants, and one touch kills; rivals and bees hunt them as
/// well, and soldiers hunt rivals. What a death costs, and who is told about it, is decided only here.
///
/// One class, two files: `meadow` (prey, creatures), `meadow_ants` (fights between ants, and their deaths).
class Meadow : public Arena {
public:
    /// The strength of a wild creature. It depends on the level of the queen's chamber and on the family's habits.
    static Strength StrengthOf(const Species& species);
    /// A new wild creature, golden if its skin is 1, still to be placed and switched on. Null for a species that is
    /// never wild.
    static Creature* Bring(const Species& species, int skin);

    std::span<const Kind* const> PreyOf(const Fighter& hunter) const override;
    const Blow* BlowOf(const Fighter& who, const Fighter& whom) const override;
    void DuelWon(const Fighter& winner, const Fighter& loser) override;
    Harm HarmBy(const Weapon& weapon, const Fighter& victim) const override;
    /// Creatures fall only while the game is online, so a guest never brings one down.
    Answer<bool> MayFall(const Fighter& fighter) override;
    void Struck(Fighter& fighter) override;
    void Fallen(Fighter& fighter) override;

private:
    static void AntFallen(const Fighter& ant);
};
