/*
 * Checks that a taming runs to its end and brings exactly one creature, whatever happens to the
 * clock, the connection or the scene in between. StartCapture begins it, a bar counts down, and at
 * the end the creature joins the colony, the chamber is free again and the saved entry is gone.
 * The tests shorten the timer, shift the start, skip time, go offline or open the map again
 * halfway.
 */
#include "creatures/taming.h"

#include "state/chambers.h"
#include "state/creatures.h"
#include "state/species.h"
#include "tests/interface/signed_in_fixture.h"

namespace {

class TamingTest : public SignedInTest {
protected:
    void SetUp() override {
        SignedInTest::SetUp();
        Puntos.chambers[Chamber::Creatures].level = 1;
    }
    static void Tame(const char* tag, int skin = 0) { Taming::The()->StartCapture(*FindSpecies(tag), skin); }
    // A tamed creature may land in either list, so both count.
    static bool Joined() { return !Puntos.creatures.creatures.empty() || !Puntos.creatures.storedins.empty(); }
    static std::string Bar() { return Reads("taming/storebar/text"); }
    static void OpenAgain() {
        Stage::OpenScene("Scene01");
        Run(0.1);
        ASSERT_TRUE(Until([] { return !Sees("loadingpanel"); }));
    }
};

TEST_F(TamingTest, ItTakesItsTimeAndShowsIt) {
    Tame("Mantis", 1);
    Run(0.1);
    EXPECT_EQ(Bar(), "Taming... 00:29");
    // 29.6 s have passed and nothing may have joined yet; at 30.6 s it must have, so the taming
    // takes 30 s.
    Run(29.5);
    EXPECT_FALSE(Joined());
    Run(1);
    ASSERT_EQ(Puntos.creatures.creatures.size(), 1u);
    EXPECT_EQ(Puntos.creatures.creatures[0]->type, 2);
    EXPECT_EQ(Puntos.creatures.creatures[0]->stars, 1);
    EXPECT_EQ(Puntos.creatures.creatures[0]->skin, 1);
    EXPECT_EQ(Puntos.creatures.colnew[2], 2);
    EXPECT_FALSE(Saved("InsectArmy/Enslaving").Exists());
}

// As when a flower shortens it to less than has already passed.
TEST_F(TamingTest, ATimeThatShrinksIsOver) {
    Tame("Spider");
    Run(5);
    // 5 s have passed and the whole time is now 1 s, so the rest is negative and must count as
    // over.
    Puntos.creatures.spiderTamingTimer = 1;
    Run(0.5);
    EXPECT_TRUE(Joined());
}

TEST_F(TamingTest, ACreatureTamedOfflineJoinsOnceWhenOnlineAgain) {
    Puntos.creatures.spiderTamingTimer = 2;
    Tame("Spider");
    Run(0.5);
    Services::SetOffline(true);
    // The 2 s are long over, but without the server the creature can't join and the taming must
    // stay pending.
    Run(6);
    EXPECT_FALSE(Joined());
    EXPECT_NE(Puntos.creatures.tamingspecies, 0);
    Services::SetOffline(false);
    ASSERT_TRUE(Until(Joined, 5));
    // Leaves time for a second, unwanted creature to turn up.
    Run(3);
    EXPECT_EQ(Puntos.creatures.creatures.size(), 1u);
    EXPECT_EQ(Puntos.creatures.tamingspecies, 0);

    // The server answers only after the map was opened again, where the taming has been resumed.
    Tame("Spider");
    Run(0.5);
    Services::SetOffline(true);
    Run(3);
    Stage::OpenScene("Scene01");
    Run(0.1);
    Services::SetOffline(false);
    ASSERT_TRUE(Until([] { return Puntos.creatures.creatures.size() == 2; }));
    Run(5);
    EXPECT_EQ(Puntos.creatures.creatures.size(), 2u);
    EXPECT_EQ(Stage::CountTag("CapturedSpider"), 0);
}

TEST_F(TamingTest, ASavedTamingGoesOnWhileTheGameIsClosed) {
    const struct {
        int type;
        // A negative number puts the start into the future, so more than the full time is left.
        int64_t began;  // seconds ago
        const char* left;
    } cases[] = {{4, 90, "00:00:2"}, {5, -500, "00:5"}, {10, 1000, ""}};
    for (const auto& row : cases) {
        SCOPED_TRACE(row.type);
        Tame(std::string(FindSpecies(row.type)->tag).c_str());
        // Moves the start back, as if the taming had begun that much earlier.
        Puntos.creatures.tamingtime -= row.began;
        // Otherwise a creature from an earlier row would count as joined.
        Puntos.creatures.creatures.clear();
        OpenAgain();
        if (*row.left) {
            EXPECT_TRUE(Bar().starts_with(std::string("Taming... ") + row.left)) << Bar();
            EXPECT_FALSE(Joined());
        } else {
            EXPECT_TRUE(Until(Joined, 1));
        }
    }
}

TEST_F(TamingTest, ItGoesOnWhileTheMachineSleeps) {
    Tame("Bombardier");
    Run(1);
    // After the jump less than a minute may be left on the bar, and the 25 s below must be enough
    // to finish.
    Services::SkipTime(100);  // after a longer sleep the colony is loaded anew
    Run(0.1);
    EXPECT_TRUE(Bar().starts_with("Taming... 00:00:")) << Bar();
    Run(25);
    EXPECT_TRUE(Joined());
}

TEST_F(TamingTest, AnUnknownKindLeavesTheChamberFree) {
    // No species has this number. Opening the map must drop the entry, or the chamber would be
    // taken by a taming that can't end.
    SaveData::SaveTaming(24, true, 0);
    EXPECT_TRUE(Saved("InsectArmy/Enslaving").Exists());
    OpenAgain();
    EXPECT_EQ(Puntos.creatures.tamingspecies, 0);
    EXPECT_FALSE(Saved("InsectArmy/Enslaving").Exists());
}

}  // namespace
