#include "homemap/populate_map.h"

#include "homemap/creature_spawning.h"
#include "homemap/map_records.h"
#include "homemap/saved_map.h"
#include "interface/load_text.h"
#include "platform/stage/layout.h"
#include "platform/stage/stage.h"
#include "state/puntos.h"
#include "state/species.h"
#include "units/landmarks.h"

static const Behaviour known("PopulateMap", Behaviour::Adds<PopulateMap>);

namespace {

constexpr struct {
    const char* name;
    Ref<Object> HomeMapState::*place;
} things[] = {
    {"leaf1", &HomeMapState::leaf1},           {"leaf2", &HomeMapState::leaf2}, {"leaf3", &HomeMapState::leaf3},
    {"water1", &HomeMapState::sourcewater},    {"cane", &HomeMapState::cane},   {"cake", &HomeMapState::cake},
    {"strawberry", &HomeMapState::strawberry}, {"pine", &HomeMapState::pine},   {"acake", &HomeMapState::acake},
    {"pump1", &HomeMapState::pump1},           {"eegg", &HomeMapState::eegg},
};

}  // namespace

void PopulateMap::Started() {
    for (const auto& thing : things) Puntos.*thing.place = Stage::FindAlsoInactive(thing.name);
    LoadText::ChangeText();
    if (!Puntos.guest) return SavedMap::The()->Open();
    LayOutFreshMap();
    Puntos.fbid = "temporary";
}

void PopulateMap::LayOutFreshMap() {
    ShowSources();
    const Species& spider = *FindSpecies("Spider");
    PlaceInsect(spider, Landmark("spiderhome"), spider.wildhp[Puntos.queenchamberlv]);
}
