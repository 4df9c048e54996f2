/*
 * Starts a game on services that keep their data in a passing folder, signs a player in and moves
 * everything on frame by frame. A test changes `Puntos`, saves and looks at the result with Tree,
 * or it places values with Put and loads them with Reload. Run, Wait, Tree, Put and Reload all run
 * frames, so each of them can also move the game clock on.
 */
#pragma once

#include <filesystem>

#include <gtest/gtest.h>

#include "persistence/home_map_calls.h"
#include "persistence/load.h"
#include "persistence/names.h"
#include "persistence/online.h"
#include "persistence/outbox.h"
#include "persistence/save_data.h"
#include "platform/services/accounts.h"
#include "platform/services/server_time.h"
#include "platform/services/services.h"
#include "platform/stage/clock.h"
#include "platform/stage/stage.h"
#include "server/epoch.h"
#include "state/account.h"
#include "state/creatures.h"
#include "state/events.h"
#include "state/quests.h"
#include "state/species.h"
#include "state/story_quests.h"
#include "tools/passing_folder.h"

/// A signed-in player who plays alone, with an empty colony in us7 and a clock that starts at noon of `today`.
class ColonyTest : public testing::Test {
protected:
    static constexpr int today = 45'299;
    // Declared before `folder`, which refers to its path: members are built in this order.
    const PassingFolder passing;
    const std::filesystem::path& folder = passing.path;

    void SetUp() override { StartGame(); }
    void TearDown() override { EndGame(); }

    void StartGame() {
        Stage::Clear();
        Clock::Reset();
        Clock::scale = 1;
        Online::Reset();
        Outbox::Reset();
        homeMap = {};
        Puntos.StartAfresh();
        Services::Start({.folder = folder});
        // Days and milliseconds are counted from 1900 here, while the services' clock takes them
        // from 1970, hence the subtraction; 43,200,000 ms is the half day up to noon.
        Services::FollowGameClock(int64_t{today} * 86'400'000 + 43'200'000 - from1900To1970);
        // Has to come before SignIn, whose Wait depends on answers being delivered during frames.
        Stage::hooks.answers = Services::DeliverAnswers;
        Stage::hooks.endOfFrame = Services::EndOfFrame;
        SignIn();
        FillTables();
    }
    void EndGame() {
        Online::Reset();
        Stage::Clear();
        Stage::hooks = {};
        Services::Stop();
    }

    void SignIn() {
        const Credential credential = Wait(SignInKit::For(Provider::Google).SignIn(false));
        Puntos.account.fbid = Wait(Accounts::SignIn(Provider::Google, credential)).account.id;
        Puntos.account.currentdb = 7;
        // A name is checked and then taken, as in the game, so every test starts with AntA
        // reserved in the shared database.
        ASSERT_TRUE(Wait(Names::Check("AntA")).good);
        ASSERT_TRUE(Wait(Names::TakeFirst("AntA")).good);
    }
    /// What the loading scene fills before it reads a colony.
    static void FillTables() {
        // Rows are appended, so this may run only on a `Puntos` just started afresh; a second call
        // would double the tables.
        for (const StoryQuest& row : storyQuests) {
            Puntos.quests.misiones.push_back(std::make_shared<Quest>(Quest{.quant = row.quant}));
        }
        for (const Species& species : allSpecies) {
            Puntos.creatures.mejoras.push_back(std::make_shared<Upgrades>(Upgrades{.cr = species.id}));
        }
        for (int i = 0; i < 20; ++i) Puntos.quests.diarias.push_back(std::make_shared<Quest>());
    }

    static void RunFrame() {
        Stage::RunFrame(1.0 / 60);
        Services::WaitForAnswers();
    }
    static void Run(double seconds) {
        // Part frames round up: 0.1 seconds are 6 frames, and zero or a negative time runs none.
        for (int frame = 0; frame < seconds * 60; ++frame) RunFrame();
    }
    template <class T>
    static T Wait(const Answer<T>& answer) {
        // An answer that is ready runs no frame at all. The limit is 3600 frames, a minute of game
        // time, so a lost answer fails the test instead of hanging it.
        for (int frame = 0; frame < 60 * 60 && !answer.Ready(); ++frame) RunFrame();
        if (!answer.Ready()) throw std::runtime_error("no answer within a minute");
        if constexpr (!std::is_void_v<T>) return answer.Get();
    }

    /// The player's saved tree, once everything written so far has arrived there.
    static Data Tree() {
        Run(0.1);
        return Services::Look("us7", "users/" + Puntos.account.fbid);
    }
    static void Put(const std::string& path, Data value) {
        // Lets the game's own writes arrive first; otherwise a late one could replace the value
        // placed here.
        Run(0.1);
        Services::Put("us7", "users/" + Puntos.account.fbid + "/" + path, std::move(value));
    }
    /// Resets `Puntos` and loads the saved tree, as a new start of the game does.
    static std::vector<int> Reload() {
        // The tree is read and the account copied before StartAfresh wipes `Puntos`. Only the ids
        // and the current event are carried over, so whatever else a test finds afterwards came
        // from the tree or from loading it.
        const Data tree = Tree();
        const auto player = Puntos.account;
        const int feast = Puntos.events.evento, begins = Puntos.events.firsteventday, creature = Puntos.events.eventcr;
        Puntos.StartAfresh();
        Puntos.account.fbid = player.fbid;
        Puntos.account.userdb = player.userdb;
        Puntos.events.evento = feast;
        Puntos.events.firsteventday = begins;
        Puntos.events.eventcr = creature;
        Puntos.account.nettime = ServerTime::Milliseconds();
        FillTables();
        return LoadColony(tree);
    }
};
