#include "homemap/populate_map.h"

#include "creatures/wild_creature.h"
#include "interface/load_text.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "state/puntos.h"

static const Behaviour known("PopulateMap", Behaviour::Adds<PopulateMap>);

namespace {

Object* Show(std::string_view name) {
    Object* object = Stage::FindAlsoInactive(name);
    if (object) object->SetActive(true);
    return object;
}

/// A map on which nobody has lived yet: three leaf sources, seeds, resin and water, and a spider.
void LayOutFreshMap() {
    for (const char* source : {"leaf1", "leaf2", "leaf3", "seed1", "resin1"}) Show(source);
    if (Object* spider = Show("spider")) {
        Puntos.insectinmap = spider;
        Puntos.insectinmaphp = spider->Get<WildCreature>()->currenthitpoints;
    }
}

void RememberSources() {
    Puntos.leaf1 = Stage::FindAlsoInactive("leaf1");
    Puntos.leaf2 = Stage::FindAlsoInactive("leaf2");
    Puntos.leaf3 = Stage::FindAlsoInactive("leaf3");
    Puntos.sourcewater = Stage::FindAlsoInactive("water1");
}

}  // namespace

void PopulateMap::Started() {
    RememberSources();
    LoadText::ChangeText();
    if (!Puntos.guest) Unbuilt("persistence: the saved map");
    LayOutFreshMap();
    if (Puntos.guest) Puntos.fbid = "temporary";
}
