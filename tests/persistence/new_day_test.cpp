/*
 * Places a saved state from another day in the tree, loads it with Reload and checks what the
 * change of day brings: gifts, tokens, quests, calendars and whatever returns after a rest.
 * Loading writes its changes back, so tests look at `Puntos` as well as at the tree, and a second
 * Reload shows that the same day does not count twice. Days are whole days since 1900; saved times
 * are seconds and Puntos.account.nettime is milliseconds on that same scale. The SetUp here saves
 * the parts of the colony that the tests then overwrite.
 */
#include "colony_fixture.h"
#include "persistence/records.h"
#include "state/account.h"
#include "state/chambers.h"
#include "state/clan.h"
#include "state/events.h"
#include "state/garden.h"
#include "state/home_map.h"
#include "state/quests.h"
#include "state/raid.h"

namespace {

class NewDayTest : public ColonyTest {
protected:
    void SetUp() override {
        // The base SetUp starts `Puntos` afresh, so event and queen are set after it, and before
        // the saves that are to contain them.
        ColonyTest::SetUp();
        Puntos.events.evento = 1;
        Puntos.chambers[Chamber::Queen].level = 2;
        SaveData::InitialWrite();
        Outbox::Save(Writer::Garden);
        Outbox::Save(Writer::Frog);
        Outbox::Save(Writer::EventOthers);
        Outbox::Save(Writer::ClanDons);
        SaveData::SaveVineAfterSpawn({});
        Tree();
    }
    static void PutAll(std::initializer_list<std::pair<const char*, Data>> values) {
        // Each Put runs six frames first, so a long list moves the clock on by about a second;
        // time limits are therefore tested with a margin.
        for (const auto& [path, value] : values) Put(path, value);
    }
};

}  // namespace

TEST_F(NewDayTest, BringsGiftsTokensDigsAndNewQuests) {
    PutAll({{"Premium/CurrentDay", today - 1},
            {"Premium/BD", 3},
            {"Premium/PheroBattles", 1},
            {"Premium/DefPheroLimit", 3},
            {"Premium/Q", "0_1_0_0_1!0_2_0_0_1!0_3_0_0_1!0_4_0_0_1"},
            {"Garden/Dailydigs", 0},
            {"VineInMap/GPrice", 200},
            {"Event/Hal4/BD", 3},
            {"Event/Hal4/BDClaim", 3},
            {"Event/Hal4/HDaily", 2},
            {"Frog/Active", 0},
            {"Clan/banned", "A-B"}});
    // The colony was last played yesterday with gift 3 claimed, so gift 4 is due, and the day's
    // allowances are renewed while loading.
    ASSERT_EQ(Reload(), std::vector<int>());
    EXPECT_EQ(Puntos.events.bonusday, 4);
    EXPECT_TRUE(Puntos.quests.generatenewdailies);
    EXPECT_TRUE(Puntos.clan.clanskicked.empty());

    const Data tree = Tree();
    const std::pair<const char*, Data> expected[] = {{"Premium/CurrentDay", today},
                                                     {"Premium/PheroBattles", 3},
                                                     {"Premium/DefPheroLimit", 0},
                                                     {"Premium/Q", {}},
                                                     {"Garden/Dailydigs", 2},
                                                     {"VineInMap/GPrice", 50},
                                                     {"Event/Hal4/BDClaim", 4},
                                                     {"Event/Hal4/HDaily", 0},
                                                     {"Frog/Active", 2},
                                                     {"Clan/banned", ""}};
    // These are read from the tree and not from `Puntos`: the new day must be saved at once, or
    // another start would bring it again.
    for (const auto& [path, value] : expected) EXPECT_EQ(tree.At(path), value) << path;

    Puntos.quests.generatenewdailies = false;
    // The game makes the new quests after loading; the test stands in for that, then checks that a
    // second start on the same day restores them and does not ask for others.
    Puntos.quests.diariasix = {7, 2, 9, 4};
    Outbox::Save(Writer::Dailies);
    ASSERT_EQ(Reload(), std::vector<int>());
    EXPECT_EQ(Puntos.events.bonusday, 4) << "the gift still waits";
    EXPECT_TRUE(RestoreDailies(Puntos.quests.dailydata));
    EXPECT_EQ(Puntos.quests.diariasix, (std::vector{7, 2, 9, 4}));
}

TEST_F(NewDayTest, KeepsWhatWasBoughtAndWhatIsNotUsedUp) {
    PutAll({{"Premium/CurrentDay", today - 1},
            {"Premium/PheroBattles", 7},
            {"Premium/DefPheroLimit", 2},
            {"Garden/Dailydigs", 5}});
    ASSERT_EQ(Reload(), std::vector<int>());
    // The daily amounts are a floor, not a reset. The test before raises 1 to 3 and 0 digs to 2;
    // here 7 and 5 are above that and stay. The limit drops to 0 from 3 but keeps its 2.
    EXPECT_EQ(Puntos.raid.pherobdaily, 7);
    EXPECT_EQ(Puntos.raid.defpherolimit, 2);
    EXPECT_EQ(Puntos.garden.dailydigs, 5);
}

TEST_F(NewDayTest, ComesAlsoAfterTheServersClockWasAhead) {
    PutAll({{"Premium/CurrentDay", today + 100},
            {"Premium/PheroBattles", 0},
            {"Event/Hal4/BD", 3},
            {"Event/Hal4/BDClaim", 3}});
    // The first load treats a saved day in the future like a new day and sets it to `today`. The
    // second finds the right day, so no quests are made and the door count stays at 4.
    for (const bool generates : {true, false}) {
        ASSERT_EQ(Reload(), std::vector<int>());
        EXPECT_EQ(Puntos.quests.generatenewdailies, generates);
        EXPECT_EQ(Tree().At("Premium/CurrentDay"), Data(today));
        EXPECT_EQ(Tree().At("Event/Hal4/BDClaim"), Data(4)) << "one more door";
        EXPECT_EQ(Puntos.raid.pherobdaily, 3);
        Puntos.quests.diariasix = {7, 2, 9, 4};
        Outbox::Save(Writer::Dailies);
    }
}

TEST_F(NewDayTest, TheGiftFollowsTheLastOneClaimed) {
    constexpr int64_t day = 86'400, halfAnHour = 1800;
    const struct {
        int daysAgo, claimed, gift;  ///< -1 days ago: the clock was ahead
        int pastMidnight = 0;        ///< the player went on playing into the next day
    } cases[] = {{1, 3, 4}, {1, 7, 1}, {1, 0, 1}, {2, 3, 1}, {2, 3, 4, 1}, {3, 3, 1, 1}, {-1, 3, 4}};
    // One day after gift 3 comes 4, after 7 it begins again at 1, and a missed day also leads back
    // to 1. In the fifth row the day is two days old but the last play was at half past midnight
    // yesterday, so the row of gifts goes on with 4; in the sixth even that was two days ago, so
    // it is 1.
    for (const auto& row : cases) {
        // All three values are written for each row, because the claim at the end of the row
        // before has changed them.
        PutAll({{"Premium/CurrentDay", today - row.daysAgo},
                {"Premium/log", (today - row.daysAgo + row.pastMidnight) * day + halfAnHour},
                {"Premium/BD", row.claimed}});
        ASSERT_EQ(Reload(), std::vector<int>());
        EXPECT_EQ(Puntos.events.bonusday, row.gift) << row.daysAgo << " days ago, " << row.claimed << " claimed";
        ASSERT_EQ(Reload(), std::vector<int>());
        EXPECT_EQ(Puntos.events.bonusday, row.gift) << "until it is claimed";
        SaveData::SaveDailyBonus();
        ASSERT_EQ(Reload(), std::vector<int>());
        EXPECT_EQ(Puntos.events.bonusday, 0) << "only once a day";
        EXPECT_EQ(Tree().At("Premium/BD"), Data(row.gift));
    }
}

TEST_F(NewDayTest, AHiddenTextCountsUntilTheNextDay) {
    const struct {
        int day, step;
        const char* kept;
    } cases[] = {{today - 1, 1, nullptr}, {today - 2, 0, "0"}, {today, 0, nullptr}, {today + 100, 0, "0"}};
    for (const auto& row : cases) {
        const std::string text = "1_" + std::to_string(row.day);
        Put("Frog/Day", text);
        ASSERT_EQ(Reload(), std::vector<int>());
        EXPECT_EQ(Puntos.quests.frogday, row.step) << text;
        EXPECT_EQ(Tree().At("Frog/Day").Text(), row.kept ? row.kept : text);
    }
}

TEST_F(NewDayTest, TheVineComesBackOnWeekendsOnly) {
    // 45,299 leaves 2 when divided by 7, so `today` is a Wednesday, its Monday is 45,297 and the
    // Friday is 45,301.
    constexpr int friday = 45'299 - 45'299 % 7 + 4;  // day 0 was a Monday
    const auto fellAt = [](int day, int hour) { Puntos.account.nettime = (int64_t{day} * 24 + hour) * 3'600'000; };
    int notices = 0;
    homeMap.scheduleNotice = [&](auto...) { ++notices; };
    fellAt(friday, 22);
    SaveData::SaveVineAfterDead();
    EXPECT_EQ(notices, 1);
    // Sunday night gives no notice although Sunday is on the weekend: what counts is when the vine
    // would be back, not when it fell.
    fellAt(friday + 2, 22);
    SaveData::SaveVineAfterDead();
    EXPECT_EQ(notices, 1);
}

TEST_F(NewDayTest, ARedColonyIsDueOnceItsTimeHasPassed) {
    const int64_t now = Puntos.account.nettime / 1000;
    const struct {
        int queen;
        int64_t killed;
        bool due;
    } cases[] = {
        {1, 0, false}, {0, 0, true}, {0, now - 43'100, false}, {0, now - 43'300, true}, {0, now + 8'640'000, true}};
    for (const auto& row : cases) {
        PutAll({{"RedAnts/RedQueen", row.queen}, {"RedAnts/LastTimeKilled", row.killed}});
        ASSERT_EQ(Reload(), std::vector<int>());
        EXPECT_EQ(Puntos.map.respawnredants, row.due) << row.queen << " " << now - row.killed;
    }
}

TEST_F(NewDayTest, AnAphidFarmStandsOrIsDue) {
    const int64_t now = Puntos.account.nettime / 1000;
    const struct {
        Data farm;
        int honeyChamber, guards;
        bool due;
    } cases[] = {
        {{}, 0, 0, false},
        {{}, 1, 0, true},
        {*Data::FromJson(R"({"Active":1,"LastTimeKilled":0})"), 1, 15, false},
        {*Data::FromJson(R"({"Active":0,"LastTimeKilled":0})"), 1, 0, true},
        {*Data::FromJson(R"({"Active":1,"LocX":"12","LocY":62,"FireAnts":0,"LastTimeKilled":0})"), 1, 1, false},
        {*Data::FromJson(R"({"Active":0,"LastTimeKilled":)" + std::to_string(now - 21'500) + "}"), 1, 0, false},
        {*Data::FromJson(R"({"Active":0,"LastTimeKilled":)" + std::to_string(now - 21'700) + "}"), 1, 0, true},
    };
    for (const auto& row : cases) {
        // An empty farm removes the entry, so a row without one does not see the farm of the row
        // before.
        Put("AphidFarm", row.farm);
        Put("Chambers/Honey/level", row.honeyChamber);
        ASSERT_EQ(Reload(), std::vector<int>());
        EXPECT_EQ(Puntos.map.aphidfarmrespawn, row.due) << row.farm.Json();
        EXPECT_EQ(Puntos.map.aphidfarmfireants, row.guards) << row.farm.Json();
    }
}

TEST_F(NewDayTest, TermitesRestForAWhileAfterAWin) {
    const int64_t now = Puntos.account.nettime / 1000;
    Put("Premium/TerOff", now - 10);
    ASSERT_EQ(Reload(), std::vector<int>());
    EXPECT_TRUE(Puntos.map.termitesoff);
    // Ten seconds after the win they still rest, after thirty they do not. The saved time is then
    // set to 0, so the rest is not worked out again at later starts.
    Put("Premium/TerOff", now - 30);
    ASSERT_EQ(Reload(), std::vector<int>());
    EXPECT_FALSE(Puntos.map.termitesoff);
    EXPECT_EQ(Tree().At("Premium/TerOff"), Data(0));
}

TEST_F(NewDayTest, AFeastBeginsAnewAYearLater) {
    PutAll({{"Premium/CurrentDay", today - 1},
            {"Event/Hal4/BD", 11},
            {"Event/Hal4/BDClaim", 10},
            {"Event/Hal4/PumpTimer", 3'913'833'600},
            {"Event/Hal4/PumpDay", 1},
            {"Event/Hal4/Active", 0}});
    // Reload carries this day over, so the calendar is loaded for a feast that begins long after
    // the saved PumpTimer, which is midnight of day 45,299. The old 11 and 10 belong to the
    // earlier feast and must not count.
    Puntos.events.firsteventday = 46'669;  // October 2027
    ASSERT_EQ(Reload(), std::vector<int>());
    EXPECT_EQ(std::pair(Puntos.events.feasts[1].claimed, Puntos.events.feasts[1].unlocked), std::pair(0, 1))
        << "the first door waits";
    EXPECT_EQ(Puntos.events.feasts[1].day, 0) << "the first pumpkin is free";
}

TEST_F(NewDayTest, AnEventKeepsItsCalendarAndACreatureItsPoints) {
    Puntos.events.feasts[1].claimed = 3;
    Puntos.events.feasts[1].unlocked = 4;
    // Claiming moves the last claimed door from 3 to 4, which is also the last one unlocked, so
    // both saved numbers are 4.
    SaveData::SaveEventDaily();
    SaveData::SaveEventTimer(true);
    const Data event = Tree().At("Event/Hal4");
    EXPECT_EQ(event["BD"], Data(4));
    EXPECT_EQ(event["BDClaim"], Data(4));
    EXPECT_EQ(event["PumpDay"], Data(1));
    EXPECT_EQ(event["Active"], Data(1));

    Puntos.events.eventcr = 5;
    Puntos.events.evtcractivity = 300;
    Puntos.events.totalcrspawned = 2;
    SaveData::SaveResources();
    // The saved points now belong to creature 6 while the event's creature is 5. Loading drops the
    // points, keeps the number spawned and writes 5 back.
    Put("Event/Creature/CurEvt", 6);
    ASSERT_EQ(Reload(), std::vector<int>());
    EXPECT_EQ(Puntos.events.evtcractivity, 0);
    EXPECT_EQ(Puntos.events.totalcrspawned, 2);
    EXPECT_EQ(Tree().At("Event/Creature/CurEvt"), Data(5));
}
