#pragma once

#include <filesystem>
#include <thread>

#include <gtest/gtest.h>

#include "platform/services/accounts.h"
#include "platform/services/database.h"
#include "platform/services/services.h"
#include "platform/stage/clock.h"
#include "server/host.h"
#include "server/world.h"
#include "tests/disk_fixture.h"

/// The game in the player's own world, or (parameter true) in a shared one that is served to it over the network.
class WorldTest : public FolderTest, public testing::WithParamInterface<bool> {
protected:
    WorldTest() { Enter("player"); }
    ~WorldTest() override {
        Services::Stop();
        Network::Stop();
    }

    /// Starts the game with the data of one player.
    void Enter(const std::string& player) {
        if (GetParam() && !hosted) {
            std::filesystem::create_directories(folder / "world");
            hosted = std::make_unique<World>(folder / "world");
            address = "127.0.0.1:" + std::to_string(Host(*hosted, {}));
        }
        Services::Start({.folder = folder / player, .server = address});
    }
    World& TheWorld() { return hosted ? *hosted : *Services::OwnWorld(); }

    Account SignIn(Provider provider = Provider::Google) {
        const Account account = Wait(Accounts::SignIn(provider, SignInKit::For(provider).SignIn(false).Get())).account;
        if (!account.id.empty()) TheWorld().Put("usi", "users/" + account.id, 7);
        return account;
    }
    /// The colony of the player who is signed in.
    static DataNode Colony() { return Database::Open("local:us7") / "users" / Accounts::Current()->id; }

    static void Frame() {
        Clock::Advance(0.016);
        Services::DeliverAnswers();
        Services::EndOfFrame();
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    template <class Condition>
    static bool Until(Condition&& condition) {
        const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(10);
        while (!condition() && std::chrono::steady_clock::now() < end) Frame();
        return condition();
    }
    template <class T>
    static T Wait(const Answer<T>& answer) {
        EXPECT_TRUE(Until([&] { return answer.Ready(); })) << "no answer";
        return answer.Ready() ? answer.Get() : T();
    }

    std::string address;  // of the shared world

private:
    std::unique_ptr<World> hosted;
};
