/*
 * Checks how touches, the mouse and the wheel become a picture that holds still for one frame.
 * Press, Move, Lift and Turn only report what happened, and Advance begins the next frame and
 * decides how much of it is shown. A press and its release never share a frame, so short taps stay
 * visible. The state is static, and the fixture therefore clears it before and after each test.
 */
#include "platform/input/touch.h"

#include <SDL2/SDL.h>
#include <gtest/gtest.h>

#include "platform/input/window_events.h"

namespace {

class TouchTest : public testing::Test {
protected:
    void SetUp() override {
        Touches::Forget();
        Touches::isInterfaceAt = nullptr;
    }
    void TearDown() override { SetUp(); }
};

// The press and the release arrive before the first frame. They are spread over two: down in the
// first, lifted in the second but still with its place, and gone in the third.
TEST_F(TouchTest, ATouchShorterThanAFrameIsSeenDownAndThenLifted) {
    Touches::Press(0, {100, 50});
    Touches::Lift(0);
    Touches::Advance();
    EXPECT_TRUE(Touches::Pressed());
    EXPECT_TRUE(Touches::Held());
    Touches::Advance();
    EXPECT_FALSE(Touches::Pressed());
    EXPECT_TRUE(Touches::All().at(0).lifted);
    EXPECT_EQ(Touches::Place(), (Vec2{100, 50}));
    Touches::Advance();
    EXPECT_TRUE(Touches::All().empty());
}

TEST_F(TouchTest, AFingerThatMovesAtOnceIsFirstSeenWhereItCameDown) {
    Touches::Press(0, {100, 50});
    // The movement is held back for one frame, so that whatever lies under the starting point gets
    // the press. The next frame then reports the whole way, 160 - 100 = 60.
    Touches::Move(0, {160, 50});
    Touches::Advance();
    EXPECT_EQ(Touches::Place(), (Vec2{100, 50}));
    Touches::Advance();
    EXPECT_EQ(Touches::Place(), (Vec2{160, 50}));
    EXPECT_EQ(Touches::Moved(), (Vec2{60, 0}));
}

TEST_F(TouchTest, ASecondTouchOfTheSameFingerIsNotLost) {
    for (const Vec2 place : {Vec2{10, 10}, Vec2{20, 10}}) {
        Touches::Press(0, place);
        Touches::Lift(0);
    }
    int presses = 0;
    // Two taps make four events for one finger. Six frames are enough to show them one after the
    // other, and each press must count in exactly one frame.
    for (int frame = 0; frame < 6; ++frame) {
        Touches::Advance();
        presses += Touches::Pressed();
    }
    EXPECT_EQ(presses, 2);
    EXPECT_EQ(Touches::Place(), (Vec2{20, 10}));
}

TEST_F(TouchTest, AFingerPressedTwiceStillMovesAndGoesUp) {
    Touches::Press(0, {10, 10});
    Touches::Advance();
    // No release came between the presses. The finger is already down, so the movement after the
    // second press shows in this same frame and does not wait for the next.
    Touches::Press(0, {20, 10});
    Touches::Move(0, {30, 10});
    Touches::Advance();
    EXPECT_EQ(Touches::Place(), (Vec2{30, 10}));
    Touches::Lift(0);
    Touches::Advance();
    EXPECT_TRUE(Touches::All().at(0).lifted);
}

TEST_F(TouchTest, CountsFingersAndTheirWayInThisFrame) {
    Touches::Press(0, {100, 100});
    Touches::Press(1, {300, 100});
    Touches::Advance();
    EXPECT_EQ(Touches::Count(), 2);
    Touches::Move(1, {310, 100});
    Touches::Move(1, {330, 100});
    Touches::Advance();
    // Both steps of the frame add up: 10 + 20 = 30. Touches::Moved() follows the first finger,
    // which rested, and without new events the way returns to zero.
    EXPECT_EQ(Touches::All()[1].moved, (Vec2{30, 0}));
    EXPECT_EQ(Touches::Moved(), Vec2{});
    Touches::Advance();
    EXPECT_EQ(Touches::All()[1].moved, Vec2{});
    Touches::Lift(0);
    Touches::Advance();
    // A lifted finger no longer counts, even in the frame that still lists it as lifted.
    EXPECT_EQ(Touches::Count(), 1);
}

TEST_F(TouchTest, AThumbOnTheJoystickLeavesTheMapToTheOtherHand) {
    // Everything left of 200 belongs to the interface, so the thumb at 100 is on it and the second
    // finger at 300 is not.
    Touches::isInterfaceAt = [](Vec2 place) { return place.x < 200; };
    Touches::Press(0, {100, 100});
    Touches::Advance();
    Touches::Advance();
    Touches::Press(1, {300, 100});
    Touches::Advance();
    EXPECT_TRUE(Touches::Pressed());
    EXPECT_FALSE(Touches::OverInterface());
    EXPECT_EQ(Touches::Place(), (Vec2{300, 100}));
    Touches::Lift(1);
    Touches::Advance();
    // The first frame shows the finger lifted and the second drops it. Only then does the thumb
    // lead again.
    Touches::Advance();
    EXPECT_TRUE(Touches::OverInterface());
}

TEST_F(TouchTest, TheWheelPinchesWithTwoFingersAndThenLetsGo) {
    Touches::Turn(1);
    float spread = 0;
    int frames = 0;
    for (Touches::Advance(); Touches::Count() > 0; Touches::Advance(), ++frames) {
        ASSERT_EQ(Touches::Count(), 2);
        EXPECT_FALSE(Touches::Held()) << "nobody touches the map";
        const Finger &left = Touches::All()[0], &right = Touches::All()[1];
        // The place minus the way of this frame is where a finger was before, so this adds up how
        // far the two move apart from frame to frame.
        spread += Distance(left.place, right.place) - Distance(left.place - left.moved, right.place - right.moved);
        // Keeps the loop from running forever if the fingers are never let go.
        ASSERT_LT(frames, 60);
    }
    EXPECT_GT(spread, 5);
}

// SDL reports only the release of the first click after the window was minimised with the button held.
TEST_F(TouchTest, TheFirstClickAfterMinimisingCounts) {
    SDL_InitSubSystem(SDL_INIT_EVENTS);
    const auto button = [](Uint32 type) {
        SDL_Event event{.type = type};
        event.button.button = SDL_BUTTON_LEFT;
        SDL_PushEvent(&event);
    };
    const auto focus = [](Uint8 change) {
        SDL_Event event{.type = SDL_WINDOWEVENT};
        event.window.event = change;
        SDL_PushEvent(&event);
    };
    const auto presses = [] {
        WindowEvents::Read();
        Touches::Advance();
        return Touches::Pressed();
    };
    // If the release was not heard, the later one stands for a whole click and must count as a
    // press. If it was heard, the later one belongs to nothing and must not.
    for (const bool heardRelease : {false, true}) {
        button(SDL_MOUSEBUTTONDOWN);
        EXPECT_TRUE(presses());
        focus(SDL_WINDOWEVENT_FOCUS_LOST);
        if (heardRelease) button(SDL_MOUSEBUTTONUP);
        focus(SDL_WINDOWEVENT_FOCUS_GAINED);
        EXPECT_FALSE(presses());
        button(SDL_MOUSEBUTTONUP);
        EXPECT_EQ(presses(), !heardRelease);
        // The click of the first round may still be down, and the second round has to start
        // without it.
        Touches::Forget();
    }
    SDL_QuitSubSystem(SDL_INIT_EVENTS);
}

}  // namespace
