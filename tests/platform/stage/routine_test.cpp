/*
 * Runs coroutines on an Actor frame by frame and checks when they go on, when they stop and how
 * answers reach them. A Routine runs at once up to its first wait and belongs to its component:
 * StopRoutines or leaving the scene ends it. A Handler is left alone by both and ends with its
 * object. Game time drives the waits, in frames of 1/60 s, and steps and told record how far the
 * Actor got.
 */
#include "platform/stage/routine.h"

#include "stage_fixture.h"
#include "tests/errors.h"

namespace {

struct Actor : Component {
    int steps = 0;
    Answer<int> question;
    std::vector<std::string> told;

    Routine Tick(double seconds, int times) {
        for (int i = 0; i < times; ++i) {
            co_await Seconds(seconds);
            ++steps;
        }
    }
    Routine Nested() {
        told.push_back("out");
        co_await Tick(0.1, 2);
        told.push_back("back");
    }
    // StopRoutines also ends the routine that calls it, but only at its next co_await; the Tick
    // started after the call isn't touched.
    Routine StopsItself() {
        co_await NextFrame();
        StopRoutines();
        Start(Tick(0.01, 1));
        told.push_back("runs on");
        co_await NextFrame();
        told.push_back("never");
    }
    Routine ManyShortAndOneLong() {
        co_await Tick(0.01, 10);
        co_await Tick(0.1, 1);
    }
    Routine WaitsAfterAFrame() {
        co_await NextFrame();
        co_await Seconds(0.02);
        ++steps;
    }
    Routine Fails() {
        co_await NextFrame();
        throw std::runtime_error("a fault of the game");
    }
    Routine Asks() {
        const int answer = co_await question;
        steps = answer;
        co_await Seconds(0.1);
        ++steps;
    }
    // held stays true while the handler waits, and mark's destructor clears it whether the handler
    // finishes or is destroyed at its wait.
    Handler Press(bool& held) {
        struct Mark {
            bool& held;
            explicit Mark(bool& held) : held(held) { held = true; }
            ~Mark() { held = false; }
        } mark(held);
        steps = co_await question;
    }
};

/// Starts something in the middle of a frame.
struct Starter : Component {
    Ref<Actor> actor;
    void Frame() override {
        if (Clock::Count() == 1) actor->Start(actor->Tick(0, 1));
    }
};

class RoutineTest : public StageTest {
protected:
    void SetUp() override {
        StageTest::SetUp();
        actor = &Stage::Add("actor").Add<Actor>();
    }
    Actor* actor = nullptr;

    double SecondsUntil(int steps) {
        while (actor->steps < steps && Clock::Game() < 100) RunFrames(1);
        return Clock::Game();
    }
};

}  // namespace

TEST_F(RoutineTest, ShortWaitsKeepTheTimeOfOneLongWait) {
    // At 1/60 s a frame, a wait of 0.02 s alone takes two frames, and a hundred of them would take
    // 3.33 s. Only when what one wait ran over is taken off the next do they come to 2 s.
    actor->Start(actor->Tick(0.02, 100));
    EXPECT_NEAR(SecondsUntil(100), 2.0, 1e-6);
}

TEST_F(RoutineTest, AWaitNeverEndsInTheFrameInWhichItBegan) {
    // A wait of 0.01 s is shorter than a frame, yet each takes a whole one: 300 waits are 300
    // frames, or 5 s.
    actor->Start(actor->Tick(0.01, 300));
    SecondsUntil(300);
    EXPECT_EQ(Clock::Count(), 300u);

    actor->steps = 0;
    Clock::Reset();
    Stage::Add("starter").Add<Starter>().actor = *actor;
    RunFrames(1);
    EXPECT_EQ(actor->steps, 0);
    RunFrames(1);
    EXPECT_EQ(actor->steps, 1);
}

TEST_F(RoutineTest, NoMoreThanOneFrameIsTakenOffTheNextWait) {
    actor->Start(actor->ManyShortAndOneLong());
    // The ten short waits run over by 0.067 s together. Taking that whole sum off the long wait
    // would end it in frame 12; with at most one frame taken off, its six frames become five.
    SecondsUntil(11);
    EXPECT_EQ(Clock::Count(), 15u) << "ten frames, and 0.1 s less one frame";
}

TEST_F(RoutineTest, AWaitForTheNextFrameIsNoCreditForLongerOnes) {
    actor->Start(actor->WaitsAfterAFrame());
    // The wait of 0.02 s begins in frame 1 and ends in frame 3; with the first frame taken off, it
    // would end in frame 2.
    RunFrames(2);
    EXPECT_EQ(actor->steps, 0);
    RunFrames(1);
    EXPECT_EQ(actor->steps, 1);
}

TEST_F(RoutineTest, StoppingAllOfAComponentSparesItsNeighbours) {
    auto& neighbour = actor->owner.Add<Actor>();
    neighbour.Start(neighbour.Tick(0.1, 1));
    actor->Start(actor->Tick(0.1, 1));
    actor->Start(actor->Tick(0.1, 1));
    actor->StopRoutines();
    RunFrames(10);
    EXPECT_EQ(actor->steps, 0);
    EXPECT_EQ(neighbour.steps, 1);
}

TEST_F(RoutineTest, RunsAtOnceUpToItsFirstWaitAndWaitsForAnother) {
    const RoutineHandle nested = actor->Start(actor->Nested());
    EXPECT_EQ(actor->told, std::vector<std::string>{"out"});
    RunFrames(11);
    EXPECT_EQ(actor->told.size(), 1u);
    RunFrames(1);
    EXPECT_EQ(actor->told.back(), "back");
    EXPECT_FALSE(nested.Running());
}

TEST_F(RoutineTest, StoppingAllFromInsideLetsTheCallerRunToItsNextWait) {
    actor->Start(actor->StopsItself());
    RunFrames(5);
    EXPECT_EQ(actor->told, std::vector<std::string>{"runs on"});
    EXPECT_EQ(actor->steps, 1);
}

TEST_F(RoutineTest, EndsWithTheSceneButNotWithTheTimeScaleOrASwitchedOffComponent) {
    Object& parent = Stage::Add("parent");
    actor->owner.Attach(&parent);
    actor->Start(actor->Tick(0.1, 100));
    actor->SetSwitchedOn(false);
    RunFrames(12);
    EXPECT_EQ(actor->steps, 2);
    Clock::scale = 0;
    RunFrames(60);
    EXPECT_EQ(actor->steps, 2);
    Clock::scale = 1;
    RunFrames(12);
    EXPECT_EQ(actor->steps, 4);
    // Switching the parent off ends the routine for good; switching it on again doesn't bring it
    // back.
    parent.SetActive(false);
    parent.SetActive(true);
    RunFrames(60);
    EXPECT_EQ(actor->steps, 4);
    parent.SetActive(false);
    EXPECT_FALSE(actor->Start(actor->Tick(0, 1)).Running());
}

TEST_F(RoutineTest, AnErrorEndsOnlyThatRoutine) {
    ExpectErrors errors;
    const RoutineHandle failed = actor->Start(actor->Fails());
    actor->Start(actor->Tick(0.1, 1));
    RunFrames(10);
    EXPECT_EQ(actor->steps, 1);
    EXPECT_FALSE(failed.Running());
}

TEST_F(RoutineTest, GoesOnWithAnAnswer) {
    actor->Start(actor->Asks());
    RunFrames(60);
    EXPECT_EQ(actor->steps, 0);
    actor->question.Give(41);
    EXPECT_EQ(actor->steps, 41);
    RunFrames(7);
    EXPECT_EQ(actor->steps, 42);
}

TEST_F(RoutineTest, AHandlerDoesNotYieldForAnAnswerThatIsThere) {
    bool held = false;
    actor->question.Give(7);
    actor->Press(held);
    EXPECT_EQ(actor->steps, 7);
    EXPECT_FALSE(held);
}

TEST_F(RoutineTest, AnErrorInACallbackIsNotPassedToTheCodeThatAnswers) {
    ExpectErrors errors;
    int heard = 0;
    actor->question.Then([](int) { throw std::runtime_error("a fault of the game"); });
    actor->question.Then([&](int answer) { heard = answer; });
    EXPECT_NO_THROW(actor->question.Give(7));
    EXPECT_EQ(heard, 7);
}

TEST_F(RoutineTest, AHandlerOutlivesHidingButNotItsObject) {
    bool held = false;
    actor->Press(held);
    actor->StopRoutines();
    actor->owner.SetActive(false);
    actor->question.Give(7);
    EXPECT_EQ(actor->steps, 7);

    // A question already answered would let Press finish at once, so a fresh one is needed.
    actor->question = {};
    const Answer<int> question = actor->question;
    actor->Press(held);
    EXPECT_TRUE(held);
    actor->owner.Destroy();
    RunFrames(1);
    EXPECT_FALSE(held) << "what the handler held is let go";
    question.Give(8);  // no handler waits for it any more
}

TEST_F(RoutineTest, TheFirstOfAnAnswerAndALimitCounts) {
    Answer<int> quick, slow;
    // Both begin at 0, so an empty second shows that the callback ran with no value, not that it
    // was left out.
    std::optional<int> first = 0, second = 0;
    Within(1, quick).Then([&](const auto& value) { first = value; });
    Within(1, slow).Then([&](const auto& value) { second = value; });
    RunFrames(30);
    quick.Give(5);
    RunFrames(31);
    // 61 frames are just over 1 s: the limit for slow has passed and its 6 comes too late, while
    // the limit for quick must not replace its 5.
    slow.Give(6);
    EXPECT_EQ(first, 5);
    EXPECT_EQ(second, std::nullopt);
}
