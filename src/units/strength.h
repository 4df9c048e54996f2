#pragma once

/// The numbers of one creature, as its place makes them: the meadow from its species' wild ones and its family's
/// habits, other places from stars, skin and lab. Its brain reads no others.
struct Strength {
    int hitpoints = 1;
    float speed = 1;      ///< map units a second; of those who fly, in the air
    float speedwalk = 1;  ///< of those who fly, on foot
    float stares = 0;     ///< seconds before an attack
    float rests = 0;      ///< and after it
    int damage = 1;       ///< of a blow, where it costs hit points
    int heals = 0;        ///< of a butterfly: percent of its hit points that it gains at once
    bool tough = false;   ///< see Fighter
    // Of those who meet creatures of another player:
    float strikes = 1;  ///< seconds between two blows
    float reach = 0;    ///< of a tongue, in map units
    int swoops = 0;     ///< damage of the one blow with which a flyer comes down
    float cools = 0;    ///< seconds until it hides or sprays over its tail again; 0: as in the meadow
    int sprays = 1;     ///< damage of that spray, each time
    int regains = 1;    ///< hit points, whenever a healer's cloud reaches it
};
