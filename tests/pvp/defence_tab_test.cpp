#include "army/army.h"
#include "platform/picture/canvas.h"
#include "platform/widgets/drag.h"
#include "platform/widgets/slider.h"
#include "pvp/defence/dragger.h"
#include "state/account.h"
#include "state/chambers.h"
#include "state/colony.h"
#include "state/creatures.h"
#include "state/quests.h"
#include "state/raid.h"
#include "tests/interface/signed_in_fixture.h"

namespace {

/// The defence tab alone, without the window around it.
class DefenceTabTest : public SignedInTest {
protected:
    void SetUp() override {
        SignedInTest::SetUp();
        Puntos.chambers[Chamber::Queen].level = 2;
        Puntos.colony.antsoldierpop = 7;
        Stage::TeachScene("Defence", [] { Layout::Load("panels/battle_defence"); });
    }
    static void Open() {
        Stage::OpenScene("Defence");
        Run(0.1);
    }
    static void Have(std::initializer_list<DefInsect> creatures) {
        Puntos.creatures.creatures.clear();
        for (const DefInsect& creature : creatures)
            Puntos.creatures.creatures.push_back(std::make_shared<DefInsect>(creature));
    }
    static void Share(std::initializer_list<std::pair<const char*, int>> percent) {
        for (const auto& [post, share] : percent) Slide(post).Set(static_cast<float>(share));
    }
    static Slider& Slide(const std::string& post) { return *Interface::Find(post + "/slide")->Get<Slider>(); }
    static std::string Posts() { return Reads("out/snum") + " " + Reads("in/snum") + " " + Reads("queen/snum"); }
    /// Where the creature's card is drawn: the name of what it lies in.
    static std::string Lies(int unit) { return Card(unit).Parent()->Parent()->Parent()->Name(); }
    static Object& Card(int unit) {
        for (Object* object : Stage::InScene()) {
            const auto* card = object->Get<Dragger>();
            if (card && card->creature == Puntos.creatures.creatures.at(static_cast<size_t>(unit))) return *object;
        }
        throw std::out_of_range("no such card");
    }
    static void DragTo(int unit, const char* place) {
        Object& card = Card(unit);
        const Vec2 way = Interface::Find(place)->Get<Widget>()->Place().middle - card.Get<Widget>()->Place().middle;
        if (!card.Get<Drag>()->Possible()) return;
        card.Get<Drag>()->Move(way);
        card.Get<Drag>()->Drop();
        Run(0.1);
    }
};

}  // namespace

TEST_F(DefenceTabTest, WhatIsAssignedIsKept) {
    Have({{.type = 2}, {.stars = 2, .type = 7, .pos = 1}});
    Puntos.quests.tutindexcompleted = 18;
    Open();
    EXPECT_EQ(Lies(0) + " " + Lies(1), "defcanvas outcollider");
    Press("assign");
    EXPECT_EQ(Puntos.quests.tutindexcompleted, 19) << "opening the tab was a step of the guide";
    EXPECT_FALSE(Saved("InsectArmy/Army").Exists()) << "nothing has changed";

    DragTo(0, "clear");
    EXPECT_EQ(Lies(0), "defcanvas") << "dropped beside the areas";
    DragTo(0, "queencollider");
    DragTo(1, "incollider");
    EXPECT_EQ(Lies(0) + " " + Lies(1), "queencollider outcollider") << "a card in an area can't be dragged any more";
    Share({{"out", 33}, {"in", 33}, {"queen", 34}});
    EXPECT_EQ(Posts(), "2 2 3");
    EXPECT_EQ(Puntos.creatures.creatures[0]->pos, 0) << "not assigned yet";
    Press("assign");
    EXPECT_EQ(Puntos.quests.tutindexcompleted, 20);
    EXPECT_EQ(Saved("InsectArmy/Army").Text(), "02103-07201");
    const Data record = Look("bdp", "PVP/" + Puntos.account.fbid + "/DefVars");
    EXPECT_EQ(record["Army"].Text(), "02103-07201");
    EXPECT_EQ(record.At("Soldiers/defendingQueen"), Data(3));
    EXPECT_EQ(Saved("InsectArmy/Defenders/Soldiers/defendingQueen"), Data(34)) << "saved at once";

    Open();
    EXPECT_EQ(Lies(0) + " " + Lies(1), "queencollider outcollider");
    EXPECT_EQ(Posts(), "2 2 3");
    Press("clear");
    EXPECT_EQ(Lies(0) + " " + Lies(1), "defcanvas defcanvas");
    EXPECT_EQ(Posts(), "0 0 0");
    Interface::Find("defcanvas")->SetActive(false);
    Stage::FindAlsoInactive("defcanvas")->SetActive(true);
    EXPECT_EQ(Lies(0) + " " + Lies(1) + " " + Posts(), "queencollider outcollider 2 2 3") << "it was not assigned";
    Press("clear");
    Press("assign");
    EXPECT_EQ(Saved("InsectArmy/Army").Text(), "02100-07200");
}

TEST_F(DefenceTabTest, SharesNeverExceedTheWhole) {
    Puntos.raid.defsoldierout = 20;
    Puntos.raid.defsoldierin = 50;
    Puntos.raid.defsoldierqueen = 30;
    Open();
    EXPECT_EQ(Slide("out").Value() * 10000 + Slide("in").Value() * 100 + Slide("queen").Value(), 205030);
    Share({{"in", 30}, {"queen", 10}, {"out", 80}});
    EXPECT_EQ(Slide("out").Value(), 60);
    EXPECT_EQ(Posts(), "5 2 0") << "the largest post takes the seventh";
}

TEST_F(DefenceTabTest, EverybodyKeepsTheirPostWhenTheArmyChanges) {
    Have({{.type = 1, .pos = 3}, {.type = 2, .pos = 1}, {.type = 3, .pos = 2}});
    Open();
    Army::Release(Puntos.creatures.creatures[0]);
    EXPECT_EQ(Lies(0) + " " + Lies(1), "outcollider incollider");
    Interface::Find("defcanvas")->SetActive(false);
    Army::Release(Puntos.creatures.creatures[0]);
    Stage::FindAlsoInactive("defcanvas")->SetActive(true);
    EXPECT_EQ(Lies(0), "incollider");
    EXPECT_EQ(std::ranges::count(Puntos.raid.defposout, 1), 0);
}

TEST_F(DefenceTabTest, ANewcomerChangesNothingThatIsBeingArranged) {
    Have({{.type = 1}, {.type = 2, .pos = 1}});
    Open();
    DragTo(0, "queencollider");
    Share({{"in", 40}});
    Army::Join({.type = 3});
    EXPECT_EQ(Lies(0) + " " + Lies(1) + " " + Lies(2), "queencollider outcollider defcanvas");
    EXPECT_EQ(Slide("in").Value(), 40);
    Army::Release(Puntos.creatures.creatures[1]);
    EXPECT_EQ(Lies(0) + " " + Lies(1), "queencollider defcanvas");
}

TEST_F(DefenceTabTest, ACreatureThatDiesUnderTheFingerHandsItsPostToNoOther) {
    Have({{.type = 1}, {.type = 2}});
    Open();
    Run(1);
    Interface::At({});  // gives the cards their places
    Object& card = Card(0);
    const Vec2 from = Canvas::ToScreen(card.Get<Widget>()->Place().middle);
    const Vec2 to = Canvas::ToScreen(Interface::Find("incollider")->Get<Widget>()->Place().middle), start{20, 0};
    Touches::Press(1, from);
    Run(0.1);
    Touches::Move(1, from + start);
    Run(0.1);
    ASSERT_TRUE(card.Get<Drag>()->UnderWay());
    Army::Release(Puntos.creatures.creatures[0]);
    Touches::Move(1, to + start);
    Run(0.1);
    Touches::Lift(1);
    Run(0.1);
    EXPECT_EQ(Lies(0), "defcanvas");
}

// --- The report ---

using RaidReportTest = SignedInTest;

TEST_F(RaidReportTest, TheMapOpensWithTheThreeNewestRaids) {
    const auto start = [&] {
        Stage::OpenScene("LoadingScene");
        Run(0.1);
        return Until([] { return Stage::Scene() == "Scene01" && !Sees("loadingpanel"); });
    };
    const auto suffer = [&](int number, const std::string& enemy, double destroyed, int rating, int64_t ago) {
        Data report = *Data::FromJson(R"({"ResLost": {"Food": 1, "Leaves": 2, "Seeds": 3, "InsectParts": 4}})");
        report.Put("Enemy", enemy);
        report.Put("Percentage", destroyed);
        report.Put("EloChanged", rating);
        report.Put("TimeStamp", Puntos.account.nettime / 1000 - ago);
        TheWorld().Put("bdp", "PVP/" + Puntos.account.fbid + "/PendAttacks/" + std::to_string(number), report);
    };
    TheWorld().Put("us3", Colony("Chambers/Queen/level"), 2);
    suffer(0, "First", 100, -9, 999'999);
    suffer(1, "Second", 75, -8, 273'910);
    suffer(2, "Third", 12.5, 7, 100);
    suffer(3, "\\u0416uk", 50, -6, 5);
    ASSERT_TRUE(start());
    ASSERT_TRUE(Sees("pendatkpanel"));
    EXPECT_EQ(Reads("raids/0/nick") + Reads("raids/1/nick") + Reads("raids/2/nick"), "ЖukThirdSecond");
    EXPECT_EQ(Reads("raids/0/result") + Reads("raids/1/result"), "DefeatVictory");
    EXPECT_EQ(Reads("raids/1/perc") + Reads("raids/1/elo"), "12.5%7");
    EXPECT_EQ(Reads("raids/2/ago"), "03d 04h 05m ago");
    EXPECT_TRUE(Sees("raids/1/phero") && !Sees("raids/0/phero"));
    Press("pendatkpanel/okbt");
    EXPECT_FALSE(Sees("pendatkpanel"));

    suffer(0, "Liar", 200, -6, 5);
    ASSERT_TRUE(start());
    EXPECT_FALSE(Sees("pendatkpanel")) << "no plausible report is left";
}
