#pragma once

#include <span>
#include <vector>

#include "units/arena.h"

/// The rules of a raid: who is there, who can be reached, and what a death counts. Whoever fights in it asks and tells
/// this alone; nobody else touches a counter.
///
/// One class, five files: `raid_arena` (the nest's door), `registries` (who is there), `raid_prey` (who fights whom),
/// `raid_harm` (what weapons do), `raid_deaths`.
class RaidArena : public Arena {
public:
    RaidArena();
    static RaidArena* The();

    /// Both sides stand where they belong. Whoever was placed before wakes in the first frame in which this holds;
    /// whoever comes later, at once.
    static bool Begun();

    // --- Who is there: from being switched on until he is down, hidden or gone ---
    // Who comes first is found first, where two are equally near.
    static std::vector<Fighter*> PlayerUnits();      ///< on the ground: the ant, soldiers, creatures
    static std::vector<Fighter*> PlayerCreatures();  ///< of these
    static std::vector<Fighter*> PlayerFlyUnits();   ///< in the air
    static std::vector<Fighter*> EnemyCreatures();   ///< on the ground
    /// The wounded defender on the ground outside who is nearest to a place. Never a butterfly. Null when there is
    /// none.
    static Fighter* ToHeal(Vec2 place);
    /// Nobody is left to fall before her: shots, areas and creatures can hurt the queen. Soldiers need not ask.
    static bool QueenExposed();

    // --- The nest's door ---
    /// The player's ant is in the raided nest.
    bool insideredanthill = false;
    /// It has gone in or come out: its creatures hear of it, and the soldiers who follow it. See Follower.
    void Cross(bool inside);

    // --- As every arena ---
    std::span<const Kind* const> PreyOf(const Fighter& hunter) const override;
    const Caste* CasteOf(const Fighter& ant) const override;
    const Blow* BlowOf(const Fighter& who, const Fighter& whom) const override;
    Harm HarmBy(const Weapon& weapon, const Fighter& victim) const override;
    void Fallen(Fighter& fighter) override;
};

/// The mind of one who goes where the player's ant goes. It takes the order up by itself, in its next frame.
class Follower {
public:
    enum Order { GoIn = 4, ComeOut = 5 };  // others are its own
    int changedstatus = 0;

protected:
    ~Follower() = default;
};
