/*
 * Decides what happens to a piece dropped at a storage chamber and adds goods to its stock.
 * `CheckDropped` sends a piece to `Store`, which waits for the bar, to `TakeTreasure`, which books
 * a find before `Store` runs, or to `PassOn`. Workers go through `Deliver`, which needs no wait.
 * `processing` lets a chamber handle one dropped piece at a time, and `built` lets chambers be
 * found by number.
 */
#include "interface/storage_chamber.h"

#include "colony/hive_item.h"
#include "economy/claims.h"
#include "economy/deeds.h"
#include "homemap/disappear_when_dropped.h"
#include "interface/alerts.h"
#include "interface/chamber_groups.h"
#include "interface/map_bar.h"
#include "interface/menus.h"
#include "interface/sound_fxs.h"
#include "interface/storage_kinds.h"
#include "interface/today.h"
#include "persistence/events.h"
#include "persistence/save_data.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/pool.h"
#include "platform/stage/stage.h"
#include "state/chambers.h"
#include "state/events.h"
#include "state/shops.h"
#include "state/statistics.h"
#include "state/stocks.h"
#include "texts/limits.h"
#include "units/bonuses.h"

static const Behaviour known("StorageChamber", Behaviour::Adds<StorageChamber>);

namespace {
// Compared with a squared distance, so a piece counts as near within about 4.47 units.
constexpr float reachSquared = 20;
constexpr int hiveRewardsADay = 5;

std::map<int, Ref<StorageChamber>> built;

bool HasRoom(const StorageKind& kind) { return Stocks::Room(chambers[kind.chamber].stock) > 0; }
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
    // An entry stays in `built` after its chamber is gone, so the reference and its place in the
    // scene are checked too.
    return found != built.end() && found->second && found->second->owner.InScene() ? found->second.Get() : nullptr;
}

// --- What the player drops ---

bool StorageChamber::Takes(const Object& piece) const {
    // Pumpkins and strawberries rot in the leaf chamber.
    if (kind->chamber == Chamber::Leaf) return !piece.NameHas("Pump") && !piece.NameHas("Strawb");
    return kind->accepts.empty() || piece.Tag() == kind->accepts || piece.Name() == kind->treasure;
}

void StorageChamber::CheckDropped(Object& piece) {
    const bool near = SquaredDistance(piece.Position(), owner.Position()) < reachSquared;
    // A busy chamber refuses even a fitting piece, which is then passed on as if it didn't belong
    // here.
    if (!near || processing || !Takes(piece)) return PassOn(piece);
    if (IsTreasure(piece)) return void(TakeTreasure(piece));
    Start(Store(piece));
}

bool StorageChamber::IsTreasure(const Object& piece) const {
    // Most rows have no treasure; without the first test, a piece with an empty name would match
    // them.
    return !kind->treasure.empty() && piece.Name() == kind->treasure;
}

Goods StorageChamber::Treasure() const {
    const int level = static_cast<int>(PetLevelWith(PetStat::HiveFinds));
    const bool pays = Puntos.shops.beetries < hiveRewardsADay;
    // `Book` raises `beetries`, so once it has reached 5 the amount is 0. Before that, level 3
    // gives 75 + 1 * 3 = 78 in the honeydew row.
    return {chambers[kind->chamber].stock, pays ? kind->treasureAmount + kind->treasurePerPetLevel * level : 0};
}

/// If the treasure doesn't find enough room, the player is asked first. What can't be stored at all stays lying there.
Handler StorageChamber::TakeTreasure(Ref<Object> treasure) {
    const Goods found = Treasure();
    const int room = Stocks::Room(found.stock);
    if (found.amount == 0) co_return TellLimit(Lang::maxrewards);
    if (room == 0) co_return Alerts::ShowAlert(Lang::maxreached);
    if (room < found.amount) {
        // Set through the wait, so that no other dropped piece starts the bar while the player
        // decides.
        processing = true;
        treasure->SetTag("TerrainToWalk");  // nobody takes it away meanwhile
        const Till::Deal deal{.possible = [treasure](auto&) { return treasure.SameLife(); },
                              .place = treasure->Position(),
                              .give = [this, treasure] { Book(*treasure); }};
        const Answer<bool> asked = Claims::Take({found}, deal);
        const bool claimed = co_await asked;
        processing = false;
        if (treasure.SameLife()) treasure->SetTag("Pickable");
        if (!claimed) co_return;
    } else {
        Till::Credit(found);
        Book(*treasure);
    }
    if (treasure.SameLife()) Start(Store(treasure));
}

/// It counts before the bar starts to fill, so that a player who leaves meanwhile keeps it.
void StorageChamber::Book(const Object& treasure) {
    if (const HiveItem* item = treasure.Get<HiveItem>()) item->Take();
    ++Puntos.statistics.beemazes;
    ++Puntos.shops.beetries;
    ShowPlus(treasure.Position());
    SaveData::SaveResources();
    SaveData::SaveStats();
    Menus::UpdateResources();
}

// The food chamber hands what it refuses to the leaf chamber, whose own `PassOn` finds no further
// chamber, so the chain ends there. A refused treasure isn't faded out but stays where it is.
void StorageChamber::PassOn(Object& piece) {
    StorageChamber* leaves = kind->chamber == Chamber::Food ? Of(Chamber::Leaf) : nullptr;
    if (leaves) {
        leaves->CheckDropped(piece);
    } else if (!IsTreasure(piece)) {
        DisappearWhenDropped::Dropped(piece);
    }
}

Routine StorageChamber::Store(Ref<Object> piece) {
    // Copied before the next line replaces the tag; `RaiseActivity` needs the original after the
    // wait.
    const std::string brought = piece->Tag();
    const bool booked = IsTreasure(*piece);
    piece->SetTag("TerrainToWalk");  // nobody takes it away meanwhile
    processing = true;
    bar->Show(kind->label);
    co_await bar->FillIn(kind->seconds());
    if (kind->chamber == Chamber::Food) FoodChamber::RaiseActivity(brought);
    bar->Hide();
    // Room is asked for after the wait, since `Deliver` may have filled the stock meanwhile. A
    // booked treasure has already been credited and adds nothing more.
    if (!booked && HasRoom(*kind)) {
        Add(1, piece ? piece->Position() : owner.Position());
        if (kind->chamber == Chamber::Food) FoodChamber::StoreFood();
    }
    Menus::UpdateResources();
    if (piece.SameLife()) DisappearWhenDropped::Dropped(*piece);
    processing = false;
}

// --- What workers bring ---

void StorageChamber::Deliver(const Object& piece) {
    // Works while a dropped piece is being stored, as it touches neither the bar nor `processing`.
    if (HasRoom(*kind)) Add(kind->WorkerAmount(), piece.Position());
    Menus::UpdateResources();
}

// Doesn't look for room itself; both callers ask `HasRoom` first.
void StorageChamber::Add(int amount, Vec2 where) {
    Stocks::Add({chambers[kind->chamber].stock, amount});
    ShowPlus(where);
    if (kind->chamber == Chamber::Parts) Happened(Deed::BodyPartStored);
    // The food chamber reports `LeafStored` here; `FungusStored` comes from `StoreFood`, which
    // `Store` calls and `Deliver` doesn't.
    if (kind->chamber == Chamber::Food) Happened(Deed::LeafStored);
}

void StorageChamber::ShowPlus(Vec2 where) const {
    SoundFxs::From(where, "store");
    if (Object* plus = Pool::TakeByTag(kind->plus)) {
        plus->SetPosition(where + Vec2{0, 0.6f});
        plus->SetActive(true);
    }
}

void FoodChamber::StoreFood() {
    ChamberGroups::UpdateAllChambers(1);
    Happened(Deed::FungusStored);
}

void FoodChamber::RaiseActivity(std::string_view piece) {
    const SeasonalEvent* event = RunningEvent();
    if (event && event->piece == piece) Happened(Deed::FeastPieceStored);
}
