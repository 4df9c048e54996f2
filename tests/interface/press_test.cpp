#include "signed_in_fixture.h"
#include "texts/news.h"

namespace {

using PressTest = SignedInTest;

TEST_F(PressTest, ShowsThatItWaitsAndThenWhyItFailed) {
    Press("colonybt");
    Services::SetOffline(true);
    const auto& build = *Interface::Find("nextlevel/build")->Get<Button>();
    for (const char* time : {"the first press", "one while the game knows that it is offline"}) {
        Press("nextlevel/build");
        EXPECT_TRUE(Until([&] { return build.Pressable(); }, 5)) << time;
        EXPECT_TRUE(Sees("toast")) << time;
        EXPECT_EQ(Reads("toast/text"), std::string(Lang::netstatus)) << time;
        ASSERT_TRUE(Until([] { return !Sees("toast"); }, 5));
    }
    Services::SetOffline(false);
    ASSERT_TRUE(Until([] { return Reads("networkwarn").empty(); }, 9));
    Press("nextlevel/build");
    EXPECT_TRUE(Until([] { return Sees("nextlevel/progress"); }, 1));
}

}  // namespace
