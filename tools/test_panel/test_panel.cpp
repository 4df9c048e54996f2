/*
 * Connects the rows of a developers' scene with the operations of TestScript. Pressing a row's
 * button reads its fields through Fields, which turns the typed text into checked values; Answer
 * then writes the result, or the message of the exception, into the row's label. Operations that
 * answer at once come from a table here. Time queries come from TestScript's own table and run as
 * a routine that looks at a future once per frame, so the game isn't held up.
 */
#include "tools/test_panel/test_panel.h"

#include <charconv>
#include <cmath>

#include <spdlog/fmt/fmt.h>
#include <spdlog/fmt/ranges.h>

#include "clans/banner.h"
#include "platform/stage/layout.h"
#include "platform/stage/stage.h"
#include "platform/widgets/button.h"
#include "platform/widgets/label.h"
#include "platform/widgets/text_field.h"
#include "platform/widgets/toggle.h"

static const Behaviour known("TestPanel", Behaviour::Adds<TestPanel>);

namespace {

/// Reads what has been typed into a row. Throws an error that tells the developer what is wrong with a value.
class Fields {
public:
    explicit Fields(const Object& row) : row(row) {}

    std::string Text(std::string_view name) const {
        const std::string& text = row.Need<TextField>(name).Text();
        if (text.empty()) throw Wrong(name, "is empty");
        return text;
    }
    // from_chars also reads "inf" and "nan", which would pass as numbers without this check.
    float Number(std::string_view name) const {
        const auto number = Read<float>(name);
        if (!std::isfinite(number)) throw Wrong(name, "is no number");
        return number;
    }
    float Above0(std::string_view name) const {
        const float number = Number(name);
        if (number <= 0) throw Wrong(name, "is not above 0");
        return number;
    }
    int Whole(std::string_view name) const { return Read<int>(name); }
    // Hexadecimal without a prefix: "12ab" is read, but "0x12ab" stops at the x and is refused.
    uint64_t Bytes(std::string_view name) const { return Read<uint64_t>(name, 16); }
    Colour Tint(std::string_view name) const {
        const auto colour = ClanBanner::ReadColour(Text(name));
        if (!colour) throw Wrong(name, "is no colour such as ffc857");
        return *colour;
    }
    bool On(std::string_view name) const { return row.Need<Toggle>(name).On(); }

private:
    static std::runtime_error Wrong(std::string_view name, std::string_view how) {
        return std::runtime_error(fmt::format("{} {}", name, how));
    }
    // Takes the whole text or nothing: "12a", " 12" and "+12" throw, as does a number out of T's
    // range. `base` stays empty for floats, whose from_chars has no such parameter.
    template <class T, class... Base>
    T Read(std::string_view name, Base... base) const {
        const std::string text = Text(name);
        T number{};
        const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number, base...);
        if (error != std::errc() || end != text.data() + text.size()) throw Wrong(name, "is no such number");
        return number;
    }

    // Not a copy, so the row has to outlive this object.
    const Object& row;
};

struct Operation {
    const char* name;
    std::string (*run)(const Fields& in);
};

// Each name is also that of a row, which Created looks up. Lambdas without captures turn into
// plain function pointers, so the table can be constexpr.
constexpr Operation operations[] = {
    {"CheckElo",
     [](const Fields& in) {
         const auto lines = TestScript::CheckElo(in.Whole("eelo"), in.Whole("pelo"), in.Whole("escore"),
                                                 in.Whole("pscore"), in.Number("porc"), in.On("old"));
         return fmt::format("{}", fmt::join(lines, ", "));
     }},
    {"GetSpeed",
     [](const Fields& in) { return fmt::format("{:g}", TestScript::GetSpeed(in.Number("num"), in.Number("por"))); }},
    {"SwapEndianness",
     [](const Fields& in) { return fmt::format("{:08x}", TestScript::SwapEndianness(in.Bytes("x"))); }},
    {"ShowNoti",
     [](const Fields& in) {
         const int seconds = in.Whole("seconds");
         TestScript::ShowNoti(in.Text("title"), in.Text("texto"), seconds, in.Whole("id"));
         return fmt::format("comes in {} s", seconds);
     }},
    {"CancelNoti",
     [](const Fields& in) {
         TestScript::CancelNoti(in.Whole("id"));
         return std::string("will not come");
     }},
    {"LerpColor",
     [](const Fields& in) {
         TestScript& script = *TestScript::The();
         // A bad value throws before StopRoutines is reached, so it doesn't stop a blend that is
         // still running.
         script.duration = in.Above0("duration");
         script.smoothness = in.Above0("smoothness");
         script.dawn = in.Tint("dawn");
         script.night = in.Tint("night");
         script.StopRoutines();
         script.Start(script.LerpColor());
         // LerpColor makes two blends in a row, so a duration of 15 gives "30 s". The text appears
         // when they start, not when they end.
         return fmt::format("{:g} s", 2 * script.duration);
     }},
};

}  // namespace

void TestPanel::Open() {
    // This layout isn't among the game's own, since players don't get it.
    Stage::TeachScene(scene, [] { Layout::Load("../../test_panel/TestPanel"); });
    Stage::OpenScene(scene);
}

void TestPanel::Created() {
    for (const Operation& operation : operations) {
        // The table is static, so the button can keep a reference to its entry. The fields are
        // read inside Answer, at the time of the press, so that a wrong value becomes a message in
        // the row.
        owner.Need(operation.name).Need<Button>("run").pressed = [&operation, this] {
            Answer(operation.name, [&] { return operation.run(Fields(owner.Need(operation.name))); });
        };
    }
    for (const TestScript::TimeQuery& query : TestScript::TimeQueries()) {
        owner.Need(query.name).Need<Button>("run").pressed = [&query, this] { Start(AskTime(query)); };
    }
}

// Takes `query` by value, because the routine goes on after its caller has returned.
Routine TestPanel::AskTime(TestScript::TimeQuery query) {
    TestScript::NetworkTime time;
    // The "" clears the previous answer while the query runs. If the address is empty, its error
    // stays in the row, `time` remains invalid, and the routine ends below.
    Answer(query.name, [&] {
        time = query.ask(Fields(owner.Need("servers")).Text(query.server), query.seconds);
        return "";
    });
    if (!time.valid()) co_return;
    Button& button = owner.Need(query.name).Need<Button>("run");
    const std::string wait = button.BeginWait();
    while (time.wait_for(std::chrono::seconds(0)) != std::future_status::ready) co_await NextFrame();
    // Comes before get(), which rethrows the error of a failed query, so the wait ends in that
    // case too.
    button.EndWait(wait);
    Answer(query.name, [&] { return fmt::format("{} ms", time.get()); });
}

void TestPanel::Answer(std::string_view row, const std::function<std::string()>& operation) const {
    constexpr Colour ink = Colour::Hex(0x3d291b), alarm = Colour::Hex(0xc0391b);
    auto& answer = owner.Need(row).Need<Label>("answer");
    try {
        answer.SetText(operation());
        // Needed because an earlier error may have left the label in `alarm`.
        answer.colour = ink;
    } catch (const std::exception& error) {
        answer.SetText(error.what());
        answer.colour = alarm;
    }
}
