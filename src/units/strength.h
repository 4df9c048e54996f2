#pragma once

/// The numbers of one creature. Each place finds its own: the meadow takes those of the wild species and its family's
/// habits, other places use stars, skin and lab. A Creature uses these, never the species' own.
struct Strength {
    int hitpoints = 1;
    float speed = 1;      ///< map units a second; for flyers, in the air
    float speedwalk = 1;  ///< for flyers, on the ground
    float stares = 0;     ///< seconds before an attack
    float rests = 0;      ///< and after it
    int damage = 1;       ///< of a blow, in hit points; some arenas ignore it
    int heals = 0;        ///< for butterflies: percent of its hit points that it regains at a time
    bool tough = false;   ///< see Fighter
    // Only in raids, against creatures of another player:
    float strikes = 1;  ///< seconds between two blows
    float reach = 0;    ///< of a tongue, in map units
    int swoops = 0;     ///< damage of the one blow with which a flyer comes down
    float cools = 0;    ///< seconds until it hides or sprays over its tail again; 0: as in the meadow
    int sprays = 1;     ///< damage of that spray, each time
    int regains = 1;    ///< hit points that a healer's cloud gives it each time; for a frog, also its croak's damage
};
