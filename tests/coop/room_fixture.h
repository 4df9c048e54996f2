#pragma once

#include <chrono>
#include <source_location>
#include <thread>

#include "coop/framework/coop_room.h"
#include "coop/framework/room_mates.h"
#include "coop/framework/room_rules.h"
#include "interface/alerts.h"
#include "persistence/online.h"
#include "platform/services/accounts.h"
#include "platform/services/services.h"
#include "platform/widgets/label.h"
#include "state/account.h"
#include "state/coop.h"
#include "tests/colony/home_map_fixture.h"

/// Anna alone in her own world, in which the test writes what friends would.
class RoomTest : public HomeMapTest {
protected:
    void SetUp() override {
        HomeMapTest::SetUp();
        Accounts::Reset();
        SignInKit::For(Provider::Google).SignIn(false).Then([](const Credential& credential) {
            Accounts::SignIn(Provider::Google, credential);
        });
        Soon([] { return Accounts::Current() != nullptr; });
        Puntos.account.fbid = Accounts::Current()->id;
        Puntos.account.guest = false;
        Online::Reset();  // what the last test had under way has failed by now, and warns of it
        Puntos.account.nickname = "Anna";
        Services::Put("us1", "SocNicks/anna", Puntos.account.fbid);
    }
    void TearDown() override {
        for (int frame = 0; frame < 20; ++frame) {  // what was begun comes to its end here, not in the next test
            Stage::RunFrame(1.0 / 60);
            Services::WaitForAnswers();
        }
        Services::Put("bdcf", std::string(RoomRules::Now().root), {});
    }

    /// As its leader, or as one who follows Ben.
    static void OpenRoom(int room = 1, bool leads = true) {
        Puntos.coop.cooproom = room;
        Puntos.coop.coopmode = leads ? 2 : 4;
        Puntos.coop.cooprank = leads ? 1 : 4;
        Puntos.coop.coopbd = 1;
        Puntos.coop.coopname = "A1B2C3";
        Puntos.coop.coopleaderid = leads ? Puntos.account.fbid : "ben888";
        Stage::OpenScene(RoomRules::Now().scene);
        Run(0.1);
    }
    /// The world has a thread of its own: what friends do comes when it comes.
    template <class Holds>
    static void Soon(Holds holds, std::source_location where = std::source_location::current()) {
        using Clock = std::chrono::steady_clock;  // the game's may run faster
        for (const auto end = Clock::now() + std::chrono::seconds(10); !holds() && Clock::now() < end;) {
            Stage::RunFrame(1.0 / 60);
            Services::WaitForAnswers();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));  // or much is played before the world has a turn
        }
        EXPECT_TRUE(holds()) << "in line " << where.line() << ", in " << Stage::Scene();
    }
    /// What the player was told, and by now has read.
    static std::string Told() {
        Object& toast = *Stage::FindAlsoInactive("toast");
        Soon([&] { return toast.Active(); });
        const std::string text = toast.Need<Label>("text").Text();
        Alerts::The()->StopRoutines();
        toast.SetActive(false);
        return text;
    }
    static bool AmIn() { return CoopRoom::The() && CoopRoom::The()->IsIn(); }
    static std::string Record() { return std::string(RoomRules::Now().root) + "/A1B2C3"; }
    static Data Room(const std::string& key) { return Services::Look("bdcf", Record() + key); }
    static void Put(const std::string& key, Data value) { Services::Put("bdcf", Record() + key, std::move(value)); }
    /// Somebody stands in the record, under an id like "ben888".
    static void Come(const std::string& id, bool ready = false) {
        Put("/Stat/" + id + "/qc", 1);
        Put("/Dyn/" + id, *Data::FromJson(ready ? R"({"Pos":"3_50_0","rdy":1})" : R"({"Pos":"3_50_0","rdy":0})"));
        Put("/Online/" + id + '-' + id + "-00FF00-0", Data::ServerTime());
    }
    static void Go(const std::string& id) { Put("/Online/" + id + '-' + id + "-00FF00-0", {}); }
};
