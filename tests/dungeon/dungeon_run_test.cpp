/*
 * Follows whole runs through the dungeon: chambers that open one after the other, the honey they
 * bring, the ways a run ends, and what the ant and its army go through meanwhile. Muster sets up
 * the army at home, GoIn takes it into a chamber, and FellAll kills what stands there, by default
 * the enemies. Many checks come in pairs, one inside and one after the return, because a run must
 * leave nothing behind in the meadow. The end of a run stops the clock, so it has to be started
 * again before time can pass.
 */
#include "colony/def_point.h"
#include "interface/touch_menu.h"
#include "platform/stage/pool.h"
#include "platform/widgets/button.h"
#include "platform/widgets/label.h"
#include "state/account.h"
#include "state/colony.h"
#include "state/dungeon.h"
#include "state/garden.h"
#include "state/shops.h"
#include "state/skins.h"
#include "state/statistics.h"
#include "state/stocks.h"
#include "tests/dungeon/run_fixture.h"
#include "texts/map.h"
#include "texts/news.h"
#include "units/arena.h"
#include "units/army_command.h"
#include "units/families.h"
#include "units/landmarks.h"

namespace {

// Habits with their default values, for creatures that a test takes from the pool and dresses
// itself.
const Habits harmless;

TEST_F(DungeonRunTest, AClearedChamberOpensTheNextOne) {
    Muster(12);
    GoIn();
    EXPECT_EQ(Stage::CountTag("FireAnt"), 8);
    EXPECT_EQ(Ant().currentarmy, 12);
    EXPECT_TRUE(MovePlayer::The()->owner.Get<Body>()->Shown());
    // Asked for too early, the next chamber is refused without any effect.
    Nest().Next();
    EXPECT_EQ(Nest().Now(), Stands::Fighting) << "the gate is shut";

    FellAll();
    EXPECT_EQ(Nest().Now(), Stands::Cleared);
    EXPECT_EQ(Puntos.stock.honeyammount, 1);
    EXPECT_TRUE(Stage::Find("teleport"));
    // Asked twice on purpose: the second call must not skip a chamber, so the level below is 2 and
    // not 3.
    Nest().Next();
    Nest().Next();
    EXPECT_NEAR(RunUntil([] { return Nest().Now() == Stands::Fighting; }, 3), 1.5, 0.1);
    EXPECT_EQ(Puntos.dungeon.dunglv, 2);
    EXPECT_EQ(Stage::CountTag("FireAnt"), 15);
    EXPECT_FALSE(Stage::Find("teleport"));
    EXPECT_LT(Distance(Ant().owner.Position(), Landmark("spawnpoint")), 2.1f);
}

TEST_F(DungeonRunTest, LiliesRaiseWhatAChamberBringsAndAFullStoreTakesNoMore) {
    // One lily raises 1 to 2, although 20 percent of 1 is less than a whole drop. Two lilies
    // compound: 96 * 1.2 * 1.2 = 138.24, which gives 138, while adding them up would give only
    // 134.4. With 199 stored just 1 of 2 fits below 200, and a store that is already at 230 is not
    // cut down.
    const struct {
        int chamber, stored, lilies, brings, store;
    } cases[] = {{1, 0, 0, 1, 1}, {1, 0, 1, 2, 2}, {1, 199, 1, 1, 200}, {1, 230, 0, 0, 230}, {15, 0, 2, 138, 138}};
    for (const auto& row : cases) {
        SCOPED_TRACE(testing::Message() << row.chamber << " " << row.stored << " " << row.lilies);
        Muster(3);
        Puntos.stock.honeyammount = row.stored;
        GoIn(row.chamber);
        const auto lily = std::make_shared<Flower>();
        lily->type = 23;
        lily->percent = 20;
        // Both places are set in each row, to nullptr if need be, so that no lily of the row
        // before stays in effect.
        Puntos.garden.fbonus1 = row.lilies > 0 ? lily : nullptr;
        Puntos.garden.fbonus2 = row.lilies > 1 ? lily : nullptr;
        if (row.chamber == queensChamber) {
            // The queen's chamber brings its honey through her defeat, not through the last fire
            // ant that falls.
            Nest().FireAntsDie();
            Nest().DefeatQueen();
        } else {
            FellAll();
        }
        EXPECT_EQ(Stage::Find("dungicons")->Need<Label>("honeyamtx").Text(), std::to_string(row.brings));
        EXPECT_EQ(Puntos.stock.honeyammount, row.store);
        // The end of a run sets the scale to 0, and the next row would otherwise begin with a
        // clock that stands still.
        Clock::scale = 1;
    }
}

// --- The ends ---

TEST_F(DungeonRunTest, SoldiersThatGuardASpotStayAtHome) {
    Muster(12);
    MovePlayer::The()->DeployDef({55, 30});
    // 10 of the 12 take up the guard, so only 2 are left to go in.
    ASSERT_EQ(DefPoint::The()->armycount, 10);
    GoIn();
    EXPECT_EQ(Ant().currentarmy, 2);
    // A guard that dies at home must not be counted against the army in the dungeon, but it is
    // missing from the post afterwards, 9 instead of 10.
    Stage::FirstWithTag("DefSoldier")->Get<Fighter>()->Die();
    EXPECT_EQ(Ant().currentarmy, 2);
    // With the last soldier in the dungeon the run is lost, although the ant itself still lives.
    FellAll("SoldierArmy");
    EXPECT_EQ(Nest().Now(), Stands::Over);
    EXPECT_EQ(Clock::scale, 0);
    EXPECT_EQ(Stage::Find("resres")->Get<Label>()->Text(), std::string(Lang::unitsover));
    EXPECT_FALSE(Stage::Find("recruitbt"));

    // The clock stands still at this point; the button starts it again, and only then can Run
    // carry the ant home.
    Stage::Find("resok")->Get<Button>()->Press();
    Run(1);
    EXPECT_EQ(Clock::scale, 1);
    EXPECT_EQ(DefPoint::The()->armycount, 9);
    EXPECT_TRUE(Stage::Find("recruitbt"));
    EXPECT_EQ(Puntos.account.whereisplayer, 1);
    EXPECT_LT(Distance(Ant().owner.Position(), {90, -24}), 1);
    EXPECT_EQ(Stage::CountTag("FireAnt"), 0);
    EXPECT_EQ(DungMovePlayer::Company(), 0);
}

TEST_F(DungeonRunTest, KillingTheQueenWins) {
    Muster(2);
    GoIn(queensChamber);
    // This call alone settles the victory: the honey, the skin and the statistics are there before
    // DefeatQueen is called. The fire ants it removes don't count as killed.
    Nest().FireAntsDie();
    EXPECT_EQ(Stage::CountTag("FireAnt"), 0);
    EXPECT_EQ(Puntos.statistics.fireantskilled, 0);
    EXPECT_FALSE(Stage::Find("surrenderbt"));
    // Neither the loss of the whole army nor a surrender may turn the victory into a defeat any
    // more.
    FellAll("SoldierArmy");
    Nest().Freeze(DungeonGenerator::Surrender);
    EXPECT_EQ(Nest().Now(), Stands::QueenDead);
    EXPECT_EQ(Puntos.statistics.dungcleared, 1) << "even if the player leaves the game now";
    EXPECT_EQ(Puntos.stock.honeyammount, 96);
    EXPECT_EQ(Puntos.skins.skins2unlocked[16], 1);
    Nest().DefeatQueen();
    // A second call must not count the victory twice.
    Nest().DefeatQueen();
    EXPECT_EQ(Puntos.statistics.dungcleared, 1);
    EXPECT_TRUE(Stage::Find("queenskin"));
    EXPECT_EQ(Stage::Find("resres")->Get<Label>()->Text(), std::string(Lang::firequeendefeated));
}

// It comes home alive, whatever had just happened to it.
TEST_F(DungeonRunTest, LeavingEndsWhateverTheAntIsIn) {
    const std::pair<const char*, void (*)(Fighter&)> cases[] = {
        {"dead", [](Fighter& ant) { ant.Die(); }},
        {"in a cloud", [](Fighter& ant) { ant.HitBy({Weapon::Spray}); }},
        {"shielded", [](Fighter&) { Stage::Find("invbt")->Get<Button>()->Press(); }}};
    for (const auto& [name, happens] : cases) {
        SCOPED_TRACE(name);
        Muster(2);
        Puntos.shops.hsiplv = 1;
        GoIn();
        happens(*Ant().owner.Get<Fighter>());
        // This soldier dies of the spray, so that one of two comes home and the population has to
        // agree with that.
        Stage::FirstWithTag("SoldierArmy")->Get<Fighter>()->HitBy({Weapon::Spray});
        Run(0.1);
        // A shielded ant carries the tag "Dead" too, though it lives; only the one in the cloud
        // keeps another tag here. The std::string makes this a comparison of text, not of
        // pointers.
        EXPECT_EQ(Ant().owner.Tag() == "Dead", name != std::string("in a cloud"));
        Nest().Freeze(DungeonGenerator::Surrender);
        Stage::Find("resok")->Get<Button>()->Press();
        // Long enough for anything begun in the dungeon to run out at home, where it must not harm
        // the ant or leave its signs on the screen.
        Run(5);
        EXPECT_EQ(Ant().owner.Tag(), "Player");
        EXPECT_FALSE(Stage::Find("window"));
        EXPECT_FALSE(Stage::Find("inviflower"));
        EXPECT_FALSE(Stage::Find("blackpanel"));
        EXPECT_EQ(Puntos.account.whereisplayer, 1);
        EXPECT_FALSE(TouchMenu::The()->Open());
        EXPECT_EQ(Stage::CountTag("BlackSoldier"), 1);
        EXPECT_EQ(Puntos.colony.antsoldierpop, 1);
    }
}

TEST_F(DungeonRunTest, TheMapOpensInTheMeadowHoweverItWasLeft) {
    Muster(1);
    GoIn();
    Open();
    EXPECT_FALSE(Puntos.dungeon.dungeon);
    EXPECT_EQ(Nest().Now(), Stands::Outside);
}

// --- The ant and its army ---

TEST_F(DungeonRunTest, ADeathOnlyCostsTime) {
    Muster(5);
    Puntos.stock.fungusammount = 100;
    GoIn();
    // Away from the spawn point, so that being near it later proves that the ant was brought back.
    Steering::The()->PutAt({210, 22});
    Ant().owner.Get<Fighter>()->Die();
    EXPECT_EQ(Puntos.statistics.playerdeaths, 1);
    // Raised only after the death, and it still counts: the ant returns with speed 6, which is 4 *
    // 1.5.
    Puntos.shops.rspspeedlv = 5;
    EXPECT_NEAR(RunUntil([] { return !Ant().Dead(); }, 5), 3, 0.1);
    EXPECT_FLOAT_EQ(Ant().owner.Get<Body>()->speed, 6) << "half as fast again";
    EXPECT_LT(Distance(Ant().owner.Position(), Landmark("spawnpoint")), 2.1f);
    EXPECT_EQ(Puntos.stock.fungusammount, 100);
    EXPECT_EQ(Ant().currentarmy, 5);
}

// The player marks an enemy, steps back, and sends the army.
TEST_F(DungeonRunTest, AMarkIsKeptHoweverFarTheAntGoes) {
    Muster(6);
    GoIn();
    FellAll();
    auto& spider = *Pool::Take("Creature")->Get<Creature>();
    const Species& species = *FindSpecies("Spider");
    spider.Dress(species, harmless, {.hitpoints = 9, .tough = true}, Side::Rivals);
    // The creature is dressed and placed before it becomes active, so it never appears half made.
    spider.owner.SetPosition({210, 14});
    spider.owner.SetActive(true);
    spider.SetSwitchedOn(false);  // it only stands there
    const ArmyCommand& army = *ArmyCommand::The();
    // 3.2 away from the spider is just too far for a mark, while 3.1 in the next step is near
    // enough.
    Steering::The()->PutAt({210, 17.2f});
    Run(0.1);
    EXPECT_FALSE(army.Target());
    Steering::The()->PutAt(spider.owner.Position() + Vec2{0, 3.1f});
    Run(0.1);
    ASSERT_EQ(army.Target(), spider.fighter.Get());

    // 15 away now, about five times the distance at which a mark is set, and the mark has to stay.
    Steering::The()->PutAt({210, 29});
    Run(3);
    EXPECT_EQ(army.Target(), spider.fighter.Get());
    TouchMenu::The()->owner.Need<Button>("menu/attack").Press();
    RunUntil([&] { return spider.fighter->dead; }, 20);
    Run(0.1);
    EXPECT_FALSE(army.armyattacking);
    EXPECT_EQ(Puntos.statistics.insectsdefeated, 0) << "only creatures of the meadow count";
}

TEST_F(DungeonRunTest, OfTwoEquallyNearAKindHasPrecedence) {
    Muster(2);
    GoIn();
    FellAll();
    Steering::The()->PutAt({210, 20});
    Ref<Fighter> spider;
    // All three are 2 away from the ant at {210, 20}. The spider is neither the first nor the last
    // to be made, so the order of creation can't explain the choice. Only the first entry names
    // its type; the others take it over.
    for (const auto& [name, x] : {std::pair{"Bombardier", 208.0f}, {"Spider", 212.0f}, {"Scorpion", 208.0f}}) {
        auto& creature = *Pool::Take("Creature")->Get<Creature>();
        creature.Dress(*FindSpecies(name), harmless, {.hitpoints = 9, .tough = true}, Side::Rivals);
        creature.owner.SetPosition({x, 20});
        creature.owner.SetActive(true);
        if (name == std::string("Spider")) spider = creature.fighter;
    }
    Run(1 / 60.0);
    EXPECT_EQ(ArmyCommand::The()->Target(), spider.Get());
}

TEST_F(DungeonRunTest, ACloudHoldsAShieldedAntOnce) {
    Muster(2);
    Puntos.shops.hsiplv = 1;
    GoIn();
    FellAll();
    Stage::Find("invbt")->Get<Button>()->Press();
    Fighter& ant = *Ant().owner.Get<Fighter>();
    double held = 0;
    for (int frame = 0; frame < 180; ++frame) {
        // Hit in each of 180 frames, 3 s in all, the ant is held for only 2.4 s: further hits
        // neither prolong the hold nor start a new one.
        ant.HitBy({Weapon::Spray});
        held += Steering::The()->held ? 1 / 60.0 : 0;
        Run(1 / 60.0);
    }
    EXPECT_NEAR(held, 2.4, 0.1);
    EXPECT_FALSE(ant.dead);
    // With the 3 s already passed, the shield lasts about 10 s in all.
    EXPECT_NEAR(RunUntil([] { return Ant().owner.Tag() == "Player"; }, 9), 7, 0.2);
    EXPECT_FALSE(Stage::Find("invbt")->Get<Button>()->pressable) << "once a chamber";
}

}  // namespace
