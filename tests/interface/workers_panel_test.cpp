/*
 * Plays the worker panel as a player would: it opens the window, moves sliders, presses confirm,
 * then looks at the workers, the colony's counters and the tutorial's progress. Each test builds
 * its map with Open and adds workers before it opens the panel, because the sliders and the idle
 * label are checked against the jobs those workers already have.
 */
#include "colony/jobs_panel.h"
#include "interface/game_window.h"
#include "interface/menus.h"
#include "platform/widgets/button.h"
#include "platform/widgets/label.h"
#include "platform/widgets/slider.h"
#include "state/colony.h"
#include "state/home_map.h"
#include "state/quests.h"
#include "tests/colony/home_map_fixture.h"

namespace {

class WorkersPanelTest : public HomeMapTest {
protected:
    static Object& Panel() { return *Stage::FindAlsoInactive("behaviourpanel"); }
    static Slider& SliderOf(int job) { return Panel().Need<Slider>("job" + std::to_string(job) + "/slider"); }
};

TEST_F(WorkersPanelTest, OpensWithTheJobsThatTheWorkersHave) {
    Open({{2, 2}, {1, 1}});
    for (int job : {0, 1, 2, 2, 4}) AddWorker(inTheShaft, job);
    Panel().Need<GameWindow>("").Open();
    EXPECT_EQ(SliderOf(1).Value(), 1);
    EXPECT_EQ(SliderOf(2).Value(), 2);
    EXPECT_EQ(SliderOf(4).Value(), 1);
    EXPECT_EQ(Panel().Need<Label>("idlenumber").Text(), "Idle workers: 1");
    EXPECT_FALSE(SliderOf(6).pressable);  // there is no chamber for seeds

    // Slider 2 can take the one idle worker besides its own two, so 5 is cut to 3 and slider 1
    // keeps its worker.
    SliderOf(2).Set(5);  // two of them are at work elsewhere
    EXPECT_EQ(SliderOf(2).Value(), 3);
    EXPECT_EQ(SliderOf(1).Value(), 1);
}

TEST_F(WorkersPanelTest, AWorkerThatFeedsTheQueenGoesOnFeedingHer) {
    Open({{2, 2}});
    const BlackWorker &feeder = AddWorker(inTheShaft, FeedQueen), &other = AddWorker(inTheShaft);
    Panel().Need<GameWindow>("").Open();
    SliderOf(2).Set(1);
    Panel().Need<Button>("confirm").Press();
    EXPECT_EQ(feeder.changedstatus, FeedQueen);
    EXPECT_EQ(other.changedstatus, LeavesToFungus);
    EXPECT_EQ(Puntos.colony.behav2ammount, 1);
    EXPECT_EQ(Puntos.colony.idleants, 0);
    EXPECT_FALSE(Puntos.map.menuopen);

    Panel().Need<GameWindow>("").Open();
    SliderOf(4).Set(0);
    Panel().Need<Button>("confirm").Press();
    // Either worker may be the one that stops: the two comparisons agree only when exactly one
    // status is Idle.
    EXPECT_EQ(feeder.changedstatus == Idle, other.changedstatus != Idle);
}

TEST_F(WorkersPanelTest, TheGuideSkipsTheSourceThatIsChosenAlready) {
    for (bool chosen : {false, true}) {
        // The test framework has already run SetUp once; running it here gives the second pass its
        // own start, without the first pass's map and worker.
        SetUp();
        Puntos.quests.tutorialcompleted = 0;
        Puntos.quests.tutindexcompleted = 6;
        Open({{2, 1}});
        if (chosen) Puntos.map.sourceleaf = SourceAt("leaf1").owner;
        AddWorker(inTheShaft);
        Panel().Need<GameWindow>("").Open();
        SliderOf(2).Set(1);
        Panel().Need<Button>("confirm").Press();
        // The step just done moves the index from 6 to 7; with a leaf source chosen beforehand the
        // next step is passed over too, giving 8.
        EXPECT_EQ(Puntos.quests.tutindexcompleted, chosen ? 8 : 7);
    }
}

}  // namespace
