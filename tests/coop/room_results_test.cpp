#include "coop/framework/room_results.h"

#include "coop/fighters/move_other.h"
#include "coop/framework/coop_menus.h"
#include "coop/framework/fight_course.h"
#include "coop/framework/ready_check.h"
#include "coop/framework/squads.h"
#include "persistence/online.h"
#include "persistence/outbox.h"
#include "persistence/save_data.h"
#include "platform/stage/random.h"
#include "platform/widgets/button.h"
#include "platform/widgets/label.h"
#include "state/account.h"
#include "state/chambers.h"
#include "state/coop.h"
#include "state/home_map.h"
#include "state/raid.h"
#include "state/skins.h"
#include "state/statistics.h"
#include "state/stocks.h"
#include "tests/coop/room_fixture.h"
#include "units/fighter.h"
#include "units/steering.h"

namespace {

class RoomResultsTest : public RoomTest {
protected:
    void SetUp() override {
        RoomTest::SetUp();
        for (const auto chamber : {Chamber::Resin, Chamber::Parts, Chamber::Honeydew})
            Puntos.chambers[chamber].level = 5;
        Puntos.stock.resineammount = Puntos.stock.insectammount = Puntos.stock.honeyammount = 0;
        Puntos.coop.tertries = Puntos.coop.crabtries = Puntos.coop.frogtries = 0;
        Puntos.skins.skins2unlocked = {};
        Online::SaveSrvTime();  // as the loading screen does
        Soon([] { return Puntos.account.nettime > 0; });
    }
    static Object& Panel() { return *Stage::FindAlsoInactive("resultpanel"); }
    static std::string Reads(const char* label) { return Panel().Need<Label>(label).Text(); }
    void EnterBensRoom() {
        Come("ben888");
        Put("/Lead", "ben888");
        Put("/Open", 1);
        OpenRoom(1, false);
        Soon(AmIn);
        ReadyCheck::The()->ClickRdy();
    }
    /// Only who has paid can win anything.
    static void Begin() {
        FightCourse::The()->Begin();
        Soon([] { return ReadyCheck::The()->HasPaid(); });
    }
    static void End(RoomResults::Why why) { RoomResults::The()->ShowResult(why); }
    static void GoOn() {
        Panel().Need<Button>("continuebt").Press();
        Soon([] { return Stage::Scene() == "Scene01"; });
        Run(0.1);  // the map opens
    }
    static Data Kept(const std::string& key) { return Services::Look("us1", "users/" + Puntos.account.fbid + key); }
};

}  // namespace

TEST_F(RoomResultsTest, EveryEndIsToldAndOnlyAWinIsPaid) {
    constexpr struct {
        int room;
        RoomResults::Why why;
        const char* headline;
        int* stock;
        int won;
    } ends[] = {{1, RoomResults::LeaderLeft, "The leader surrendered", &Puntos.stock.resineammount, 0},
                {2, RoomResults::TimeIsUp, "Time is up", &Puntos.stock.insectammount, 0},
                {1, RoomResults::LeaderLost, "The leader disconnected", &Puntos.stock.resineammount, 0},
                {1, RoomResults::Won, "Termite queen defeated!", &Puntos.stock.resineammount, 1},
                {2, RoomResults::Won, "The crab has been defeated!", &Puntos.stock.insectammount, 1},
                {3, RoomResults::Won, "The frog has been defeated!", &Puntos.stock.honeyammount, 1}};
    for (const auto& end : ends) {
        OpenRoom(end.room);
        Soon(AmIn);
        Begin();
        End(end.why);
        End(RoomResults::TimeIsUp);  // what comes later changes nothing
        EXPECT_TRUE(Panel().Active());
        EXPECT_EQ(Reads("resulttx"), end.headline);
        EXPECT_EQ(Reads("rewards/resrew/resrewtx"), std::to_string(end.won));
        EXPECT_EQ(*end.stock, end.won) << end.headline;
        GoOn();
        EXPECT_EQ(*end.stock, end.won) << end.headline;
        EXPECT_FALSE(Room("").Exists()) << "the last player removes the room";
    }
}

TEST_F(RoomResultsTest, AWinIsKeptAsSoonAsTheLastBossLiesThere) {
    Services::Put("us1", "users/" + Puntos.account.fbid + "/Premium/Tertries", 0);
    OpenRoom();
    Soon(AmIn);
    Begin();
    RoomResults::The()->Win();
    Run(0.1);
    EXPECT_EQ(Kept("/Premium/Tertries").Whole(), 1);
    EXPECT_EQ(Kept("/Resources/Resine").Whole(), 1);
    Soon([] { return RoomResults::The()->Shown(); });
    GoOn();
    EXPECT_EQ(Puntos.stock.resineammount, 1);
    EXPECT_TRUE(Puntos.map.termitesoff);
    EXPECT_GT(Puntos.map.tertimelast, 0);

    OpenRoom();
    Soon(AmIn);
    Begin();
    End(RoomResults::Won);
    EXPECT_EQ(Reads("rewards/resrew/resrewtx"), "0") << "once a day";
    GoOn();
    EXPECT_EQ(Puntos.stock.resineammount, 1);
    EXPECT_TRUE(Puntos.map.termitesoff);
    EXPECT_GT(Puntos.map.tertimelast, 0) << "they rest, and wake again";
}

TEST_F(RoomResultsTest, BeatingTheLastBossWinsEvenIfTheLeaderIsLost) {
    for (const bool isTold : {true, false}) {
        EnterBensRoom();
        Puntos.coop.tertries = 0;
        Begin();
        RoomResults::The()->Win();
        isTold ? End(RoomResults::LeaderLost) : Run(10.1);
        EXPECT_EQ(Reads("resulttx"), "Termite queen defeated!");
        EXPECT_EQ(Reads("rewards/resrew/resrewtx"), "1");
    }
}

TEST_F(RoomResultsTest, ABossWhoFallsAtOnceTakesTheirPrizeFromNobody) {
    for (const bool isToldFirst : {false, true}) {
        SCOPED_TRACE(isToldFirst);
        EnterBensRoom();
        Puntos.coop.tertries = 0;
        Puntos.raid.pherobdaily = 3;
        FightCourse::The()->Begin();
        RoomResults::The()->Win();
        EXPECT_FALSE(ReadyCheck::The()->HasPaid()) << "the server is still asked";
        if (isToldFirst) End(RoomResults::Won);
        Soon([] { return Puntos.coop.tertries == 1; });
        End(RoomResults::Won);
        EXPECT_EQ(Reads("rewards/resrew/resrewtx"), "1");
        EXPECT_EQ(Puntos.raid.pherobdaily, 0) << "whoever wins pays, however soon";
    }
}

TEST_F(RoomResultsTest, NobodyFindsTheLobbyOfALostLeader) {
    Come("eve555");
    EnterBensRoom();
    Soon([] { return RoomMates::The()->Players() == 3; });
    Services::Put("bdclist", "Rooms/A1B2C3", "3-1-4007000000");
    for (const std::string& misses : {Puntos.account.fbid, std::string("eve555")})
        Put("/Dyn/" + misses + "/leadafk", 1);
    Put("/Online/ben888-ben888-00FF00-0", 1);  // his last heartbeat, long ago
    End(RoomResults::LeaderLost);
    GoOn();
    Soon([] { return !Room("").Exists() && !Services::Look("bdclist", "Rooms/A1B2C3").Exists(); });
}

TEST_F(RoomResultsTest, ASlowFriendStillFindsTheRoom) {
    OpenRoom();
    Soon(AmIn);
    Come("ben888");
    Soon([] { return RoomMates::The()->Players() == 2; });
    RoomResults::The()->Win();
    Soon([] { return RoomResults::The()->Shown(); });
    EXPECT_EQ(Reads("resulttx"), "Termite queen defeated!");
    GoOn();
    EXPECT_TRUE(Room("/chat").Exists());
    EXPECT_FALSE(Room("/Dyn/" + Puntos.account.fbid).Exists());
    EXPECT_TRUE(Room("/Dyn/ben888").Exists());
}

TEST_F(RoomResultsTest, AFallenSquadLivesAgainForGems) {
    OpenRoom();
    Soon(AmIn);
    Puntos.stock.gems = 100;
    Puntos.statistics.gemspent = Puntos.statistics.cooprevs = 0;
    FightCourse::The()->Begin();
    const int squad = Squads::The()->Full();
    ASSERT_GT(squad, 0);
    const auto* revive = Stage::FindAlsoInactive("revive");
    EXPECT_FALSE(revive->Active());
    for (Object* soldier : Stage::WithTag("BlackSoldier")) RoomLink::The()->DieSelfSoldier(*soldier);
    Soon([&] { return revive->Active(); });
    revive->Need<Button>("revivebt").Press();
    const Object& question = *Stage::FindAlsoInactive("revivepanel");
    EXPECT_EQ(question.Need<Label>("text").Text(), "Revive " + std::to_string(squad) + " soldiers for 75 gems?");
    question.Need<Button>("confirm").Press();
    Fighter& ant = *Steering::The()->owner.Get<Fighter>();
    ant.Die();  // while the server is asked: the soldiers would come back into the same danger
    Run(1);
    EXPECT_EQ(Puntos.stock.gems, 100);
    EXPECT_FALSE(question.Need<Button>("confirm").Pressable());
    Soon([&] { return !ant.dead; });
    Run(0.1);
    question.Need<Button>("confirm").Press();
    question.Need<Button>("confirm").Press();
    Soon([&] { return Squads::The()->Own() == squad; });
    EXPECT_EQ(Puntos.stock.gems, 25);
    EXPECT_EQ(Puntos.statistics.gemspent, 75);
    EXPECT_EQ(Puntos.statistics.cooprevs, 1);
    Soon([] { return Kept("/Resources/Gems").Whole() == 25; });
}

TEST_F(RoomResultsTest, NamesCanBeHiddenAlsoOfThoseWhoComeLater) {
    OpenRoom();
    Soon(AmIn);
    CoopMenus::The()->ClickHide();
    Come("ben888");
    Soon([] { return RoomMates::The()->Players() == 2; });
    Run(0.1);
    const Object& tag = RoomMates::The()->Find("ben888")->ant->owner.Need("NickCanvas");
    EXPECT_FALSE(tag.Active());
    CoopMenus::The()->ClickHide();
    EXPECT_TRUE(tag.Active());
}
