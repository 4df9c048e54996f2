#include "loading_fixture.h"
#include "persistence/account.h"
#include "state/account.h"
#include "state/chambers.h"
#include "state/creatures.h"
#include "state/quests.h"
#include "state/stocks.h"
#include "state/story_quests.h"
#include "texts/names.h"
#include "texts/startup.h"

namespace {

bool OnMap() { return Stage::Scene() == "Scene01"; }

/// Tests in the player's own world, and in a shared one over the network.
class RoadToMap : public LoadingTest, public testing::WithParamInterface<bool> {};
INSTANTIATE_TEST_SUITE_P(Worlds, RoadToMap, testing::Bool(),
                         [](const auto& info) { return info.param ? "Shared" : "Own"; });

}  // namespace

TEST_P(RoadToMap, ANewPlayerChoosesANameAndFindsTheColonyAgain) {
    if (GetParam()) ShareWorld();
    Join("Ant Queen!");
    const std::string id = Puntos.account.fbid;
    EXPECT_EQ(Puntos.account.nickname, "AntQueen!");
    EXPECT_EQ(Look("usi", "users/" + id), Data(3));
    EXPECT_EQ(Look("us3", "users/" + id + "/pInfo/nickname"), Data("AntQueen!"));
    EXPECT_TRUE(Look("us1", "SocNicks/antqueen!").Exists());

    // Until the first chamber is begun there is nothing to load.
    StartGame();
    SignInAndLoad();
    ASSERT_TRUE(Until(OnMap));
    EXPECT_EQ(Puntos.account.firstimer, 0);
    EXPECT_EQ(Puntos.account.nickname, "AntQueen!");
    Puntos.stock.leafammount = 45;
    Puntos.chambers[Chamber::Leaf].level = 1;
    SaveData::InitialWrite();
    SaveData::SaveResources();
    Run(0.5);

    StartGame();
    SignInAndLoad();
    ASSERT_TRUE(Until(OnMap));
    EXPECT_EQ(Puntos.account.fbid, id);
    EXPECT_EQ(Puntos.account.firstimer, 1);
    EXPECT_EQ(Puntos.stock.leafammount, 45);
    EXPECT_GT(Puntos.account.nettime, 0);
    EXPECT_EQ(Puntos.account.loading, 16);
}

namespace {

/// A player with a saved colony in the third database, about to come back.
class ComeBack : public LoadingTest {
protected:
    void SetUp() override {
        Join("AntA");
        Puntos.creatures.creatures.push_back(std::make_shared<DefInsect>(DefInsect{.type = 2}));
        SaveData::InitialWrite();
        SaveData::SaveArmy();
        SaveData::SaveStats();
        Run(0.2);
        StartGame();
        ASSERT_EQ(Wait(SignIn::With(Provider::Google, true)).how, SignIn::Outcome::Entered);
    }
    static void Load() {
        Stage::OpenScene("LoadingScene");
        Run(0.1);
    }
    void Put(const std::string& path, Data value) { TheWorld().Put("us3", Colony(path), std::move(value)); }
};

}  // namespace

TEST_F(ComeBack, ADamagedTreeKeepsTheMapShutUntilItIsMended) {
    const Data stats = Look("us3", Colony("Stats"));
    Put("Stats/PlayerDeaths", {});
    const Data damaged = Look("us3", Colony("Resources"));
    Load();
    for (int time = 0; time < 2; ++time) {
        ASSERT_TRUE(Until([] { return Sees("netwpanel"); })) << time;
        EXPECT_EQ(Reads("nettitle"), "Error code # 15");
        EXPECT_EQ(Reads("nettx1"), std::string(Lang::faildata));
        Run(4);
        EXPECT_FALSE(OnMap());
        if (time == 1) Put("Stats", stats);
        Press("netwpanel/retry");
        EXPECT_FALSE(Sees("netwpanel"));
        Run(1.1);
    }
    EXPECT_EQ(Look("us3", Colony("Resources")), damaged);
    ASSERT_TRUE(Until(OnMap));
    EXPECT_EQ(Puntos.creatures.creatures.size(), 1u) << "loaded three times, there once";
    EXPECT_EQ(Puntos.quests.misiones.size(), storyQuests.size());
}

TEST_F(ComeBack, ALostConnectionIsShownWithinTwoSecondsAndRetryWorksOnceItIsBack) {
    Stage::OpenScene("LoadingScene");
    for (int frame = 0; frame < 4; ++frame) Frame();  // the first answers have come
    Services::SetOffline(true);
    ASSERT_TRUE(Until([] { return Sees("netwpanel"); }, 2.2));
    EXPECT_EQ(Reads("nettitle"), "Error code # 0");
    EXPECT_EQ(Reads("nettx1"), std::string(Lang::failnetwork));
    EXPECT_EQ(Reads("nettx2"), "");

    Services::SetOffline(false);
    Run(5);
    EXPECT_FALSE(OnMap()) << "it waits for the player to press Retry";
    Press("netwpanel/retry");
    EXPECT_TRUE(Until(OnMap));
}

TEST_F(ComeBack, TheOldCopyIsDeletedOnlyWhenTheColonyWasReadElsewhere) {
    TheWorld().Put("us1", Colony("Resources/Gems"), 5);
    Put("Chambers", "damaged");
    Load();
    ASSERT_TRUE(Until([] { return Sees("netwpanel"); }));
    EXPECT_TRUE(Look("us1", Colony()).Exists());
}

TEST_F(ComeBack, AColonyThatLostItsNameStaysWhereItIs) {
    TheWorld().Put("us1", "MyVars/curDB", 9);  // where new players go meanwhile
    TheWorld().Put("us1", Colony("Resources/Gems"), 5);
    Put("pInfo/nickname", {});
    Load();
    ChooseName("AntB");
    ASSERT_TRUE(Until(OnMap));
    EXPECT_EQ(Look("usi", Colony()), Data(3));
    EXPECT_EQ(Puntos.creatures.creatures.size(), 1u);
    EXPECT_EQ(Puntos.account.nickname, "AntB");
    EXPECT_FALSE(Look("us1", Colony()).Exists());
}

TEST_F(ComeBack, AColonyFromBeforeTheIndexStaysWhereItIsToo) {
    TheWorld().Put("us1", Colony(), Look("us3", Colony()));
    TheWorld().Put("us1", Colony("pInfo/nickname"), {});
    TheWorld().Put("us3", Colony(), {});
    TheWorld().Put("usi", Colony(), {});
    Load();
    ChooseName("AntB");
    ASSERT_TRUE(Until(OnMap));
    EXPECT_EQ(Look("usi", Colony()), Data(1));
    EXPECT_EQ(Puntos.creatures.creatures.size(), 1u);
}

TEST_F(ComeBack, AResetIsFinishedAtTheNextStartWhereverItWasCutOff) {
    for (const int frames : {0, 4, 8, 12, 16, 20}) {
        SCOPED_TRACE(frames);
        Load();
        ASSERT_TRUE(Until(OnMap));
        const Answer<bool> begun = ColonyAccount::ResetProgress();
        ASSERT_TRUE(Until([] { return Puntos.account.resettingprogress; }));
        for (int frame = 0; frame < frames; ++frame) Frame();
        Services::SetOffline(true);
        EXPECT_TRUE(Wait(begun));
        Outbox::Save(Writer::FrogDay);
        EXPECT_TRUE(Until(Stage::Quitting, 5));

        StartGame();
        SignInAndLoad();
        if (frames == 4) {  // and once more while the next start finishes it
            ASSERT_TRUE(Until([] { return Puntos.account.resettingprogress; }));
            Services::SetOffline(true);
            ASSERT_TRUE(Until([] { return Sees("netwpanel/retry"); }));
            Services::SetOffline(false);
            Press("netwpanel/retry");
        }
        ASSERT_TRUE(Until([] { return Sees("nickicons"); }));
        EXPECT_FALSE(Look("us3", Colony()).Exists());
        ChooseName("AntA");
        ASSERT_TRUE(Until(OnMap));
        SaveData::InitialWrite();
        EXPECT_EQ(Look("us3", Colony("pInfo/FirstTime")), Data(1));
    }
}

TEST_F(ComeBack, AnAbsenceIsNotOverBeforeItIsPaidFor) {
    Put("Premium/log", 5);
    Load();
    ASSERT_TRUE(Until(OnMap));
    Stage::Add("database").Add<SaveData>();
    SaveData::SaveResources();  // and then the power fails
    EXPECT_LT(*Look("us3", Colony("Premium/log")).Whole(), 60);
}

TEST_F(ComeBack, TheGatesOfTheOperatorsStopTheGame) {
    const struct {
        const char *key, *panel;
        Data value;
    } cases[] = {{"ForceUpdate", "updatepanel", 99.5}, {"Maint", "maintpanel", 1}, {"Maze2", "netwpanel", "soon"}};
    for (const auto& row : cases) {
        const Data before = TheWorld().Look("us1", "MyVars");
        TheWorld().Put("us1", std::string("MyVars/") + row.key, row.value);
        Load();
        EXPECT_TRUE(Until([&] { return Sees(row.panel); }, 3)) << row.key;
        Run(4);
        EXPECT_FALSE(OnMap()) << row.key;
        TheWorld().Put("us1", "MyVars", before);
    }
    EXPECT_EQ(Reads("nettitle"), "Error code # 41");
}

TEST_F(LoadingTest, NothingOfOnePlayerReachesTheNextOnTheSameMachine) {
    ShareWorld();
    Join("AntA");
    const std::string first = Puntos.account.fbid;
    Puntos.stock.gems = 700;
    Puntos.creatures.creatures.push_back(std::make_shared<DefInsect>(DefInsect{.type = 2}));
    SaveData::InitialWrite();
    SaveData::SaveResources();
    SaveData::SaveArmy();
    const Data colony = Look("us3", "users/" + first);

    Stage::OpenScene("Intro");
    Run(0.2);
    Accounts::SignOut();
    SignInAndLoad(Provider::Facebook);
    ChooseName("AntB");
    ASSERT_TRUE(Until(OnMap));
    SaveData::InitialWrite();
    SaveData::SaveAll(true);
    SaveData::SaveArmy();

    const Data second = Look("us3", Colony());
    EXPECT_NE(Puntos.account.fbid, first);
    EXPECT_EQ(second.At("Resources/Gems"), Data(0));
    EXPECT_EQ(second.At("pInfo/nickname"), Data("AntB"));
    EXPECT_EQ(colony.At("InsectArmy/Army"), Data("02100"));
    EXPECT_EQ(second.At("InsectArmy/Army"), Data(""));
    EXPECT_EQ(Look("us3", "users/" + first), colony);
}

TEST_F(LoadingTest, OnlyTheNameThatWasCheckedCanBeTaken) {
    StartGame();
    TheWorld().Put("us1", "SocNicks/bob", "somebody_" + std::to_string(99'999));
    SignInAndLoad();
    const struct {
        const char *typed, *stays;
        Text answer;
    } cases[] = {{" An ", "An", Lang::nick3letters},
                 {"Bob", "", Lang::nickinuse},
                 {"Computa", "", Lang::forbiddenwords},
                 {" Ant Queen! ", "AntQueen!", Lang::nickvalid}};
    for (const auto& row : cases) {
        CheckName(row.typed);
        EXPECT_EQ(Reads("nickinfo"), std::string(row.answer)) << row.typed;
        EXPECT_EQ(Interface::Find("entrada")->Get<TextField>()->Text(), row.stays);
        EXPECT_EQ(Interface::PressPath("confirmnickbt").obstacle.empty(), row.answer == Lang::nickvalid) << row.typed;
    }
    Type("AntKing");
    EXPECT_EQ(Reads("nickinfo"), "");
    EXPECT_NE(Interface::PressPath("confirmnickbt").obstacle, "");
}
