#include "interface/storage_chamber.h"

#include "economy/quests.h"
#include "homemap/disappear_when_dropped.h"
#include "homemap/source_kinds.h"
#include "interface/chamber_groups.h"
#include "interface/map_bar.h"
#include "interface/menus.h"
#include "interface/storage_kinds.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "startup/tutorial.h"
#include "state/puntos.h"
#include "units/bonuses.h"
#include "units/object_pooler.h"

static const Behaviour known("StorageChamber", Behaviour::Adds<StorageChamber>);

namespace {
constexpr int leafChamber = 1, fungusChamber = 2, bodyPartsChamber = 5;
constexpr float reachSquared = 20;
constexpr int hiveRewardsADay = 5;

std::map<int, Ref<StorageChamber>> built;

int& StockOf(const StorageKind& kind) { return Puntos.*chambers[kind.chamber].stock; }
int CapacityOf(const StorageKind& kind) {
    return (*chambers[kind.chamber].capacity)[Puntos.ChamberLevel(kind.chamber)];
}
}  // namespace

void StorageChamber::Created() {
    for (const StorageKind& row : storageKinds) {
        if (row.object == owner.Name()) kind = &row;
    }
    if (!kind) return Stage::Missing("storage kind of \"" + owner.Name() + "\"");
    bar = owner.Need<MapBar>("storebar");
    built[kind->chamber] = *this;
}

StorageChamber* StorageChamber::Of(int chamber) {
    const auto found = built.find(chamber);
    return found != built.end() && found->second && found->second->owner.InScene() ? found->second.Get() : nullptr;
}

// --- What the player drops ---

bool StorageChamber::Takes(const Object& piece) const {
    // Pumpkins and strawberries rot in the leaf chamber.
    if (kind->chamber == leafChamber) return !piece.NameHas("Pump") && !piece.NameHas("Strawb");
    return kind->accepts.empty() || piece.Tag() == kind->accepts || piece.Name() == kind->treasure;
}

void StorageChamber::CheckDropped(Object& piece) {
    const bool near = SquaredDistance(piece.Position(), owner.Position()) < reachSquared;
    if (near && !processing && Takes(piece)) {
        Start(Store(piece));
    } else {
        PassOn(piece);
    }
}

void StorageChamber::PassOn(Object& piece) {
    StorageChamber* leaves = kind->chamber == fungusChamber ? Of(leafChamber) : nullptr;
    if (leaves) {
        leaves->CheckDropped(piece);
    } else if (kind->treasure.empty() || piece.Name() != kind->treasure) {
        DisappearWhenDropped::Dropped(piece);
    }
}

Routine StorageChamber::Store(Ref<Object> piece) {
    const std::string brought = piece->Tag();
    piece->SetTag("TerrainToWalk");  // nobody takes it away meanwhile
    int amount = 1;
    if (piece->Name() == kind->treasure) {
        ++Puntos.beemazes;
        const int level = static_cast<int>(PetLevelWith(PetStat::HiveFinds));
        amount = ++Puntos.beetries > hiveRewardsADay ? 0 : kind->treasureAmount + kind->treasurePerPetLevel * level;
    }
    processing = true;
    bar->Show(kind->label);
    const int steps = Round(kind->seconds() / kind->barStep);
    for (int step = 1; step <= steps; ++step) {
        co_await Seconds(kind->barStep);
        bar->Fill(static_cast<float>(step) / static_cast<float>(steps));
    }
    if (kind->chamber == fungusChamber) FoodChamber::RaiseActivity(brought);
    bar->Hide();
    if (StockOf(*kind) < CapacityOf(*kind)) {
        Add(amount, piece ? piece->Position() : owner.Position());
        if (kind->chamber == fungusChamber) FoodChamber::StoreFood();
    }
    Menus::UpdateResources();
    if (piece) DisappearWhenDropped::Dropped(*piece);
    processing = false;
}

// --- What workers bring ---

void StorageChamber::Deliver(const Object& piece) {
    if (StockOf(*kind) < CapacityOf(*kind)) Add(kind->workerAmount(), piece.Position());
    Menus::UpdateResources();
}

/// Never more than there is room for.
void StorageChamber::Add(int amount, Vec2 where) {
    int& stock = StockOf(*kind);
    stock += std::clamp(amount, 0, CapacityOf(*kind) - stock);
    if (Object* plus = ObjectPooler::GetPooledObject(kind->plus)) {
        plus->SetPosition(where + Vec2{0, 0.6f});
        plus->SetActive(true);
    }
    if (kind->chamber != bodyPartsChamber) return;
    constexpr int collectABodyPart = 14;
    Quests::UpdateQuest(collectABodyPart);
    if (Puntos.tutindexcompleted == 16) Tutorial::TriggerNextTut();
}

void FoodChamber::StoreFood() {
    ChamberGroups::UpdateAllChambers(1);
    if (Puntos.tutindexcompleted != 3) return;
    constexpr int bringALeaf = 1;
    Tutorial::TriggerNextTut();
    Quests::UpdateQuest(bringALeaf);
}

void FoodChamber::RaiseActivity(std::string_view piece) {
    const SourceKind* item = SourceKindOfPiece(piece);
    if (item && item->event && Puntos.evento) Unbuilt("events: activity for a piece");
}
