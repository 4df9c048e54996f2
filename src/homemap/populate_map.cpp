#include "homemap/populate_map.h"

#include "homemap/creature_spawning.h"
#include "homemap/map_records.h"
#include "homemap/saved_map.h"
#include "interface/load_text.h"
#include "platform/stage/layout.h"
#include "platform/stage/stage.h"
#include "state/account.h"
#include "state/chambers.h"
#include "state/home_map.h"
#include "state/species.h"
#include "units/landmarks.h"

static const Behaviour known("PopulateMap", Behaviour::Adds<PopulateMap>);

namespace {

constexpr struct {
    const char* name;
    Ref<Object>* place;
} things[] = {
    {"leaf1", &Puntos.map.leaf1},           {"leaf2", &Puntos.map.leaf2}, {"leaf3", &Puntos.map.leaf3},
    {"water1", &Puntos.map.sourcewater},    {"cane", &Puntos.map.cane},   {"cake", &Puntos.map.cake},
    {"strawberry", &Puntos.map.strawberry}, {"pine", &Puntos.map.pine},   {"acake", &Puntos.map.acake},
    {"pump1", &Puntos.map.pump1},           {"eegg", &Puntos.map.eegg},
};

}  // namespace

void PopulateMap::Started() {
    for (const auto& thing : things) *thing.place = Stage::FindAlsoInactive(thing.name);
    LoadText::ChangeText();
    if (!Puntos.account.guest) return SavedMap::The()->Open();
    LayOutFreshMap();
    Puntos.account.fbid = "temporary";
}

void PopulateMap::LayOutFreshMap() {
    ShowSources();
    const Species& spider = *FindSpecies("Spider");
    PlaceInsect(spider, Landmark("spiderhome"), spider.wildhp[Puntos.chambers[Chamber::Queen].level]);
}
