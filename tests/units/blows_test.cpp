#include "units/blows.h"

#include "tests/platform/stage/stage_fixture.h"
#include "units/arena.h"
#include "units/body.h"
#include "units/fighter.h"

namespace {

constexpr const Kind* soldiers[] = {&Kind::BlackSoldier};
constexpr const Kind* workers[] = {&Kind::RedWorker};
constexpr const Kind* players[] = {&Kind::Player};
const Blow table[] = {
    {.who = soldiers, .whom = workers, .seconds = 2, .ends = Blow::Kills},
    {.who = workers, .whom = players, .seconds = 2, .ends = Blow::Duel, .defends = 90.0f},
    {.who = players, .whom = workers, .seconds = 1, .hits = 1, .longest = 3},
    {.seconds = 1, .hits = 2},
};

struct Ring : Arena {
    int duels = 0;
    std::span<const Kind* const> PreyOf(const Fighter&) const override { return {}; }
    Harm HarmBy(const Weapon&, const Fighter&) const override { return {}; }
    const Blow* BlowOf(const Fighter& who, const Fighter& whom) const override { return Blow::Find(table, who, whom); }
    void DuelWon(const Fighter&, const Fighter&) override { ++duels; }
};

struct Ant : Component, Mind {
    std::string heard;
    void Stop() override { owner.Get<Blows>()->Stop(); }
    void Fall(Text) override {}
    void FightBack(Fighter&) override { heard += "attacked "; }
    void BoutOver(Fighter* enemy) override { heard += enemy ? "over " : "gone "; }
};

class BlowsTest : public StageTest {
protected:
    void SetUp() override {
        StageTest::SetUp();
        ring = &Stage::Add("ring").Add<Ring>();
    }
    static Fighter& Add(const char* tag, int hitpoints = 6) {
        Object& object = Stage::Add(tag);
        object.SetTag(tag);
        object.Add<Body>();
        auto& fighter = object.Add<Fighter>();
        fighter.hitpoints = fighter.currenthitpoints = hitpoints;
        object.Add<Blows>();
        object.Add<Ant>();
        return fighter;
    }
    static Blows& Of(const Fighter& fighter) { return *fighter.owner.Get<Blows>(); }
    static std::string& Heard(const Fighter& fighter) { return fighter.owner.Get<Ant>()->heard; }

    Ring* ring = nullptr;
};

TEST_F(BlowsTest, ContactFoundAgainDoesNotDoubleTheBlows) {
    Fighter &ours = Add("BlackSoldier", 20), &red = Add("RedSoldier", 20);
    for (int step = 0; step < 100; ++step) {  // 1.67 seconds in total
        Of(ours).Begin(red);
        RunFrames(1);
    }
    EXPECT_EQ(red.currenthitpoints, 18);
    EXPECT_EQ(Heard(red), "attacked ");
}

TEST_F(BlowsTest, ADyingAntStrikesNoMore) {
    Fighter &first = Add("BlackSoldier", 2), &second = Add("RedSoldier", 2);
    Of(first).Begin(second);
    Of(second).Begin(first);
    RunFrames(61);
    EXPECT_TRUE(second.dead);
    EXPECT_EQ(first.currenthitpoints, 2);
    EXPECT_EQ(Heard(first), "attacked over ");
    EXPECT_EQ(Heard(second), "attacked ") << "the dead hear nothing";
}

// Whatever takes the enemy away, the bout ends when its next blow is due, and nobody else is struck.
TEST_F(BlowsTest, ABoutNeedsTheSameLivingAntBesideIt) {
    const struct {
        const char* name;
        void (*vanish)(Fighter& enemy);
        const char* heard;
    } cases[] = {{"dead", [](Fighter& enemy) { enemy.Die(); }, "over "},
                 {"back in its pool", [](Fighter& enemy) { enemy.owner.SetActive(false); }, "gone "},
                 {"in its next life",
                  [](Fighter& enemy) {
                      enemy.owner.SetActive(false);
                      enemy.BeginLife();  // as its pool does
                      enemy.owner.SetActive(true);
                  },
                  "gone "},
                 {"destroyed", [](Fighter& enemy) { enemy.owner.Destroy(); }, "gone "},
                 {"behind the door", [](Fighter& enemy) { enemy.owner.Get<Body>()->place = Place::RedNest; }, "over "},
                 {"in the air", [](Fighter& enemy) { enemy.Enter(Fighter::State::Flying); }, "over "}};
    for (const auto& row : cases) {
        SCOPED_TRACE(row.name);
        Fighter& ours = Add("BlackSoldier");
        const Ref<Fighter> red = Add("RedSoldier");
        Of(ours).Begin(*red);
        RunFrames(30);
        row.vanish(*red);
        RunFrames(31);
        EXPECT_FALSE(Of(ours).Fighting());
        EXPECT_EQ(Heard(ours), row.heard);
        if (red) {
            EXPECT_EQ(red->currenthitpoints, 6);
        }
    }
}

TEST_F(BlowsTest, StrikingBackTiresAnAnt) {
    Fighter &player = Add("Player"), &worker = Add("RedWorker", 20);
    Of(player).StrikeBack(worker);
    EXPECT_EQ(Heard(worker), "") << "the worker began it";
    RunFrames(60 * 6);
    EXPECT_LE(worker.currenthitpoints, 18);
    EXPECT_GE(worker.currenthitpoints, 17);
    EXPECT_EQ(Heard(player), "over ");
}

TEST_F(BlowsTest, ADuelKillsOneOfTheTwo) {
    constexpr int duels = 2000;
    int won = 0;
    for (int duel = 0; duel < duels; ++duel) {
        Fighter &player = Add("Player"), &worker = Add("RedWorker");
        Of(worker).Begin(player);
        RunFrames(121);
        ASSERT_NE(player.dead, worker.dead);
        won += worker.dead;
        player.owner.Destroy();
        worker.owner.Destroy();
    }
    EXPECT_NEAR(won, duels * 91 / 101, duels / 50);
    EXPECT_EQ(ring->duels, duels);
}

TEST_F(BlowsTest, WoundsHealOneByOne) {
    Fighter& ant = Add("BlackSoldier", 10);
    ant.heals = 8;
    ant.GettingHit(3);
    RunFrames(60 * 7);
    ant.GettingHit(1);  // does not begin the wait anew
    EXPECT_EQ(ant.currenthitpoints, 6);
    RunFrames(70);
    EXPECT_EQ(ant.currenthitpoints, 7);
    ant.unhurt = [] { return 9; };
    RunFrames(60 * 60);
    EXPECT_EQ(ant.currenthitpoints, 9);
}

}  // namespace
