#include "platform/services/device.h"
#include "platform/services/services.h"
#include "platform/sound/sound.h"
#include "platform/widgets/button.h"
#include "state/account.h"
#include "state/quests.h"
#include "state/stocks.h"
#include "state/story_quests.h"
#include "tests/colony/home_map_fixture.h"

namespace {

class TitleTest : public HomeMapTest {
protected:
    static void Press(const char* button) { Stage::Find("title")->Need<Button>(button).Press(); }
};

TEST_F(TitleTest, ALogoThenTheTitleThenAGuestsMap) {
    Stage::OpenScene("Logo");
    Stage::RunFrame(0);  // until then another test's scene is open
    const double seconds = RunUntil([] { return Stage::Scene() == "Intro"; }, 6);
    EXPECT_NEAR(seconds, 4.3, 0.1);
    Puntos.stock.gems = 12;  // of an earlier player
    Settings::Set("music", 0);
    Run(0.1);
    EXPECT_EQ(Puntos.stock.gems, 0);
    Press("startbt");
    Press("loginpanel/ways/guestbt");
    Press("loginpanel/ways/guestbt");
    Run(0.2);
    EXPECT_EQ(Stage::Scene(), "Scene01");
    EXPECT_TRUE(Puntos.account.guest);
    EXPECT_EQ(Puntos.account.nickname, "Guest");
    EXPECT_EQ(Puntos.quests.misiones.size(), storyQuests.size());
}

TEST_F(TitleTest, EverySeasonHasItsTune) {
    const struct {
        int season, music;
        const char* tune;
    } cases[] = {
        {0, 1, "music/title"}, {1, 1, "music/title_winter"}, {2, 1, "music/title_halloween"}, {3, 1, ""}, {0, 0, ""}};
    for (const auto& row : cases) {
        Services::Put("us1", "Pub/control", row.season);
        Settings::Set("music", row.music);
        Music::Stop();
        Stage::OpenScene("Intro");
        for (int frame = 0; frame < 9; ++frame) {
            Stage::RunFrame(1.0 / 60);
            Services::WaitForAnswers();
        }
        EXPECT_EQ(Music::Playing(), row.tune) << row.season;
    }
}

}  // namespace
