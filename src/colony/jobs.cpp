#include "colony/jobs.h"

namespace {

using Map = HomeMapState;
using Colony = ColonyState;

// Water takes as long as leaves do.
constexpr GatheringJob jobs[] = {
    // clang-format off
    {LeavesToStore, &Map::sourceleaf, "LeafPiece", "waypoints_nursery_anthill", "waypoints_anthill_leafroom",
     &Colony::storeLeafTimer, 1},
    {LeavesToFungus, &Map::sourceleaf, "LeafPiece", "waypoints_nursery_anthill", "waypoints_anthill_foodroom",
     &Colony::processFoodTimer, 2},
    {Seeds, &Map::sourceseed, "Seed", "waypoints_nursery_anthill", "waypoints_anthill_seedroom",
     &Colony::storeSeedTimer, 3},
    {BodyParts, &Map::sourceinsect, "Insect", "waypoints_nursery_anthill", "waypoints_anthill_insectroom",
     &Colony::storeInsectTimer, 5},
    {Resin, &Map::sourceresine, "Resine", "waypoints_resine_anthill", "waypoints_anthill_resinroom",
     &Colony::storeResineTimer, 8, true},
    {Water, &Map::sourcewater, "Water", "waypoints_water_anthill", "waypoints_anthill_waterroom",
     &Colony::storeLeafTimer, 9},
    // clang-format on
};

}  // namespace

const GatheringJob* GatheringJobOf(int job) {
    for (const GatheringJob& row : jobs) {
        if (row.code == job) return &row;
    }
    return nullptr;
}
