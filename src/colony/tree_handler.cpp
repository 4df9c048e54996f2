/*
 * Fills the tree with termites from an object pool and counts them in Puntos.map. EnableTermites
 * clears the counts, brings a first batch and starts the endless routine Breed, which calls
 * GenerateTerWorkers each round. A second Breed runs at the trunk between ActivateDownSpawn and
 * DeActivateDownSpawn.
 */
#include "colony/tree_handler.h"

#include "colony/rival_soldier.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/pool.h"
#include "platform/stage/random.h"
#include "platform/stage/stage.h"
#include "state/chambers.h"
#include "state/home_map.h"
#include "units/landmarks.h"

static const Behaviour known("TreeHandler", Behaviour::Adds<TreeHandler>);

namespace {

constexpr double betweenBroods = 12, betweenBroodsBelow = 30;  // real seconds

void Appear(const char* tag, Vec2 place, int& counted) {
    Object* termite = Pool::TakeByTag(tag);
    // When the pool has none left, the batch stays smaller and the count stays right.
    if (!termite) return;
    termite->SetPosition(Random::Around(place, {0.8f, 0.8f}));
    termite->SetTurn(Random::Between(0, 360));
    termite->SetActive(true);
    ++counted;
}

}  // namespace

void TreeHandler::Started() {
    if (!Puntos.map.termitesoff) EnableTermites();
}

void TreeHandler::EnableTermites() {
    Puntos.map.terworpop = Puntos.map.tersolpop = 0;
    Puntos.map.termitesoff = false;
    const auto half = static_cast<float>(Puntos.chambers.resinemaxter[Puntos.chambers[Chamber::Resin].level]) / 2;
    GenerateTerWorkers(static_cast<int>(std::nearbyint(half)), Landmark("ternest"));
    RefreshMaxter();
    if (!breeding.Running()) breeding = Start(Breed(betweenBroods, "ternest"));
}

void TreeHandler::RefreshMaxter() { maxter = Puntos.chambers.resinemaxter[Puntos.chambers[Chamber::Resin].level]; }

void TreeHandler::GenerateTerWorkers(int amount, Vec2 place) {
    for (int i = 0; i < amount; ++i) Appear("TerWorker", place, Puntos.map.terworpop);
    // Tested once for the whole batch: with maxter 50 and 24 soldiers, 48 < 50 lets six workers
    // bring three more, which makes 27; from 25 on none come.
    if (2 * Puntos.map.tersolpop < maxter) GenerateTerSoldiers(amount / 2, place);
}

void TreeHandler::GenerateTerSoldiers(int amount, Vec2 place) {
    for (int i = 0; i < amount; ++i) Appear("TerSoldier", place, Puntos.map.tersolpop);
    RandomizeSoldiers();
}

void TreeHandler::RandomizeSoldiers() {
    for (Object* termite : Stage::WithTag("TerSoldier")) {
        termite->Get<RivalSoldier>()->changedstatus = Random::Chance(0.5f) ? RivalSoldier::Escort : RivalSoldier::Idle;
    }
}

Routine TreeHandler::Breed(double every, std::string_view place) {
    for (;;) {
        co_await RealSeconds(every);
        const bool timeStandsStill = Clock::Frame() == 0;
        // Real seconds run on while game time stands still, so a round that falls due then is
        // dropped, not made up for.
        if (!Puntos.map.termitesoff && !timeStandsStill) GenerateTerWorkers(6, Landmark(place));
    }
}

void TreeHandler::ActivateDownSpawn() {
    if (!breedingBelow.Running()) breedingBelow = Start(Breed(betweenBroodsBelow, "spawnpointdown"));
}

void TreeHandler::DeActivateDownSpawn() {
    if (!breedingBelow.Running()) return;
    // This ends the routine at the nest too, so that one starts again and its 12 seconds begin
    // anew.
    StopRoutines();
    breeding = Start(Breed(betweenBroods, "ternest"));
}
