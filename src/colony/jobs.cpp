#include "colony/jobs.h"

#include "state/colony.h"
#include "state/home_map.h"

namespace {

// Water takes as long as leaves do.
constexpr GatheringJob jobs[] = {
    // clang-format off
    {LeavesToStore, &Puntos.map.sourceleaf, "LeafPiece", "waypoints_nursery_anthill", "waypoints_anthill_leafroom",
     &Puntos.colony.storeLeafTimer, 1},
    {LeavesToFungus, &Puntos.map.sourceleaf, "LeafPiece", "waypoints_nursery_anthill", "waypoints_anthill_foodroom",
     &Puntos.colony.processFoodTimer, 2},
    {Seeds, &Puntos.map.sourceseed, "Seed", "waypoints_nursery_anthill", "waypoints_anthill_seedroom",
     &Puntos.colony.storeSeedTimer, 3},
    {BodyParts, &Puntos.map.sourceinsect, "Insect", "waypoints_nursery_anthill", "waypoints_anthill_insectroom",
     &Puntos.colony.storeInsectTimer, 5},
    {Resin, &Puntos.map.sourceresine, "Resine", "waypoints_resine_anthill", "waypoints_anthill_resinroom",
     &Puntos.colony.storeResineTimer, 8, true},
    {Water, &Puntos.map.sourcewater, "Water", "waypoints_water_anthill", "waypoints_anthill_waterroom",
     &Puntos.colony.storeLeafTimer, 9},
    // clang-format on
};

}  // namespace

const GatheringJob* GatheringJobOf(int job) {
    for (const GatheringJob& row : jobs) {
        if (row.code == job) return &row;
    }
    return nullptr;
}
