#pragma once

#include "units/fight.h"
#include "units/kind.h"
#include "units/sight.h"

enum class Family;
struct StrikeTimes;

/// How a family lives and hunts in one place: a row for each, and a table for each place. What belongs to one species
/// stands in its own row.
struct Habits {
    FightMaker fight = nullptr;  ///< none: it harms nobody
    float sees = 30;             ///< squared distances: see Sight
    float drops = 40;
    float stares = 0;        ///< seconds before an attack
    float charge = 0;        ///< times its own speed, at its prey; 0: it never runs at anybody
    float rests = 0;         ///< seconds after an attack; of a butterfly, before it gains hit points again
    float roams = 8;         ///< at most so far to each side of its home
    float settled = 0;       ///< the same for a flyer that has come down for the night, or for the day
    float pace = 1;          ///< of its speed while it roams
    float pause = 0;         ///< seconds at the end of each way, drawn anew between this
    float longestPause = 0;  ///< and this
    Sight::Takes takes = Sight::Last;
    float every = 1;                       ///< seconds from look to look; 0: it looks for nobody by itself
    const StrikeTimes* answers = nullptr;  ///< of those who strike back
    // In a raid:
    float patrols = 0.5f;                  ///< of its speed, up and down the nest
    bool once = false;                     ///< it sprays once and rests then
    bool touchy = false;                   ///< whoever strikes it is answered, seen or not
    bool chases = false;                   ///< its charge, or its cloud, knows no distance
    bool stands = false;                   ///< it rests where it has killed somebody
    bool flyers = false;                   ///< it also hunts in the air,
    int aloft = 1;                         ///< where its blows cost so many times as much
    bool sulks = false;                    ///< it also rests when its prey has got away
    const Kind* heard = &Kind::RedWorker;  ///< of the ants that fall at its touch
    // In the fire ants' nest:
    bool alert = false;  ///< it sees at once, not at its next look, that its prey is not to be had any more
    /// Of its stare, the last seconds for which the ground that its cloud will reach is marked already. From the mark
    /// on it keeps its heading.
    float foretells = 0;

    /// Crabs and frogs never live there.
    static const Habits& InMeadow(Family family);
    static const Habits& InRaid(const Species& species, bool defends);
    /// The first six families live there.
    static const Habits& InFireNest(Family family);
};
