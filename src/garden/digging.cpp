#include "garden/digging.h"

#include "garden/flower_seeds.h"
#include "homemap/free_spot.h"
#include "persistence/save_data.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "state/garden_kinds.h"
#include "state/puntos.h"
#include "texts/lang.h"

static const Behaviour known("Digging", Behaviour::Adds<Digging>);

namespace {

bool KeepsAway(const Object& object) {
    const std::string& tag = object.Tag();
    return tag == "Acorn" || tag == "Leaves" || tag == "SeedSource" || tag == "WaterSource" ||
           object.NameHas("GPatch") || object.NameHas("anthill") || object.NameHas("Entrance");
}

}  // namespace

void Digging::GetEggRew(int) { Unbuilt("garden: what a dig brings up"); }

void Digging::RespawnPatch() {
    owner.SetPosition(FreeSpot{.low = {-48, -15},
                               .high = {110, 75},
                               .avoid = {owner.Position()},
                               .room = 6,
                               .keepsAway = KeepsAway,
                               .self = &owner}
                          .Find());
}

void Digging::Add(int type, int amount) {
    const auto stack = std::ranges::find(Puntos.seedinv, type, [](const auto& each) { return each->type; });
    if (stack != Puntos.seedinv.end()) {
        (*stack)->amount += amount;
    } else {
        Puntos.seedinv.push_back(std::make_shared<Seed>(Seed{type, amount}));
    }
}

void Digging::AddRedSageSeed(int cant, bool winalert, bool save) {
    constexpr int redSage = 5;
    if (winalert) FlowerSeeds::ShowAlert(Lang.obtainedseed, FindGardenKind(redSage)->SeedPicture());
    Add(redSage, cant);
    if (save) SaveData::SaveSeeds();
}
