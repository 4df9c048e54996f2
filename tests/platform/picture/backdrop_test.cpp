#include <future>

#include "platform/picture/depth.h"
#include "platform/picture/ground.h"
#include "platform/picture/map_drawing.h"
#include "platform/picture/sprite.h"
#include "platform/picture/textures.h"
#include "tests/platform/picture/picture_fixture.h"

// The backdrop, which is painted once, and the light and snow on it.

namespace {

class BackdropTest : public PictureTest {
protected:
    static Sprite& Paint(Vec2 place, const char* picture) {
        auto& sprite = Put<Sprite>(place, picture);
        sprite.painted = true;
        return sprite;
    }
    static void PutGround(Vec2 size) {
        auto& tiles = Put<Tiles>({});
        tiles.painted = true;
        tiles.layer = DrawLayer::Ground;
        tiles.Show("plain/ground");
        tiles.size = size;
    }
    /// The colour once all changes are painted: one piece is painted in each frame, and four meet in the middle.
    static uint32_t SeenSoon(Vec2 map) {
        for (int frame = 0; frame < 4; ++frame) Seen(map);
        return Seen(map);
    }
};

TEST_F(BackdropTest, WhatIsPaintedLiesBelowAllElse) {
    auto& painted = Paint({}, "plain/red");
    painted.layer = DrawLayer::Signs;
    Put<Sprite>({0.5f, 0}, "plain/green").layer = DrawLayer::Ground;
    EXPECT_EQ(Seen({-0.2f, 0}), red);
    EXPECT_EQ(Seen({0.2f, 0}), green);
}

TEST_F(BackdropTest, TheDepthShowsOnlyPastTheEdgeOfTheGround) {
    Paint({}, "plain/red").owner.SetLocalScale({6, 6});
    auto& depth = Put<Depth>({3, 0});
    depth.layer = DrawLayer::Ground;
    depth.order = -1;
    depth.Show("plain/green");
    depth.Open({2.6f, -0.4f}, {3.4f, 0.4f});
    EXPECT_EQ(Seen({2.8f, 0}), red);
    EXPECT_EQ(Seen({3.2f, 0}), green);
    EXPECT_EQ(Seen({3.2f, 1}), black);
}

TEST_F(BackdropTest, SnowLiesOnBrightSceneryButNotOnAnts) {
    const auto whitened = [](uint32_t colour) { return (colour & 255) > 100; };
    const struct {
        const char *picture, *shares;
        bool painted, carries;
    } cases[] = {{"plain/green", "ground", true, true},
                 {"plain/green", "above", false, true},
                 {"plain/red", "ground", true, false},
                 {"plain/green", "ants", false, false}};
    for (const auto& c : cases) {
        auto& sprite = Put<Sprite>({}, c.picture);
        sprite.painted = c.painted;
        sprite.ShareTint(c.shares);
        MapDrawing::snow = 1;
        EXPECT_EQ(whitened(SeenSoon({})), c.carries) << c.picture << ' ' << c.shares;
        MapDrawing::snow = 0;
        EXPECT_FALSE(whitened(SeenSoon({}))) << "it has melted";
        sprite.owner.Destroy();
        RunFrames(2);
    }
}

TEST_F(BackdropTest, EveryChangeIsPaintedAnew) {
    auto& sprite = Paint({}, "plain/red");
    EXPECT_EQ(SeenSoon({}), red);
    sprite.Show("plain/green");
    EXPECT_EQ(SeenSoon({}), green);
    sprite.owner.SetPosition({12, 0});  // on another piece, beyond the edge of the screen
    EXPECT_EQ(SeenSoon({}), black);
    camera->owner.SetPosition({12, 0});
    EXPECT_EQ(SeenSoon({12, 0}), green);
    sprite.owner.SetActive(false);
    EXPECT_EQ(SeenSoon({12, 0}), black);
    sprite.owner.SetActive(true);
    EXPECT_EQ(SeenSoon({12, 0}), green);
    sprite.owner.Destroy();
    RunFrames(2);
    EXPECT_EQ(SeenSoon({12, 0}), black);
}

TEST_F(BackdropTest, NoSeamShowsBetweenPiecesAtAnyPlaceOrZoom) {
    PutGround({60, 60});
    for (const float zoom : {5.0f, 3.7f, 6.5f}) {
        camera->size = zoom;
        for (int step = 0; step < 12; ++step) {
            camera->owner.SetPosition({0.37f * static_cast<float>(step), 0.61f * static_cast<float>(step)});
            RunFrames(3);
            EXPECT_TRUE(AllSeen(green)) << "zoom " << zoom << ", step " << step;
        }
    }
}

TEST_F(BackdropTest, APieceOfGroundDoesNotMixItsEdgesFromAfar) {
    Put<Tones>({}).Show("land");
    camera->size = 60;  // six pixels to a unit
    EXPECT_EQ(Seen({-0.95f, 0}), red);
    EXPECT_EQ(Seen({0.85f, 0}), green);
}

TEST_F(BackdropTest, NoHoleShowsWhereTheCameraJumpsAfterAZoom) {
    PutGround({2000, 60});
    ASSERT_TRUE(AllSeen(green));
    camera->size = 3.7f;
    for (int frame = 0; frame < 30; ++frame) {
        camera->owner.SetPosition({30.0f * static_cast<float>(frame), 0});
        RunFrames(1);
        EXPECT_TRUE(AllSeen(green)) << frame;
    }
}

// The next piece past the edge of the screen is already in the list before it is painted: it must not count as painted.
TEST_F(BackdropTest, NoHoleShowsWhereTheCameraGoesWhileTheZoomChanges) {
    PutGround({2000, 60});
    for (int frame = 0; frame < 160; ++frame) {
        if (frame % 17 == 0) camera->size = frame % 34 == 0 ? 8.5f : 5;
        camera->owner.SetPosition({0.6f * static_cast<float>(frame), 0});
        RunFrames(1);
        EXPECT_TRUE(AllSeen(green)) << frame;
    }
}

TEST_F(BackdropTest, GroundBeyondTheEdgeWaitsForItsPicturesAndHoldsUpNoFrame) {
    std::promise<void> comes;
    const int page = Textures::Add([came = comes.get_future().share()] {
        came.wait_for(std::chrono::seconds(60));
        return Pixels{1, 1, {255, 0, 0, 255}};
    });
    Picture slow = Pictures::Get("plain/red");
    slow.page = page;
    camera->owner.SetPosition({-2, 0});
    const auto pass = [] {
        for (int frame = 0; frame < 30; ++frame) {
            Seen({});
            RunFrames(1);
        }
    };
    RunFrames(1, 10);  // the zoom has settled after the last test
    pass();
    Paint({12, 0}, "plain/green").Show(slow);  // on the first piece beyond the edge
    pass();
    EXPECT_FALSE(Textures::Ready(page));
    comes.set_value();
    camera->owner.SetPosition({12, 0});
    EXPECT_EQ(Seen({12, 0}), red);
}

TEST_F(BackdropTest, DayAndNightTintItWhenItIsShown) {
    auto& ground = Paint({}, "plain/red");
    ground.ShareTint("hour");
    EXPECT_EQ(Seen({}), red);
    Tint::Named("hour") = {0.4f, 0.4f, 1, 1};
    EXPECT_EQ(Seen({}), 0x660000u);
    Tint::Named("hour") = {};
}

TEST_F(BackdropTest, LightIsAddedToTheGroundAndNotToAntsOnIt) {
    Paint({}, "plain/red").owner.SetLocalScale({6, 6});
    auto& light = Put<Sprite>({}, "plain/green");
    light.owner.SetLocalScale({6, 6});
    light.layer = DrawLayer::Light;
    light.adds = true;
    Put<Sprite>({}, "plain/blue").layer = DrawLayer::Units;
    EXPECT_EQ(Seen({1.5f, 0}), red | green);
    EXPECT_EQ(Seen({}), blue);
}

TEST_F(BackdropTest, ShadowsFallToTheLowerRightAndRimsShineAtTheUpperLeft) {
    auto& sprite = Put<Sprite>({}, "plain/red");
    camera->background = Colour::Hex(white);
    sprite.owner.SetTurn(180);
    sprite.shadow = {50, 1};
    EXPECT_LT(Seen({0.6f, -0.7f}) & 255, 128u);
    EXPECT_EQ(Seen({-0.6f, 0.7f}), white);
    const Colour light = Colour::Hex(green);
    sprite.rim = &light;
    EXPECT_EQ(Seen({-0.515f, 0.3f}), green);
    EXPECT_EQ(Seen({}), red);
}

TEST_F(BackdropTest, PlannedThingsGiveWayToAClearingWhereverItMoves) {
    auto& plants = Put<Scatter>({});
    plants.Put(Pictures::Get("plain/red"), {-3, 0});
    plants.Put(Pictures::Get("plain/red"), {3, 0});
    plants.painted = plants.yields = true;
    auto& source = Paint({-3, 0}, "plain/green");
    source.owner.SetLocalScale({0.5f, 0.5f});
    source.owner.Add<Clearing>().reach = 2;
    EXPECT_EQ(Seen({-3.4f, 0}), black);
    EXPECT_EQ(Seen({3.4f, 0}), red);
    source.owner.SetPosition({3, 0});
    EXPECT_EQ(SeenSoon({-3.4f, 0}), red);
    EXPECT_EQ(Seen({3.4f, 0}), black);
}

TEST_F(BackdropTest, AntsUnderABoughCanBeSeen) {
    auto& bough = Put<Scatter>({});
    bough.layer = DrawLayer::Above;
    bough.fades = 1;
    bough.Put(Pictures::Get("plain/red"), {});
    auto& ant = Put<Sprite>({3, 0}, "plain/green");
    ant.layer = DrawLayer::Units;
    Seen({});
    RunFrames(60);
    EXPECT_EQ(Seen({}), red);
    ant.owner.SetPosition({});
    Seen({});
    RunFrames(60);
    EXPECT_EQ(Seen({}), 0x669900u);
}

}  // namespace
