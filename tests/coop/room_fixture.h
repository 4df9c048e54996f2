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

/// Anna plays alone on a server of her own, where the test writes what her friends' games would.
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
        Online::Reset();  // requests of the last test have failed by now, and would leave a warning
        Puntos.account.nickname = "Anna";
        Services::Put("us1", "SocNicks/anna", Puntos.account.fbid);
    }
    void TearDown() override {
        for (int frame = 0; frame < 20; ++frame) {  // what is still running ends here, not in the next test
            Stage::RunFrame(1.0 / 60);
            Services::WaitForAnswers();
        }
        Services::Put("bdcf", std::string(RoomRules::Now().root), {});
    }

    /// Opens a room, led by Anna or by Ben.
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
    /// Runs the game until `holds` is true. The server has a thread of its own, so changes may arrive at any time.
    template <class Holds>
    static void Soon(Holds holds, std::source_location where = std::source_location::current()) {
        using Clock = std::chrono::steady_clock;  // the game's may run faster
        for (const auto end = Clock::now() + std::chrono::seconds(60); !holds() && Clock::now() < end;) {
            Stage::RunFrame(1.0 / 60);
            Services::WaitForAnswers();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));  // or many frames pass before the server's turn
        }
        EXPECT_TRUE(holds()) << "in line " << where.line() << ", in " << Stage::Scene();
    }
    /// All answers come in time, however fast the test runs.
    static void Pass(double seconds) {
        for (int frame = 0; frame < seconds * 60; ++frame) {
            Stage::RunFrame(1.0 / 60);
            Services::WaitForAnswers();
        }
    }
    /// Waits for a message to the player, closes it and returns its text.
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
    /// A friend enters the room, under an id like "ben888".
    static void Come(const std::string& id, bool ready = false) {
        Put("/Online/" + id + '-' + id + "-00FF00-0", Data::ServerTime());  // first: a room without players is removed
        Put("/Stat/" + id + "/qc", 1);
        Put("/Dyn/" + id, *Data::FromJson(ready ? R"({"Pos":"3_50_0","rdy":1})" : R"({"Pos":"3_50_0","rdy":0})"));
    }
    static void Go(const std::string& id) { Put("/Online/" + id + '-' + id + "-00FF00-0", {}); }
};

/// In these tests, the server's clock runs as fast as the game's.
class TimedRoomTest : public RoomTest {
protected:
    void SetUp() override {
        Services::FollowGameClock(1'700'000'000'000);
        RoomTest::SetUp();
    }
    static bool IsThere(const std::string& id) { return RoomMates::The()->Find(id); }
    /// Enters a room that Ben leads.
    static void FollowBen(int room = 1) {
        Puntos.coop.cooproom = room;
        Come("ben888");
        Put("/Lead", "ben888");
        Put("/Open", 1);
        OpenRoom(room, false);
        Soon(AmIn);
        Soon([] { return IsThere("ben888"); });
    }
};
