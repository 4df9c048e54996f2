#include "units/fighter.h"

#include "state/species.h"
#include "tests/platform/stage/stage_fixture.h"
#include "units/arena.h"

namespace {

using State = Fighter::State;

/// Every hit does what the test says.
struct Ring : Arena {
    Harm harm;
    Answer<bool> falls = true;
    int fallen = 0;

    std::span<const Kind* const> PreyOf(const Fighter&) const override { return {}; }
    Harm HarmBy(const Weapon&, const Fighter&) const override { return harm; }
    Answer<bool> MayFall(const Fighter&) override { return falls; }
    void Fallen(Fighter&) override { ++fallen; }
};

struct Victim : Component, Mind {
    std::string heard;
    void Stop() override { heard += "stop "; }
    void Fall(Text motive) override { heard += "fall " + std::to_string(motive.key) + " "; }
};

class FighterTest : public StageTest {
protected:
    void SetUp() override {
        StageTest::SetUp();
        ring = &Stage::Add("ring").Add<Ring>();
        Object& ant = Stage::Add("ant");
        ant.SetTag("BlackSoldier");
        victim = &ant.Add<Victim>();
        fighter = &ant.Add<Fighter>();
        fighter->hitpoints = fighter->currenthitpoints = 3;
    }
    Ring* ring = nullptr;
    Victim* victim = nullptr;
    Fighter* fighter = nullptr;
};

TEST_F(FighterTest, TheTagSaysWhoAndHow) {
    const Kind &dragon = Kind::Of(*FindSpecies("Dragon")), &soldier = Kind::DefSoldier;
    const struct {
        const Kind& kind;
        Side side;
        State state;
        const char* tag;
    } cases[] = {
        {dragon, Side::Wild, State::Flying, "Dragon"},           {dragon, Side::Rivals, State::Flying, "EnemyFDragon"},
        {dragon, Side::Ours, State::Ground, "PlayerDragon"},     {dragon, Side::Ours, State::Down, "DeadDragon"},
        {dragon, Side::Wild, State::Captured, "CapturedDragon"}, {dragon, Side::Wild, State::Hidden, "Camouflage"},
        {soldier, Side::Ours, State::Ground, "DefSoldier"},      {soldier, Side::Ours, State::Down, "Dead"}};
    for (const auto& row : cases) EXPECT_EQ(Fighter::TagOf(row.kind, row.side, row.state), row.tag);
}

TEST_F(FighterTest, ATougherOneFallsABlowLater) {
    for (const bool tough : {false, true}) {
        fighter->Rise();
        fighter->currenthitpoints = 3;
        fighter->tough = tough;
        int blows = 0;
        for (; !fighter->dead && blows < 9; ++blows) fighter->GettingHit();
        EXPECT_EQ(blows, tough ? 4 : 3);
    }
    EXPECT_EQ(ring->fallen, 2);
}

TEST_F(FighterTest, ASprayKillsOnceAndAMomentLater) {
    ring->harm = {Harm::DeathSoon};
    for (int particle = 0; particle < 5; ++particle) fighter->HitBy({Weapon::Spray, Text{5}});
    EXPECT_TRUE(fighter->dead);
    RunFrames(70);
    EXPECT_EQ(victim->heard, "stop ");
    RunFrames(5);
    EXPECT_EQ(victim->heard, "stop stop fall 5 ");
    EXPECT_EQ(fighter->owner.Tag(), "Dead");
    fighter->Die();
    EXPECT_EQ(ring->fallen, 1);
}

TEST_F(FighterTest, AnAntRevivedDuringASprayDoesNotDieOfIt) {
    fighter->Sprayed({});
    RunFrames(30);
    fighter->Rise();
    RunFrames(60);
    EXPECT_FALSE(fighter->dead);
    EXPECT_EQ(ring->fallen, 0);
}

TEST_F(FighterTest, OneAnswerDecidesADeath) {
    for (const bool falls : {false, true}) {
        ring->falls = {};
        fighter->currenthitpoints = 1;
        fighter->GettingHit();
        fighter->GettingHit();
        EXPECT_TRUE(fighter->dead);
        EXPECT_EQ(ring->fallen, 0);
        ring->falls.Give(falls);
        EXPECT_EQ(fighter->dead, falls);
        EXPECT_EQ(ring->fallen, falls);
    }
}

}  // namespace
