#include "pvp/arena/pvp_ants_generator.h"

#include "colony/rival_soldier.h"
#include "colony/rival_worker.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/random.h"
#include "platform/stage/stage.h"
#include "pvp/arena/pvp_pooler.h"
#include "pvp/arena/raid_arena.h"
#include "pvp/arena/raid_costumes.h"
#include "state/raid.h"
#include "units/landmarks.h"

static const Behaviour known("PVPAntsGenerator", Behaviour::Adds<PVPAntsGenerator>);

namespace {

void Appear(const char* tag, int job) {
    Object& ant = PVPPooler::GetPooledObject(tag);
    ant.SetPosition(Random::Around(Landmark("redanthill"), {4, 1.6f}));
    ant.SetTurn(Random::Between(0, 360));
    DressForRaid(ant);
    ant.SetActive(true);
    ant.Get<Rival>()->changedstatus = job;
}

}  // namespace

void PVPAntsGenerator::Frame() {
    if (initialized || !RaidArena::Begun()) return;
    initialized = true;
    GenerateRedWorkers(Puntos.raid.pvpworkers);
    GenerateRedSoldiers(Puntos.raid.pvpsoldiers);
    for (const char* name : {"redqueen", "decoratives"}) ShowScenery(name, true);
    DressForRaid(*Stage::FirstWithTag("RedQueen"));
}

void PVPAntsGenerator::GenerateRedWorkers(int amount) {
    constexpr int jobs[] = {RivalWorker::Idle, RivalWorker::Carrying, RivalWorker::Patrol, RivalWorker::CarryingSeeds};
    for (int i = 0; i < amount; ++i) Appear("RedWorker", Random::Of(std::span<const int>(jobs)));
}

void PVPAntsGenerator::GenerateRedSoldiers(int amount) {
    for (const int job : SoldiersJobs(amount)) Appear("RedSoldier", job);
}

std::vector<int> PVPAntsGenerator::SoldiersJobs(int soldiers) {
    std::vector<int> jobs;
    const auto tell = [&](int amount, int job) {
        jobs.insert(jobs.end(), std::min<size_t>(amount, soldiers - jobs.size()), job);
    };
    tell(Puntos.raid.pvpsoldiersdefout, RivalSoldier::Idle);
    tell(Puntos.raid.pvpsoldiersdefin, RivalSoldier::Patrol);
    tell(Puntos.raid.pvpsoldiersdefqueen, RivalSoldier::GuardQueen);
    constexpr int escorts[] = {RivalSoldier::Escort, RivalSoldier::EscortSeeds};
    while (jobs.size() < static_cast<size_t>(soldiers)) jobs.push_back(Random::Of(std::span<const int>(escorts)));
    return jobs;
}
