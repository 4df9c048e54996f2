#include <fstream>

#include "platform/picture/ground.h"
#include "platform/picture/line.h"
#include "platform/picture/particles.h"
#include "platform/picture/sprite.h"
#include "platform/picture/textures.h"
#include "platform/picture/trail.h"
#include "platform/stage/layout.h"
#include "tests/platform/picture/picture_fixture.h"

namespace {

TEST_F(PictureTest, CameraTurnsPlacesIntoPixelsAndBack) {
    camera->owner.SetPosition({50, 36});
    EXPECT_EQ(camera->ToScreen({50, 36}), (Vec2{640, 360}));
    EXPECT_NEAR(camera->ToScreen({51, 37}).x, 640 + 72, 0.01);
    EXPECT_NEAR(camera->ToScreen({51, 37}).y, 360 + 72, 0.01);
    EXPECT_EQ(camera->ToViewport({50, 31}), (Vec2{0.5f, 0}));
    EXPECT_NEAR(Distance(camera->FromScreen(camera->ToScreen({47, 33})), {47, 33}), 0, 1e-4);
    EXPECT_EQ(Window::FromPointer(0, 0), (Vec2{0, 720}));
}

TEST_F(PictureTest, LayerThenOrderThenAgeDecideWhatIsOnTop) {
    auto& older = Put<Sprite>({}, "plain/red");
    auto& younger = Put<Sprite>({}, "plain/green");
    EXPECT_EQ(Seen({}), green);
    older.order = 1;
    EXPECT_EQ(Seen({}), red);
    younger.layer = DrawLayer::Units;
    EXPECT_EQ(Seen({}), green);
    younger.layer = DrawLayer::Map;
    EXPECT_EQ(Seen({}), red);
    older.owner.SetActive(false);
    EXPECT_EQ(Seen({}), black);
}

TEST_F(PictureTest, SpritesTurnMirrorScaleAndFollowTheirParent) {
    auto& sprite = Put<Sprite>({3, 1}, "plain/halves");
    EXPECT_EQ(Seen({2.5f, 1}), red);
    EXPECT_EQ(Seen({3.5f, 1}), green);
    sprite.flipX = true;
    EXPECT_EQ(Seen({2.5f, 1}), green);
    sprite.flipX = false;
    sprite.owner.SetTurn(90);  // counter-clockwise: what was right is up
    EXPECT_EQ(Seen({3, 1.5f}), green);
    EXPECT_EQ(Seen({3, 0.5f}), red);

    Object& parent = Stage::Add("parent");
    parent.SetPosition({3, 1});
    sprite.owner.Attach(&parent);
    parent.SetPosition({-4, -2});
    parent.SetLocalScale({2, 2});
    EXPECT_EQ(Seen({-4, -0.3f}), green);
    EXPECT_EQ(Seen({3, 1.5f}), black);
}

TEST_F(PictureTest, ABlowTurnsItWhiteButManyDontHideIt) {
    auto& sprite = Put<Sprite>({}, "plain/red");
    int pale = 0;
    for (int frame = 0; frame < 60; ++frame) {
        sprite.Recoil({});
        pale += Seen({}) == white;
        RunFrames(1);
    }
    EXPECT_GT(pale, 2);
    EXPECT_LT(pale, 15);
}

TEST_F(PictureTest, StretchedPicturesKeepTheirBorders) {
    auto& sprite = Put<Sprite>({}, "plain/framed");
    sprite.size = {8, 4};
    EXPECT_EQ(Seen({-3.3f, 0}), red);
    EXPECT_EQ(Seen({-2.7f, 0}), green);
    EXPECT_EQ(Seen({2.6f, 0.6f}), green);
    EXPECT_EQ(Seen({0, 1.3f}), red);
}

TEST_F(PictureTest, FineStripesDrawnSmallAreMixedAndLargeOnesStaySharp) {
    Picture stripes = Pictures::Get("plain/red");
    stripes.page = Textures::Add([] {
        Pixels image{64, 64, std::vector<uint8_t>(64 * 64 * 4, 255)};
        for (size_t i = 0; i < image.bytes.size(); i += 8) image.bytes[i] = image.bytes[i + 1] = image.bytes[i + 2] = 0;
        return image;
    });
    stripes.low = {0, 1}, stripes.high = {1, 0};
    auto& sprite = Put<Sprite>({});
    sprite.Show(stripes);
    const auto contrast = [&](float size) {
        sprite.size = {size, size};
        uint32_t least = 255, most = 0;
        for (float x = -8; x < 8; ++x) {
            const uint32_t seen = SeenOnScreen(Camera::The()->ToScreen({}) + Vec2{x, 0}) & 255;
            least = std::min(least, seen), most = std::max(most, seen);
        }
        return most - least;
    };
    EXPECT_LT(contrast(0.35f), 10u);
    EXPECT_GT(contrast(4), 200u);
}

TEST_F(PictureTest, ASharedTintRecoloursAllItsUsers) {
    auto& one = Put<Sprite>({-2, 0}, "plain/red");
    auto& other = Put<Sprite>({2, 0}, "plain/green");
    one.ShareTint("night");
    other.ShareTint("night");
    other.alpha = 0.5f;
    Tint::Named("night") = {0.2f, 0.4f, 1, 1};
    EXPECT_EQ(Seen({-2, 0}), 0x330000u);
    EXPECT_EQ(Seen({2, 0}), 0x003300u);
    Tint::Named("night") = {};
    EXPECT_EQ(Seen({-2, 0}), red);
}

TEST_F(PictureTest, TrailsJoinWithoutAnEdgeBetweenThem) {
    auto& along = Put<Trail>({});
    along.Lay("sand", {{-5, 0}, {5, 0}}, 2);
    auto& across = Put<Trail>({});
    across.Lay("sand", {{0, 0}, {0, 4}}, 2);
    EXPECT_EQ(Seen({0.3f, 0.8f}), green);  // the second one's floor over the first one's edge
    EXPECT_EQ(Seen({0.8f, 0.3f}), green);  // and the first one's floor over the second one's edge
    EXPECT_EQ(Seen({0.8f, 2}), red);
    EXPECT_EQ(Seen({-5.5f, 0}), green);  // round ends
    EXPECT_EQ(Seen({-5.9f, 0.9f}), black);
}

TEST_F(PictureTest, LinesFollowObjectsAndSurviveTheirEnd) {
    Object &from = Stage::Add("from"), &to = Stage::Add("to");
    from.SetPosition({-2, 0});
    to.SetPosition({2, 0});
    Put<Line>({}).Between({from, to});
    EXPECT_EQ(Seen({}), white);
    to.SetPosition({-2, 4});
    EXPECT_EQ(Seen({}), black);
    EXPECT_EQ(Seen({-2, 2}), white);
    to.Destroy();
    RunFrames(2);
    EXPECT_EQ(Seen({-2, 2}), black);
}

TEST_F(PictureTest, ScatteredThingsSpreadEvenlyAndKeepOff) {
    auto& scatter = Put<Scatter>({});
    scatter.Strew(
        {.pictures = {&Pictures::Get("plain/red")}, .amount = 400, .size = {40, 20}, .keepOff = {{5, 5}}, .clear = 3});
    std::map<std::pair<int, int>, int> inSquare;
    for (const Vec2 place : scatter.Places()) {
        EXPECT_GE(Distance(place, {5, 5}), 3);
        ++inSquare[{static_cast<int>(std::floor(place.x / 5)), static_cast<int>(std::floor(place.y / 5))}];
    }
    // 12.5 to a square on average; the cleared ones hold less.
    for (const auto& [square, amount] : inSquare) {
        EXPECT_LE(amount, 20);
        EXPECT_GE(amount, square.first < 0 ? 6 : 0);
    }
    EXPECT_EQ(inSquare.size(), 32u);
}

TEST_F(PictureTest, ABurstOfParticlesEndsAndHidesItsObject) {
    Particles::Teach({{.name = "burst", .picture = "plain/red", .atOnce = 20, .life = {0.2f, 0.4f}}});
    auto& particles = Put<Particles>({}, "burst");
    particles.hidesWhenOver = true;
    particles.owner.SetActive(false);
    particles.owner.SetActive(true);
    EXPECT_EQ(Seen({}), red);
    RunFrames(30);
    EXPECT_FALSE(particles.owner.Active());
    particles.owner.SetActive(true);
    EXPECT_EQ(Seen({}), red);
}

TEST_F(PictureTest, ASceneListsAllPicturesThatItLacks) {
    Stage::TeachScene("broken", [] {
        Put<Sprite>({}, "plain/purple");
        Put<Sprite>({}, "plain/red");
        Put<Sprite>({}, "nothing");
    });
    Stage::OpenScene("broken");
    try {
        RunFrames(1);
        FAIL() << "The scene opened.";
    } catch (const std::exception& error) {
        const std::string text = error.what();
        EXPECT_NE(text.find("plain/purple"), text.npos);
        EXPECT_NE(text.find("nothing"), text.npos);
        EXPECT_EQ(text.find("plain/red"), text.npos);
    }
}

TEST_F(PictureTest, ReceivedPicturesAreCheckedBeforeTheyAreShown) {
    std::ifstream file(Pictures::folder + "/atlas-0.png", std::ios::binary);
    const std::string png{std::istreambuf_iterator<char>(file), {}};
    EXPECT_EQ(Pictures::Decode("face", png, 200), nullptr);  // it is 256 wide
    EXPECT_EQ(Pictures::Decode("face", png.substr(0, 60)), nullptr);
    EXPECT_EQ(Pictures::Decode("face", ""), nullptr);
    const Picture* face = Pictures::Decode("face", png);
    ASSERT_NE(face, nullptr);
    EXPECT_EQ(face->pixels, (Vec2{256, 128}));
    EXPECT_EQ(Pictures::Decode("face", png), face);
}

TEST_F(PictureTest, LayoutsPlacePictures) {
    const auto folder = std::exchange(Layout::folder, Pictures::folder);
    std::ofstream(Layout::folder + "/meadow.xml") << R"(<layout>
        <tiles picture="plain/ground" size="30 20"/>
        <object name="stone" at="2 0" picture="plain/red" order="units 3" tint="#ffffff80" flip="yes"/>
        <object name="ant" at="-2 0" animation="ant"/>
    </layout>)";
    Layout::Load("meadow");
    Layout::folder = folder;
    const auto* stone = Stage::Find("stone")->Get<Sprite>();
    EXPECT_EQ(stone->layer, DrawLayer::Units);
    EXPECT_EQ(stone->order, 3);
    EXPECT_TRUE(stone->flipX);
    EXPECT_EQ(Seen({2, 0}), 0x807f00u);
    EXPECT_EQ(Seen({-2, 0}), red);
    EXPECT_EQ(Seen({7, 4}), green);
}

}  // namespace
