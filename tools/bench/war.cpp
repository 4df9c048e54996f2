#include <cstdio>

#include "colony/fire_ant.h"
#include "creatures/meadow.h"
#include "dungeon/chambers.h"
#include "dungeon/dungeon_generator.h"
#include "garden/aphid_farm.h"
#include "garden/convoy.h"
#include "homemap/move_player.h"
#include "platform/physics/physics.h"
#include "platform/stage/pool.h"
#include "platform/stage/random.h"
#include "platform/stage/stage.h"
#include "startup/game.h"
#include "state/dungeon.h"
#include "state/home_map.h"
#include "state/statistics.h"
#include "tools/bench/stopwatch.h"
#include "tools/bench/unseen.h"
#include "tools/passing_folder.h"
#include "units/blows.h"
#include "units/fighter.h"
#include "units/landmarks.h"
#include "units/portals.h"
#include "units/steering.h"

namespace {

constexpr int frames = 1200;
constexpr Vec2 middle{35, 40}, reach{30, 22};
constexpr struct {
    const char* tag;
    int amount;
} sides[] = {{"RedWorker", 60},  {"RedSoldier", 35},   {"TerWorker", 35},
             {"TerSoldier", 15}, {"BlackSoldier", 80}, {"BlackWorker", 150}};

/// Everybody fights and nobody dies, so that the last second is as busy as the first.
struct Endless : Meadow {
    const Blow* BlowOf(const Fighter&, const Fighter&) const override {
        static const Blow blow{.seconds = 1};
        return &blow;
    }
    bool Holds(Vec2 place) const override { return PlaceAt(place) != Place::Dungeon; }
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

void SetDown(const char* tag, int amount, Vec2 around, Vec2 reach) {
    for (int i = 0; i < amount; ++i) {
        Object& ant = *Pool::TakeByTag(tag);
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
        SetDown(tag, amount, middle, reach);
    }
    const Pace pace = Play(frames);
    int fighting = 0;
    for (const auto& side : sides) fighting += Fighting(side.tag);
    Game::Stop();
    std::printf("a war of %d, of whom %d fight: handlers and routines %.2f ms a frame\n", all, fighting, pace.rest);
    std::printf("  physics and touches %.2f\n", pace.physics);
}

/// The same war, while the player stands in the fullest chamber of the fire ants' nest.
void BenchNest() {
    constexpr int army = 80, waves = 45;
    const PassingFolder folder;
    StartUnseen(folder);
    OpenMeadow(5);
    Stage::Add("endless").Add<Endless>();
    for (const auto& [tag, amount] : sides) SetDown(tag, amount, middle, reach);
    Play(frames);
    const double above = Play(frames).rest;

    MovePlayer::The()->MoveDungeon();
    Puntos.dungeon.dunglv = queensChamber;
    SetDown("BlackSoldier", army, middle, reach);  // in place of the soldiers that came along
    double longest = 0;
    while (DungeonGenerator::The()->Now() != DungeonGenerator::Run::Fighting) {
        longest = std::max(longest, Milliseconds([] { Stage::RunFrame(1.0 / 60); }));
    }
    DungeonGenerator::The()->GenerateFireAnts(waves);
    for (Fighter* fighter : Fighter::All()) {
        fighter->heals = 0;
        fighter->currenthitpoints = 1'000'000;
    }
    Steering::The()->PutAt(Landmark("fireantspawnpoint"));
    Play(frames);
    const double both = Play(frames).rest;
    const int fighting = Fighting("FireAnt"), all = Stage::CountTag("FireAnt");
    Game::Stop();
    std::printf("a war: handlers and routines %.2f ms a frame\n", above);
    std::printf("  and the queen's chamber, where %d of %d fire ants fight %d soldiers, %.2f\n", fighting, all, army,
                both);
    std::printf("  the longest frame while it opens %.1f\n", longest);
}

/// The largest farm of aphids, and its convoy among an army.
void BenchFarm() {
    constexpr int army = 40, raiders = 20;
    const PassingFolder folder;
    StartUnseen(folder);
    OpenMeadow(2);
    Puntos.statistics.aphidconquered = 100;
    const double quiet = Play(600).rest;
    AphidFarmHandler::The()->ReSpawn();
    const double guarded = Play(600).rest;
    for (Object* guard : Stage::WithTag("FireAnt")) guard->SetActive(false);
    SetDown("BlackSoldier", army, Puntos.map.aphidfarmpos, {12, 12});
    Puntos.map.aphidworkers = Convoy::workers;
    AphidFarmHandler::The()->TriggerConvoy();
    Play(360);
    for (int i = 0; i < raiders; ++i)
        FireAnt::Appear(FireAnt::Raider, Random::Around(Puntos.map.aphidfarmpos, {10, 10}));
    const double raided = Play(300).rest;
    Game::Stop();
    std::printf("a quiet meadow: handlers and routines %.2f ms a frame\n", quiet);
    std::printf("  with a farm of 40 guards %.2f, with its convoy, %d soldiers and %d raiders %.2f\n", guarded, army,
                raiders, raided);
}
