#include <cstdio>

#include "colony/fire_ant.h"
#include "creatures/meadow.h"
#include "garden/aphid_farm.h"
#include "platform/physics/physics.h"
#include "platform/stage/random.h"
#include "platform/stage/stage.h"
#include "startup/game.h"
#include "state/puntos.h"
#include "tools/bench/stopwatch.h"
#include "tools/bench/unseen.h"
#include "tools/passing_folder.h"
#include "units/blows.h"
#include "units/object_pooler.h"

namespace {

constexpr int frames = 1200;
constexpr Vec2 middle{35, 40}, reach{30, 22};
constexpr struct {
    const char* tag;
    int amount;
} sides[] = {{"RedWorker", 60},  {"RedSoldier", 35},   {"TerWorker", 35},
             {"TerSoldier", 15}, {"BlackSoldier", 80}, {"BlackWorker", 150}};

/// Everybody fights and nobody falls, so that the last second is as full as the first.
struct Endless : Meadow {
    const Blow* BlowOf(const Fighter&, const Fighter&) const override {
        static const Blow blow{.seconds = 1};
        return &blow;
    }
};

int Fighting(const char* tag) {
    const auto ants = Stage::WithTag(tag);
    return static_cast<int>(
        std::ranges::count_if(ants, [](const Object* ant) { return ant->Get<Blows>()->Fighting(); }));
}

/// Milliseconds a frame: physics, and all the rest.
struct Pace {
    double physics, rest;
};
Pace Play(int times) {
    double physics = 0;
    Stage::hooks.physicsStep = [&] { physics += Milliseconds(Physics::Step); };
    const double all = Milliseconds([=] {
        for (int i = 0; i < times; ++i) Stage::RunFrame(1.0 / 60);
    });
    Stage::hooks.physicsStep = Physics::Step;
    return {physics / times, (all - physics) / times};
}

void Put(const char* tag, int amount, Vec2 around, Vec2 reach) {
    for (int i = 0; i < amount; ++i) {
        Object& ant = *ObjectPooler::GetPooledObject(tag);
        ant.SetPosition(Random::Around(around, reach));
        ant.SetActive(true);
    }
}

}  // namespace

/// All neighbours at once against a grown colony.
void BenchWar() {
    const PassingFolder folder;
    StartUnseen(folder);
    OpenMeadow(2);
    Stage::Add("endless").Add<Endless>();
    int all = 0;
    for (const auto& [tag, amount] : sides) {
        all += amount;
        Put(tag, amount, middle, reach);
    }
    const Pace pace = Play(frames);
    int fighting = 0;
    for (const auto& side : sides) fighting += Fighting(side.tag);
    Game::Stop();
    std::printf("a war of %d, of whom %d fight: handlers and routines %.2f ms a frame\n", all, fighting, pace.rest);
    std::printf("  physics and touches %.2f\n", pace.physics);
}

/// The largest farm of aphids, and its convoy among an army.
void BenchFarm() {
    constexpr int army = 40, raiders = 20;
    const PassingFolder folder;
    StartUnseen(folder);
    OpenMeadow(2);
    Puntos.aphidconquered = 100;
    const double quiet = Play(600).rest;
    AphidFarmHandler::The()->ReSpawn();
    const double guarded = Play(600).rest;
    for (Object* guard : Stage::WithTag("FireAnt")) guard->SetActive(false);
    Put("BlackSoldier", army, Puntos.aphidfarmpos, {12, 12});
    AphidFarmHandler::The()->TriggerConvoy();
    Play(360);
    for (int i = 0; i < raiders; ++i) FireAnt::Appear(FireAnt::Raider, Random::Around(Puntos.aphidfarmpos, {10, 10}));
    const double raided = Play(300).rest;
    Game::Stop();
    std::printf("a quiet meadow: handlers and routines %.2f ms a frame\n", quiet);
    std::printf("  with a farm of 40 guards %.2f, with its convoy, %d soldiers and %d raiders %.2f\n", guarded, army,
                raiders, raided);
}
