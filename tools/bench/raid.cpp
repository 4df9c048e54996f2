#include "state/raid.h"

#include <cstdio>

#include "platform/physics/physics.h"
#include "platform/stage/stage.h"
#include "pvp/arena/enemy_colony.h"
#include "pvp/arena/pvp_army_handler.h"
#include "pvp/arena/raid_arena.h"
#include "pvp/battle/pvp_handler.h"
#include "startup/game.h"
#include "startup/load_puntos.h"
#include "state/account.h"
#include "state/chambers.h"
#include "state/colony.h"
#include "state/creatures.h"
#include "state/shops.h"
#include "tools/bench/stopwatch.h"
#include "tools/bench/unseen.h"
#include "tools/passing_folder.h"
#include "units/fighter.h"
#include "units/steering.h"

namespace {

constexpr const char* largest = R"({"Nickname": "Ben", "Rating": 1200,
    "DefVars": {"Workers": 50,
                "Soldiers": {"Total": 80, "level": 5, "defendingEntrance": 30, "defendingAnthill": 20,
                             "defendingQueen": 10},
                "Army": "01401-02401-03401-04401-05401-06401-07401-09401-11401-01402-02402-03403",
                "DefPlants": "1-5-15-15-15-15-1!2-5-15-15-15-15-2!3-5-15-15-15-15-3!4-5-15-15-15-15-4"},
    "BonusR": {"vhp": 5}, "ResVars": {"Fungus": 3000, "Leaves": 3000, "Seeds": 3000, "InsectParts": 1000}})";

double Frame() {
    return Milliseconds([] { Stage::RunFrame(1.0 / 60); });
}

void ArmForRaid() {
    Puntos.chambers[Chamber::Queen].level = 5;
    Puntos.chambers[Chamber::Parts].level = 5;
    Puntos.colony.antsoldierpop = 80;
    Puntos.shops.rssmaxlv = ShopState::rssmaxbonus.Top();
    for (int type = 1; type <= 12; ++type) {
        Puntos.creatures.creatures.push_back(std::make_shared<DefInsect>(DefInsect{.stars = 4, .type = type}));
    }
}

/// Milliseconds a frame.
double Fighting(int frames) {
    double all = 0;
    for (int i = 0; i < frames; ++i) all += Frame();
    return all / frames;
}

/// Takes the creatures out of the raid, or all others but the player's ant.
void SendAway(bool creatures) {
    const std::vector<Fighter*> everybody(Fighter::All().begin(), Fighter::All().end());
    for (Fighter* one : everybody) {
        if (&one->What() != &Kind::Player && (one->What().species != nullptr) == creatures) one->owner.SetActive(false);
    }
}

}  // namespace

/// The largest colony is raided by the largest army.
void BenchRaid() {
    constexpr int frames = 600, times = 1000;
    const PassingFolder folder;
    StartUnseen(folder);
    Puntos.StartAfresh();
    Puntos.account.guest = true;
    LoadPuntos::GenerateUpgrades();
    ArmForRaid();
    Puntos.raid.botbattle = true;
    Stage::OpenScene("PVPScene");
    Frame();
    // Replaces Dr.Quorril's colony with the largest one, before the defenders are placed.
    const auto input = std::exchange(Stage::hooks.input, [] {
        Puntos.raid.botbattle = false;
        EnemyColony::LoadPVPPuntos(*Data::FromJson(largest));
    });
    const double placing = Frame();
    Stage::hooks.input = input;
    PVPArmyHandler::The()->DeployAll();
    Steering::The()->PutAt({80, 9});  // among the defenders
    const size_t fighters = Fighter::All().size();

    double physics = 0;
    Stage::hooks.physicsStep = [&] { physics += Milliseconds(Physics::Step) / frames; };
    const double all = Fighting(frames), touches = physics;
    const double told = Milliseconds([] {
        for (int i = 0; i < times; ++i) PVPHandler::The()->UpdateNumbers();
    });
    const double found = Milliseconds([] {
        for (int i = 0; i < times; ++i) RaidArena::PlayerUnits();
    });
    SendAway(false);
    const double creatures = Fighting(frames);
    SendAway(true);
    const double nobody = Fighting(frames);
    Game::Stop();
    std::printf("a raid of %zu: both sides placed in %.1f ms\n", fighters, placing);
    std::printf("  handlers and routines %.2f ms a frame, physics and touches %.2f\n", all - touches, touches);
    std::printf("  the creatures alone %.2f\n", creatures - nobody);
    std::printf("  all numbers written anew in %.3f ms, one side looked through in %.3f\n", told / times,
                found / times);
}
