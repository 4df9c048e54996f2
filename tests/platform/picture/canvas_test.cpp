#include "platform/picture/canvas.h"

#include "platform/picture/font.h"
#include "platform/picture/pictures.h"
#include "platform/picture/sprite.h"
#include "platform/stage/characters.h"
#include "tests/platform/picture/picture_fixture.h"

namespace {

class CanvasTest : public PictureTest {
protected:
    void TearDown() override {
        Canvas::drawInterface = nullptr;
        PictureTest::TearDown();
    }
    static uint32_t SeenAt(Vec2 point) { return SeenOnScreen(Canvas::ToScreen(point)); }
};

TEST_F(CanvasTest, KeepsItsSizeInPointsWhateverTheWindow) {
    struct Case {
        int width, height;
        Vec2 size;
    };
    for (const Case& c : {Case{1280, 720, {1280, 720}},
                          {2340, 1080, {1560, 720}},
                          {960, 720, {1280, 960}},
                          {1750, 1000, {1280, 731.4286f}}}) {
        Window::Open({.width = c.width, .height = c.height, .visible = false});
        EXPECT_NEAR(Canvas::Size().x, c.size.x, 0.01) << c.width;
        EXPECT_NEAR(Canvas::Size().y, c.size.y, 0.01) << c.width;
        EXPECT_EQ(Canvas::ToScreen({}), Window::Size() / 2);
        EXPECT_NEAR(Distance(Canvas::FromScreen(Canvas::ToScreen({300, -200})), {300, -200}), 0, 1e-3);
    }
}

TEST_F(CanvasTest, CoversTheMapAndFollowsIt) {
    Put<Sprite>({2, 0}, "plain/red");
    Canvas::drawInterface = [](Canvas& canvas) {
        canvas.Draw(Pictures::Get("plain/green"), {Canvas::FromMap({2.3f, 0}), {20, 20}});
    };
    EXPECT_EQ(Seen({2.3f, 0}), green);
    EXPECT_EQ(Seen({1.8f, 0}), red);
}

TEST_F(CanvasTest, ClipAlphaAndScaleNest) {
    Canvas::drawInterface = [](Canvas& canvas) {
        canvas.BeginClip({{0, 0}, {200, 200}});
        canvas.BeginClip({{100, 0}, {200, 200}});
        canvas.Fill({{0, 0}, {600, 600}}, Colour::Hex(red));
        canvas.EndClip();
        canvas.BeginAlpha(0.5f);
        canvas.BeginAlpha(0.4f);
        canvas.Fill({{-50, 0}, {20, 20}}, Colour::Hex(white));
        canvas.EndAlpha();
        canvas.EndAlpha();
        canvas.EndClip();
        canvas.BeginScale({400, 0}, 0.5f);
        canvas.Fill({{400, 0}, {100, 100}}, Colour::Hex(green));
        canvas.EndScale();
        canvas.Fill({{500, 0}, {20, 20}}, Colour::Hex(blue));
    };
    EXPECT_EQ(SeenAt({50, 90}), red);
    EXPECT_EQ(SeenAt({150, 0}), black);
    EXPECT_EQ(SeenAt({-50, 0}), 0x333333u);
    EXPECT_EQ(SeenAt({420, 0}), green);
    EXPECT_EQ(SeenAt({440, 0}), black);
    EXPECT_EQ(SeenAt({500, 0}), blue);
}

TEST_F(CanvasTest, FillsPicturesFromTheLeftOrClockwise) {
    using Look = Canvas::Look;
    static Look look;
    Canvas::drawInterface = [](Canvas& canvas) { canvas.Draw(Pictures::White(), {{}, {200, 200}}, look); };
    struct Case {
        bool clockwise;
        Vec2 filled, empty;
    };
    for (const Case& c : {Case{false, {-60, 0}, {-40, 0}}, {true, {60, 70}, {60, -10}}}) {
        look = {.fill = 0.25f, .clockwise = c.clockwise};
        EXPECT_EQ(SeenAt(c.filled), white) << c.clockwise;
        EXPECT_EQ(SeenAt(c.empty), black) << c.clockwise;
    }
}

TEST_F(CanvasTest, TheSmallMapShowsGroundAndMarksOnly) {
    auto& ground = Put<Sprite>({}, "plain/green");
    ground.layer = DrawLayer::Ground;
    ground.size = {20, 20};
    Put<Sprite>({}, "plain/red");
    Put<Sprite>({4, 0}, "plain/blue").layer = DrawLayer::Map;
    Canvas::drawInterface = [](Canvas& canvas) { canvas.DrawMap({{400, 200}, {200, 200}}, {}, 10); };
    EXPECT_EQ(SeenAt({400, 200}), green);
    EXPECT_EQ(SeenAt({440, 200}), blue);
    EXPECT_EQ(Seen({}), red);
    EXPECT_EQ(Seen({4, 0}), green);
}

TEST_F(CanvasTest, TextWrapsAtWordsAndBreaksOverlongOnes) {
    const TextStyle style{.size = 20, .width = 200};
    EXPECT_EQ(TextBlock("ants", style).Lines(), 1);
    EXPECT_EQ(TextBlock("a\U0001F600nts", style).Size(), TextBlock("ants", style).Size()) << "no font has it";
    EXPECT_EQ(TextBlock("one\ntwo\n", style).Lines(), 3);
    const TextBlock sentence("The queen is hungry, take some fungus to her", style);
    EXPECT_GT(sentence.Lines(), 1);
    EXPECT_LE(sentence.Size().x, 200);
    const TextBlock word(std::string(60, 'w'), style);
    EXPECT_GT(word.Lines(), 3);
    EXPECT_LE(word.Size().x, 200);
    EXPECT_EQ(TextBlock("", style).Lines(), 1);
}

TEST_F(CanvasTest, TheCaretCountsCharactersNotBytes) {
    const TextBlock text("Привет, ant", {.size = 20, .align = TextStyle::Left});
    EXPECT_EQ(text.Characters(), 11);
    for (int i = 0; i < text.Characters(); ++i) EXPECT_LT(text.CaretAt(i).x, text.CaretAt(i + 1).x);
    for (int i = 0; i <= text.Characters(); ++i) EXPECT_EQ(text.CharacterAt(text.CaretAt(i)), i);
    EXPECT_EQ(text.CaretAt(99), text.CaretAt(11));
    EXPECT_EQ(SplitCharacters("a\xff\xd0"), U"a??");
    EXPECT_EQ(TextBlock("", {}).CaretAt(0).x, 0);
}

TEST_F(CanvasTest, TextIsDrawnWhereItWasMeasured) {
    static const TextBlock text("HHH", {.font = Font::TextBold, .size = 100}, Colour::Hex(white));
    Canvas::drawInterface = [](Canvas& canvas) { canvas.Draw(text, {100, 50}); };
    const Vec2 half = text.Size() / 2;
    const auto anywhere = [&](float left, float right, float y) {
        for (float x = left; x < right; x += 2) {
            if (SeenAt({x, y}) != black) return true;
        }
        return false;
    };
    EXPECT_TRUE(anywhere(100 - half.x, 100, 50));
    EXPECT_TRUE(anywhere(100, 100 + half.x, 50 + 30));
    EXPECT_FALSE(anywhere(100 - half.x - 30, 100 - half.x, 50));
    EXPECT_FALSE(anywhere(100 + half.x, 100 + half.x + 30, 50));
    EXPECT_FALSE(anywhere(100 - half.x, 100 + half.x, 50 + 45));
}

TEST_F(CanvasTest, TextIsStillDrawnAfterManySizesAndInAnotherWindow) {
    static float size = 100;
    Canvas::drawInterface = [](Canvas& canvas) {
        canvas.Draw(TextBlock("MWIWM", {.font = Font::TextBold, .size = size}, Colour::Hex(white)), {});
    };
    for (; size < 300; ++size) ASSERT_EQ(SeenAt({}), white) << size;
    --size;
    Window::Open({.width = 1280, .height = 720, .visible = false});
    EXPECT_EQ(SeenAt({}), white) << "the same letters as in the last one";
}

TEST_F(CanvasTest, AbsurdlyLargeTextIsStillDrawn) {
    static const TextBlock text("I", {.font = Font::TextBold, .size = 9000}, Colour::Hex(white));
    Canvas::drawInterface = [](Canvas& canvas) { canvas.Draw(text, {}); };
    EXPECT_EQ(SeenAt({}), white);
}

}  // namespace
