#pragma once

#include <filesystem>
#include <unistd.h>

#include <gtest/gtest.h>

#include "colony/black_worker.h"
#include "colony/red_colony.h"
#include "colony/tree_handler.h"
#include "homemap/source.h"
#include "persistence/online.h"
#include "persistence/outbox.h"
#include "platform/services/server_time.h"
#include "platform/stage/clock.h"
#include "platform/stage/pool.h"
#include "platform/stage/random.h"
#include "platform/stage/stage.h"
#include "startup/game.h"
#include "startup/load_puntos.h"
#include "state/account.h"
#include "state/chambers.h"
#include "state/colony.h"
#include "state/quests.h"
#include "texts/lang.h"
#include "units/body.h"

/// A guest's home map as the game opens it, run without drawing: a minute of play takes a moment.
class HomeMapTest : public testing::Test {
protected:
    static void SetUpTestSuite() {
        std::filesystem::create_directories(Folder());
        Game::Start({.data = Folder(), .visible = false});
        Stage::hooks.draw = nullptr;
    }
    static void TearDownTestSuite() {
        Game::Stop();
        std::filesystem::remove_all(Folder());
    }

    void SetUp() override {
        Stage::Clear();  // else the last test's map would run for another frame, and use up random numbers
        Clock::Reset();
        Online::Reset();
        Outbox::Reset();
        Random::Seed(7 + GTEST_FLAG_GET(random_seed));  // --gtest_random_seed=3 shows what passes by luck
        Puntos.StartAfresh();
        ServerTime::Forget();  // else an earlier test's server time would overwrite the `nettime` that a test sets
        Puntos.account.guest = true;
        Puntos.quests.tutindexcompleted = 200;  // the guide keeps quiet
        Puntos.quests.tutorialcompleted = true;
        LoadPuntos::GenerateUpgrades();
        LoadPuntos::GenerateQuests();
    }

    /// Opens the map with these chambers dug, by number and level.
    static void Open(std::initializer_list<std::pair<int, int>> levels = {}) {
        for (const auto& [chamber, level] : levels) Puntos.chambers[chamber].level = level;
        Stage::OpenScene("Scene01");
        Run(0.1);
        ASSERT_EQ(Stage::Scene(), "Scene01");
    }

    /// Removes all red ants and termites, and lets no more come.
    static void LiveAlone() {
        RedAntRandomizator::The()->StopRoutines();
        TreeHandler::The()->StopRoutines();
        for (const char* tag : {"RedWorker", "RedSoldier", "TerWorker", "TerSoldier"}) {
            for (Object* ant : Stage::WithTag(tag)) ant->SetActive(false);
        }
    }

    static void Run(double seconds) {
        for (int frame = 0; frame < seconds * 60; ++frame) Stage::RunFrame(1.0 / 60);
    }
    /// Runs until the condition holds, and returns how many seconds that took; fails after `limit`.
    template <class Holds>
    static double RunUntil(Holds holds, double limit) {
        int frames = 0;
        for (; frames < limit * 60 && !holds(); ++frames) Stage::RunFrame(1.0 / 60);
        EXPECT_TRUE(holds()) << "not within " << limit << " s";
        return frames / 60.0;
    }
    /// The same, while the prey stays beside its hunter, who sees only what is near, and roams.
    template <class Holds>
    static double RunBeside(const Object& hunter, Vec2 apart, Object& prey, Holds holds, double limit) {
        const auto beside = [&] {
            prey.SetPosition(hunter.Position() + apart);
            return holds();
        };
        return RunUntil(beside, limit);
    }

    static BlackWorker& AddWorker(Vec2 place, int job = Idle) {
        Object* ant = Pool::TakeByTag("BlackWorker");
        ant->SetPosition(place);
        ant->SetActive(true);
        ++Puntos.colony.antworkerpop;
        auto& worker = *ant->Get<BlackWorker>();
        worker.AssignJob(job);
        return worker;
    }
    static Source& SourceAt(const char* name) { return *Stage::FindAlsoInactive(name)->Get<Source>(); }
    static Place PlaceOf(const BlackWorker& worker) { return worker.owner.Get<Body>()->place; }
    /// What the ant has in its jaws.
    static Object* Carried(const BlackWorker& worker) {
        for (Object* child : worker.owner.Children()) {
            if (!child->Tag().empty()) return child;
        }
        return nullptr;
    }

    static constexpr Vec2 inTheShaft{0, -110}, entrance{50, 33};

private:
    static std::filesystem::path Folder() {
        return std::filesystem::path(testing::TempDir()) / ("home-map-" + std::to_string(getpid()));
    }
};
