#include "platform/widgets/interface.h"
#include "platform/widgets/label.h"
#include "state/account.h"
#include "state/chambers.h"
#include "state/home_map.h"
#include "tests/colony/home_map_fixture.h"
#include "texts/interface.h"

namespace {

class TimersTest : public HomeMapTest {
protected:
    static constexpr int64_t fell = 3'956'212'800;

    void SetUp() override {
        HomeMapTest::SetUp();
        Puntos.chambers[Chamber::Parts].level = 6;
        Open();
        Puntos.map.insectinmap->SetActive(false);
        Puntos.map.insectinmap = nullptr;
    }
    /// What a countdown says this many seconds after the defeat; empty when it is hidden.
    static std::string Reads(const char* who, int64_t later) {
        Puntos.account.nettime = (fell + later) * 1000;
        Run(0.05);
        const Object* plate = Interface::Find(std::string("countdowns/") + who);
        return plate->InScene() ? plate->Need<Label>("time").Text() : "";
    }
};

TEST_F(TimersTest, ACreatureIsAwaitedUntilTheMapOpensAgain) {
    EXPECT_EQ(Reads("creature", 0), "") << "none ever fell";
    Puntos.map.creaturetimelast = fell;
    const struct {
        int64_t later;
        std::string reads;
    } cases[] = {{1, "23h 59m 59s"},      {3600, "23h 00m 00s"},   {86'399, "00h 00m 01s"},
                 {86'400, Lang::restart}, {90'000, Lang::restart}, {0, "24h 00m 00s"}};
    for (const auto& row : cases) EXPECT_EQ(Reads("creature", row.later), row.reads);
    Puntos.map.insectinmap = Stage::FirstWithTag("Player");
    EXPECT_EQ(Reads("creature", 7), "");
}

TEST_F(TimersTest, AVinegaroonComesAtItsTimeButOnlyAtWeekends) {
    constexpr int64_t day = 86'400, saturday = 3 * day, sundayNight = 4 * day + 36'000;
    Puntos.map.vinetimelast = fell + saturday;
    Puntos.map.weekend = false;
    EXPECT_EQ(Reads("vinegaroon", saturday + 10'000), "");
    EXPECT_EQ(Reads("vinegaroon", saturday + 10'801), "");
    EXPECT_FALSE(Stage::Find("vine"));
    Puntos.map.weekend = true;
    EXPECT_EQ(Reads("vinegaroon", saturday + 10'000), "00h 13m 20s");
    Puntos.map.vinetimelast = fell + sundayNight;
    EXPECT_EQ(Reads("vinegaroon", sundayNight + 1), "") << "the weekend ends before it can return";
    Puntos.map.vinetimelast = fell + saturday;
    Reads("vinegaroon", saturday + 10'000);
    Reads("vinegaroon", saturday + 10'800);
    EXPECT_TRUE(Stage::Find("vine"));
    EXPECT_EQ(Reads("vinegaroon", saturday + 10'801), "");
}

}  // namespace
