/*
 * Checks how sources run down, fill up again and show it. GetResource takes one unit and updates
 * the picture, TakePiece also puts a piece on its way, and Kept tells the amount to be saved.
 * Carcasses vanish when they are used up, leaf sources refill, and acorns add to the stocks and
 * move to another place. Amounts are set directly, so that a test begins just before the step it
 * is about.
 */
#include "homemap/acorns.h"
#include "homemap/disappear_when_dropped.h"
#include "homemap/map_records.h"
#include "platform/picture/sprite.h"
#include "platform/widgets/image.h"
#include "server/data.h"
#include "state/account.h"
#include "state/chambers.h"
#include "state/events.h"
#include "state/home_map.h"
#include "state/stocks.h"
#include "tests/colony/home_map_fixture.h"

namespace {

class SourcesTest : public HomeMapTest {
protected:
    static std::string PictureOf(const Object& object) { return object.Get<Sprite>()->Shown().name; }
    static Object& Acorn() { return *Stage::FindAlsoInactive("acorn"); }
};

TEST_F(SourcesTest, ShrinkInFourPictures) {
    struct Case {
        float left;
        const char* picture;
    };
    Open({{2, 1}});
    Source& source = SourceAt("leaf1");
    // A full source holds 300 and changes its picture at three quarters, half and one quarter. The
    // limit itself belongs to the smaller picture: 226 still shows the first, 225 the second.
    for (const Case& row : {Case{226, "source/leaf1"},
                            {225, "source/leaf2"},
                            {150, "source/leaf3"},
                            {75, "source/leaf4"},
                            {1, "source/leaf4"},
                            {300, "source/leaf1"}}) {
        source.currentammount = row.left == 300 ? 1 : row.left + 1;  // the last unit is taken: full again
        source.GetResource();
        EXPECT_EQ(source.currentammount, row.left);
        EXPECT_EQ(PictureOf(source.owner), row.picture) << row.left;
    }
    ++Puntos.chambers[Chamber::Food].level;  // later refills are larger, and a loaded source is compared with those
    // Of 300, 80 would be just over a quarter and show the third picture. Measured against the
    // larger refill it is within the last quarter.
    source.currentammount = 80;
    source.UpdateWhenStart();
    EXPECT_EQ(PictureOf(source.owner), "source/leaf4");
}

TEST_F(SourcesTest, ACarcassLosesLimbAfterLimb) {
    Open();
    Puntos.map.deadresinsects = {std::make_shared<DeadInsect>(DeadInsect{.type = 2, .ammount = 20, .source = true})};
    // The empty tree brings no carcasses of its own, so the one set above is spawned.
    SpawnResInsects({});
    Source& carcass = *Puntos.map.sourceinsect->Get<Source>();
    const auto left = [&] { return std::ranges::count_if(carcass.owner.Need("limbs").Children(), &Object::Active); };
    EXPECT_EQ(PictureOf(carcass.owner), "mantis/carcass");
    // The amounts have to fall from pair to pair, because the loop can only take units away.
    for (const auto& [parts, limbs] : {std::pair(19, 8), {18, 7}, {16, 6}, {14, 5}, {12, 4}, {9, 3}, {7, 2}, {2, 0}}) {
        while (carcass.currentammount > static_cast<float>(parts)) carcass.GetResource();
        EXPECT_EQ(left(), limbs) << parts;
    }
    while (carcass.owner.Active()) carcass.GetResource();
    EXPECT_TRUE(Puntos.map.deadresinsects.empty());
    EXPECT_EQ(Stage::Find("window")->Need<Image>("icon").picture->name, "icon/parts");
}

// Pieces on their way home count as if they were still in the source.
TEST_F(SourcesTest, ASourceThatIsFullAgainIsKeptAsFullAndNoMore) {
    Open();
    Source& source = SourceAt("leaf1");
    source.currentammount = 3;
    std::vector<Object*> pieces;
    for (int taken = 0; taken < 2; ++taken) pieces.push_back(source.TakePiece());
    // One unit is left in the source and two are on their way, which makes 3.
    EXPECT_EQ(source.Kept(), 3);
    pieces.push_back(source.TakePiece());
    // The third piece was the last unit, so the source has refilled. 300 and three pieces would
    // make 303, but no more than a full source is kept.
    EXPECT_EQ(source.Kept(), 300);
    source.currentammount = 100;
    EXPECT_EQ(source.Kept(), 103);
    for (Object* piece : pieces) DisappearWhenDropped::Dropped(*piece);
    EXPECT_EQ(source.Kept(), 100);
}

TEST_F(SourcesTest, AnAcornHoldsAShareOfWhatAChamberHolds) {
    Open({{2, 6}});
    for (int found = 1; found <= 10; ++found) {
        // Reads what the previous acorn brought and empties the stock for the next one. In the
        // first round there is no previous acorn, so its value is not checked.
        const int before = std::exchange(Puntos.stock.fungusammount, 0);
        EXPECT_TRUE(found == 1 || (before >= 63 && before <= 76)) << before;
        Acorns::The()->Gathered();
        EXPECT_EQ(Puntos.map.acorns, found);
        EXPECT_GE(Distance(Acorn().Position(), {50, 36}), 25);
    }
    EXPECT_FALSE(Acorn().Active());  // enough for today

    Puntos.chambers[Chamber::Seed].level = Puntos.chambers[Chamber::Leaf].level = 1;
    Puntos.stock.fungusammount = 990;
    // Far more acorns than the chambers can hold, so each stock has to stop at its limit: 1000 for
    // food at level 6, and 50 for leaves and seeds at level 1.
    for (int i = 0; i < 80; ++i) Acorns::The()->Gathered();
    EXPECT_EQ(Puntos.stock.fungusammount, 1000);
    EXPECT_EQ(Puntos.stock.leafammount, 50);
    EXPECT_EQ(Puntos.stock.seedammount, 50);
}

TEST_F(SourcesTest, TheAcornKnowsTheSeason) {
    struct Case {
        int event;
        const char* picture;
        bool shown = true;
    };
    for (const Case& row : {Case{0, "thing/acorn"},
                            {1, "thing/acorn_pumpkin"},
                            {17, "thing/acorn_pineapple"},
                            {4, "thing/acorn", false}}) {
        SetUp();
        Open();
        EXPECT_FALSE(Acorn().Active());  // guests find none
        Puntos.account.guest = false;
        Puntos.events.evento = row.event;
        // The season and the guest flag were changed after Open, so the acorn has to be set up
        // again to take notice of them.
        Acorns::The()->Started();
        EXPECT_EQ(Acorn().Active(), row.shown);
        EXPECT_EQ(PictureOf(Acorn()), row.picture);
    }
}

}  // namespace
