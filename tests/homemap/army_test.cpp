#include "colony/black_soldier.h"
#include "colony/def_point.h"
#include "homemap/follow_player.h"
#include "interface/load_text.h"
#include "interface/touch_menu.h"
#include "platform/input/touch.h"
#include "platform/picture/camera.h"
#include "platform/stage/object.h"
#include "platform/widgets/label.h"
#include "state/chambers.h"
#include "state/colony.h"
#include "tests/creatures/hunt_fixture.h"
#include "texts/lang.h"
#include "texts/map.h"
#include "units/army_command.h"
#include "units/landmarks.h"
#include "units/steering.h"

namespace {

/// The player's ant in the meadow, and soldiers that take orders but don't carry them out.
class ArmyTest : public HuntTest {
protected:
    static MovePlayer& Ant() { return *MovePlayer::The(); }
    static ArmyCommand& Army() { return *ArmyCommand::The(); }
    static Vec2 Here() { return Ant().owner.Position(); }
    static void PutAt(Vec2 place) {
        Steering::The()->PutAt(place);
        FollowPlayer::JumpTo(place);
        Run(0.1);
    }
    static void Begin() {
        Open({{Chamber::Queen, 2}});
        Ant().Enter(::Place::Outside);
        PutAt(home);
    }
    static std::vector<Fighter*> Soldiers(int amount, Vec2 place) {
        std::vector<Fighter*> soldiers;
        for (int i = 0; i < amount; ++i) {
            soldiers.push_back(&Stand("BlackSoldier", place + Vec2{0, static_cast<float>(i) / 10}));
            ++Puntos.colony.antsoldierpop;
        }
        return soldiers;
    }
    static int OrderOf(const Fighter& soldier) { return soldier.owner.Get<BlackSoldier>()->changedstatus; }
    static void Tap(Vec2 place) {
        Touches::Press(1, Camera::The()->ToScreen(place));
        Touches::Lift(1);
        Run(0.05);
    }
};

TEST_F(ArmyTest, TheNearestComeAndLaterOnesFillItUp) {
    Begin();
    Ant().CallSoldiers();
    EXPECT_FALSE(Army().armymode) << "without soldiers";

    Soldiers(3, home + Vec2{5, 0});
    Ant().CallSoldiers();
    EXPECT_EQ(Army().currentarmy, 3);
    const std::vector<Fighter*> far = Soldiers(5, home + Vec2{20, 0}), near = Soldiers(5, home + Vec2{2, 0});
    Ant().CallSoldiers();
    EXPECT_EQ(Army().currentarmy, 10);
    for (const Fighter* soldier : near) EXPECT_EQ(soldier->owner.Tag(), "SoldierArmy");
    EXPECT_EQ(std::ranges::count_if(far, [](auto* soldier) { return &soldier->What() == &Kind::SoldierArmy; }), 2);

    Ant().ReleaseArmy();
    EXPECT_EQ(Stage::WithTag("BlackSoldier").size(), 13u);
    EXPECT_FALSE(TouchMenu::The()->Open());
}

TEST_F(ArmyTest, AnotherLanguageLeavesItItsButtons) {
    Begin();
    Soldiers(2, home);
    Ant().CallSoldiers();
    Lang::lang = 7;
    LoadText::ChangeText();
    EXPECT_TRUE(TouchMenu::The()->Open());
    EXPECT_EQ(TouchMenu::The()->owner.Need<Label>("menu/about/title").Text(), Lang::soldierarmy[7]);
    Lang::lang = 0;
}

TEST_F(ArmyTest, ItSeesEnemiesNearbyAndForgetsDistantOnes) {
    Begin();
    Soldiers(2, home - Vec2{3, 0});
    Ant().CallSoldiers();
    Ant().CallSoldiers();
    Fighter& spider = *Fighter::Of(Place("Spider").owner);
    spider.owner.Get<Creature>()->SetSwitchedOn(false);
    const struct {
        float away;
        bool seen;
    } cases[] = {{4.6f, false}, {4.5f, true}, {6.3f, true}, {6.4f, false}, {4.6f, false}, {4, true}};
    for (const auto& [away, seen] : cases) {
        spider.owner.SetPosition(Here() + Vec2{away, 0});
        Run(1.1);
        EXPECT_EQ(Army().Target(), seen ? &spider : nullptr) << away;
    }
    spider.Enter(Fighter::State::Flying);
    Run(1.1);
    EXPECT_FALSE(Army().Target());
}

TEST_F(ArmyTest, OfSeveralTheLastOneOfTheListIsAttacked) {
    Begin();
    Soldiers(1, home);
    Fighter& spider = Stand("BlackWorker", home + Vec2{1, 0});
    Fighter& mantis = Stand("BlackWorker", home + Vec2{4, 0});
    Fighter& flyer = Stand("BlackWorker", home + Vec2{0, 1});
    spider.Become(Kind::Of(*FindSpecies("Spider")));
    mantis.Become(Kind::Of(*FindSpecies("Mantis")));
    Ant().CallSoldiers();
    Run(1.1);
    EXPECT_EQ(Army().Target(), &mantis);
    // As long as the last enemy of the list is in the air, the army attacks none.
    Army().CancelAttack();
    flyer.Become(Kind::Of(*FindSpecies("Dragon")));
    flyer.Enter(Fighter::State::Flying);
    Run(1.1);
    EXPECT_FALSE(Army().Target());
}

TEST_F(ArmyTest, SoldiersReturnWhenTheirEnemyIsGone) {
    Begin();
    const Fighter& soldier = *Soldiers(1, home - Vec2{2, 0})[0];
    Ant().CallSoldiers();
    const struct {
        const char* how;
        void (*vanish)(Fighter&);
    } cases[] = {{"dies", [](Fighter& enemy) { enemy.Enter(Fighter::State::Down), enemy.dead = true; }},
                 {"hides", [](Fighter& enemy) { enemy.Enter(Fighter::State::Hidden); }},
                 {"is gone", [](Fighter& enemy) { enemy.owner.SetActive(false); }}};
    for (const auto& row : cases) {
        SCOPED_TRACE(row.how);
        Fighter& enemy = Stand("BlackWorker", home + Vec2{3, 0});
        enemy.Become(Kind::Of(*FindSpecies("Mantis")));
        Run(1.1);
        EXPECT_TRUE(TouchMenu::The()->Offers(TouchMenu::Attack));
        Ant().AttackBt();
        EXPECT_EQ(OrderOf(soldier), BlackSoldier::Attack);
        EXPECT_TRUE(TouchMenu::The()->Offers(TouchMenu::Retreat));
        row.vanish(enemy);
        Run(1.1);
        EXPECT_EQ(OrderOf(soldier), BlackSoldier::Defend);
        EXPECT_FALSE(Army().armyattacking);
        enemy.owner.SetActive(false);
    }
}

TEST_F(ArmyTest, TheAttackedEnemyStaysMarkedWhereverTheAntGoes) {
    Begin();
    Soldiers(1, home);
    Fighter& attacked = Stand("BlackWorker", home + Vec2{3, 0});
    Fighter& other = Stand("BlackWorker", home + Vec2{12, 0});
    for (Fighter* enemy : {&attacked, &other}) enemy->Become(Kind::Of(*FindSpecies("Mantis")));
    Ant().CallSoldiers();
    Run(1.1);
    Ant().AttackBt();
    PutAt(home + Vec2{10, 0});
    Run(2.1);  // the army looks for targets twice: first it loses one enemy, then it finds the other
    const Object& mark = *Stage::Find("targetindicator");
    EXPECT_EQ(Army().Target(), &other);
    EXPECT_EQ(mark.Position(), attacked.owner.Position());
    Ant().CancelAttack();
    Run(1.1);
    EXPECT_EQ(mark.Position(), other.owner.Position());
}

TEST_F(ArmyTest, ItEndsWithItsLastSoldier) {
    Begin();
    const auto soldiers = Soldiers(2, home);
    Ant().CallSoldiers();
    soldiers[0]->Die();
    EXPECT_EQ(Army().currentarmy, 1);
    EXPECT_TRUE(Army().armymode);
    soldiers[1]->Die();
    EXPECT_FALSE(Army().armymode);
    EXPECT_FALSE(TouchMenu::The()->Open());
}

TEST_F(ArmyTest, ItGoesAlongThroughTheDoorsThatAreOpenToIt) {
    Begin();
    const Fighter& soldier = *Soldiers(1, home)[0];
    Ant().CallSoldiers();
    const struct {
        const char* door;
        int order;
    } cases[] = {{"inredanthill", BlackSoldier::IntoRedNest},
                 {"outredanthill", BlackSoldier::OutOfRedNest},
                 {"climbtree", BlackSoldier::ClimbTree},
                 {"downtree", BlackSoldier::ComeDownTree}};
    for (const auto& row : cases) {
        PutAt(Landmark(row.door));
        EXPECT_EQ(OrderOf(soldier), row.order) << row.door;
    }
    PutAt(Landmark("inanthill"));
    EXPECT_EQ(soldier.owner.Tag(), "BlackSoldier");
    EXPECT_FALSE(Army().armymode);
    Ant().CallSoldiers();
    Ant().BTDeployDef();
    EXPECT_FALSE(Army().armymode || Ant().deploydef) << "in the nest";
}

TEST_F(ArmyTest, ATapPlacesTheDefencePointEvenWhereAntsStand) {
    Begin();
    Soldiers(2, home + Vec2{2, 1});
    Ant().BTDeployDef();
    Ant().BTDeployDef();
    EXPECT_FALSE(Ant().deploydef);
    Ant().BTDeployDef();
    const Vec2 finger = Camera::The()->ToScreen(home + Vec2{2, 1});
    Touches::Press(1, finger);
    Run(0.05);
    Touches::Move(1, finger + Vec2{9, 0});  // the finger trembles
    Run(0.05);
    Touches::Lift(1);
    Run(0.05);
    EXPECT_TRUE(DefPoint::The()->Placed());
    EXPECT_EQ(DefPoint::The()->armycount, 2);
    EXPECT_LT(Distance(DefPoint::The()->owner.Position(), home + Vec2{2, 1}), 0.01f);
    EXPECT_EQ(Here(), home);
    Tap(home + Vec2{2, 1});
    EXPECT_TRUE(Steering::The()->Walking());
    Ant().BTDeployDef();
    EXPECT_FALSE(DefPoint::The()->Placed());
}

TEST_F(ArmyTest, TheDefencePointStandsWhereAnAntCan) {
    Begin();
    Puntos.colony.antsoldierpop = 1;
    const struct {
        const char* name;
        Vec2 ant, never, there;
    } cases[] = {{"water", {76, 87}, {76, 90.5f}, {75, 87}},
                 {"hedge", {120, 40}, {125.5f, 40}, {121, 42}},
                 {"earth", {80, -105}, {85, -104}, {81, -107}},
                 {"bark", {2, 190}, {6, 190}, {1, 192}},
                 {"round the corner", {1, 222}, {7, 222}, {7, 228.5f}}};
    for (const auto& row : cases) {
        Ant().Enter(PlaceAt(row.ant));
        PutAt(row.ant);
        Ant().BTDeployDef();
        Tap(row.never);
        EXPECT_FALSE(DefPoint::The()->Placed()) << row.name;
        Tap(row.there);
        EXPECT_TRUE(DefPoint::The()->Placed()) << row.name;
        DefPoint::The()->owner.SetActive(false);
    }
}

}  // namespace
