/*
 * Opens the home map with chosen chamber levels and quest progress, then follows the guide's
 * window through its steps. tutindexcompleted carries that progress between Tutorial, the map's
 * opening and the tests. Reading or skipping can move it on, as can what the colony already has
 * when the map opens. Two further tests measure the guide's texts and play through the shrine's
 * three days.
 */
#include "homemap/move_player.h"
#include "platform/picture/font.h"
#include "platform/widgets/button.h"
#include "platform/widgets/label.h"
#include "startup/tutorial.h"
#include "state/account.h"
#include "state/quests.h"
#include "state/skins.h"
#include "tests/colony/home_map_fixture.h"
#include "texts/text.h"

namespace {

class GuideTest : public HomeMapTest {
protected:
    void SetUp() override {
        HomeMapTest::SetUp();
        Puntos.quests.tutorialcompleted = Puntos.quests.tutindexcompleted = 0;
        Puntos.account.nickname = "Ada";
    }
    // The window is inactive between steps, so a search among active objects alone would miss it.
    static Object& Window() { return *Stage::FindAlsoInactive("guide"); }
    static std::string Said() { return Window().Need<Label>("text").Text(); }
    static Button& Next() { return Window().Need<Button>("next"); }
    /// Lets the doctor finish, and presses the button.
    static void Read() {
        RunUntil([] { return Window().Active() && Next().pressable; }, 12);
        Next().Press();
    }
};

TEST_F(GuideTest, TellsAStepTextByText) {
    Open();
    EXPECT_FALSE(MovePlayer::The()->owner.Need("ant").Active());  // still in its egg
    // The window comes between 4.8 and 5.3 seconds after the map opens; later tests wait 5.5 for
    // it.
    Run(4.8);
    EXPECT_FALSE(Window().Active());
    Run(0.5);
    Tutorial::The()->CloseTut();  // ignored: the doctor has hardly begun
    RunUntil([] { return Next().pressable; }, 5);
    EXPECT_EQ(Said(), "Nice to meet you Ada! You are the colony's first worker ant.");
    Read();
    Read();
    RunUntil([] { return Next().pressable; }, 5);
    EXPECT_EQ(Next().Text().Text(), "Ok");
    Next().Press();
    EXPECT_FALSE(Window().Active());
    EXPECT_EQ(Puntos.quests.tutindexcompleted, 0);  // the chamber is not built
}

TEST_F(GuideTest, GoesOnWithWhatThePlayerDidMeanwhile) {
    Open();
    Run(5.5);
    Tutorial::TriggerNextTut();
    Run(1.2);
    EXPECT_FALSE(Next().pressable);
    RunUntil([] { return Next().pressable; }, 6);
    EXPECT_EQ(Said(), "Well done! We will now look for food while the chamber is being built.");
}

TEST_F(GuideTest, AStepThatOnlyTellsPassesWhenItWasRead) {
    Puntos.quests.tutindexcompleted = 8;
    Open();
    Read();
    Read();
    EXPECT_EQ(Puntos.quests.tutindexcompleted, 9);

    // A step of the same kind can be skipped instead of read, and counts as done too: 14 becomes
    // 15.
    Puntos.quests.tutindexcompleted = 14;
    Run(2);
    Tutorial::The()->ClickSkip();
    EXPECT_EQ(Puntos.quests.tutindexcompleted, 15);
}

TEST_F(GuideTest, SkippingAStepThatIsDoneKeepsTheNextOne) {
    Open();
    Run(5.5);
    Tutorial::TriggerNextTut();
    // The skip lands after the step was done, so it closes the window without using up the next
    // step's words.
    Tutorial::The()->ClickSkip();
    EXPECT_FALSE(Window().Active());
    RunUntil([] { return Next().pressable; }, 8);
    EXPECT_TRUE(Said().starts_with("Well done!")) << Said();
}

TEST_F(GuideTest, TheLastStepSaysFarewellOnce) {
    Puntos.quests.tutindexcompleted = 23;
    Open();
    Tutorial::The()->ShowLastTut();
    for (int text = 0; text < 3; ++text) Read();
    EXPECT_TRUE(Puntos.quests.tutorialcompleted);
    EXPECT_FALSE(Stage::Find("guidebt"));
    Run(2);
    EXPECT_TRUE(Window().Active());
    Open();
    EXPECT_EQ(Puntos.quests.tutindexcompleted, 200);
    Run(6);
    EXPECT_FALSE(Window().Active());
}

TEST_F(GuideTest, CatchesUpWithTheColony) {
    struct Case {
        int fungus, queen, parts, creatures, step, now;
    };
    // The last two numbers are the step before and after opening. The same grown colony lifts step
    // 2 to 22 but leaves step 17 at 17, and one without fungus stays at 0.
    constexpr Case cases[] = {{1, 1, 0, 0, 0, 1},  {1, 3, 1, 0, 4, 16},  {1, 2, 0, 0, 9, 10},
                              {1, 4, 1, 1, 2, 22}, {1, 4, 1, 1, 17, 17}, {0, 1, 0, 0, 0, 0}};
    for (const Case& row : cases) {
        // All rows share one test, so the fixture is set up anew for each.
        SetUp();
        Puntos.quests.tutindexcompleted = row.step;
        Open({{2, row.fungus}, {0, row.queen}, {5, row.parts}, {6, row.creatures}});
        EXPECT_EQ(Puntos.quests.tutindexcompleted, row.now) << "from step " << row.step;
    }
}

TEST_F(GuideTest, DoesNotAskForAChamberThatIsBuilt) {
    Puntos.quests.tutindexcompleted = 8;
    Open({{Chamber::Food, 1}});
    Puntos.chambers[Chamber::Queen].level = 2;  // built while the guide was still talking about leaves
    Run(6);
    Tutorial::The()->ClickSkip();
    // Steps 8 and 9 both pass: the second is met by the queen's chamber at level 2, as in the
    // table above.
    EXPECT_EQ(Puntos.quests.tutindexcompleted, 10);
}

TEST_F(GuideTest, HisWordsFitHisWindowInEveryLanguage) {
    Open();
    const Label& label = Window().Need<Label>("text");
    for (int language : {0, 1, 2, 3, 4, 5, 7, 8}) {
        Lang::lang = language;
        for (int text = 0; text < 59; ++text) {
            const std::string words = Lang::Find("t" + std::to_string(text));
            // Wrapped at the label's width in its own font and size, the text may be no taller
            // than the label.
            const TextBlock block(words, {.font = label.font, .size = label.letters, .width = label.size.x});
            EXPECT_LE(block.Size().y, label.size.y) << language << ": " << words;
        }
    }
    Lang::lang = 0;
}

TEST_F(GuideTest, TheShrineRewardsWhoComesForThreeDays) {
    Open();
    // Day 1 only moves on to 2; day 2 unlocks skin 113 and returns to 0, where a further visit
    // changes nothing.
    for (const auto& [day, next, owned] : {std::tuple(1, 2, 0), {2, 0, 1}, {0, 0, 1}}) {
        Puntos.quests.frogday = day;
        Tutorial::The()->SecretText();
        RunUntil([] { return Stage::Find("shrinepanel")->Need("ok").Active(); }, 5);
        EXPECT_EQ(Puntos.quests.frogday, next);
        EXPECT_EQ(Puntos.skins.skins2unlocked[113], owned);
        Tutorial::The()->CloseSecretTx();
        Run(3.5);
        EXPECT_FALSE(Stage::Find("shrinepanel"));
    }
}

}  // namespace
