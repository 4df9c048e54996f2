#include "creatures/defeat.h"

#include "homemap/creature_spawning.h"
#include "homemap/move_player.h"
#include "homemap/source.h"
#include "interface/alerts.h"
#include "interface/colours.h"
#include "platform/picture/sprite.h"
#include "state/chambers.h"
#include "state/creatures.h"
#include "state/home_map.h"
#include "state/quests.h"
#include "state/species.h"
#include "state/statistics.h"
#include "tests/interface/signed_in_fixture.h"
#include "texts/creatures.h"
#include "texts/limits.h"
#include "texts/shortages.h"
#include "units/fighter.h"

namespace {

class DefeatTest : public SignedInTest {
protected:
    static constexpr Vec2 home{80, 20};

    void SetUp() override {
        SignedInTest::SetUp();
        Clear();
    }
    /// As if no creature had ever lived in the meadow.
    static void Clear() {
        if (Puntos.map.insectinmap) Puntos.map.insectinmap->SetActive(false);
        Puntos.map.insectinmap = nullptr;
        Puntos.map.insectinmapwaits = false;
    }
    static Fighter& Place(const char* tag, Vec2 place = home) {
        EXPECT_TRUE(PlaceInsect(*FindSpecies(tag), place, 0));
        return *Fighter::Of(*Puntos.map.insectinmap);
    }
    static void Defeat(const char* tag, Vec2 place = home) {
        Place(tag, place).GettingHit();
        ASSERT_TRUE(Until([] { return Sees("insectwindow"); }, 4));
    }
    static void Answer(const char* button) {
        Press(button);
        ASSERT_TRUE(Until([=] { return Interface::Find(button)->Get<Button>()->Pressable() || !Sees(button); }, 4));
    }
    static std::string Asks() { return Sees("insectwindow") ? Reads("insectwindow/text") : ""; }
    static std::vector<int> Carcasses() {
        std::vector<int> types;
        for (const auto& body : Puntos.map.deadresinsects) types.push_back(body->type);
        return types;
    }
    /// As when the player goes on a raid and comes back.
    static void LeaveAndComeBack() {
        SaveData::CloseMap();
        Stage::OpenScene("Scene01");
        Run(0.1);
        ASSERT_TRUE(Until([] { return !Sees("loadingpanel"); }));
    }
    int64_t SavedNumber(const std::string& path) { return Saved(path).Whole().value_or(-1); }
};

TEST_F(DefeatTest, TwoBodiesWaitForTheirAnswersAndLeaveTheLivingAlone) {
    Fighter& first = Place("Spider", {80, 0});
    Fighter& second = Place("Mantis", {70, 20});
    Fighter& alive = Place("Scorpion", {60, 40});
    alive.currenthitpoints = Puntos.map.insectinmaphp = 7;
    first.GettingHit();
    second.GettingHit();
    ASSERT_TRUE(Until([] { return Sees("insectwindow"); }, 4));
    Run(0.5);
    EXPECT_EQ(Puntos.statistics.insectsdefeated, 0);
    EXPECT_EQ(Puntos.map.insectinmap, &alive.owner);
    EXPECT_EQ(Puntos.map.insectinmaphp, 7);

    EXPECT_EQ(Asks(), std::string(Lang::spiderdefeated));
    Answer("insectwindow/kill");
    EXPECT_EQ(Asks(), std::string(Lang::mantisdefeated));
    Answer("insectwindow/kill");
    EXPECT_EQ(Asks(), "");
    EXPECT_EQ(Puntos.statistics.insectsdefeated, 2);
    EXPECT_EQ(Stage::CountTag("DeadSpider"), 1);
    EXPECT_EQ(Stage::CountTag("DeadMantis"), 1);
    Outbox::Save(Writer::Creature);
    EXPECT_EQ(SavedNumber("InsectInMap/Type"), 5);
}

TEST_F(DefeatTest, WhoeverHasFallenSpraysNobodyUntilTheServerAnswers) {
    Fighter& beetle = Place("Bombardier");
    const Object &aim = beetle.owner.Need("aim"), &cloud = beetle.owner.Need("cloud");
    Services::FollowGameClock(1'700'000'000'000);  // or slow answers would take longer than the game's seconds
    Services::SetLag(2);
    MovePlayer::The()->owner.SetPosition(home + Vec2{0, 4});
    ASSERT_TRUE(Until([&] { return aim.InScene(); }, 9));
    beetle.currenthitpoints = 0;  // it heals
    beetle.GettingHit();
    EXPECT_FALSE(Until([&] { return cloud.InScene(); }, 2));
    EXPECT_TRUE(Until([] { return Sees("insectwindow"); }, 4));
    Services::SetLag(0);
}

TEST_F(DefeatTest, FiveCarcassesAreKeptAndTheWorkersKeepTheirs) {
    for (const char* tag : {"Spider", "Mantis", "Beetle", "Bombardier", "Scorpion"}) {
        Defeat(tag);
        Answer("insectwindow/kill");
    }
    EXPECT_EQ(Carcasses(), (std::vector{1, 2, 3, 4, 5}));
    Puntos.map.sourceinsect = Puntos.map.deadresinsects.front()->obj;
    Defeat("RBeetle");
    EXPECT_EQ(Carcasses().size(), 5u) << "nothing is removed before the player has decided";
    Answer("insectwindow/kill");
    EXPECT_EQ(Carcasses(), (std::vector{1, 3, 4, 5, 6}));
    EXPECT_EQ(Stage::CountTag("DeadMantis"), 0);
    EXPECT_EQ(Puntos.map.deadresinsects.back()->obj->Get<Source>()->currentammount, 20);
}

TEST_F(DefeatTest, LeavingBeforeTheAnswerLeavesItBarelyAlive) {
    SpawnCreature(*FindSpecies("Mantis"), 1, 1000);
    Alerts::The()->CloseWin();  // the news of its coming
    for (int fall = 0; fall < 2; ++fall) {
        SCOPED_TRACE(fall);
        Fighter& mantis = *Fighter::Of(*Puntos.map.insectinmap);
        mantis.GettingHit(mantis.hitpoints);
        mantis.GettingHit();
        ASSERT_TRUE(Until([] { return Sees("insectwindow"); }, 4));
        EXPECT_TRUE(Defeat::Asks());
        EXPECT_EQ(SavedNumber("InsectInMap/Type"), 2);
        LeaveAndComeBack();
        EXPECT_FALSE(Sees("insectwindow"));
        ASSERT_TRUE(Puntos.map.insectinmap);
        EXPECT_EQ(Puntos.map.insectinmap->Tag(), "Mantis");
        EXPECT_EQ(Puntos.map.insectinmap->Below<Sprite>()->Skin(), "mantis_gold");
        EXPECT_EQ(Fighter::Of(*Puntos.map.insectinmap)->currenthitpoints, 1);
        EXPECT_EQ(Carcasses().size(), 0u);
        EXPECT_EQ(Puntos.statistics.insectsdefeated, 0);
    }
}

TEST_F(DefeatTest, AnswersGivenOfflineCanBeGivenAgain) {
    Puntos.chambers[Chamber::Creatures].level = 1;
    Puntos.quests.tutindexcompleted = 11;
    Defeat("Mantis");
    Services::SetOffline(true);
    for (const char* button : {"insectwindow/kill", "insectwindow/capture"}) {
        Answer(button);
        EXPECT_TRUE(Sees("insectwindow")) << button;
    }
    EXPECT_EQ(Puntos.creatures.tamingspecies, 0);
    EXPECT_EQ(Stage::CountTag("DeadMantis"), 1) << "the body";
    Services::SetOffline(false);
    ASSERT_TRUE(Until([] { return Reads("networkwarn").empty(); }, 9));
    Answer("insectwindow/capture");
    EXPECT_FALSE(Sees("insectwindow"));
    EXPECT_EQ(Carcasses(), std::vector<int>{});
    EXPECT_EQ(Stage::CountTag("DeadMantis"), 0);
    EXPECT_EQ(Stage::CountTag("CapturedMantis"), 1);
    EXPECT_EQ(Puntos.quests.tutindexcompleted, 14) << "the guide needs no more soldiers for it";
}

TEST_F(DefeatTest, AGoldenOneStaysGoldenWhateverBecomesOfIt) {
    const auto bringDown = [] {
        SpawnCreature(*FindSpecies("Mantis"), 1, 1000);
        Alerts::The()->CloseWin();  // the news of its coming
        Fighter& mantis = *Fighter::Of(*Puntos.map.insectinmap);
        mantis.GettingHit(mantis.hitpoints);
        mantis.GettingHit();
        ASSERT_TRUE(Until([] { return Sees("insectwindow"); }, 4));
        EXPECT_EQ(Puntos.map.insectinmapskin, 0) << "the next one is an ordinary one";
    };
    const auto looks = [](const char* tag) {
        const Object* there = Stage::FirstWithTag(tag);
        return there ? there->Below<Sprite>()->Skin() : "not there";
    };
    Puntos.chambers[Chamber::Creatures].level = 1;
    bringDown();
    Answer("insectwindow/kill");
    EXPECT_EQ(looks("DeadMantis"), "mantis_gold");
    bringDown();
    Answer("insectwindow/capture");
    EXPECT_EQ(looks("CapturedMantis"), "mantis_gold");
    EXPECT_EQ(SavedNumber("InsectArmy/Enslaving/skin"), 1);
    LeaveAndComeBack();
    EXPECT_EQ(looks("CapturedMantis"), "mantis_gold");
}

TEST_F(DefeatTest, ACreatureNeedsItsPlaceBeforeItIsCaptured) {
    const struct {
        int chamber, army, stored, tamed;
        Text refusal;  // empty: it is captured
    } cases[] = {{0, 12, 3, 0, Lang::needslavechamber},
                 {1, 12, 3, 0, Lang::armyfull},
                 {1, 0, 0, 5, Lang::slavefull},
                 {1, 11, 3, 0, {}},
                 {1, 12, 2, 0, {}}};
    Defeat("Mantis");
    for (const auto& row : cases) {
        SCOPED_TRACE(&row - cases);
        if (!Sees("insectwindow")) Defeat("Mantis");
        ASSERT_TRUE(Until([] { return !Sees("toast"); }, 5));
        Puntos.chambers[Chamber::Creatures].level = row.chamber;
        Puntos.creatures.tamingspecies = row.tamed;
        Puntos.creatures.creatures.assign(static_cast<size_t>(row.army), std::make_shared<DefInsect>());
        Puntos.creatures.storedins.assign(static_cast<size_t>(row.stored), std::make_shared<DefInsect>());
        Frame();
        EXPECT_EQ(Interface::Find("insectwindow/capture")->Get<Button>()->colour,
                  row.refusal ? inkColour : paperColour);
        Answer("insectwindow/capture");
        EXPECT_EQ(Reads("toast/text"), std::string(row.refusal ? row.refusal : Lang::capturedspider));
        EXPECT_EQ(Sees("insectwindow"), bool(row.refusal));
    }
}

TEST_F(DefeatTest, TheLastPlaceMayBeTakenBeforeTheServerAnswers) {
    Puntos.chambers[Chamber::Creatures].level = 1;
    Defeat("Mantis");
    Interface::Find("insectwindow/capture")->Get<Button>()->Press();
    Puntos.creatures.creatures.assign(12, std::make_shared<DefInsect>());
    Puntos.creatures.storedins.assign(3, std::make_shared<DefInsect>());
    EXPECT_TRUE(Until([] { return Reads("toast/text") == std::string(Lang::armyfull); }, 4));
    EXPECT_TRUE(Sees("insectwindow"));
    EXPECT_EQ(Puntos.creatures.tamingspecies, 0);
}

}  // namespace
