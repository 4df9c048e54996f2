#pragma once

/// What is done in a colony that somebody counts.
enum class Deed : unsigned char {
    // The nest
    ChamberBegun,  ///< with its number, as below
    ChamberBuilt,  ///< or raised by a level
    LeftNest,
    LeafCarriedHome,
    LeafStored,
    BodyPartStored,
    // Ants
    WorkerHatched,
    SoldierHatched,  ///< or bought
    JobsOpened,
    LeavesForFungus,  ///< the job of bringing them was given to somebody
    LeafSourceChosen,
    ArmyCalled,
    RedAntDefeated,
    RedColonyDefeated,
    TermiteDefeated,
    FireAntDefeated,
    FarmConquered,  ///< of aphids
    ConvoyOver,     ///< whoever could arrive has arrived
    // Other players
    RaidWon,
    RaidPaid,      ///< at least one pheromone was won in it
    PheromoneWon,  ///< in a raid, up to three times
    DefenceSeen,   ///< its tab was opened
    DefendersAssigned,
    // Creatures
    CreatureAttracted,  ///< by pheromones
    CreatureDefeated,
    CreatureTamed,
    CreaturesFused,  ///< or tried to
    // The garden
    SeedDug,
    PlotHarvested,
    PetLevelled,
    // The shop
    AdvertWatched,
    // What only fills the bars of events, beside some of the above
    AcornFound,
    EasterEggFound,
    HoneydewBrought,   ///< by an aphid's worker
    FeastPieceStored,  ///< of the running feast's own item
};

/// Tells of a deed, once, right after it was done and counted in `Puntos`. The table beside it says who listens: the
/// guide and the quests; that of `ActivityBar`, what it is worth to the events. `which` is the one it was done to,
/// where there are several.
void Happened(Deed deed, int which = 0);
