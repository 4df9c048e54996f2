
/*
 * Runs frames by hand and compares the order in which handlers, routines, tweens and hooks are
 * called. Teller adds a word to the shared text told from each of its calls, so a whole frame
 * reads as one sentence, while Faulty throws from its handlers to show how far an error reaches.
 * FrameTest empties told before a test and puts the global hooks back afterwards, since tests
 * replace them.
 */
#include "platform/stage/tween.h"
#include "stage_fixture.h"
#include "tests/errors.h"

namespace {

std::string told;

struct Teller : Component {
    void PhysicsStep() override { told += "step "; }
    void Frame() override { told += "frame "; }
    void LateFrame() override { told += "late "; }
    Routine Wait() {
        co_await NextFrame();
        told += "routine ";
    }
};

struct Faulty : Component {
    Handler question;
    int frames = 0;

    void Frame() override {
        ++frames;
        throw std::runtime_error("in a frame");
    }
    Routine Falls() {
        co_await NextFrame();
        throw std::runtime_error("in a routine");
    }
    Handler Press() {
        co_await question;
        throw std::runtime_error("in a press");
    }
};

class FrameTest : public StageTest {
protected:
    void SetUp() override {
        StageTest::SetUp();
        told.clear();
    }
    void TearDown() override {
        Stage::hooks = before;
        StageTest::TearDown();
    }
    // Copied when the fixture is constructed, which is before SetUp and the test body, so it holds
    // the hooks as they were before the test replaced them.
    const Stage::Hooks before = Stage::hooks;
};

}  // namespace

TEST_F(FrameTest, EverythingHasItsPlaceInTheFrame) {
    const auto tells = [](const char* what) { return [what] { told += what; }; };
    Stage::hooks = {.input = tells("input "),
                    .physicsStep = tells("touches "),
                    .afterTweens = tells("pictures "),
                    .draw = tells("draw "),
                    .answers = tells("answers "),
                    .endOfFrame = tells("end")};
    auto& teller = Stage::Add("teller").Add<Teller>();
    teller.Start(teller.Wait());
    Tweens::Value(teller, "any", 0, 1, 1, [](float) { told += "tween "; });
    // With physics steps of 0.02 s, 0.04 s makes two, each followed by its touches hook, before
    // the single Frame.
    RunFrames(1, 0.04);
    EXPECT_EQ(told, "answers input step touches step touches frame routine tween pictures late draw end");
}

TEST_F(FrameTest, PhysicsFollowsGameTimeAndFramesGoOnWithoutIt) {
    // A step lasts 0.02 s of game time: 0.06 s at scale 2 is 0.12 s and so six steps. The stall of
    // 30 s is cut to 0.1 s of game time, five steps, while the real clock counts the full 30.
    const struct {
        const char* what;
        float scale;
        double seconds;
        int steps;
        float frame;
    } cases[] = {{"ordinary", 1, 0.06, 3, 0.06f},
                 {"quick", 2, 0.06, 6, 0.12f},
                 {"after a stall", 1, 30, 5, 0.1f},
                 {"paused", 0, 0.06, 0, 0}};
    for (const auto& [what, scale, seconds, steps, frame] : cases) {
        // Each case needs an empty stage, a fresh clock and an empty told, or the tellers of
        // earlier cases would speak too.
        SetUp();
        Stage::Add("teller").Add<Teller>();
        Clock::scale = scale;
        RunFrames(1, seconds);
        std::string expected;
        for (int i = 0; i < steps; ++i) expected += "step ";
        EXPECT_EQ(told, expected + "frame late ") << what;
        EXPECT_FLOAT_EQ(Clock::Frame(), frame) << what;
        EXPECT_DOUBLE_EQ(Clock::Real(), seconds) << what;
    }
}

TEST_F(FrameTest, ASceneMayStandStillWithoutFocusAndStillHearsAnswers) {
    Stage::hooks = {.input = [] { told += "input "; }, .draw = [] { told += "draw"; }};
    auto& teller = Stage::Add("teller").Add<Teller>();
    teller.Start(teller.Wait());
    Stage::TellFocus(false);
    RunFrames(1, 0.02);
    EXPECT_EQ(told, "input step frame routine late draw") << "a scene that does not need the focus goes on";

    told.clear();
    Stage::hooks.needsFocus = [] { return true; };
    AfterRealSeconds(1).Then([](auto) { told += "answer "; });
    // Although 900 s pass without focus, only the due answer and the input and draw hooks run;
    // game time stays at the 0.02 s of the frame before.
    RunFrames(1, 900);
    EXPECT_EQ(told, "answer input draw");
    EXPECT_FLOAT_EQ(static_cast<float>(Clock::Game()), 0.02f);

    Stage::TellFocus(true);
    RunFrames(1, 0.02);
    EXPECT_NE(told.find("step frame"), told.npos);
}

TEST_F(FrameTest, AnErrorEndsItsHandlerAndIsLoggedWithTheName) {
    ExpectErrors errors;
    auto& faulty = Stage::Add("nest").AddChild("queen").Add<Faulty>();
    faulty.Start(faulty.Falls());
    faulty.Press();
    Tweens::Value(faulty, "any", 0, 1, 1, [](float) { throw std::runtime_error("in a tween"); });
    faulty.question.Give();
    RunFrames(3);
    EXPECT_EQ(faulty.frames, 3);
    for (const char* where :
         {"Frame: in a frame", "a routine: in a routine", "a waiting handler: in a press", "a tween: in a tween"}) {
        EXPECT_TRUE(errors.Heard("\"nest/queen\", ", where)) << where;
    }
}

TEST_F(FrameTest, FollowingAReferenceToADeletedObjectEndsOnlyTheHandler) {
    struct Hunter : Component {
        Ref<Object> prey;
        int meals = 0;
        void Frame() override {
            prey->SetActive(false);
            ++meals;
        }
    };
    Object& prey = Stage::Add("fly");
    auto& hunter = Stage::Add("spider").Add<Hunter>();
    Stage::Add("teller").Add<Teller>();
    hunter.prey = prey;
    RunFrames(1);
    prey.Destroy();
    ExpectErrors errors;
    // In the first of these frames prey can still be reached and meals becomes 2. It goes at the
    // end of that frame, so in the second one the reference ends Frame before meals is raised.
    RunFrames(2);
    EXPECT_EQ(hunter.meals, 2) << "a destroyed object is still there until the frame ends";
    EXPECT_TRUE(errors.Heard("\"spider\", ", "Hunter::Frame"));
    told.clear();
    RunFrames(1);
    EXPECT_NE(told.find("frame late "), told.npos);
}
