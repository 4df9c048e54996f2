/*
 * Checks how a player's name is reserved, changed and given up, how a whole account is removed,
 * and what raiders get to see of a colony. Names live in the shared database us1 while the
 * colony's own tree lies in a user database, so most tests change one side through Names or
 * ColonyAccount and then look at both. The raid tests go through RaidRecord and the database bdp
 * instead. Writes arrive only as frames run, which is why the checks go through Shared, Tree or an
 * explicit Run.
 */
#include "persistence/account.h"

#include "colony_fixture.h"
#include "persistence/raid_record.h"
#include "platform/stage/letters.h"
#include "state/account.h"
#include "state/chambers.h"
#include "state/colony.h"
#include "state/creatures.h"
#include "state/leagues.h"
#include "state/raid.h"
#include "state/stocks.h"
#include "texts/names.h"

namespace {

class AccountTest : public ColonyTest {
protected:
    static void Register(const std::string& name, const std::string& id, int day = today) {
        // An entry holds the owner's id and the day it was taken, joined as id_day. The key is the
        // name in lower case, so callers pass it that way.
        Services::Put("us1", "SocNicks/" + name, id + "_" + std::to_string(day));
    }
    static Data Shared(const std::string& path) {
        // Six frames give writes still under way time to arrive before the database is read.
        Run(0.1);
        return Services::Look("us1", path);
    }
};

}  // namespace

TEST_F(AccountTest, ANameIsKeptFor300Days) {
    EXPECT_EQ(CleanName(" Ant Queen! "), "AntQueen!");
    // Day 45,299 is 299 days after 45,000, so the name is still held; one day later it is 300 days
    // and the name is free.
    EXPECT_TRUE(Names::Taken("bob_45000", 45'299));
    EXPECT_FALSE(Names::Taken("bob_45000", 45'300));
    EXPECT_FALSE(Names::Taken(Puntos.account.fbid + "_45000", 45'299)) << "the player's own";
    EXPECT_TRUE(Names::Taken("bob", 99'999)) << "an old entry without a day";
    EXPECT_FALSE(Names::Taken({}, 45'299));

    Register("antqueen!", "somebody");
    // The entry was made as antqueen! and the check asks for AntQueen!, so spelling in capitals
    // does not get round a name in use.
    EXPECT_EQ(Wait(Names::Check("AntQueen!")).text, Lang::nickinuse);
    EXPECT_EQ(Wait(Names::Check("An")).text, Lang::nick3letters);
    EXPECT_TRUE(Wait(Names::Check("AntKing")).good);
}

TEST_F(AccountTest, AReturningPlayerGivesWayToTheHolderOfTheName) {
    Register("bob", "somebody");
    Register("bob_", "somebodyelse");
    Services::Put("us1", "Ranking/Bob/Rating", 1200);
    Puntos.account.nickname = "Bob";
    ASSERT_TRUE(Wait(Names::Renew()));
    // One underscore is added at a time until a name is free: Bob and Bob_ are held by others, so
    // Bob__ it is. The ranking entry under Bob belongs to the holder now and has to keep its 1200.
    EXPECT_EQ(Puntos.account.nickname, "Bob__");
    EXPECT_EQ(Tree().At("pInfo/nickname"), Data("Bob__"));
    EXPECT_EQ(Shared("Ranking/Bob/Rating"), Data(1200));
    EXPECT_EQ(Shared("SocNicks/bob__"), Data(Puntos.account.fbid + "_45299"));
}

TEST_F(AccountTest, TakingTheFirstNameAlsoChoosesTheDatabase) {
    // SignIn has already taken a name in us7; emptying that record makes the player one without a
    // colony there, before database 5 is chosen.
    Services::Put("us7", "users/" + Puntos.account.fbid, {});
    Puntos.account.currentdb = 5;
    ASSERT_TRUE(Wait(Names::TakeFirst("AntKing")).good);
    Run(0.1);
    EXPECT_EQ(Services::Look("usi", "users/" + Puntos.account.fbid), Data(5));
    EXPECT_EQ(Services::Look("us5", "users/" + Puntos.account.fbid + "/pInfo/nickname"), Data("AntKing"));
    EXPECT_EQ(Shared("searcher/AntKing"), Data(Puntos.account.fbid));
}

TEST_F(AccountTest, AColonyThatLostItsNameGetsOneOnAnotherDevice) {
    SaveData::InitialWrite();
    Put("pInfo/nickname", {});
    Put("pInfo/ID", "the old device");
    // The new device knows neither the time nor the name, and the tree still carries another
    // device's ID. Check and TakeFirst have to succeed all the same, and must leave the saved
    // chambers in place.
    ServerTime::Forget();
    Puntos.account.nickname.clear();
    Puntos.account.nettime = 0;
    ASSERT_TRUE(Wait(Names::Check("AntKing")).good);
    ASSERT_TRUE(Wait(Names::TakeFirst("AntKing")).good);
    EXPECT_EQ(Tree().At("pInfo/nickname"), Data("AntKing"));
    EXPECT_TRUE(Tree().At("Chambers").Exists());
}

TEST_F(AccountTest, AnotherNameIsClaimedBeforeTheOldOneGoes) {
    SaveData::InitialWrite();
    Register("antking", "somebody");
    EXPECT_EQ(Wait(ColonyAccount::ClaimName("AntKing")).text, Lang::nickinuse);

    EXPECT_TRUE(Wait(ColonyAccount::ClaimName("AntC")).good);
    ColonyAccount::ReleaseName("AntC");
    EXPECT_TRUE(Wait(ColonyAccount::ClaimName("AntB")).good);
    // A claim only adds an entry. The old name goes with MoveToName, so a change broken off in
    // between never leaves the player without a name; a claim given up is undone by ReleaseName.
    EXPECT_TRUE(Shared("SocNicks/anta").Exists());
    ColonyAccount::MoveToName("AntB");
    EXPECT_FALSE(Shared("SocNicks/anta").Exists());
    EXPECT_FALSE(Shared("SocNicks/antc").Exists());
    EXPECT_EQ(Shared("SocNicks/antb"), Data(Puntos.account.fbid + "_45299"));

    EXPECT_TRUE(Wait(ColonyAccount::ClaimName("ANTB")).good);
    // ANTB and the current name AntB have the same key antb, so releasing the other spelling must
    // not delete the entry in use.
    ColonyAccount::ReleaseName("ANTB");
    EXPECT_TRUE(Shared("SocNicks/antb").Exists()) << "both spellings share one entry";
}

TEST_F(AccountTest, AResetRemovesAllOfThePlayerAndNothingElse) {
    Register("somebody", "somebody");
    Puntos.chambers[Chamber::Queen].level = 2;
    SaveData::InitialWrite();
    RaidRecord::Save();
    Services::Put("cl1", "Notis/" + Puntos.account.fbid + "/bill/number", 7);
    // Called for its waiting only: all the records have to be in the databases before the
    // connection is cut.
    Tree();

    Services::SetOffline(true);
    // Both refusals, without a connection and with another device's ID in the tree, must leave the
    // colony able to save, which the gems below show.
    EXPECT_FALSE(Wait(ColonyAccount::ResetProgress()));
    Services::SetOffline(false);
    Online::Reset();

    Put("pInfo/ID", "another device");
    EXPECT_FALSE(Wait(ColonyAccount::ResetProgress()));
    Put("pInfo/ID", {});
    Puntos.stock.gems = 5;
    Outbox::Save(Writer::Gems);
    EXPECT_EQ(Tree().At("Resources/Gems"), Data(5)) << "a reset that has not begun changes nothing";
    EXPECT_FALSE(ColonyAccount::ResetBegan(Tree()["pInfo"]));

    ASSERT_TRUE(Wait(ColonyAccount::ResetProgress()));
    // A forced save after the reset must not bring the tree back; the next check would find it.
    SaveData::SaveAll(true);
    EXPECT_FALSE(Tree().Exists());
    EXPECT_FALSE(Services::Look("usi", "users/" + Puntos.account.fbid).Exists());
    EXPECT_FALSE(Services::Look("bdp", "PVP").Exists());
    EXPECT_FALSE(Services::Look("bdm", "Match").Exists());
    EXPECT_FALSE(Services::Look("cl1", "Notis").Exists()) << "a new colony pays no old bill";
    EXPECT_FALSE(Shared("Ranking/AntA").Exists());
    EXPECT_FALSE(Shared("SocNicks/anta").Exists());
    EXPECT_TRUE(Shared("SocNicks/somebody").Exists());
    Run(4.1);
    EXPECT_TRUE(Stage::Quitting());
}

TEST_F(AccountTest, RaidersMeetTheColonyAsItIs) {
    // Saves the raid record anew at each call, so a change to Puntos made just before it shows in
    // the value returned.
    const auto defence = [](const char* path) {
        RaidRecord::Save();
        Run(0.1);
        return Services::Look("bdp", "PVP/" + Puntos.account.fbid).At(path);
    };
    Puntos.chambers[Chamber::Queen].level = 5;
    Puntos.leagues.elorating = 650;
    Puntos.colony.antsoldierpop = 40;
    for (int stars : {1, 1, 4})
        Puntos.creatures.creatures.push_back(std::make_shared<DefInsect>(DefInsect{.stars = stars}));
    EXPECT_EQ(defence("PVPScore"), Data(1350));
    EXPECT_EQ(defence("Rating"), Data(700));

    // The rows fit 30 percent of the workers, held between 30 and 50: 120 gives 36, 31 would give
    // 9 and is raised to 30, 200 would give 60 and is cut to 50.
    for (const auto& [workers, defending] : {std::pair(30, 30), {31, 30}, {120, 36}, {200, 50}}) {
        Puntos.colony.antworkerpop = workers;
        EXPECT_EQ(defence("DefVars/Workers"), Data(defending)) << workers;
    }
    // A stock of 10,000 offers 30 percent; a stock of 10 offers 4, a little more than that share,
    // and an empty one offers nothing.
    for (const auto& [stock, loot] : {std::pair(10'000, 3000), {10, 4}, {0, 0}}) {
        Puntos.stock.fungusammount = stock;
        EXPECT_EQ(defence("ResVars/Fungus"), Data(loot)) << stock;
    }
    EXPECT_EQ(defence("ResVars/InsectParts"), Data(-1));

    const struct {
        int percent[3], soldiers, posts[3];  // entrance, nest, queen
    } cases[] = {{{50, 30, 20}, 33, {18, 9, 6}}, {{40, 40, 20}, 33, {13, 14, 6}}, {{30, 30, 30}, 10, {3, 3, 3}}};
    // Each post gets its share rounded down, and soldiers left over go to one post. Of 33 at 50,
    // 30 and 20 percent that is 16, 9 and 6, and the entrance takes the other 2. With 40, 40 and
    // 20 the nest takes the odd one. At 30 each, a tenth is assigned to no post, so 1 of 10
    // soldiers stays out.
    for (const auto& row : cases) {
        Puntos.colony.antsoldierpop = row.soldiers;
        Puntos.raid.defsoldierout = row.percent[0];
        Puntos.raid.defsoldierin = row.percent[1];
        Puntos.raid.defsoldierqueen = row.percent[2];
        const Data soldiers = defence("DefVars/Soldiers");
        EXPECT_EQ(soldiers["defendingEntrance"], Data(row.posts[0]));
        EXPECT_EQ(soldiers["defendingAnthill"], Data(row.posts[1]));
        EXPECT_EQ(soldiers["defendingQueen"], Data(row.posts[2]));
    }
}

TEST_F(AccountTest, OnlyReportsThatWereReadAreRemoved) {
    const std::string raids = "PVP/" + Puntos.account.fbid + "/PendAttacks/";
    const auto suffer = [&raids](int key) {
        Services::Put("bdp", raids + std::to_string(key),
                      *Data::FromJson(R"({"Enemy":"Eve","Percentage":62.125,"TimeStamp":5,"EloChanged":-7,
                                          "ResLost":{"Food":1,"Leaves":2,"Seeds":3,"InsectParts":4}})"));
    };
    suffer(1);
    // A report with only an enemy's name must neither stop the reading nor appear among the
    // pending attacks.
    Services::Put("bdp", raids + "2/Enemy", "half a report");
    ASSERT_TRUE(Wait(RaidRecord::ReadRaids()));
    ASSERT_EQ(Puntos.raid.pendattacks.size(), 1);
    EXPECT_EQ(Puntos.raid.pendattacks[0]->percdestroyed, 62.12f);
    // This report arrives after the reading, so the player has not been told of it and the save
    // below must not remove it.
    suffer(3);
    SaveData::SavePendAttacks();
    Run(0.1);
    // The path ends in a slash, which is cut off to look at the parent of the reports. Of three
    // entries one is left.
    EXPECT_EQ(Services::Look("bdp", raids.substr(0, raids.size() - 1)).Children().size(), 1);
}
