/*
 * Checks how the pool that a clan shares is filled and spent: points from raids and rooms, gifts
 * typed into the page, level rises and perks. SetUp puts Anna into Antlords and loads the clan
 * before each test. Upds and OwnXp read what the service holds, while ClanMirror is the game's own
 * copy and follows later; Become waits for that copy and Write does not. Actions that are answered
 * later return a Handler, which the tests wait for with Soon before they compare amounts.
 */
#include "clans/pool.h"

#include "clans/perks.h"
#include "coop/framework/room_prize.h"
#include "homemap/move_player.h"
#include "interface/tabs.h"
#include "platform/input/touch.h"
#include "platform/widgets/interface.h"
#include "platform/widgets/list.h"
#include "platform/widgets/text_field.h"
#include "state/account.h"
#include "state/chambers.h"
#include "state/clan.h"
#include "state/coop.h"
#include "state/stocks.h"
#include "tests/clans/clan_fixture.h"
#include "texts/lang.h"
#include "units/body.h"

namespace {

/// Anna is a supermajor in Ben's clan, so she may raise its level and buy perks.
class PoolTest : public ClanTest {
protected:
    void SetUp() override {
        ClanTest::SetUp();
        Found("Antlords");
        BeIn("Antlords", ClanRank::Supermajor);
        Load();
        // Raises chambers below level 6 and leaves higher ones as they are.
        for (ChamberProgress& chamber : Puntos.chambers.all) chamber.level = std::max(chamber.level, 6);
        Puntos.stock.fungusammount = Puntos.stock.leafammount = Puntos.stock.insectammount = 500;
    }
    // Reads from the service, so a test sees what was really stored and not what the mirror
    // believes.
    static Data Upds(const std::string& key) { return Clans("Clans/Antlords/Upds/" + key); }
    using Values = std::initializer_list<std::pair<const char*, int64_t>>;
    /// Changes values that the clan shares, as other members would.
    static void Write(Values values) {
        for (const auto& [key, value] : values) Services::Put("cl1", std::string("Clans/Antlords/Upds/") + key, value);
    }
    /// The same, and Anna's game has heard of it.
    static void Become(Values values) {
        Write(values);
        Soon([&] {
            // All values must match at the same moment. With a key that something else changes
            // meanwhile, the wait might not end in success.
            return std::ranges::all_of(values, [](auto& v) { return ClanMirror::The()->Number(v.first) == v.second; });
        });
    }
    // A member without any xp record counts as 0.
    static int64_t OwnXp() { return Clans("Clans/Antlords/Membs/" + Puntos.account.fbid + "/xp").Whole().value_or(0); }

    // Works from any state: the window is found even when it is inactive, then switched on and
    // turned to its tab. Tests can therefore call it again and again instead of keeping the page.
    static PoolPage& Page() {
        Object& window = *Stage::FindAlsoInactive("socialpanel");
        window.SetActive(true);
        window.Need<Tabs>("").Show("upd");
        return window.Need<PoolPage>("updpanel");
    }
    // Stores are numbered as in the page: 0 goes to Food, 1 to Leaf, 2 to Seed, and 3 holds the
    // body parts.
    static void Type(int store, const std::string& amount) {
        Page().owner.Need<TextField>("stores/" + std::to_string(store) + "/input").SetText(amount);
    }
    // Returns when the gift has been answered, whether it was taken or refused.
    static void Donate() {
        const Handler given = Page().ClickDonate();
        Soon([&] { return given.Ready(); });
    }
};

}  // namespace

TEST_F(PoolTest, PointsFillTheLevelAndNoMoreCountsForThePlayer) {
    ClanPool::RaisePoints(3, true);
    Soon([] { return Upds("Points").Whole() == 3; });
    EXPECT_EQ(OwnXp(), 3);
    // One point is missing to the 10,000 of level 1. Of the next three points one is counted, so
    // the pool ends at 10,000 and Anna's xp goes from 3 to 4, not to 6.
    Become({{"Points", 9999}});
    ClanPool::RaisePoints(3, true);
    Soon([] { return Upds("Points").Whole() == 10'000; });
    EXPECT_EQ(OwnXp(), 4);
    Soon([] { return ClanMirror::Find(Puntos.account.fbid)->xp == 4; });
}

TEST_F(PoolTest, PointsFromARaidAreSentFromThere) {
    // With the mirror ended there is no clan to send to. The points must wait and go out after
    // Load.
    ClanMirror::The()->End();
    ClanPool::RaisePoints(2, true);
    Run(0.5);
    EXPECT_EQ(Upds("Points").Whole(), 0);
    Load();
    Soon([] { return Upds("Points").Whole() == 2; });
    Stage::OpenScene("PVPScene");
    Run(0.1);
    ClanPool::RaisePoints(2, true);
    Soon([] { return Upds("Points").Whole() == 4; });
    // Points won without a connection are kept as well: the pool stays at 4 until the service is
    // back and then reaches 6.
    Services::SetOffline(true);
    ClanPool::RaisePoints(2, true);
    Run(0.5);
    Services::SetOffline(false);
    Soon([] { return Upds("Points").Whole() == 6; });
    Puntos.coop.coopmode = Puntos.coop.cooprank = 1;  // the leader of a clan's room
    EXPECT_TRUE(RoomPrize::Book().paid);
    SaveData::SaveAndQuit();  // the window is closed in this frame
    Soon(Stage::Quitting);
    // The room is worth 1000 at level 1, so 6 becomes 1006. The prize has to reach the service
    // although the game quits right after it was booked.
    EXPECT_EQ(Upds("Points").Whole(), 1006);
    EXPECT_EQ(Upds("DClear").Whole(), 1);
}

TEST_F(PoolTest, WhatWasWonForOneClanIsNotForTheNext) {
    ClanMirror::The()->End();
    // These two points belong to Antlords and are still unsent when Anna changes clans.
    ClanPool::RaisePoints(2, true);
    Found("Beetles");
    BeIn("Beetles");
    ClanPool::RaisePoints(1, true);
    Load();
    const auto points = [] { return Clans("Clans/Beetles/Upds/Points").Whole(); };
    Soon([&] { return points() > 0; });
    // Gives points that come late the time to arrive. If the old ones were sent too, the sum would
    // be 3.
    Run(0.5);
    EXPECT_EQ(points(), 1);
}

TEST_F(PoolTest, AWonRoomIsWorthWhatTheLevelSays) {
    const struct {
        int level;
        const char* key;
        int64_t before, after;
    } cases[] = {
        {2, "Points", 0, 2000},  {2, "Points", 24'000, 25'000},        {2, "Points", 25'000, 25'000},
        {12, "Seed", 7, 15'007}, {12, "Food", 99'999'999, 99'999'999},
    };
    Stage::OpenScene("PVPScene");  // away from home, where the map itself closes a room that Anna leads
    Run(0.1);
    Services::Put("cl1", "Clans/Antlords/Upds/Cooplead", Puntos.account.fbid);
    // DClear is not reset between the cases, so it must equal the number of rooms won so far.
    // Waiting for it tells when a win has been stored.
    for (int64_t runs = 0; const auto& [level, key, before, after] : cases) {
        // The 99 belongs to day 0. A win on a later day must drop that old count and write down
        // today.
        Write({{"Lv", level}, {"DungDay", 0}, {key, before}, {"Dung", 99}});
        ClanPool::WinRoom(1);
        ++runs;
        Soon([&] { return Upds("DClear").Whole() == runs; });
        EXPECT_EQ(Upds(key).Whole(), after);
        EXPECT_EQ(Upds("Dung").Whole(), 0);
        EXPECT_EQ(Upds("DungDay").Whole(), ServerTime::Day());
    }
}

TEST_F(PoolTest, AGiftToThePoolIsCountedOnce) {
    // Food has room for 99 more, and Leaf can get no more than the 500 that Anna has at home,
    // whatever she types. That makes 99 + 500 = 599 donated, and 500 - 99 = 401 fungus is left.
    Become({{"Food", 99'999'900}, {"Leaf", 10}});
    Type(0, "300");
    Type(1, "9999");
    Donate();
    EXPECT_EQ(Told(), "You donated 599 resources");
    EXPECT_EQ(Upds("Food").Whole(), 99'999'999);
    EXPECT_EQ(Upds("Leaf").Whole(), 510);
    EXPECT_EQ(Puntos.stock.fungusammount, 401) << "what has no place in the pool stays at home";
    EXPECT_EQ(Puntos.stock.leafammount, 0);
    Type(2, "1");
    Puntos.stock.seedammount = 1;
    // A refused gift must cost nothing, so the single seed is still at home afterwards.
    Donate();
    EXPECT_EQ(Told(), "Daily limit reached");
    EXPECT_EQ(Puntos.stock.seedammount, 1);
}

TEST_F(PoolTest, WhatIsTypedWhileAGiftIsOnItsWayIsForTheNext) {
    Type(0, "300");
    Type(1, "20");
    // The answer is not awaited here, so the next line changes the field while the gift is under
    // way.
    const Handler given = Page().ClickDonate();
    Type(0, "100");
    Soon([&] { return given.Ready(); });
    EXPECT_EQ(Upds("Food").Whole(), 300);
    EXPECT_EQ(Page().owner.Need<TextField>("stores/0/input").Text(), "100");
    // The field that nobody touched is emptied, while the one with new text keeps it.
    EXPECT_EQ(Page().owner.Need<TextField>("stores/1/input").Text(), "");
}

TEST_F(PoolTest, BodyPartsAloneAreNoGift) {
    // An empty field and a real amount must give the same answer, as body parts don't count
    // towards a gift.
    for (const char* amount : {"", "100"}) {
        Type(3, amount);
        Donate();
        EXPECT_EQ(Told(), "Number must be greater than zero");
    }
    EXPECT_EQ(Puntos.stock.insectammount, 500);
    EXPECT_EQ(Puntos.clan.cldons, 0);
}

TEST_F(PoolTest, OnlyChiefsRaiseAFullLevelAndOnlyOnce) {
    Become({{"Points", 10'000}});
    // CanRise needs the mirror to know of the full level, so it is awaited before the button is
    // used.
    Soon([] { return ClanPool::CanRise(); });
    Handler raised = Page().LvlUp();
    Soon([&] { return raised.Ready(); });
    Soon([] { return ClanMirror::The()->Level() == 2; });
    EXPECT_EQ(Upds("Points").Whole(), 0);
    // The level is also kept in the public record of the clan, and both have to change together.
    EXPECT_EQ(Clans("PubClans/Antlords/Lv").Whole(), 2);
    EXPECT_FALSE(ClanPool::CanRise());

    // Ben is quicker.
    Become({{"Points", 25'000}});
    raised = Page().LvlUp();
    // Anna's request is still open when the level becomes 3 and the points 0. It must then have no
    // effect: a second rise would make it 4.
    Services::Put("cl1", "Clans/Antlords/Upds/Lv", 3);
    Services::Put("cl1", "Clans/Antlords/Upds/Points", 0);
    Soon([&] { return raised.Ready(); });
    EXPECT_EQ(Upds("Lv").Whole(), 3);
    Puntos.clan.clanrank = ClanRank::Major;
    Page().LvlUp();
    EXPECT_EQ(Told(), "You don't have permission");

    const Object& ways = Page().owner.Need("level/ways");
    EXPECT_TRUE(ways.Active());
    // At level 12 the ways to earn points disappear from the page.
    Become({{"Lv", 12}});
    Soon([&] { return !ways.Active(); });
}

TEST_F(PoolTest, TheAntIsAsQuickAsItsClanAllows) {
    const auto& ant = *MovePlayer::The()->owner.Get<Body>();
    // Copied before any bonus works, whereas ant is a reference and shows the current speed.
    const float alone = ant.speed;
    Become({{"clpspeed", ServerTime::Seconds()}});
    // The perk adds 15 percent, tested within a thousandth on either side. Level 6 brings it to
    // about 20 percent in all.
    Soon([&] { return ant.speed > 1.149f * alone && ant.speed < 1.151f * alone; });
    Become({{"Lv", 6}});
    Soon([&] { return ant.speed > 1.199f * alone; });
    // An empty value removes Anna from the members, and both bonuses must end with that.
    Services::Put("cl1", "Clans/Antlords/Membs/" + Puntos.account.fbid, {});
    Soon([&] { return ant.speed == alone; });
}

TEST_F(PoolTest, ADoubleClickOnAPerkOnlyAsks) {
    // The pool could pay for a perk, so an accidental purchase would show in Food.
    Become({{"Food", 250'000}, {"Leaf", 250'000}, {"Seed", 250'000}});
    auto& panel = Stage::FindAlsoInactive("perkpanel")->Need<GameWindow>("");
    const List& perks = Page().owner.Need<List>("perks");
    Run(1);
    for (const Object* card : perks.Entries()) {
        const Vec2 place = Interface::PressPath(card->Path()).screen;
        // Seconds after each touch: the second follows quickly, as in a double click, and the
        // third a little later, when the panel may already be open.
        for (const double apart : {0.1, 0.35, 0.35}) {
            Touches::Press(1, place);
            Touches::Lift(1);
            Run(apart);
        }
        // A purchase would be answered later, so its answer must be in before Food is compared.
        Services::WaitForAnswers();
        EXPECT_TRUE(panel.IsOpen()) << card->Path();
        EXPECT_EQ(Upds("Food").Whole(), 250'000) << card->Path();
        panel.Close();
        Run(1);
    }
}

TEST_F(PoolTest, APerkIsPaidFromThePool) {
    // Buys by position in the list, counted from 0, and returns whether the perk is active
    // afterwards. Position 1 is the one behind clp2.
    const auto buy = [](size_t perk) {
        const auto bought = Perks::ConfirmPerk(Perks::All()[perk]);
        Soon([&] { return bought.Ready(); });
        return bought.Get();
    };
    Become({{"Food", 250'000}, {"Leaf", 250'000}, {"Seed", 300'000}});
    EXPECT_TRUE(buy(1));
    EXPECT_EQ(Told(), "Clan bonus activated!");
    Soon([] { return Puntos.clan.clp2; });
    EXPECT_EQ(Upds("Food").Whole(), 0);
    EXPECT_EQ(Upds("Seed").Whole(), 50'000);
    // 4 with the bonus of 15 percent is 4.6.
    EXPECT_FLOAT_EQ(MovePlayer::The()->GetSpeed(4), 4.6f);

    EXPECT_FALSE(buy(0));
    EXPECT_EQ(Told(), "Not enough resources");
    Become({{"Food", 250'000}, {"Leaf", 250'000}, {"Seed", 250'000}});
    // Buying an active perk again succeeds without payment, which is why Food is still full below.
    EXPECT_TRUE(buy(1)) << "it works already";
    EXPECT_EQ(Upds("Food").Whole(), 250'000);
    Services::Put("us1", "MyVars/Clan/price1", 200'000);
    // The price comes from the service, and price1 belongs to the perk at position 0. Once it is
    // 200,000, the purchase leaves 50,000 of 250,000.
    Soon([] { return Puntos.clan.clperksprice[0] == 200'000; });
    EXPECT_TRUE(buy(0));
    EXPECT_EQ(Upds("Food").Whole(), 50'000);
    EXPECT_EQ(Told(), "Clan bonus activated!");
    Services::Put("us1", "MyVars/Clan/price1", 250'000);
    Puntos.clan.clanrank = ClanRank::Major;
    EXPECT_FALSE(buy(0));
    EXPECT_EQ(Told(), "You don't have permission");
}
