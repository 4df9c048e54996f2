#include "platform/services/device.h"
#include "platform/widgets/button.h"
#include "platform/widgets/image.h"
#include "platform/widgets/label.h"
#include "state/settings.h"
#include "tests/colony/home_map_fixture.h"

namespace {

class InfoPanelTest : public HomeMapTest {
protected:
    void TearDown() override { Settings::Delete("infover"); }

    static bool Shown() { return Stage::FindAlsoInactive("infopanel")->InScene(); }
    static void Bring(int version, const std::string& picture) {
        Puntos.settings.infover = version;
        Puntos.settings.infotitle = "Summer";
        Puntos.settings.infotext = "New leaves";
        Puntos.settings.infoimg1 = picture;
        Open();
    }
};

TEST_F(InfoPanelTest, NewsComeAtEachStartUntilTheyAreClosed) {
    Open();
    EXPECT_FALSE(Shown()) << "there are none";
    for (int start = 0; start < 2; ++start) {
        Bring(3, "");
        EXPECT_TRUE(Shown());
    }
    Stage::Find("infopanel")->Need<Button>("okbt").pressed();
    EXPECT_FALSE(Shown());
    Bring(3, "");
    EXPECT_FALSE(Shown());
    Bring(4, "");
    EXPECT_TRUE(Shown());
}

TEST_F(InfoPanelTest, ABrokenPictureLeavesTheText) {
    constexpr const char* pixel =
        "iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAQAAAC1HAwCAAAAC0lEQVR42mNk+A8AAQUBAScY42YAAAAASUVORK5CYII=";
    for (const std::string picture : {pixel, "no picture", "R0lG"}) {
        Bring(3, picture);
        const Object& panel = *Stage::Find("infopanel");
        const bool drawn = picture == pixel;
        EXPECT_EQ(panel.Need<Image>("img1").picture != nullptr, drawn) << picture;
        EXPECT_EQ(panel.Need<Label>(drawn ? "infotext" : "alone").Text(), "New leaves") << picture;
    }
}

}  // namespace
