#include "homemap/selection.h"

#include "homemap/source.h"
#include "homemap/source_kinds.h"
#include "interface/touch_menu.h"
#include "platform/picture/sprite.h"
#include "platform/stage/object.h"
#include "state/species.h"
#include "texts/lang.h"
#include "texts/map.h"

namespace {

/// Things that are picked up: loose pieces, and the heaps of the storage chambers.
struct PickUpRow {
    std::string_view tag;
    Text title;
    std::string_view icon;
    Text piece = {};  ///< of a heap: what is taken out of it
};
constexpr PickUpRow pickUps[] = {
    {"Fungus", Lang::fungus, "icon/fungus"},
    {"Seed", Lang::seed, "icon/seed"},
    {"Resine", Lang::resine, "icon/resin"},
    {"FoodGroup", Lang::foodstock, "icon/fungus", Lang::fungus},
    {"LeafGroup", Lang::leaves, "icon/leaf", Lang::leafpiece},
    {"SeedGroup", Lang::seeds, "icon/seed", Lang::seed},
    {"InsectGroup", Lang::insects, "icon/parts", Lang::insect},
    {"HoneyGroup", Lang::honeydew, "icon/honeydew", Lang::honeydew},
    {"ResineGroup", Lang::resine, "icon/resin", Lang::resine},
    {"WaterGroup", Lang::water, "icon/water", Lang::water},
};

/// Loose things on the map, by name. The menu shows them with their picture from the map.
struct ItemRow {
    std::string_view name;
    Text title;
};
constexpr ItemRow items[] = {
    {"Geranium", Lang::geranium}, {"Rock", Lang::rock},        {"CombItem", Lang::honeycomb},
    {"ResiItem", Lang::resine},   {"DewItem", Lang::honeydew},
};

const PickUpRow* PickUpOf(std::string_view tag) {
    for (const PickUpRow& row : pickUps) {
        if (row.tag == tag) return &row;
    }
    return nullptr;
}

Selection OfItem(const Object& object) {
    const auto* sprite = object.Get<Sprite>();
    Selection selection{object.Name(), sprite ? sprite->Shown().name : "", TouchMenu::PickUp};
    for (const ItemRow& row : items) {
        if (row.name == object.Name()) selection.title = row.title;
    }
    return selection;
}

}  // namespace

Selection Selection::Of(const Object& object) {
    const std::string& tag = object.Tag();
    if (tag == "Pickable") return OfItem(object);
    if (tag == "Acorn") return {Lang::acorn, "icon/acorn", TouchMenu::Gather};
    if (tag == "EaEgg") return {Lang::eegg, "icon/painted_eggs", TouchMenu::Gather};
    if (const PickUpRow* row = PickUpOf(tag)) return {row->title, std::string(row->icon), TouchMenu::PickUp};
    if (const Species* species = SpeciesOfCarcass(tag)) {
        return {species->dead, species->Icon(), TouchMenu::Gather | TouchMenu::MakeSource, AmountOf(object)};
    }
    if (const SourceKind* kind = SourceKindOf(tag)) {
        const unsigned actions = kind->chosen ? TouchMenu::Gather | TouchMenu::MakeSource : TouchMenu::Gather;
        return {kind->title, std::string(kind->icon), actions, AmountOf(object)};
    }
    return {object.Name()};
}

std::string Selection::AmountOf(const Object& object) {
    const auto* source = object.Get<Source>();
    const bool runsDry = source && (source->Kind().full || SpeciesOfCarcass(object.Tag()));
    return runsDry ? std::to_string(static_cast<int>(source->currentammount)) : "";
}

Selection Selection::OfPiece(const Object& piece) {
    if (piece.Tag() == "Honeydew") return {Lang::honeydew, "icon/honeydew", TouchMenu::Drop};
    if (const SourceKind* kind = SourceKindOfPiece(piece.Tag()))
        return {kind->pieceTitle, std::string(kind->icon), TouchMenu::Drop};
    Selection selection = Of(piece);
    selection.actions = TouchMenu::Drop;
    return selection;
}

bool Selection::Selects(std::string_view tag) {
    if (tag.starts_with("Dead")) return SpeciesOfCarcass(tag);
    return tag == "Pickable" || tag == "Acorn" || tag == "EaEgg" || tag == "Water" || PickUpOf(tag) ||
           SourceKindOf(tag);
}

bool Selection::Walks(std::string_view tag) {
    return tag == "TerrainToWalk" || tag == "Chambers" || tag == "LeafPiece" || tag == "BlackWorker" ||
           tag == "Insect" || Selects(tag);
}

std::string_view Selection::PieceOfHeap(std::string_view tag) {
    const PickUpRow* row = PickUpOf(tag);
    return row ? std::string_view(row->piece) : std::string_view();
}
