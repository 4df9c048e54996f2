#pragma once

/// Things that happen in a colony and count for the tutorial, for quests or for events.
enum class Deed : unsigned char {
    // The nest
    ChamberBegun,  ///< `which` is the chamber's number, also for the next one
    ChamberBuilt,  ///< or raised by a level
    LeftNest,
    LeafCarriedHome,
    LeafStored,    ///< as fungus, by the player or a worker
    FungusStored,  ///< however it came: gifts count, too
    BodyPartStored,
    // Ants
    WorkerHatched,
    SoldierHatched,  ///< or bought
    JobsOpened,
    LeavesForFungus,  ///< workers were given the job of bringing them
    LeafSourceChosen,
    ArmyCalled,
    RedAntDefeated,
    RedColonyDefeated,
    TermiteDefeated,
    FireAntDefeated,
    FarmConquered,  ///< of aphids
    ConvoyOver,     ///< all aphid workers have arrived or died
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
    // These only fill the bars of events, as some of the above do as well
    AcornFound,
    EasterEggFound,
    HoneydewBrought,   ///< by an aphid worker
    FeastPieceStored,  ///< one of the items of the current seasonal event
};

/// Reports a deed. Call it once, right after the deed was done and counted in `Puntos`. The table in the .cpp file says
/// what it means for the tutorial and the quests, and the table of `ActivityBar`, what it is worth to events. `which`
/// says to which of several things it was done, such as the chambers.
void Happened(Deed deed, int which = 0);
