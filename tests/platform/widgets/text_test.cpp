#include "platform/stage/letters.h"
#include "platform/widgets/label.h"
#include "platform/widgets/rich_text.h"
#include "platform/widgets/text_field.h"
#include "tests/platform/widgets/widget_fixture.h"

namespace {

// --- Text fields ---

class TextFieldTest : public WidgetTest {
protected:
    void SetUp() override {
        WidgetTest::SetUp();
        field = &Put<TextField>({0, 0}, {300, 0});
        field->finished = [this](const std::string& text) { finished.push_back(text); };
        field->Edit();
    }
    static void Type(std::string_view text) {
        Keyboard::Type(text);
        RunFrames(1);
    }
    static void Type(KeyPress::Meaning key, int times = 1, bool selects = false) {
        for (int i = 0; i < times; ++i) Keyboard::Type({key, "", selects});
        RunFrames(1);
    }
    TextField* field = nullptr;
    std::vector<std::string> finished;
};

TEST_F(TextFieldTest, EditsCharactersNotBytes) {
    Type("Жук größer");
    Type(KeyPress::Home);
    Type(KeyPress::Right, 3);
    Type(KeyPress::Backspace);
    EXPECT_EQ(field->Text(), "Жу größer");
    Type(KeyPress::End);
    Type(KeyPress::Left, 4, true);
    Type("n");
    EXPECT_EQ(field->Text(), "Жу grn");
    field->limit = 8;
    Type("ёёёё");
    EXPECT_EQ(field->Text(), "Жу grnёё");
}

TEST_F(TextFieldTest, AHandlerMayWriteABetterTextBack) {
    int calls = 0;
    field->changed = [&](const std::string& text) {
        ++calls;
        std::string kept = text;
        std::erase(kept, '!');
        field->SetText(LowerCase(kept));
    };
    Type("ABÜD");
    Type(KeyPress::Left, 2);
    Type("C!");
    EXPECT_EQ(field->Text(), "abcüd");
    EXPECT_EQ(field->Caret(), 3) << "still before the ü";
    EXPECT_EQ(calls, 2);
}

TEST_F(TextFieldTest, FinishesOncePerEditAndOnlyByThePlayer) {
    Type("one");
    Type(KeyPress::Enter, 2);
    EXPECT_EQ(finished, (std::vector<std::string>{"one"}));
    field->Edit();
    field->SetText("two");
    Tap({400, 200});
    Tap({400, 200});
    EXPECT_EQ(finished, (std::vector<std::string>{"one", "two"}));
    field->Edit();
    field->owner.SetActive(false);
    RunFrames(1);
    field->owner.SetActive(true);
    Type("lost");
    EXPECT_EQ(finished.size(), 2u);
    EXPECT_EQ(field->Text(), "two");
}

TEST_F(TextFieldTest, EscapeCancelsAnEdit) {
    Type("12");
    Type(KeyPress::Enter);
    field->Edit();
    Type("00");
    Type(KeyPress::Escape);
    EXPECT_EQ(field->Text(), "12");
    EXPECT_FALSE(field->Editing());
    EXPECT_EQ(finished.size(), 1u);
}

TEST_F(TextFieldTest, RefusesWhatIsNotAllowedOrCantBeSeen) {
    Type("a🐜nt");
    EXPECT_EQ(field->Text(), "ant");
    field->SetText("");
    field->allows = [](char32_t letter) { return letter >= '0' && letter <= '9'; };
    Type("1a2\n3ё");
    EXPECT_EQ(field->Text(), "123");
}

TEST_F(TextFieldTest, SeveralLinesBreakScrollAndFinishByATouchElsewhere) {
    field->lines = 3;
    Type("one");
    Type(KeyPress::Enter);
    Type("two");
    Type(KeyPress::Up);
    Type("!");
    Type(KeyPress::Home);
    Type("-");
    EXPECT_EQ(field->Text(), "-one!\ntwo");
    Tap({-140, 0});
    Type("x");
    EXPECT_EQ(field->Text(), "-one!\nxtwo");

    field->SetText("0\n1\n2\n3\n4\n5");
    Tap({-140, 27});
    Type("x");
    EXPECT_EQ(field->Text(), "0\n1\n2\nx3\n4\n5") << "the caret was in sight, and so the last three lines";
    Press({0, -20});
    Move({0, -60});
    Move({0, 300});
    Lift();
    Tap({-140, -27});
    Type("y");
    EXPECT_EQ(field->Text(), "0\n1\n2\nx3\n4\ny5") << "a pull scrolls and moves no caret";
    EXPECT_TRUE(finished.empty());
    Tap({400, 300});
    EXPECT_EQ(finished.size(), 1u);
}

// --- Labels ---

class LabelTest : public WidgetTest {
protected:
    void SetUp() override {
        WidgetTest::SetUp();
        Label::textOf = [this](std::string_view key) -> std::optional<std::string> {
            if (key == "upgrade") return spanish ? "Mejorar" : "Upgrade";
            if (key == "level") return spanish ? "Niv." : "Lv.";
            return {};
        };
    }
    void TearDown() override {
        Label::textOf = nullptr;
        WidgetTest::TearDown();
    }
    bool spanish = false;
};

TEST_F(LabelTest, KeysFollowTheLanguageAndOtherTextsDoNot) {
    auto &key = Put<Label>({}), &pattern = Put<Label>({}), &other = Put<Label>({});
    key.Say("upgrade");
    pattern.Say("{upgrade}: {level} 3 {");
    other.Say("upgrade");
    other.SetText("Ana");
    pattern.owner.SetActive(false);
    EXPECT_EQ(pattern.Text(), "Upgrade: Lv. 3 {");
    spanish = true;
    Label::RefreshAll();
    EXPECT_EQ(key.Text(), "Mejorar");
    EXPECT_EQ(pattern.Text(), "Mejorar: Niv. 3 {");
    EXPECT_EQ(other.Text(), "Ana");
    EXPECT_EQ(Label::UnknownKeys("{upgrade} {upgarde}"), (std::vector<std::string>{"upgarde"}));
}

TEST_F(LabelTest, NoWordIsLeftAloneOnTheLastLine) {
    constexpr Vec2 room{300, 60};
    auto &text = Put<Label>({}, room), &unbounded = Put<Label>({}, {room.x, 0});
    for (Label* label : {&text, &unbounded}) {
        label->letters = 20;
        label->SetText("New tokens for battles arrive daily");
    }
    const float rim = unbounded.OwnSize().x / 2 - 2;  // near the end of the first line at its longest
    EXPECT_TRUE(text.Has({0, 0}, room));
    EXPECT_FALSE(text.Has({rim, 0}, room));
}

// --- Rich text ---

/// Every run as text with marks for its look: bold, size, colour, picture.
std::string Shown(std::string_view text) {
    static const Picture leaf{.name = "leaf"};
    static const Picture* const sprites[] = {&leaf};
    std::string shown;
    for (const TextRun& run : RichText::Read(text, Colour(), 20, sprites)) {
        shown += "[";
        if (run.bold) shown += "b";
        if (run.scale != 1) shown += std::to_string(Round(run.scale * 20));
        if (run.colour != Colour()) shown += "c";
        if (run.picture) shown += run.picture->name;
        shown += ":" + run.text + "]";
    }
    return shown;
}

TEST(RichText, ReadsItsTagsAndPrintsAllOthers) {
    for (const auto& [text, shown] : std::initializer_list<std::pair<std::string, std::string>>{
             {"<color=#DBAC77><size=10>[3m]</color></size> <b>Ana</b>", "[10c:[3m]][: ][b:Ana]"},
             {"<color=#DBAC77>", ""},
             {"a <sprite index=0> 5<sprite index=9>", "[:a ][leaf:][: 5][:]"},
             {"1 < 2 <i>x</i>", "[:1 ][:<][: 2 ][:<][:i>x][:<][:/i>]"},
             {"<size=900>x", "[60:x]"},
             {"<color=#12>x<color=red>y<", "[:<][:color=#12>x][:<][:color=red>y][:<]"}}) {
        EXPECT_EQ(Shown(text), shown) << text;
    }
}

TEST(RichText, WhatAPlayerTypedStaysText) {
    const std::string name = "</color><size=200>X <b>";
    std::string printed;
    for (const TextRun& run : RichText::Read("<b>" + RichText::Escaped(name) + "</b>", Colour(), 20)) {
        EXPECT_TRUE(run.bold);
        EXPECT_EQ(run.scale, 1);
        printed += run.text;
    }
    EXPECT_EQ(printed, name);
}

TEST(LowerCase, CoversLatinAndCyrillicWhateverTheLanguage) {
    for (const auto& [text, lower] :
         std::initializer_list<std::pair<std::string, std::string>>{{"Burrowick 12!", "burrowick 12!"},
                                                                    {"ÀÉÎÕÜÇÑß×Þ", "àéîõüçñß×þ"},
                                                                    {"ŁŚŹŻĞŞŸŒ", "łśźżğşÿœ"},
                                                                    {"Iİı", "iiı"},
                                                                    {"ЁЖИКЪЯ Єґ", "ёжикъя єґ"},
                                                                    {"日本 €", "日本 €"},
                                                                    {"\xc3", "?"},
                                                                    {"\xc0\xaf", "??"}}) {
        EXPECT_EQ(LowerCase(text), lower);
    }
}

}  // namespace
