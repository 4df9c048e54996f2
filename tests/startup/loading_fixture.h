#pragma once

#include <filesystem>
#include <thread>

#include <gtest/gtest.h>

#include "persistence/online.h"
#include "persistence/outbox.h"
#include "persistence/save_data.h"
#include "platform/services/accounts.h"
#include "platform/services/services.h"
#include "platform/stage/stage.h"
#include "platform/widgets/button.h"
#include "platform/widgets/interface.h"
#include "platform/widgets/label.h"
#include "platform/widgets/text_field.h"
#include "server/host.h"
#include "server/world.h"
#include "startup/game.h"
#include "startup/sign_in.h"
#include "state/account.h"
#include "texts/lang.h"

/// The game from its sign-in to the home map, which is an empty scene here.
class LoadingTest : public testing::Test {
protected:
    LoadingTest() {
        std::string name = (std::filesystem::temp_directory_path() / "burrowick-XXXXXX").string();
        folder = mkdtemp(name.data());
    }
    ~LoadingTest() override {
        EndGame();
        Network::Stop();
        std::filesystem::remove_all(folder);
    }

    /// All games that are started after this share one world.
    void ShareWorld() {
        std::filesystem::create_directories(folder / "world");
        shared = std::make_unique<World>(folder / "world");
        server = "127.0.0.1:" + std::to_string(Host(*shared, {}));
    }
    void StartGame(const std::string& device = "device") {
        EndGame();
        Game::Start({.data = folder / device, .server = server, .visible = false});
        Stage::hooks.draw = nullptr;
        Stage::TeachScene("Scene01", [] { Stage::Add("map"); });
        running = true;
        // No time passes for the game until it is connected.
        const auto connected = Outbox::Shared().At("Pub").Read();
        while (!connected.Ready()) {
            Stage::RunFrame(0);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
    }
    void EndGame() {
        if (!std::exchange(running, false)) return;
        Online::Reset();
        Outbox::Reset();
        Game::Stop();
    }

    static void SignInAndLoad(Provider provider = Provider::Google) {
        ASSERT_EQ(Wait(SignIn::With(provider, false)).how, SignIn::Outcome::Entered);
        Stage::OpenScene("LoadingScene");
        Run(0.1);
    }
    /// A new player, up to the home map.
    void Join(const std::string& name, const std::string& device = "device") {
        StartGame(device);
        SignInAndLoad();
        ChooseName(name);
        ASSERT_TRUE(Until([] { return Stage::Scene() == "Scene01"; }));
    }
    static void ChooseName(const std::string& name) {
        CheckName(name);
        ASSERT_TRUE(Interface::Find("confirmnickbt")->Get<Button>()->pressable) << name << ": " << Reads("nickinfo");
        Press("confirmnickbt");
    }
    static void CheckName(const std::string& name) {
        ASSERT_TRUE(Until([] { return Sees("nickicons"); }));
        Type(name);
        Press("checkbt");
        ASSERT_TRUE(Until([] { return !Reads("nickinfo").empty(); }));
    }

    static void Frame() {
        Stage::RunFrame(1.0 / 60);
        Services::WaitForAnswers();
    }
    static void Run(double seconds) {
        for (int frame = 0; frame < seconds * 60; ++frame) Frame();
    }
    template <class Holds>
    static bool Until(Holds holds, double seconds = 40) {
        for (int frame = 0; frame < seconds * 60 && !holds(); ++frame) Frame();
        return holds();
    }
    template <class T>
    static T Wait(const Answer<T>& answer) {
        EXPECT_TRUE(Until([&] { return answer.Ready(); })) << "no answer";
        return answer.Ready() ? answer.Get() : T();
    }

    static bool Sees(const char* path) {
        const Object* object = Interface::Find(path);
        return object && object->InScene();
    }
    static std::string Reads(const char* path) {
        const Object* object = Interface::Find(path);
        return object && object->InScene() ? object->Get<Label>()->Text() : "";
    }
    static void Press(const char* path) {
        const Interface::Aim aim = Interface::PressPath(path);
        ASSERT_EQ(aim.obstacle, "");
        static_cast<Button*>(aim.widget)->Press();
        Frame();
    }
    static void Type(const std::string& text) {
        auto& field = *Interface::Find("entrada")->Get<TextField>();
        field.SetText(text);
        field.changed(text);
    }

    /// The path of the player's saved colony, or of something in it.
    static std::string Colony(const std::string& path = "") {
        return "users/" + Puntos.account.fbid + (path.empty() ? "" : "/" + path);
    }
    Data Look(const std::string& instance, const std::string& path) {
        Run(0.2);
        return TheWorld().Look(instance, path);
    }
    World& TheWorld() { return shared ? *shared : *Services::OwnWorld(); }

private:
    std::filesystem::path folder;
    std::unique_ptr<World> shared;
    std::string server;
    bool running = false;
};
