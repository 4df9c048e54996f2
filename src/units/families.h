#pragma once

#include "units/fight.h"
#include "units/kind.h"
#include "units/sight.h"

enum class Family;
struct StrikeTimes;

/// How a family of creatures lives and hunts in one place: a row for each family, and a table for each place. What
/// belongs to a single species is in that species' own row.
struct Habits {
    FightMaker fight = nullptr;  ///< `nullptr`: it harms nobody
    float sees = 30;             ///< squared distances: see Sight
    float drops = 40;
    float stares = 0;        ///< seconds before an attack
    float charge = 0;        ///< its speed when it charges, as a multiple of its own; 0: it never charges
    float rests = 0;         ///< seconds after an attack; for a butterfly, between two healings
    float roams = 8;         ///< at most so far to each side of its home
    float settled = 0;       ///< the same for a flyer that has come down for the night, or for the day
    float pace = 1;          ///< share of its speed at which it roams
    float pause = 0;         ///< seconds that it pauses at the end of each way: a random time between this
    float longestPause = 0;  ///< and this
    Sight::Takes takes = Sight::Last;
    float every = 1;                       ///< seconds between two looks for prey; 0: it never looks by itself
    const StrikeTimes* answers = nullptr;  ///< the timing of families that strike back
    // In a raid:
    float patrols = 0.5f;                  ///< share of its speed at which it patrols the nest
    bool once = false;                     ///< it sprays once and rests then
    bool touchy = false;                   ///< it strikes back at any blow, even if it sees nobody
    bool chases = false;                   ///< it doesn't give up prey because of its distance
    bool stands = false;                   ///< it rests on the spot after a kill
    bool flyers = false;                   ///< it also hunts flyers
    int aloft = 1;                         ///< multiplies the damage of its blows while it flies
    bool sulks = false;                    ///< it also rests when its prey has got away
    const Kind* heard = &Kind::RedWorker;  ///< the kind of ant whose death at its touch can be heard
    // In the fire ants' nest:
    bool alert = false;  ///< it notices at once, not at its next look, that its prey can't be attacked any more
    /// How many seconds earlier than elsewhere it marks the ground that its cloud will reach; its stare is that much
    /// shorter. Once the ground is marked, the creature doesn't turn any more.
    float foretells = 0;

    /// Not for crabs and frogs, which never live there.
    static const Habits& InMeadow(Family family);
    static const Habits& InRaid(const Species& species, bool defends);
    /// Only for the first six families: no others live there.
    static const Habits& InFireNest(Family family);
};
