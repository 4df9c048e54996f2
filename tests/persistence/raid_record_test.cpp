/*
 * Checks what a raid leaves behind in the databases, both for the opponent and for the player. The
 * fixture stores an opponent, fills Puntos.raid as a finished raid would and marks him. The tests
 * then call RaidRecord::Report, which answers through a handler, or RaidRecord::SaveOutcome. Since
 * writes travel with the frames, a test waits for the handler and runs a little longer before it
 * looks at the instances us1, bdm and bdp.
 */
#include "persistence/raid_record.h"

#include "colony_fixture.h"
#include "state/account.h"
#include "state/chambers.h"
#include "state/colony.h"
#include "state/leagues.h"
#include "state/raid.h"
#include "state/stocks.h"

namespace {

/// The player has just raided Ben, who is rated 1200 and had 1000 of everything at stake.
class RaidRecordTest : public ColonyTest {
protected:
    // The opponent's rating of 1200 is stored in several places, and a report has to change those
    // that the tests look at together. The base fixture goes first, since the account and the
    // services are used right after it.
    void SetUp() override {
        ColonyTest::SetUp();
        Services::Put("us1", "users/ben/pInfo/Rating", 1200);
        Services::Put("us1", "SocNicks/ben", "ben_45200");
        Services::Put("us1", "searcher/Ben", "ben");
        Services::Put("us1", "Ranking/Ben/Rating", 1200);
        Services::Put("bdm", "Match/ben", *Data::FromJson(R"({"log":5,"elo":1200,"uat":9})"));
        Services::Put("bdp", "PVP/ben", *Data::FromJson(R"({"Nickname":"Ben","Rating":1200,"DefVars":{"Workers":5},
            "ResVars":{"Fungus":1000,"Leaves":1000,"Seeds":1000,"InsectParts":100}})"));
        Puntos.chambers[Chamber::Queen].level = 2;
        Puntos.account.nettime = ServerTime::Milliseconds();
        Puntos.raid.currentenemyid = "ben";
        Puntos.raid.currentenemynick = "Ben";
        Puntos.raid.enemyhasname = true;
        Puntos.raid.currentenemyelorating = 1200;
        Puntos.raid.pvpresvarfood = Puntos.raid.pvpresvarleaf = Puntos.raid.pvpresvarseed = 1000;
        Puntos.raid.pvpresvarinsectp = 100;
        Puntos.raid.gottenfungus = 197;
        Puntos.raid.gottenleaf = Puntos.raid.gottenseed = 196;
        // Marking needs the opponent's id and the clock set above. It replaces the uat of 9 with
        // nettime in seconds, which the first test checks.
        RaidRecord::MarkOpponent();
        Run(0.1);
    }
    // Compares the JSON texts, so that a whole subtree can be checked at once and a field too many
    // fails as well.
    static void Expect(const char* instance, const std::string& path, const Data& value) {
        EXPECT_EQ(Services::Look(instance, path).Json(), value.Json()) << path;
    }
    static Data Reports() { return Services::Look("bdp", "PVP/ben/PendAttacks"); }
};

}  // namespace

TEST_F(RaidRecordTest, TheOpponentFindsAReportAndTheResultingChanges) {
    const int64_t end = Puntos.account.nettime / 1000;
    Expect("bdm", "Match/ben/uat", end);
    const Handler report = RaidRecord::Report(50.95f, -8);
    // Everything the report needs must have been copied when Report returned. The id and the
    // fungus are wiped while it is still under way, yet 197 fungus must arrive under "ben".
    Stage::Clear();  // the player is on the way home
    Puntos.raid.currentenemyid.clear();
    Puntos.raid.gottenfungus = 0;
    Wait(report);
    Run(0.1);
    // The percentage loses its fraction, so 50.95 is stored as 50. The losses are the gathered
    // amounts, and no insect parts were gathered.
    Expect("bdp", "PVP/ben/PendAttacks/0",
           *Data::FromJson(R"({"Enemy":"AntA","Percentage":50,"TimeStamp":)" + std::to_string(end) +
                           R"(,"EloChanged":-8,"ResLost":{"Food":197,"Leaves":196,"Seeds":196,"InsectParts":0}})"));
    Expect("bdp", "PVP/ben/Rating", 1192);
    // What was gathered is taken from the stock: 1000 - 197 = 803 and 1000 - 196 = 804. The insect
    // parts stay at 100.
    Expect("bdp", "PVP/ben/ResVars", *Data::FromJson(R"({"Fungus":803,"Leaves":804,"Seeds":804,"InsectParts":100})"));
    // The defeat starts the shield at the time of the raid and sets uat back to 0, which ends the
    // mark from SetUp.
    Expect("bdm", "Match/ben",
           *Data::FromJson(R"({"log":5,"elo":1192,"sh":)" + std::to_string(end) + R"(,"shpr":0,"uat":0})"));
    Expect("us1", "Ranking/Ben/Rating", 1192);
}

TEST_F(RaidRecordTest, NoReportTakesThePlaceOfAnother) {
    Services::Put("bdp", "PVP/ben/PendAttacks/0", "somebody's");
    Services::Put("bdp", "PVP/ben/PendAttacks/7", "somebody else's");
    Wait(RaidRecord::Report(20, 12));
    EXPECT_EQ(Reports()["0"], Data("somebody's"));
    // The new key is one above the highest, 7 + 1 = 8. The gap at 1 is not filled.
    EXPECT_EQ(Reports()["8"]["EloChanged"], Data(12));
    EXPECT_FALSE(Services::Look("bdm", "Match/ben/sh").Exists()) << "only a defeat gives him a shield";
}

TEST_F(RaidRecordTest, AReportWaitsForTheConnection) {
    Services::SetOffline(true);
    const Handler report = RaidRecord::Report(60, -8);
    // Fifteen seconds without a connection must neither complete the handler nor make it give up.
    Run(15);
    EXPECT_FALSE(report.Ready());
    Services::SetOffline(false);
    Wait(report);
    Run(0.1);
    Expect("bdm", "Match/ben/elo", 1192);
    // Sending the same raid again must not add a second report, since a sender whose answer got
    // lost cannot know that the first one arrived.
    Wait(RaidRecord::Report(60, -8));  // as if its answer had been lost
    EXPECT_EQ(Reports().Children().size(), 1);
}

TEST_F(RaidRecordTest, ANamelessOpponentIsNotThePlayerCalledEnemy) {
    // A real player bears the name that stands in for a missing one. The name entries even lead to
    // ben's id, so only enemyhasname can keep this rating from being changed.
    Services::Put("us1", "Ranking/Enemy/Rating", 5000);
    Services::Put("us1", "searcher/Enemy", "ben");
    Services::Put("us1", "SocNicks/enemy", "ben_45200");
    Puntos.raid.currentenemynick = "Enemy";
    Puntos.raid.enemyhasname = false;
    Wait(RaidRecord::Report(60, -8));
    Run(0.1);
    Expect("us1", "Ranking/Enemy/Rating", 5000);
}

// The absence began when the home map was left. At home, the workers' harvest is paid for all of it.
TEST_F(RaidRecordTest, TheOutcomeIsKeptWithoutTheTimeThatIsStillToBePaid) {
    SaveData::InitialWrite();
    // A time far in the past. If one of the saves below wrote the current time here, it would no
    // longer be 5.
    Put("Premium/log", 5);
    Run(60);
    Puntos.account.nettime = ServerTime::Milliseconds();
    Puntos.colony.antsoldierpop = 60;  // more than the cap
    Puntos.colony.eggssoldierinmap = 1;
    Puntos.raid.defsoldierqueen = 100;
    Puntos.stock.fungusammount = 77;
    Puntos.stock.pherogoldammount = 2;
    Puntos.leagues.elorating = 1011;
    RaidRecord::SaveOutcome(false);
    SaveData::SaveResForced();  // as when friends pay for a room
    SaveData::SaveResources();  // and win there
    const Data tree = Tree();
    EXPECT_EQ(tree.At("Resources/Fungus"), Data(77));
    EXPECT_EQ(tree.At("NewPhero/Gold"), Data(2));
    // The 60 soldiers and the one egg on the map are stored in full, 61, although that is above
    // the cap. The copy in bdp below gets only 50.
    EXPECT_EQ(tree.At("BlackAnts/Population/Soldiers"), Data(61));
    EXPECT_EQ(tree.At("Premium/log"), Data(5));
    // With false the rating is held back: the tree keeps 1000 although Puntos already has 1011.
    // The call with true further down brings it to the tree, to bdp and to bdm.
    EXPECT_EQ(tree.At("pInfo/Rating"), Data(1000));
    const std::string own = "PVP/" + Puntos.account.fbid;
    Expect("bdp", own + "/DefVars/Soldiers/Total", 50);
    RaidRecord::SaveOutcome(true);
    EXPECT_EQ(Tree().At("pInfo/Rating"), Data(1011));
    Expect("bdp", own + "/Rating", 1011);
    Expect("bdm", "Match/" + Puntos.account.fbid + "/elo", 1011);
}
