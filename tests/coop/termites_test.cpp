#include "coop/fighters/boss_health.h"
#include "coop/fighters/coop_boss.h"
#include "coop/fighters/coop_soldier.h"
#include "tests/coop/room_fixture.h"
#include "units/fighter.h"
#include "units/landmarks.h"

namespace {

/// Anna alone with both bosses of the termites.
class TermitesTest : public RoomTest {
protected:
    void SetUp() override {
        RoomTest::SetUp();
        OpenRoom(1);
        Soon(AmIn);
        RoomLink::The()->EnterTerKingNew();
        Soon([] { return King().InScene(); });
        RoomLink::The()->EnterTerQueenRoom();
        Soon([] { return Queen().InScene(); });
    }
    static Object& King() { return BossHealth::Of(1)->owner; }
    static Object& Queen() { return BossHealth::Of(2)->owner; }
    /// Where the queen's dash to one of its goals begins.
    static Vec2 UnderHerTail(int place) {
        Queen().Get<CoopBoss>()->Attack(2, place);
        Run(0.1);
        const Vec2 start = Queen().Need("dashatk").Position();
        Queen().Get<CoopBoss>()->Stop();
        return start;
    }

    struct Case {
        const char* what;
        Object& (*boss)();
        int attack, variant;
        Vec2 stands, flees;
    };
    /// One soldier stays on the marked ground, another walks off it as soon as the mark appears.
    static void Fight(const Case& attack) {
        SCOPED_TRACE(attack.what + std::string(" ") + std::to_string(attack.variant));
        King().SetPosition({0, -10});
        King().SetTurn(90);
        const auto squad = Stage::WithTag("BlackSoldier");
        ASSERT_GE(squad.size(), 2U);
        Object &brave = *squad[0], &wise = *squad[1];
        CoopBoss& boss = *attack.boss().Get<CoopBoss>();
        ASSERT_TRUE(boss.Attack(attack.attack, attack.variant));
        const auto stand = [&](double from, double to) {
            for (double now = from; now < to; now += 1.0 / 60) {
                if (!Fighter::Of(brave)->dead) brave.SetPosition(attack.stands);
                wise.SetPosition(StepToward(attack.stands, attack.flees, 4 * static_cast<float>(now)));
                Stage::RunFrame(1.0 / 60);
            }
        };
        stand(0, 2.6);
        EXPECT_FALSE(Fighter::Of(brave)->dead) << "every attack is announced";
        stand(2.6, 11);
        EXPECT_TRUE(Fighter::Of(brave)->dead);
        EXPECT_FALSE(Fighter::Of(wise)->dead);
        for (Object* soldier : {&brave, &wise}) soldier->Get<CoopSoldier>()->Revive();
        boss.Stop();
    }
};

}  // namespace

TEST_F(TermitesTest, AntsThatStayDieAndAntsThatWalkAwayLive) {
    const Vec2 king{0, -10}, head = Queen().Position();
    const auto aside = [](const char* what, Object& (*boss)(), int attack, int variant, Vec2 from, Vec2 to) {
        const Vec2 on = Lerp(from, to, 0.5f), way = (to - from).Unit();
        return Case{what, boss, attack, variant, on, on + Vec2{way.y, -way.x} * 3};
    };
    std::vector<Case> cases{
        {"spin", King, 1, 1, king + Vec2{0, 6}, king + Vec2{0, 12}},
        {"spin", King, 1, 2, king + Vec2{-5, 0}, king + Vec2{-12, 0}},
        {"slam", King, 3, 1, king + Vec2{-2, 1}, king + Vec2{-7, 1}},
        {"slam's furrow", King, 3, 1, king + Vec2{0, 7}, king + Vec2{4, 7}},
        {"blast", Queen, 1, 0, head - Vec2{4, 0}, head - Vec2{8, 0}},
        {"her weight", Queen, 1, 0, head + Vec2{4.8f, 0}, head + Vec2{4.8f, -6}},
    };
    for (int i = 0; i < 8; ++i) {
        const auto index = static_cast<size_t>(i);
        cases.push_back(aside("rush", King, 2, i, king, Way("targs")[index]));
        cases.push_back(aside("dash", Queen, 2, i, UnderHerTail(i), Way("targsQ")[index]));
    }
    const Vec2 mouth = Queen().Need("picture/headpos").Position();
    for (int i = 0; i < 5; ++i) {  // between the lanes
        const Vec2 on = StepToward(mouth, Way("sptargs")[static_cast<size_t>(i)] - Vec2{5, 0}, 8);
        cases.push_back({"spit", Queen, 3, i, on, on + Vec2{0, 2}});
    }
    for (const Case& attack : cases) Fight(attack);
}

TEST_F(TermitesTest, TheQueenBurstsAsOftenAsSheDoesAllElse) {
    int blasts = 0;
    for (int i = 0; i < 4000; ++i) blasts += Queen().Get<CoopBoss>()->Choose().attack == 1;
    EXPECT_NEAR(blasts, 2000, 120);
}

TEST_F(TermitesTest, NothingRunsOverAntsThatComeIn) {
    const auto near = [](Vec2 from, Vec2 to, Vec2 place) {
        float least = Distance(from, place);
        for (float along = 0; along <= 1; along += 0.02f)
            least = std::min(least, Distance(Lerp(from, to, along), place));
        return least;
    };
    for (const Vec2 from : Way("targs")) {
        for (const Vec2 to : Way("targs")) EXPECT_GT(near(from, to, Landmark("roomspawnpoint") - Vec2{0, 2}), 3);
    }
    const Vec2 in = Landmark("roomspawnpoint") - Vec2{0, 2}, throne = King().Position();
    std::vector<Vec2> stands = Way("targs");
    for (const Vec2 corner : {Vec2{-4, -4}, {-4, 4}, {4, -4}, {4, 4}}) stands.push_back(throne + corner);
    constexpr float fireReaches = 8.7f;
    for (const Vec2 from : stands) EXPECT_GT(Distance(from, in), fireReaches + 1) << from.x << " " << from.y;
    for (int i = 0; i < 8; ++i) {
        const Vec2 to = Way("targsQ")[static_cast<size_t>(i)];
        EXPECT_GT(near(UnderHerTail(i), to, Landmark("roomspawnpointQ") - Vec2{0, 2}), 3);
    }
}

TEST_F(TermitesTest, HerTailPointsAtTheGoalHoweverSheLay) {
    Vec2 from[2];
    for (Vec2& start : from) {
        Run(4.5);  // she has turned meanwhile
        ASSERT_TRUE(Queen().Get<CoopBoss>()->Attack(2, 1));
        Run(3.4);
        start = Queen().Need("dashatk").Position();
        EXPECT_LT(Distance(Queen().Need("picture/tailpos").Position(), start), 0.01f);
        Queen().Get<CoopBoss>()->Stop();
    }
    EXPECT_EQ(from[0], from[1]);
}

TEST_F(TermitesTest, EachOfThemHasTermitesOfItsOwn) {
    const auto& his = *Stage::Find("decortermites");
    const Vec2 before = his.Children().front()->Position();
    RunUntil([&] { return Distance(his.Children().front()->Position(), before) > 1; }, 4);
    BossHealth::Of(1)->GetHP(100000);
    Run(5.2);
    EXPECT_FALSE(King().Active());
    EXPECT_FALSE(Stage::Find("decortermites"));
    EXPECT_TRUE(Stage::Find("decortermitesQ"));
}
