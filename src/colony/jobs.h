#pragma once

#include <string_view>

#include "platform/stage/object.h"
#include "platform/stage/ref.h"

/// The jobs of the colony's workers. The numbers are stored with the colony.
enum Job {
    Idle = 0,
    LeavesToStore = 1,
    LeavesToFungus = 2,
    Fighting = 3,
    FeedQueen = 4,
    Seeds = 6,
    BodyParts = 7,
    Resin = 8,
    Water = 9
};

/// A job that fetches something from the map and brings it to a chamber.
struct GatheringJob {
    Job code;
    Ref<Object>* source;       ///< where the workers gather, as the player chose it
    std::string_view piece;    ///< the pool tag of what they carry
    std::string_view wayOut;   ///< from the rooms to the exit
    std::string_view wayHome;  ///< from the entrance to the chamber
    float* storing;            ///< seconds that it takes to store a piece
    int chamber;               ///< number of the chamber that stores it
    bool upTheTree = false;    ///< the source is on the tree

    Object* Source() const { return (*source).Get(); }
};

/// Null for idling, fighting and feeding.
const GatheringJob* GatheringJobOf(int job);
