#pragma once

#include "platform/input/touch.h"
#include "platform/services/outside_clock.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/widgets/toggle.h"
#include "state/quests.h"
#include "tests/startup/loading_fixture.h"

/// AntA's home map as the game opens it, with a saved colony. The guide keeps quiet.
class SignedInTest : public LoadingTest {
protected:
    void SetUp() override {
        StartGame();
        Stage::TeachScene("Scene01", [] { Layout::Load("scenes/Scene01"); });
        SignInAndLoad();
        ChooseName("AntA");
        ASSERT_TRUE(Until([] { return Stage::Scene() == "Scene01" && !Sees("loadingpanel"); }));
        Puntos.quests.tutorialcompleted = 1;
        SaveData::InitialWrite();
        Run(1);
        if (Sees("guide/skip")) Press("guide/skip");
    }
    void TearDown() override {
        Clock::scale = 1;
        Services::SetLag(0);
    }

    /// What the toast says to a press, once the one before has faded.
    static std::string Told(const char* button) {
        Until([] { return !Sees("toast"); });
        Press(button);
        Run(0.5);
        return Reads("toast/text");
    }
    /// The connection becomes slow, and the game has noticed.
    static void SlowDown(double seconds) {
        // So that slow answers come in time, however fast the test runs.
        Services::FollowGameClock(OutsideClock::Now());
        Services::SetLag(seconds);
        Run(4 * seconds);
    }
    /// Where on the screen a finger can press something, once it is heard there.
    static Vec2 Aim(const std::string& path) {
        Until([&] { return Interface::Hears(Interface::PressPath(path).screen); }, 2);
        return Interface::PressPath(path).screen;
    }
    /// Taps there without looking: nothing happens if the finger isn't heard.
    static void Tap(Vec2 screen) {
        Touches::Press(1, screen);
        Touches::Lift(1);
        Run(0.05);
    }
    static void TypeInto(const char* field, const std::string& text) {
        Interface::Find(field)->Get<TextField>()->SetText(text);
    }
    Data Saved(const std::string& path = "") { return Look("us3", Colony(path)); }
    Data Holder(const std::string& name) { return Look("us1", "SocNicks/" + name); }
};
