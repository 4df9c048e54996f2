#pragma once

#include "texts/text.h"
#include "units/body.h"
#include "units/sight.h"

class Fighter;
struct Kind;

/// The properties of a kind of ant, wherever it lives: a row for each kind that hunts by itself. Soldiers keep theirs
/// in the army and at the defence point.
struct Caste {
    const Kind& kind;

    // What it sees: see Sight.
    float every, sees, drops;
    Sight::Takes takes = Sight::Last;
    bool listed = true;

    int (*hitpoints)() = nullptr;  ///< when unhurt; `nullptr`: it has none and falls in duels
    float heals = 0;               ///< seconds to regain a hit point; 0: it never does
    float speed = 3;               ///< before anything helps or hinders it
    /// Raises any of its speeds by its colony's upgrades; `nullptr` if there are none.
    float (*quickened)(float speed) = nullptr;
    Text motive = {};  ///< the message for a player killed by it
    Body::Death death = {.spins = 2, .turns = 40, .lies = 7};

    static const Caste& Of(const Kind& kind);
    /// The row that counts in the arena where the ant is.
    static const Caste& Of(const Fighter& ant);
    /// The message for a player killed by this fighter; empty if there is none.
    static Text MotiveOf(const Fighter& killer);
    float SpeedFrom(float base) const { return quickened ? quickened(base) : base; }
    /// Gives the values of this row to an ant that has just been switched on.
    void Raise(Fighter& fighter, Body& body, Sight& sight) const;
};
