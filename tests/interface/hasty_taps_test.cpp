#include <bit>
#include <set>

#include "economy/goods_panel.h"
#include "interface/alerts.h"
#include "interface/game_window.h"
#include "interface/question.h"
#include "platform/adverts/adverts.h"
#include "platform/picture/canvas.h"
#include "platform/widgets/button.h"
#include "state/chambers.h"
#include "state/stocks.h"
#include "tests/interface/signed_in_fixture.h"

namespace {

/// A rich player who taps without looking.
class HastyTapsTest : public SignedInTest {
protected:
    using Amounts = std::array<int, sizeof(StockState) / sizeof(int)>;

    void SetUp() override {
        SignedInTest::SetUp();
        Services::FollowGameClock(1'700'000'000'000);  // so that slow answers come in time, however fast the test runs
        for (int chamber = 0; chamber < 10; ++chamber) Puntos.chambers[chamber].level = 10;
        Adverts::manner = Adverts::Manner::LoadsNone;  // one would cover everything
        Amounts rich;
        rich.fill(100'000);
        Puntos.stock = std::bit_cast<StockState>(rich);
    }
    void TearDown() override {
        Adverts::manner = Adverts::Manner::Works;
        Services::SetLag(0);
        SignedInTest::TearDown();
    }

    static auto Owned() { return std::bit_cast<Amounts>(Puntos.stock); }

    /// The panel that asks before it sells; null if none is open.
    static GameWindow* Asking() {
        for (Object* object : Stage::InScene()) {
            if (object->Get<Question>() || object->Get<GoodsPanel>()) return object->Get<GameWindow>();
        }
        return nullptr;
    }
    /// A button in the window that can be pressed and wasn't tried yet.
    static std::string Next(Object& window, const std::set<std::string>& tried) {
        for (Object* object : window.Everything()) {
            const std::string path = object->Path();
            if (!object->InScene() || !object->Get<Button>() || object->Name() == "close" || tried.contains(path)) {
                continue;
            }
            if (Interface::PressPath(path).obstacle.empty()) return path;
        }
        return "";
    }
    static void DoubleClick(const std::string& path, double apart, double lag) {
        Services::SetLag(lag);
        const Vec2 place = Aim(path);
        const Amounts before = Owned();
        Tap(place);
        Run(apart - 0.05);
        Tap(place);
        Run(lag + 0.3);
        EXPECT_EQ(Owned(), before) << path;
        EXPECT_TRUE(Asking()) << path;
        Services::SetLag(0);
        if (Asking()) Asking()->Close();
        Run(0.1);
    }
};

// Finds what is sold by pressing all buttons of a window, and then all that appear after any of them.
TEST_F(HastyTapsTest, ADoubleClickOnlyOpensTheQuestionWhateverIsSold) {
    for (const auto& [panel, least] :
         {std::pair{"gempanel", 6}, {"shoppanel", 16}, {"armypanel", 1}, {"seedspanel", 5}}) {
        auto& window = Interface::Find(panel)->Need<GameWindow>("");
        int sold = 0;
        std::set<std::string> tried;
        std::vector<std::vector<std::string>> ways{{}};  // buttons that may lead to others
        for (size_t i = 0; i < ways.size(); ++i) {
            const std::vector<std::string> way = ways[i];
            const auto enter = [&] {
                GameWindow::CloseAll();
                window.Open();
                Run(0.3);  // it pops open
                for (const std::string& button : way) Tap(Aim(button));
            };
            enter();
            for (std::string path; !(path = Next(window.owner, tried)).empty(); tried.insert(path)) {
                Tap(Aim(path));
                if (Asking()) {
                    Asking()->Close();
                    Run(0.1);
                    DoubleClick(path, 0.1, 0);
                    DoubleClick(path, 0.35, 0.5);
                    ++sold;
                } else {
                    ways.push_back(way);
                    ways.back().push_back(path);
                    enter();
                }
            }
        }
        EXPECT_GE(sold, least) << panel;
    }
}

TEST_F(HastyTapsTest, TapsOnTheMapAnswerNothingThatOpensByItself) {
    for (const auto& [panel, answer] : {std::pair{"entrydungpanel", "resbt"}, {"insectwindow", "kill"}}) {
        Object& window = *Interface::Find(panel);
        auto& button = window.Need<Button>(answer);
        int answers = 0;
        button.pressed = [&] { ++answers; };
        const Vec2 place = Canvas::ToScreen(button.Place().middle);
        for (const bool before : {true, false}) {  // did the player tap the same place before it opened?
            for (int tap = 0; tap < 6; ++tap) {
                if (tap == 3) window.SetActive(true);
                if (before || tap == 3) Tap(place);
                Run(0.3);
            }
            EXPECT_EQ(answers, 0) << answer;
            Run(0.5);
            Tap(place);
            EXPECT_EQ(std::exchange(answers, 0), 1) << answer;
            window.SetActive(false);
            Run(1);
        }
    }
}

TEST_F(HastyTapsTest, ADoubleClickOnOkLeavesTheNextMessageToBeRead) {
    for (const char* text : {"one", "two"}) Alerts::ShowAlertWindow(Alerts::Guidance, text, "icon/leaf");
    Run(1);
    const Vec2 ok = Aim("window/ok");
    for (int tap = 0; tap < 2; ++tap) Tap(ok);
    Run(0.5);
    EXPECT_TRUE(Sees("window/ok"));
}

}  // namespace
