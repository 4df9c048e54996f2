#include "colony/black_worker.h"
#include "colony/jobs_panel.h"
#include "economy/deeds.h"
#include "homemap/source.h"
#include "interface/menus.h"
#include "interface/storage_chamber.h"
#include "interface/storage_kinds.h"
#include "persistence/map_records.h"
#include "persistence/time_away.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "platform/widgets/button.h"
#include "platform/widgets/label.h"
#include "state/chambers.h"
#include "state/colony.h"
#include "state/events.h"
#include "state/feasts.h"
#include "state/garden.h"
#include "state/home_map.h"
#include "state/moments.h"
#include "state/stocks.h"

// What the workers gathered while the player was away, and how many of them didn't come back.

namespace {

constexpr int frogHuntsAnts = 2;
constexpr int endless = 2000, waterAtMost = 500;

/// The stretch of time for which the player was away, in server seconds. Sources and flowers may have ended in it.
struct Absence {
    int64_t begin, end;

    /// How many of its minutes fall into a time that began at this second and lasted for so many.
    int64_t MinutesOf(int64_t since, int64_t seconds) const {
        return std::max<int64_t>(std::min(end, since + seconds) - std::max(begin, since), 0) / 60;
    }
    int64_t Minutes() const { return (end - begin) / 60; }
    /// In how many of them such a flower was at work.
    int64_t MinutesWith(FlowerBonus bonus) const {
        int64_t minutes = 0;
        for (const auto& flower : {Puntos.garden.fbonus1, Puntos.garden.fbonus2}) {
            const bool works = flower && flower->type == static_cast<int>(bonus);
            if (works) minutes += MinutesOf(flower->starttime, flower->duration);
        }
        return minutes;
    }
};

/// What was added to the stores, and how many workers were lost.
struct Harvest {
    int fungus = 0, leaves = 0, seeds = 0, parts = 0, water = 0;
    int lost = 0;
    bool Any() const { return fungus + leaves + seeds + parts + water + lost > 0; }
};

/// What so many workers take from a source in so many minutes.
int Gain(int workers, int64_t minutes) {
    return Round(static_cast<float>(std::max<int64_t>(0, workers * minutes)) * 0.25f);
}

/// How many of them the rivals caught.
int Lost(int workers) {
    const int rivals = Puntos.colony.redenemies;
    return rivals >= 50 ? workers * 20 / 100 : rivals > 10 ? workers * 10 / 100 : 0;
}

/// How many workers have this job.
int With(Job job) {
    return static_cast<int>(std::ranges::count_if(Stage::WithTag("BlackWorker"), [job](const Object* ant) {
        return ant->Get<BlackWorker>()->changedstatus == job;
    }));
}

/// Stores what these workers took from their source, and returns how much was added. A flower doubles what they brought
/// while it was at work.
int Store(Chamber::Number chamber, int taken, int workers, const Absence& away) {
    const int doubled = Gain(workers, away.MinutesWith(StorageKindOf(chamber).doubling));
    return Stocks::Add({chambers[chamber].stock, taken + std::min(taken, doubled)});
}

Source* SourceOf(const Ref<Object>& object) { return object ? object->Get<Source>() : nullptr; }

/// Takes this many units at once. If that empties the source, the player is told and it refills, as usual.
void Draw(Source& source, int amount) {
    source.currentammount -= static_cast<float>(amount - 1);
    source.GetResource();
}

/// Both kinds of leaf carriers share one source. If it was an item that only stays for a day, it may be gone by now.
void GatherLeaves(Harvest& harvest, const Absence& away, int64_t itemSince) {
    Source* source = SourceOf(Puntos.map.sourceleaf);
    const int64_t minutes = source ? away.Minutes() : away.MinutesOf(itemSince, SavedItem::lasts);
    if (minutes < 1 || Puntos.chambers[Chamber::Food].level < 2 || Puntos.chambers[Chamber::Leaf].level < 2) return;
    const int toStore = With(LeavesToStore), toFungus = With(LeavesToFungus);
    const bool finite = source && source->owner.Tag() == "Leaves";
    const int there = finite ? static_cast<int>(source->currentammount) : endless;
    harvest.lost += Lost(toStore) + Lost(toFungus);
    int leaves = Gain(toStore, minutes), fungus = Gain(toFungus, minutes);
    const int64_t wanted = leaves + fungus;
    if (wanted > there) {
        leaves = static_cast<int>(there * int64_t{leaves} / wanted);
        fungus = there - leaves;
    }
    harvest.fungus = Store(Chamber::Food, fungus, toFungus, away);
    if (fungus > 0) FoodChamber::StoreFood();
    harvest.leaves = Store(Chamber::Leaf, leaves, toStore, away);
    if (finite && leaves + fungus > 0) Draw(*source, leaves + fungus);
}

int GatherFrom(const Ref<Object>& chosen, Chamber::Number chamber, int workers, const Absence& away, int& lost) {
    Source* source = SourceOf(chosen);
    if (!source || Puntos.chambers[chamber].level < 2) return 0;
    lost += Lost(workers);
    const int gain = std::min(Gain(workers, away.Minutes()), static_cast<int>(source->currentammount));
    if (gain <= 0) return 0;
    Draw(*source, gain);
    if (chamber == Chamber::Parts) Happened(Deed::BodyPartStored);
    return Store(chamber, gain, workers, away);
}

int GatherWater(int workers, const Absence& away, int& lost) {
    if (Puntos.chambers[Chamber::Water].level < 2) return 0;
    lost += Lost(workers);
    const bool hunted =
        Puntos.map.frogpond == frogHuntsAnts && Puntos.events.evento != Feast::christmas && Stage::Find("Frog");
    if (hunted) lost += workers * 20 / 100;
    return Store(Chamber::Water, std::min(Gain(workers, away.Minutes()), waterAtMost), workers, away);
}

void Bury(int lost) {
    for (Object* object : Stage::WithTag("BlackWorker")) {
        if (lost < 1) return;
        auto* worker = object->Get<BlackWorker>();
        const GatheringJob* job = worker ? GatheringJobOf(worker->changedstatus) : nullptr;
        if (!job || job->code == Resin) continue;
        worker->Die();
        BlackWorker::ClearDeathNote();
        --lost;
    }
}

void Show(const Harvest& harvest, Object& window) {
    const std::pair<const char*, int> lines[] = {{"fungus/foodtx", harvest.fungus}, {"leaves/leaftx", harvest.leaves},
                                                 {"seeds/seedtx", harvest.seeds},   {"parts/instx", harvest.parts},
                                                 {"water/wattx", harvest.water},    {"lost/wktx", harvest.lost}};
    for (const auto& [label, amount] : lines) window.Need<Label>(label).SetText(std::to_string(amount));
    window.SetActive(true);
}

}  // namespace

void JobsPanel::IdleGather(int64_t itemSince, bool alone) {
    const int64_t now = ServerSecond();
    const Absence away{now - std::exchange(Puntos.colony.secsoff, 0), now};
    Harvest harvest;
    const bool pays = away.Minutes() > (alone ? 10 : 0);
    if (pays && alone) TimeAway::Take();  // which was a part of it
    if (pays && Puntos.colony.antworkerpop > 0) {
        GatherLeaves(harvest, away, itemSince);
        if (Puntos.chambers[Chamber::Queen].level >= 2)
            harvest.seeds = GatherFrom(Puntos.map.sourceseed, Chamber::Seed, With(Seeds), away, harvest.lost);
        harvest.parts = GatherFrom(Puntos.map.sourceinsect, Chamber::Parts, With(BodyParts), away, harvest.lost);
        harvest.water = GatherWater(With(Water), away, harvest.lost);
    }
    Puntos.colony.redenemies = 0;
    if (!alone) harvest.lost = 0;
    if (!harvest.Any()) return;
    Bury(harvest.lost);
    Object& window = owner.Need("idlepanel");
    window.Need<Button>("ok").pressed = [this] { CloseWin(); };
    Show(harvest, window);
    Menus::UpdateResources();
}

void JobsPanel::CloseWin() { owner.Need("idlepanel").SetActive(false); }
