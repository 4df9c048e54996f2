#pragma once

#include "texts/text.h"
#include "units/body.h"
#include "units/sight.h"

class Fighter;
struct Kind;

/// What an ant is like, wherever it lives: a row for each kind that hunts by itself. Soldiers stay what they are in the
/// army and at the defence point.
struct Caste {
    const Kind& kind;

    // What it sees: see Sight.
    float every, sees, drops;
    Sight::Takes takes = Sight::Last;
    bool listed = true;

    int (*hitpoints)() = nullptr;  ///< when unhurt; none: it falls in duels
    float heals = 0;               ///< seconds for a hit point; 0: it doesn't
    float speed = 3;               ///< before anything helps or hinders it
    /// Any speed of its with what its colony has bought; none: as it is.
    float (*quickened)(float speed) = nullptr;
    Text motive = {};  ///< what the player reads whom it has killed
    Body::Death death = {.spins = 2, .turns = 40, .lies = 7};

    static const Caste& Of(const Kind& kind);
    /// As it is where it lives.
    static const Caste& Of(const Fighter& ant);
    /// None of whom the player never reads about.
    static Text MotiveOf(const Fighter& killer);
    float SpeedFrom(float base) const { return quickened ? quickened(base) : base; }
    /// One that has just been switched on takes after its row.
    void Raise(Fighter& fighter, Body& body, Sight& sight) const;
};
