/*
 * Tests where the on-screen joystick lies: it gives way to a button that appears, though not while
 * a thumb is using it, and its saved place is turned into a share of the screen. Settings go in
 * before Open, which reads them.
 */
#include "homemap/move_player.h"
#include "interface/touch_menu.h"
#include "platform/input/touch.h"
#include "platform/picture/canvas.h"
#include "platform/services/device.h"
#include "platform/stage/object.h"
#include "platform/widgets/interface.h"
#include "platform/widgets/joystick.h"
#include "state/settings.h"
#include "tests/colony/home_map_fixture.h"

namespace {

class JoystickPlaceTest : public HomeMapTest {
protected:
    void SetUp() override {
        HomeMapTest::SetUp();
        Puntos.settings.joystickmode = true;
    }
    // A stored setting would carry over into the next test.
    void TearDown() override { Settings::Delete("joylocked"); }

    static const Joystick& Stick() { return *Stage::Find("joystick")->Get<Joystick>(); }
    static std::string Obstacle(const char* button) { return Interface::PressPath(button).obstacle; }
};

TEST_F(JoystickPlaceTest, ItLiesBesideButtonsButNeverMovesUnderTheThumb) {
    Puntos.settings.joypos = {0.93f, 0.12f};
    Settings::Set("joylocked", 1);
    Open();
    const Vec2 corner = Stick().Place().middle;
    Touches::Press(1, Canvas::ToScreen(corner));
    Run(0.1);
    // Carrying a leaf brings up the drop button, which competes with the joystick for this corner.
    Object& leaf = *Pool::TakeByTag("LeafPiece");
    leaf.SetActive(true);
    MovePlayer::The()->PickUpObject(leaf);
    Run(1);
    Touches::Lift(1);
    Run(0.2);
    EXPECT_EQ(Stick().Place().middle, corner) << "the thumb may come back at once";
    EXPECT_EQ(Obstacle("joystick"), "");

    // Now the thumb has been away long enough. The stick may move sideways but keeps its height,
    // and neither control covers the other.
    Run(0.5);
    EXPECT_EQ(Stick().Place().middle.y, corner.y);
    for (const char* pressable : {"joystick", "joystick/joy", "touchmenu/menu/drop"}) {
        EXPECT_EQ(Obstacle(pressable), "") << pressable;
    }
    TouchMenu::The()->Hide();
    Run(0.2);
    EXPECT_EQ(Stick().Place().middle, corner);
}

TEST_F(JoystickPlaceTest, APlaceInPixelsBecomesAShareOfTheScreenForGood) {
    // On a screen of 1280 by 720, 320 and 360 become 0.25 and 0.5. Values that are shares already
    // stay, and 1800 is cut to 1.
    const struct {
        Vec2 saved, share;
    } cases[] = {{{320, 360}, {0.25f, 0.5f}}, {{0.25f, 0.5f}, {0.25f, 0.5f}}, {{1800, 360}, {1, 0.5f}}};
    for (const auto& [saved, share] : cases) {
        Puntos.settings.joypos = saved;
        Open();
        EXPECT_LT(Distance(Puntos.settings.joypos, share), 0.001f) << saved.x;
    }
}

}  // namespace
