/*
 * Checks how the map's surroundings change with time, place and the player's choices. Most tests
 * prepare Puntos or the device's settings, open the map, let time pass or move the ant, and then
 * read the tint, the icons, the camera or the objects in the scene. Server time and frame time are
 * separate here: a test that needs the day to move on has to advance both, which Pass does.
 */
#include "homemap/day_night.h"
#include "homemap/daylight.h"
#include "homemap/follow_player.h"
#include "homemap/move_player.h"
#include "platform/input/touch.h"
#include "platform/picture/camera.h"
#include "platform/picture/canvas.h"
#include "platform/picture/drawn.h"
#include "platform/services/device.h"
#include "platform/stage/object.h"
#include "platform/stage/pool.h"
#include "platform/widgets/image.h"
#include "platform/widgets/joystick.h"
#include "platform/widgets/label.h"
#include "startup/device_settings.h"
#include "state/account.h"
#include "state/events.h"
#include "state/home_map.h"
#include "state/settings.h"
#include "tests/colony/home_map_fixture.h"
#include "texts/text.h"

// The time of day, the weather, the camera, and signs that appear for a moment.

namespace {

class SceneryTest : public HomeMapTest {
protected:
    // In milliseconds, like nettime, and not on a weekend, which the first test relies on.
    static constexpr int64_t wednesday = 1'747'224'000'000 + 2'208'988'801'000;

    /// Time passes on the server, too.
    static void Pass(int seconds) {
        Clock::scale = 5;  // long frames, so that a day takes a moment
        // Two frames for each second, both clocks moving half a second per frame: Pass(360) runs
        // 720 frames.
        for (int frame = 0; frame < seconds * 2; ++frame) {
            Puntos.account.nettime += 500;
            Stage::RunFrame(0.5);
        }
        Clock::scale = 1;
    }
    static std::string Icon() { return Stage::Find("weathicon")->Need<Image>("").picture->name; }
    static float Zoom() { return Camera::The()->size; }
    /// Two fingers that are `apart` pixels from each other move until they are `now` pixels apart.
    static void Pinch(float apart, float now) {
        const Vec2 middle{640, 360};
        Touches::Press(1, middle - Vec2{apart / 2, 0});
        Touches::Press(2, middle + Vec2{apart / 2, 0});
        // A frame has to see the fingers at their first distance, or there would be nothing to
        // compare the second one with.
        Run(0.03);
        Touches::Move(1, middle - Vec2{now / 2, 0});
        Touches::Move(2, middle + Vec2{now / 2, 0});
        Run(0.03);
        Touches::Forget();
        Run(0.03);
    }
};

TEST_F(SceneryTest, TheDayIsTwiceAsLongAsTheNight) {
    struct Case {
        // The columns are read after 360 and 680 seconds in all, which leaves some room beyond the
        // times in their names. Cycles 0 and 1 are day, 2 and 3 night. From 0 the map reaches 1
        // and then 2; from 2 the whole night is over at the first look.
        int cycle, after300, after600;
    };
    constexpr Case cases[] = {{0, 1, 2}, {1, 1, 2}, {2, 0, 1}, {3, 0, 1}};
    for (const Case& row : cases) {
        // Each row needs fresh state, since the one before has moved the clock and the cycle on.
        SetUp();
        Puntos.account.nettime = wednesday;
        Puntos.map.daycycle = row.cycle;
        Open();
        EXPECT_EQ(Daylight::tint == Puntos.map.night, row.cycle >= 2);
        Pass(360);
        EXPECT_EQ(Puntos.map.daycycle, row.after300) << "from " << row.cycle;
        Pass(320);
        EXPECT_EQ(Puntos.map.daycycle, row.after600) << "from " << row.cycle;
        EXPECT_EQ(Daylight::tint == Puntos.map.night, row.after600 >= 2);
        EXPECT_EQ(Icon(), row.after600 >= 2 ? "icon/night" : "icon/day");
        EXPECT_FALSE(Puntos.map.weekend);
    }
}

TEST_F(SceneryTest, NightDarkensTheMeadowMostAndTheNestNotAtAll) {
    Puntos.map.daycycle = 2;
    Open();
    const auto light = [](const char* name) { return Tint::Named(name).g * Tint::Named(name).a; };
    EXPECT_EQ(Tint::Named("ground"), Colour());
    // None of the three can be negative, so a sum of 0 means that each of them is dark.
    EXPECT_EQ(light("night") + light("moonlight") + light("sun"), 0);
    MovePlayer::The()->Enter(Place::Outside);
    Run(0.1);
    // The darker the layer, the smaller its value: the ground loses the most light and the ants
    // the least, so they stay visible.
    EXPECT_LT(light("ground"), light("above"));
    EXPECT_LT(light("above"), light("ants"));
    EXPECT_GT(light("moonlight"), 0.5f);
    EXPECT_EQ(light("sun"), 0);
}

TEST_F(SceneryTest, WithoutTheServersTimeItStaysNoon) {
    Open();
    // 700 seconds of frames, in which the day would have moved on if nettime had been running.
    for (int frame = 0; frame < 7000; ++frame) Stage::RunFrame(0.1);
    EXPECT_EQ(Puntos.map.daycycle, 0);
    EXPECT_EQ(Daylight::tint, Colour());
}

TEST_F(SceneryTest, ItRainsOnTheMeadowAndOnTheTreeButInNoNest) {
    Open();
    Puntos.map.raining = true;
    MovePlayer& ant = *MovePlayer::The();
    // Runs a few frames before it looks, since the rain follows the ant's place only with the next
    // frames.
    const auto falls = [](const char* what) {
        Run(0.1);
        return Stage::Find(what) != nullptr;
    };
    EXPECT_FALSE(falls("rain") || falls("rainvert"));
    ant.Enter(Place::Outside);
    EXPECT_TRUE(falls("rain") && !falls("rainvert"));
    ant.Enter(Place::Tree);
    EXPECT_TRUE(!falls("rain") && falls("rainvert"));
}

TEST_F(SceneryTest, AtChristmasItSnowsNowAndThenForTwoMinutes) {
    Puntos.account.nettime = wednesday;
    Puntos.events.evento = 2;
    Open();
    EXPECT_FALSE(Stage::Find("snowicon"));
    // Waits up to five hours of game time for the snow to start. It lasts two minutes, so steps of
    // one minute can't miss it.
    for (int minute = 0; minute < 300 && !Puntos.map.snowing; ++minute) Pass(60);
    ASSERT_TRUE(Puntos.map.snowing);
    EXPECT_TRUE(Stage::Find("snowicon"));
    Pass(121);
    EXPECT_FALSE(Puntos.map.snowing || Stage::Find("snowicon"));
}

TEST_F(SceneryTest, APinchStaysWithinItsLimitsAndIsKept) {
    Open();
    EXPECT_EQ(Zoom(), 5);
    Pinch(200, 190);
    // Fingers that come closer by 10 pixels widen the view by 0.5, from 5 to 5.5.
    EXPECT_FLOAT_EQ(Zoom(), 5.5f);
    FollowPlayer::SavePrefZoom();
    Open();
    EXPECT_FLOAT_EQ(Zoom(), 5.5f);
    Pinch(400, 40);
    EXPECT_EQ(Zoom(), 6.5f);
    MovePlayer::The()->Enter(Place::Hive);
    // The hive has narrower limits, 2.5 to 5. Even a pinch of one pixel brings the 6.5 from
    // outside down to 5.
    Pinch(200, 199);
    EXPECT_EQ(Zoom(), 5);
    Pinch(40, 400);
    EXPECT_EQ(Zoom(), 2.5f);
    Puntos.settings.zoomlock = true;
    Pinch(400, 40);
    EXPECT_EQ(Zoom(), 2.5f);
    Settings::Delete("zoomnum");
}

TEST_F(SceneryTest, DamagedChoicesOfTheDeviceFallBack) {
    const std::pair<const char*, const char*> damaged[] = {
        {"lang", "77"}, {"zoomnum", "wide"}, {"joy", "1"}, {"joyposx", "-900"}, {"joyposy", "nan"}};
    for (const auto& [key, value] : damaged) Settings::Set(key, value);
    // The settings are read before the map opens, as the camera and the stick take their start
    // from them.
    ReadDeviceSettings();
    Open();
    EXPECT_EQ(Lang::lang, 0);
    EXPECT_EQ(Zoom(), 5);
    const Vec2 stick = Canvas::ToScreen(Stage::Find("joystick")->Need<Joystick>("").Place().middle);
    // Comparisons with NaN are false, so a stick placed by "nan" would fail here, too.
    EXPECT_TRUE(stick.x > 0 && stick.x < 300 && stick.y > 0 && stick.y < 300) << stick.x << " " << stick.y;
    for (const auto& [key, value] : damaged) Settings::Delete(key);
}

TEST_F(SceneryTest, SignsThatAppearForAMomentVanishByThemselves) {
    Open();
    // The same sign is taken twice, because one that returns from the pool has to start its time
    // anew.
    for (const auto& [tag, seconds] : {std::pair("plusFood", 1.5), {"RipIcon", 2.0}, {"plusFood", 1.5}}) {
        Object& sign = *Pool::TakeByTag(tag);
        sign.SetActive(true);
        EXPECT_NEAR(RunUntil([&] { return !sign.Active(); }, 4), seconds, 0.05) << tag;
    }
}

}  // namespace
