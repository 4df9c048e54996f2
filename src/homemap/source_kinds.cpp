#include "homemap/source_kinds.h"

#include "state/chambers.h"
#include "state/home_map.h"
#include "state/species.h"
#include "texts/map.h"

namespace {

constexpr auto leaf = []() -> Ref<Object>& { return Puntos.map.sourceleaf; };
constexpr auto seed = []() -> Ref<Object>& { return Puntos.map.sourceseed; };
constexpr auto resin = []() -> Ref<Object>& { return Puntos.map.sourceresine; };
constexpr auto carcass = []() -> Ref<Object>& { return Puntos.map.sourceinsect; };
constexpr auto leafFlag = [] { return &Puntos.map.sourcleaf; };
constexpr auto seedFlag = [] { return &Puntos.map.sourcseed; };
constexpr auto resinFlag = [] { return &Puntos.map.sourcresine; };

// How much a full leaf source holds depends on the fungus chamber, not the leaf chamber.
constexpr auto fullLeaves = [] { return Puntos.chambers.leafsourceamm[Puntos.chambers[Chamber::Food].level]; };
constexpr auto fullSeeds = [] { return Puntos.chambers.seedsourceamm[Puntos.chambers[Chamber::Seed].level]; };
constexpr auto fullResin = [] { return Puntos.chambers.resinesourceamm[Puntos.chambers[Chamber::Resin].level]; };

using enum SourceKind::Refill;

const SourceKind kinds[] = {
    {"Leaves", "LeafPiece", Lang::leaf, Lang::leafpiece, "icon/leaf", fullLeaves, InMeadow, "source/leaf", leaf,
     leafFlag},
    {"SeedSource", "Seed", Lang::seeds, Lang::seed, "icon/seed", fullSeeds, InMeadow, "source/seed", seed, seedFlag},
    {"ResineSource", "Resine", Lang::resine, Lang::resine, "icon/resin", fullResin, OnTree, "source/resin", resin,
     resinFlag},
    {"WaterSource", "Water", Lang::water, Lang::water, "icon/water"},
    // Items that stay for a day: the fungus chamber takes their pieces, and workers treat them as leaves.
    {"Pumpkin", "PumpPiece", Lang::pumpkin, Lang::pumpkin, "icon/pumpkin", nullptr, Never, {}, leaf, leafFlag, 1},
    {"Cane", "CanePiece", Lang::cane, Lang::cane, "icon/cane", nullptr, Never, {}, leaf, leafFlag, 2},
    {"Cake", "CakePiece", Lang::cake, Lang::cake, "icon/cake", nullptr, Never, {}, leaf, leafFlag, 3},
    {"Easter", "EasterPiece", Lang::eegg, Lang::eegg, "icon/easter_egg", nullptr, Never, {}, leaf, leafFlag, 4},
    {"Acake", "AcakePiece", Lang::cake, Lang::cake, "icon/birthday_cake", nullptr, Never, {}, leaf, leafFlag, 5},
    {"Pine", "PinePiece", Lang::pine, Lang::pine, "icon/pineapple", nullptr, Never, {}, leaf, leafFlag, 11},
    {"Fruit", "StrawbPiece", Lang::fruit1, Lang::fruit1, "icon/strawberry", nullptr, Never, {}, leaf, leafFlag},
};

// A defeated creature; its title and icon come from its species.
const SourceKind carcassKind = {"Dead", "Insect", {}, Lang::insect, "icon/parts", nullptr, Never, {}, carcass};

}  // namespace

const SourceKind* SourceKindOf(std::string_view tag) {
    for (const SourceKind& kind : kinds) {
        if (kind.tag == tag) return &kind;
    }
    return tag.size() > 4 && tag.starts_with("Dead") ? &carcassKind : nullptr;
}

const SourceKind* SourceKindOfPiece(std::string_view tag) {
    for (const SourceKind& kind : kinds) {
        if (kind.piece == tag) return &kind;
    }
    return tag == carcassKind.piece ? &carcassKind : nullptr;
}

const Species* SpeciesOfCarcass(std::string_view tag) {
    return tag.starts_with("Dead") ? FindSpecies(tag.substr(4)) : nullptr;
}
