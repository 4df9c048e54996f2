#include "coop/fighters/boss_health.h"
#include "coop/fighters/coop_boss.h"
#include "coop/fighters/coop_soldier.h"
#include "coop/fighters/move_player_coop.h"
#include "coop/fighters/spitting.h"
#include "coop/framework/fight_course.h"
#include "coop/framework/squads.h"
#include "platform/input/touch.h"
#include "platform/physics/collider.h"
#include "platform/picture/camera.h"
#include "platform/picture/canvas.h"
#include "platform/widgets/button.h"
#include "state/account.h"
#include "state/chambers.h"
#include "state/colony.h"
#include "state/garden.h"
#include "state/settings.h"
#include "tests/coop/room_fixture.h"
#include "units/arena.h"
#include "units/army_command.h"
#include "units/bonuses.h"
#include "units/fighter.h"
#include "units/landmarks.h"
#include "units/steering.h"

namespace {

/// Anna leads, and stands in the king's hall with her five soldiers.
class OwnSquadTest : public RoomTest {
protected:
    void SetUp() override {
        RoomTest::SetUp();
        Puntos.colony.antsoldierpop = 20;
        Puntos.chambers[Chamber::Queen].level = 8;
        OpenRoom();
        Soon(AmIn);
        GoIn();
        Soon([] { return King().InScene(); });
        Health().Fill(200);
    }
    static void GoIn() {
        FightCourse::ShowDoor(true);
        Steering::The()->PutAt(Landmark("doornext") + Vec2{0, 0.2f});
        Run(0.1);
    }
    static BossHealth& Health() { return *BossHealth::Of(1); }
    static Object& King() { return Health().owner; }
    static CoopBoss& Boss() { return *King().Get<CoopBoss>(); }
    static Fighter& Ant() { return *Steering::The()->owner.Get<Fighter>(); }
    static std::vector<Object*> Soldiers() { return Stage::WithTag("BlackSoldier"); }
    static const ArmyCommand& Army() { return *ArmyCommand::The(); }
    /// Puts the ant before the king, and sends the soldiers at him.
    static void Attack() {
        Steering::The()->PutAt(King().Position() - Vec2{0, 3.4f});
        Run(0.1);
        MovePlayerCoop::The()->AttackBt();
    }
    static std::string Orders() { return Room("/Dyn/" + Puntos.account.fbid + "/sol").Text(); }
    static Spitting& Mouth() { return *Steering::The()->owner.Get<Spitting>(); }
    /// Lays a puddle where the ant stands.
    static Object& Puddle() {
        Object& puddle = Stage::Add("Puddle");
        puddle.SetLayer("Areas");
        puddle.Add<Collider>(Shape::Circle(1), true);
        puddle.SetPosition(Steering::The()->owner.Position());
        return puddle;
    }
};

TEST_F(OwnSquadTest, BitesTheTargetItWasSentAt) {
    Puntos.garden.fbonus1 = std::make_shared<Flower>(Flower{.type = static_cast<int>(FlowerBonus::ExtraDamage)});
    Attack();
    Soon([] { return Orders() == "011-111-211-311-411"; });
    RunUntil([] { return Health().Own() >= 2; }, 4);
    EXPECT_EQ(Health().Own() % 2, 0) << "each first bite is a double one";
    MovePlayerCoop::The()->CancelAttack();
    MovePlayerCoop::The()->AttackBt();
    EXPECT_FALSE(Army().armyattacking) << "it has to find him again first";
    Attack();
    const int before = Health().Own();
    Run(3);
    EXPECT_GE(Health().Own(), before + 10) << "all of them go on";
    MovePlayerCoop::The()->CancelAttack();
    const int after = Health().Own();
    Run(2);
    EXPECT_EQ(Health().Own(), after);
    Soon([] { return Orders() == "010-110-210-310-410"; });
}

TEST_F(OwnSquadTest, ItsAntGoesWhereverAFingerLeadsIt) {
    Steering::The()->PutAt(King().Position() - Vec2{0, 5});
    Run(1);
    Touches::Press(1, Camera::The()->ToScreen(King().Position()));
    Run(0.05);
    Touches::Lift(1);
    // Also onto a boss.
    RunUntil([] { return Ant().owner.Position().y > King().Position().y - 4; }, 1);
}

TEST_F(OwnSquadTest, ItsBossIsInThePictureFromAfar) {
    constexpr float bars = 0.16f;  // of the picture, at its top
    for (const Vec2 way : {Vec2{0, -6}, {-12, -1}}) {
        Steering::The()->PutAt(King().Position() + way);
        Run(4);
        const Area seen = Camera::The()->View();
        EXPECT_TRUE(seen.Has(Ant().owner.Position()));
        EXPECT_TRUE(seen.Has(King().Position() + Vec2{0, bars * seen.size.y})) << way.x << " " << way.y;
    }
}

TEST_F(OwnSquadTest, ComesBackWhenItsBossIsDead) {
    Attack();
    Run(1);
    Health().GetHP(200);
    Run(0.2);
    EXPECT_FALSE(Army().armyattacking);
    EXPECT_FALSE(Army().Target());
    Run(4);
    for (const Object* soldier : Soldiers()) {
        EXPECT_LT(Distance(soldier->Position(), Steering::The()->owner.Position()), 3);
    }
}

TEST_F(OwnSquadTest, AnAntWithoutSoldiersDrinksAndSpits) {
    Steering::The()->PutAt(King().Position() - Vec2{0, 4});
    Object& puddle = Puddle();
    Run(3.5);
    EXPECT_FALSE(Mouth().Full()) << "it has soldiers";
    for (Object* soldier : Soldiers()) soldier->Get<Fighter>()->Die();
    Run(2);
    puddle.SetActive(false);
    Run(0.1);
    puddle.SetActive(true);
    Run(2.8);
    EXPECT_FALSE(Mouth().Full()) << "what it drank before is lost";
    Run(0.4);
    ASSERT_TRUE(Mouth().Full());
    puddle.SetActive(false);
    Steering::The()->PutAt(King().Position() - Vec2{0, 4});  // he has strolled on
    Run(0.1);
    Stage::FindAlsoInactive("spitbt")->Get<Button>()->Press();
    Soon([] { return Room("/Dyn/" + Puntos.account.fbid + "/Pos").Text().find("_5") != std::string::npos; });
    Steering::The()->WalkTo(King().Position() + Vec2{4, -6});
    Run(1.5);
    EXPECT_EQ(Health().Own(), 8) << "once, however many drops, and though it walks away";
    EXPECT_FALSE(Mouth().Full());
    Soon([] { return Health().Left() == 192; });

    King().Get<Fighter>()->HitBy({.way = Weapon::Spit});
    Run(3);
    King().Get<Fighter>()->HitBy({.way = Weapon::Spit});
    EXPECT_EQ(Health().Own(), 8) << "a friend's spit is a picture";
}

TEST_F(OwnSquadTest, CostsTheColonyEachSoldierOnce) {
    for (Object* soldier : Soldiers()) soldier->Get<Fighter>()->Die();
    EXPECT_EQ(Puntos.colony.antsoldierpop, 15);
    EXPECT_FALSE(Army().armymode);
    Run(2.5);
    Squads::The()->Revive();
    EXPECT_EQ(Army().currentarmy, 5);
    Attack();
    EXPECT_TRUE(Army().armyattacking);
    for (Object* soldier : Soldiers()) soldier->Get<Fighter>()->Die();
    EXPECT_EQ(Puntos.colony.antsoldierpop, 15);

    Run(2.5);
    Ant().Die();
    Squads::The()->Revive();
    Run(3.2);
    EXPECT_EQ(Army().currentarmy, 5) << "they were back before their ant";
}

TEST_F(OwnSquadTest, ARebornAntOrdersNothingBeforeItIsBack) {
    Attack();
    ASSERT_TRUE(Army().armyattacking);
    Ant().Sprayed({});
    EXPECT_FALSE(Army().armyattacking);
    Run(1.3 + 3.1);
    EXPECT_FALSE(Ant().dead);
    for (const Object* soldier : Soldiers()) EXPECT_GT(soldier->Position().y, 40) << "they come along";
    Attack();
    EXPECT_FALSE(Army().armyattacking);
    GoIn();
    Attack();
    EXPECT_TRUE(Army().armyattacking);
}

/// A player who calls the squad back as soon as the boss warns loses no soldier.
TEST_F(OwnSquadTest, LivesIfCalledBackInTime) {
    struct Case {
        int attack, variant;
        Vec2 way;  // from before the king to a safe place
    };
    for (const auto& [attack, variant, way] :
         {Case{1, 1, {0, -12}}, {1, 2, {0, -12}}, {2, 6, {8, 0}}, {3, 1, {0, -12}}}) {
        King().SetPosition({0, -5});
        Attack();
        for (int i = 0; i < 30; ++i) {
            Run(0.1);
            King().SetPosition({0, -5});  // else he strolls about, and the way to a safe place is another one
        }
        ASSERT_TRUE(Boss().Attack(attack, variant));
        MovePlayerCoop::The()->CancelAttack();
        Steering::The()->WalkTo(Steering::The()->owner.Position() + way);
        Run(9);
        EXPECT_EQ(Squads::The()->Own(), 5) << "attack " << attack << ", variant " << variant;
        EXPECT_FALSE(Ant().dead);
    }
}

TEST_F(OwnSquadTest, OneTapNeverMovesStickAndButtons) {
    Puntos.settings.joystickmode = true;
    Steering::The()->ShowJoystick();
    Run(0.1);
    const auto tap = [](Vec2 place) {
        Touches::Press(1, Canvas::ToScreen(place));
        Touches::Lift(1);
        Run(0.1);
    };
    const auto at = [](const char* name) { return Stage::Find(name)->Get<Widget>()->Place().middle; };
    tap({-200, 0});
    Stage::Find("atkpos")->Get<Button>()->Press();
    tap({200, 0});
    EXPECT_LT(Distance(at("joystick"), {-200, 0}), 1);
    EXPECT_LT(Distance(at("atkbts"), {200, 0}), 1);
}

}  // namespace
