#pragma once

#include "platform/picture/camera.h"
#include "platform/picture/drawn.h"
#include "platform/picture/window.h"
#include "platform/stage/object.h"
#include "tests/platform/stage/stage_fixture.h"

constexpr uint32_t red = 0xff0000, green = 0x00ff00, blue = 0x0000ff, white = 0xffffff, black = 0x000000;

/// A window of 1280 by 720 whose camera sees 72 pixels to a map unit, and an atlas of plain colours, 10 pixels a unit:
/// `plain/red`, `plain/green`, `plain/blue` (1 by 1 unit), `plain/halves` (2 by 1: left red, right green),
/// `plain/framed` (3 by 3, a red border of 1 around green), `plain/ground` (green without end), `land` (the same
/// halves as a piece of ground), `trail/sand` (green with red edges), and the frames of `ant` with their clips, blue in
/// the skin `gold`.
class PictureTest : public StageTest {
protected:
    void SetUp() override;
    void TearDown() override;

    /// The colour that is seen at a place of the map, or on the screen, in a frame drawn now.
    static uint32_t Seen(Vec2 map);
    static uint32_t SeenOnScreen(Vec2 screen);
    /// Whether the whole screen has this colour.
    static bool AllSeen(uint32_t colour);

    template <class T>
    static T& Put(Vec2 place, auto&&... arguments) {
        Object& object = Stage::Add("thing");
        object.SetPosition(place);
        return object.Add<T>(arguments...);
    }

    Camera* camera = nullptr;
};
