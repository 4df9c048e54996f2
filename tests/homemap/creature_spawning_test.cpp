/*
 * Checks which wild creature enters the home map, where it lands and when it stays away. The tests
 * write night, rain, weekend, clock and garden flowers straight into the shared Puntos state, call
 * a spawning or loading function, then read the creature back from Puntos.map or from the stage.
 * Saved creatures arrive as small JSON records like those the loader reads. The last fixture works
 * from the outside instead: it replaces the stored record, loads the scene again and looks at what
 * the game shows and saves.
 */
#include "homemap/creature_spawning.h"

#include "server/data.h"
#include "state/account.h"
#include "state/chambers.h"
#include "state/garden.h"
#include "state/home_map.h"
#include "state/species.h"
#include "tests/colony/home_map_fixture.h"
#include "tests/interface/signed_in_fixture.h"
#include "texts/news.h"
#include "units/fighter.h"
#include "units/landmarks.h"

namespace {

// Wraps one value under its key, so that a test hands over the same nesting as a whole saved
// record. The result is dereferenced at once, so the text must be well-formed JSON.
Data Record(const std::string& key, const std::string& json) {
    return *Data::FromJson("{\"" + key + "\": " + json + "}");
}

class CreatureSpawningTest : public HomeMapTest {
protected:
    /// How often each species comes, of a thousand times.
    static std::map<std::string_view, int> Comers(Lure lure, bool night, bool rain) {
        // DrawnBy takes only the lure, so the hour and the weather reach it through the shared map
        // state. Both stay set after the call.
        Puntos.map.nightmode = night;
        Puntos.map.raining = rain;
        std::map<std::string_view, int> comers;
        // The map keys are views and not copies, so a species' tag has to outlive the returned
        // map.
        for (int time = 0; time < 1000; ++time) ++comers[DrawnBy(lure).tag];
        return comers;
    }
    // Goes from the object's tag back to its species. Both pointers are followed unchecked, so
    // call it only while a creature is on the map.
    static const Species& Newest() { return *FindSpecies(Puntos.map.insectinmap->Tag()); }
    // Searches inactive objects too, because in half the cases the vine is expected to be out of
    // the scene.
    static Object& Vine() { return *Stage::FindAlsoInactive("vine"); }
};

TEST_F(CreatureSpawningTest, HourWeatherAndLureDecideWhoComes) {
    constexpr const char* kinds[] = {"Spider",  "Mantis", "Beetle",   "Bombardier",
                                     "Cbutter", "Dragon", "Scorpion", "Cent"};
    const struct {
        Lure lure;
        bool night, rain;
        // One expected count for each entry of kinds, in the same order. The last two rows add up
        // to 960 and 940, so the listed kinds need not account for every draw.
        std::array<int, std::size(kinds)> ofAThousand;
    } cases[] = {{Lure::None, false, false, {425, 425, 60, 30, 60, 0, 0, 0}},
                 {Lure::Gold, false, true, {200, 300, 260, 40, 0, 200, 0, 0}},
                 {Lure::Platinum, true, false, {225, 225, 200, 40, 0, 0, 230, 40}},
                 {Lure::Diamond, true, true, {25, 25, 230, 80, 0, 350, 230, 0}}};
    for (const auto& row : cases) {
        SCOPED_TRACE(&row - cases);
        auto comers = Comers(row.lure, row.night, row.rain);
        for (size_t i = 0; i < std::size(kinds); ++i) {
            // A count of 425 in 1000 draws has a standard deviation of about 16, so 50 leaves room
            // for chance. An expected 0 has no tolerance: one single visit at the wrong hour or in
            // the wrong weather fails. Kinds that never came are read as 0, since operator[] adds
            // them.
            EXPECT_NEAR(comers[kinds[i]], row.ofAThousand[i], row.ofAThousand[i] ? 50 : 0) << kinds[i];
        }
    }
}

TEST_F(CreatureSpawningTest, FlowersPreferTheRareButNeverAGoldenOne) {
    Open();
    const auto flower = [](int type) { return std::make_shared<Flower>(Flower{.type = type}); };
    // With this flower alone, each of the forty creatures must be rare.
    Puntos.garden.fbonus1 = flower(9);
    for (int time = 0; time < 40; ++time) {
        SpawnRandomDiaPhero();
        EXPECT_EQ(Newest().rarity, Rarity::Rare);
        EXPECT_EQ(Puntos.map.insectinmapskin, 0);
        EXPECT_GE(Distance(Puntos.map.insectinmappos, Landmark("anthill")), 30);
    }
    // The first flower stays in place, so both work together from here on.
    Puntos.garden.fbonus2 = flower(4);
    std::set<Rarity> seen;
    for (int time = 0; time < 40; ++time) {
        SpawnRandomInsect(false);
        seen.insert(Newest().rarity);
    }
    // Equality of the sets demands two things: both rarities turn up within forty draws, and no
    // other does.
    EXPECT_EQ(seen, (std::set{Rarity::Uncommon, Rarity::Rare}));
    SpawnRandomInsect(true);
    EXPECT_EQ(Puntos.map.insectinmapskin, 1) << "a player who pays for a golden one gets it";
}

TEST_F(CreatureSpawningTest, ASavedCreatureComesBackAsItWas) {
    Open();
    // Type, HP and Skin are spliced in as bare JSON numbers, while LocX and LocY stand in quotes,
    // so the loader has to read both forms. A saved 0 for HP stays 0 and isn't taken for a missing
    // value, 9999 is cut to the 60 of that kind, and a skin of 77 counts as golden, 1.
    const struct {
        const char* name;
        std::string type, hp, skin;
        int hitpoints, golden;
    } cases[] = {{"without a hit point", "2", "0", "0", 0, 0},
                 {"golden", "2", "7", "1", 7, 1},
                 {"impossible", "2", "9999", "77", 60, 1},
                 {"of a kind that is never golden", "13", "7", "1", 7, 0}};
    for (const auto& row : cases) {
        SCOPED_TRACE(row.name);
        SpawnInsect(Record("InsectInMap", R"({"LocX": "20", "LocY": "40", "Type": )" + row.type + R"(, "HP": )" +
                                              row.hp + R"(, "Skin": )" + row.skin + "}"));
        EXPECT_EQ(Puntos.map.insectinmap->Get<Fighter>()->currenthitpoints, row.hitpoints);
        EXPECT_EQ(Puntos.map.insectinmapskin, row.golden);
        EXPECT_EQ(Puntos.map.insectinmap->Position(), (Vec2{20, 40}));
    }
    // Zero for both coordinates isn't used as a place: the creature has to get a spot at least 30
    // from the nest.
    SpawnInsect(Record("InsectInMap", R"({"Type": 1, "HP": 7, "LocX": "0", "LocY": "0"})"));
    EXPECT_GE(Distance(Puntos.map.insectinmap->Position(), Landmark("anthill")), 30) << "anywhere but near the nest";

    // Cleared first, or the creature of the case before would still be there and the last check
    // would fail.
    Puntos.map.insectinmap = nullptr;
    SpawnInsect(Record("InsectInMap", R"({"Type": 99, "HP": 7, "LocX": "60", "LocY": "60"})"));
    EXPECT_TRUE(Puntos.map.insectinmapwaits) << "an unknown kind keeps its record";
    EXPECT_FALSE(Puntos.map.insectinmap);
}

TEST_F(CreatureSpawningTest, TheVinegaroonComesAtWeekends) {
    // Seconds, and too many for a signed 32-bit number, so the arithmetic has to stay in 64 bits.
    constexpr int64_t now = 4'000'000'000;
    // Builds the record of a vine that fell this many seconds before now. A negative number puts
    // its fall into the future.
    const auto killed = [](int64_t ago) { return R"({"Active": 0, "LastKilled": )" + std::to_string(now - ago) + "}"; };
    // The wait is three hours, 10'800 seconds, and must be exceeded: 10'801 brings it, 10'800
    // doesn't. A fall dated 100 days ahead counts as due, or a wrong clock would keep it away for
    // that long.
    const struct {
        const char* name;
        std::string record;
        bool weekend, comes;
        int level = 6;
    } cases[] = {{"it was there", R"({"Active": 1, "LocX": 20, "LocY": 30})", true, true},
                 {"it was there, on a Monday", R"({"Active": 1, "LocX": 20, "LocY": 30})", false, false},
                 {"it is due", killed(10'801), true, true},
                 {"it is not due yet", killed(10'800), true, false},
                 {"the server's clock was ahead when it fell", killed(-100 * 86'400), true, true},
                 {"it is due on a Monday", killed(10'801), false, false},
                 {"the colony is too small", killed(10'801), true, false, 5}};
    for (const auto& row : cases) {
        SCOPED_TRACE(row.name);
        Open({{Chamber::Parts, row.level}});
        Puntos.map.weekend = row.weekend;
        // The account's clock counts milliseconds, the record's LastKilled seconds.
        Puntos.account.nettime = now * 1000;
        LoadVine(Record("VineInMap", row.record));
        EXPECT_EQ(Vine().InScene(), row.comes);
    }
    Open({{Chamber::Parts, 6}});
    Puntos.map.weekend = true;
    // A saved place far off the map is pulled back to the nearest allowed one, separately for x
    // and y: 5000 becomes 107 and -5000 becomes -13.
    LoadVine(Record("VineInMap", R"({"Active": 1, "LocX": 5000, "LocY": -5000})"));
    EXPECT_EQ(Vine().Position(), (Vec2{107, -13}));
}

class AnotherOneComesTest : public SignedInTest {
protected:
    /// Opens the map again, as if the last creature had been defeated this many seconds ago.
    void ComeBack(int64_t seconds) {
        // The game's own save has to be through before the record is put below, or it could
        // overwrite it.
        SaveData::SaveAll(true);
        Run(0.2);
        const int64_t fell = Puntos.account.nettime / 1000 - seconds;
        TheWorld().Put("us3", Colony("InsectInMap"),
                       *Data::FromJson(R"({"Type": 0, "LastTimeKilled": )" + std::to_string(fell) + "}"));
        Stage::OpenScene("LoadingScene");
        Run(0.1);
        // A failed ASSERT leaves only this helper, not the test that called it.
        ASSERT_TRUE(Until([] { return Stage::Scene() == "Scene01" && !Sees("loadingpanel"); }));
    }
};

TEST_F(AnotherOneComesTest, ADayAfterTheLastOneFell) {
    // A day has 86'400 seconds, so 86'000 is just too early and 86'500 just late enough.
    ComeBack(86'000);
    EXPECT_FALSE(Puntos.map.insectinmap);
    EXPECT_EQ(Saved("InsectInMap/Type"), Data(0));

    ComeBack(86'500);
    ASSERT_TRUE(Puntos.map.insectinmap);
    EXPECT_EQ(Reads("scripter/window/text"), std::string(Lang::newcreature));
    // The new creature's record replaces the old one at once: the time of the last defeat goes
    // back to 0 and the type becomes the id of the creature on the map.
    EXPECT_EQ(Saved("InsectInMap/LastTimeKilled"), Data(0));
    EXPECT_EQ(Saved("InsectInMap/Type"), Data(FindSpecies(Puntos.map.insectinmap->Tag())->id));
}

}  // namespace
