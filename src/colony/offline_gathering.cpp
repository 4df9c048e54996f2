#include "colony/black_worker.h"
#include "colony/jobs_panel.h"
#include "economy/deeds.h"
#include "homemap/source.h"
#include "interface/menus.h"
#include "interface/storage_chamber.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "platform/widgets/button.h"
#include "platform/widgets/label.h"
#include "state/chambers.h"
#include "state/colony.h"
#include "state/events.h"
#include "state/feasts.h"
#include "state/home_map.h"
#include "state/stocks.h"

// What the workers gathered while the player was away, and how many of them didn't come back.

namespace {

constexpr int frogHuntsAnts = 2;
constexpr int endless = 2000, waterAtMost = 500;

/// What was added to the stores, and how many workers were lost.
struct Harvest {
    int fungus = 0, leaves = 0, seeds = 0, parts = 0, water = 0;
    int lost = 0;
    bool Any() const { return fungus + leaves + seeds + parts + water + lost > 0; }
};

/// What so many workers bring home in so many minutes.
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

int Store(Chamber::Number chamber, int amount) { return Stocks::Add({chambers[chamber].stock, amount}); }

Source* SourceOf(const Ref<Object>& object) { return object ? object->Get<Source>() : nullptr; }

/// Takes this many units at once. If that empties the source, the player is told and it refills, as usual.
void Draw(Source& source, int amount) {
    source.currentammount -= static_cast<float>(amount - 1);
    source.GetResource();
}

/// Both kinds of leaf carriers share one source.
void GatherLeaves(Harvest& harvest, int toStore, int toFungus, int64_t minutes) {
    Source* source = SourceOf(Puntos.map.sourceleaf);
    if (!source || Puntos.chambers[Chamber::Food].level < 2 || Puntos.chambers[Chamber::Leaf].level < 2) return;
    const bool finite = source->owner.Tag() == "Leaves";
    const int there = finite ? static_cast<int>(source->currentammount) : endless;
    harvest.lost += Lost(toStore) + Lost(toFungus);
    int leaves = Gain(toStore, minutes), fungus = Gain(toFungus, minutes);
    const int64_t wanted = leaves + fungus;
    if (wanted > there) {
        leaves = static_cast<int>(there * int64_t{leaves} / wanted);
        fungus = there - leaves;
    }
    harvest.fungus = Store(Chamber::Food, fungus);
    if (fungus > 0) FoodChamber::StoreFood();
    harvest.leaves = Store(Chamber::Leaf, leaves);
    if (finite && leaves + fungus > 0) Draw(*source, leaves + fungus);
}

int GatherFrom(const Ref<Object>& chosen, Chamber::Number chamber, int workers, int64_t minutes, int& lost) {
    Source* source = SourceOf(chosen);
    if (!source || Puntos.chambers[chamber].level < 2) return 0;
    lost += Lost(workers);
    const int gain = std::min(Gain(workers, minutes), static_cast<int>(source->currentammount));
    if (gain <= 0) return 0;
    Draw(*source, gain);
    if (chamber == Chamber::Parts) Happened(Deed::BodyPartStored);
    return Store(chamber, gain);
}

int GatherWater(int workers, int64_t minutes, int& lost) {
    if (Puntos.chambers[Chamber::Water].level < 2) return 0;
    lost += Lost(workers);
    const bool hunted =
        Puntos.map.frogpond == frogHuntsAnts && Puntos.events.evento != Feast::christmas && Stage::Find("Frog");
    if (hunted) lost += workers * 20 / 100;
    return Store(Chamber::Water, std::min(Gain(workers, minutes), waterAtMost));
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

void JobsPanel::IdleGather() {
    const int64_t minutes = std::exchange(Puntos.colony.secsoff, 0) / 60;
    Harvest harvest;
    if (minutes > 10 && Puntos.colony.antworkerpop > 0) {
        GatherLeaves(harvest, With(LeavesToStore), With(LeavesToFungus), minutes);
        if (Puntos.chambers[Chamber::Queen].level >= 2)
            harvest.seeds = GatherFrom(Puntos.map.sourceseed, Chamber::Seed, With(Seeds), minutes, harvest.lost);
        harvest.parts = GatherFrom(Puntos.map.sourceinsect, Chamber::Parts, With(BodyParts), minutes, harvest.lost);
        harvest.water = GatherWater(With(Water), minutes, harvest.lost);
    }
    Puntos.colony.redenemies = 0;
    if (!harvest.Any()) return;
    Bury(harvest.lost);
    Object& window = owner.Need("idlepanel");
    window.Need<Button>("ok").pressed = [this] { CloseWin(); };
    Show(harvest, window);
    Menus::UpdateResources();
}

void JobsPanel::CloseWin() { owner.Need("idlepanel").SetActive(false); }
