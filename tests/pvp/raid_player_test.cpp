#include "homemap/follow_player.h"
#include "platform/input/touch.h"
#include "platform/picture/camera.h"
#include "platform/picture/canvas.h"
#include "platform/services/device.h"
#include "platform/widgets/button.h"
#include "platform/widgets/joystick.h"
#include "platform/widgets/label.h"
#include "pvp/arena/pvp_pooler.h"
#include "pvp/arena/raid_arena.h"
#include "pvp/combatants/lavender.h"
#include "pvp/combatants/move_player_pvp.h"
#include "pvp/combatants/pvp_soldier.h"
#include "pvp/combatants/raid_creature.h"
#include "state/colony.h"
#include "state/creatures.h"
#include "state/raid.h"
#include "state/settings.h"
#include "state/shops.h"
#include "state/species.h"
#include "state/statistics.h"
#include "tests/colony/home_map_fixture.h"
#include "tests/units/ways.h"
#include "units/army_command.h"
#include "units/fighter.h"
#include "units/landmarks.h"
#include "units/steering.h"

/// The player's ant in front of Dr.Quorril's first colony, whose ants are removed unless a test wants them.
class RaidPlayerTest : public HomeMapTest {
protected:
    static constexpr Vec2 spawn{80, -14}, field{80, -4};

    static void Raid(int soldiers = 3, bool alone = true) {
        Puntos.colony.antsoldierpop = soldiers;
        Puntos.raid.botbattle = true;
        Stage::OpenScene("PVPScene");
        Run(0.2);
        ASSERT_TRUE(RaidArena::Begun());
        if (!alone) return;
        for (const char* tag : {"RedWorker", "RedSoldier"}) {
            for (Object* ant : Stage::WithTag(tag)) ant->SetActive(false);
        }
    }
    static MovePlayerPVP& Ant() { return *MovePlayerPVP::The(); }
    static Vec2 Here() { return Ant().owner.Position(); }
    static ArmyCommand& Army() { return *ArmyCommand::The(); }
    static void PutAt(Vec2 place) {
        Steering::The()->PutAt(place);
        FollowPlayer::JumpTo(place);
        Run(0.1);
    }
    static void Tap(Vec2 screen) {
        Touches::Press(1, screen);
        Run(0.05);
        Touches::Lift(1);
        Run(0.05);
    }
    static Vec2 Seen(Vec2 place) { return Camera::The()->ToScreen(place); }
    static Vec2 SeenOf(const char* widget) {
        return Canvas::ToScreen(Stage::FindAlsoInactive(widget)->Get<Widget>()->Place().middle);
    }
    static Button& Press(const char* name) {
        Button& button = *Stage::FindAlsoInactive(name)->Get<Button>();
        button.Press();
        return button;
    }
    /// The order buttons that are shown, by their first letters: with a plus if they can be pressed, else with a minus.
    static std::string Orders() {
        std::string orders;
        for (const char* name : {"recruitbt", "disbandbt", "attackbt", "cancelatkbt"}) {
            const Button& button = *Stage::FindAlsoInactive(name)->Get<Button>();
            if (button.owner.Active()) orders += std::string(button.pressable ? "+" : "-") + name[0];
        }
        return orders;
    }
    /// A unit of the defender that does nothing.
    static Fighter& Enemy(const Kind& kind, Vec2 place) {
        Object& object = Stage::FindAlsoInactive("redqueen")->CopyInactive();
        for (Component* component : object.Components()) {
            if (dynamic_cast<Mind*>(component)) component->SetSwitchedOn(false);
        }
        auto& fighter = *object.Get<Fighter>();
        fighter.Become(kind, Side::Rivals);
        fighter.hitpoints = fighter.currenthitpoints = 1000;
        if (kind.species) object.SetLayer("Creatures");
        object.SetPosition(place);
        object.SetActive(true);
        return fighter;
    }
};

// --- Steering ---

TEST_F(RaidPlayerTest, TheQueenBelowCanBeWalkedTo) {
    Raid();
    EXPECT_LE(ComesAsNearAs(spawn, Landmark("redanthill"), 2), 2);
    EXPECT_LE(ComesAsNearAs(Landmark("insidespawnpoint"), Landmark("bluequeenpos"), 1), 1);
}

TEST_F(RaidPlayerTest, ATapLeadsItOverGroundAndThroughAntsButNotToLivingEnemies) {
    Raid(50);
    Fighter& spider = Enemy(Kind::Of(*FindSpecies("Spider")), field + Vec2{2, 0});
    PutAt(field);
    Tap(Seen(spider.owner.Position()));
    EXPECT_FALSE(Steering::The()->Walking());
    spider.Enter(Fighter::State::Down);
    Tap(Seen(spider.owner.Position()));
    EXPECT_TRUE(Steering::The()->Walking());
    RunUntil([] { return !Steering::The()->Walking(); }, 2);
    EXPECT_LT(Distance(Here(), field + Vec2{2, 0}), 0.3f);
    // Its army stands where the finger comes down.
    for (Object* ant : Stage::WithTag("SoldierArmy")) ant->SetPosition(field);
    DefInsect own{.stars = 1, .type = 1};
    Object& frontmost = PVPPooler::Creature(own, Side::Ours)->owner;
    frontmost.SetPosition(field);
    frontmost.SetActive(true);
    Tap(Seen(field));
    EXPECT_TRUE(Steering::The()->Walking());
}

TEST_F(RaidPlayerTest, WhatIsChosenInTheArmyBarIsPlacedByTheNextTap) {
    Raid();
    Ant().deploymode = true;
    Ant().movemode = false;
    Tap(Seen(Here() + Vec2{2, 1}));
    EXPECT_FALSE(Steering::The()->Walking());
    EXPECT_TRUE(Ant().movemode && !Ant().deploymode);
    Tap(Seen(Here() + Vec2{2, 1}));
    EXPECT_TRUE(Steering::The()->Walking());

    // With the joystick, the other thumb goes on steering meanwhile.
    Puntos.settings.joystickmode = true;
    Raid();
    Touches::Press(2, SeenOf("joystick") + Vec2{30, 0});
    Run(0.1);
    Ant().deploymode = true;
    Tap(Seen(Here() + Vec2{2, 1}));
    EXPECT_FALSE(Ant().deploymode);
    EXPECT_TRUE(Stage::Find("joystick")->Get<Joystick>()->Held());
    Touches::Lift(2);
}

TEST_F(RaidPlayerTest, TheJoystickComesToTheFingerUnlessTheButtonsDoOrItIsLocked) {
    Puntos.settings.joystickmode = true;
    Raid();
    const auto stick = [] { return Stage::Find("joystick")->Get<Joystick>()->Place().middle; };
    EXPECT_GT(Stage::Find("recbts")->Get<Widget>()->Place().middle.y, stick().y + 100);
    Tap(Canvas::ToScreen({-200, 0}));
    EXPECT_LT(Distance(stick(), {-200, 0}), 1);
    EXPECT_FALSE(Steering::The()->Walking());
    Press("layoutlock");
    Tap(Canvas::ToScreen({200, 0}));
    EXPECT_LT(Distance(stick(), {-200, 0}), 1);
    EXPECT_LT(Distance(Stage::Find("AtkButtons")->Get<Widget>()->Place().middle, {200, 0}), 1);
    Press("layoutlock");
    Press("joy");
    Tap(Canvas::ToScreen({-200, 100}));
    EXPECT_LT(Distance(stick(), {-200, 0}), 1);
    Settings::Delete("joylocked");
}

TEST_F(RaidPlayerTest, TheArrowPointsToTheNestFromAfar) {
    Raid();
    const Object& arrow = Ant().owner.Need("antarrow");
    const Vec2 gate = Landmark("inredanthill");
    const struct {
        Vec2 place;
        bool shown;
    } cases[] = {{gate - Vec2{0, 10.1f}, true}, {gate - Vec2{0, 9.9f}, false}, {gate + Vec2{12, 0}, true}};
    for (const auto& [place, shown] : cases) {
        PutAt(place);
        EXPECT_EQ(arrow.Active(), shown) << place.x << " " << place.y;
    }
    EXPECT_NEAR(std::abs(arrow.Turn()), 180, 1);
}

// --- The nest's door ---

TEST_F(RaidPlayerTest, ItsArmyGoesWithItIntoTheNestAndOut) {
    Raid(15);
    EXPECT_EQ(Army().currentarmy, 15);
    const auto within = [](float aside) {
        return std::ranges::all_of(Stage::WithTag("SoldierArmy"), [aside](const Object* each) {
            const Vec2 way = each->Position() - Here();
            return std::max(std::abs(way.x), std::abs(way.y)) <= aside;
        });
    };
    RunUntil([&] { return within(3.6f); }, 10);
    Run(3);
    EXPECT_TRUE(within(3.6f));
    PutAt(Landmark("inredanthill") - Vec2{0, 0.5f});
    EXPECT_TRUE(RaidArena::The()->insideredanthill);
    EXPECT_LT(Distance(Here(), {80, -97.5f}), 0.8f);
    const auto inside = [](bool in) {
        return std::ranges::all_of(Stage::WithTag("SoldierArmy"),
                                   [in](const Object* each) { return (each->Position().y < -90) == in; });
    };
    RunUntil([&] { return inside(true); }, 30);
    RunUntil([&] { return within(1.6f); }, 10);
    Run(3);
    EXPECT_TRUE(within(1.6f));
    Ant().owner.Get<Fighter>()->Die();
    EXPECT_EQ(Stage::FindAlsoInactive("player")->Tag(), "Dead");
    Run(2.9);
    EXPECT_TRUE(Ant().Dead());
    Run(0.3);
    EXPECT_FALSE(Ant().Dead());
    EXPECT_LT(Distance(Here(), spawn), 0.1f);
    EXPECT_FALSE(RaidArena::The()->insideredanthill);
    RunUntil([&] { return inside(false); }, 30);
}

TEST_F(RaidPlayerTest, AFingerThatPushesOnAfterTheDoorDoesNotLeadItOutAgain) {
    for (const bool stick : {false, true}) {
        SCOPED_TRACE(stick);
        Puntos.settings.joystickmode = stick;
        Raid();
        PutAt(Landmark("inredanthill") - Vec2{0, 3});
        const auto pull = [&](float up, double seconds) {
            const Area ring = stick ? Stage::Find("joystick")->Get<Joystick>()->Place() : Area{};
            for (double pulled = 0; pulled < seconds; pulled += 0.04) {
                // A real finger trembles, and one that doesn't move at all wouldn't steer the ant.
                const Vec2 finger = stick ? Canvas::ToScreen(ring.middle + Vec2{0, up * ring.size.y / 2})
                                          : Seen(Here() + Vec2{std::fmod(pulled, 0.08) < 0.04 ? 0.05f : 0, up * 2});
                Touches::All().empty() ? Touches::Press(1, finger) : Touches::Move(1, finger);
                Run(0.04);
            }
        };
        pull(1, 4);
        EXPECT_TRUE(RaidArena::The()->insideredanthill);
        const float before = Here().y;
        pull(-1, 1);
        EXPECT_LT(Here().y, before - 2);  // without being lifted
        pull(1, 3);
        EXPECT_FALSE(RaidArena::The()->insideredanthill);
        Touches::Lift(1);
        Run(0.1);
    }
}

TEST_F(RaidPlayerTest, TheGraceLastsFromTheLatestCrossing) {
    Raid();
    PutAt(Landmark("inredanthill") - Vec2{0, 0.5f});
    Run(2);
    PutAt(Landmark("outredanthill"));
    ASSERT_FALSE(RaidArena::The()->insideredanthill);
    Run(2.5);
    EXPECT_TRUE(Ant().switchedpos);
    Run(0.6);
    EXPECT_FALSE(Ant().switchedpos);
}

TEST_F(RaidPlayerTest, AnAntThatDiesOfASprayGoesThroughNoDoor) {
    Raid();
    Ant().owner.Get<Fighter>()->Sprayed({});
    PutAt(Landmark("inredanthill") - Vec2{0, 0.5f});
    Run(1);
    EXPECT_FALSE(RaidArena::The()->insideredanthill);
    EXPECT_TRUE(Ant().Dead());
    RunUntil([] { return !Ant().Dead(); }, 3.5);
    EXPECT_LT(Distance(Here(), spawn), 0.1f);
}

// --- Fights ---

TEST_F(RaidPlayerTest, ARedSoldierHoldsItAndKillsIt) {
    for (const bool test : {false, true}) {
        Puntos.raid.testdef = false;
        Puntos.statistics.playerdeaths = 0;
        Raid(1, false);
        Puntos.raid.botbattle = false;
        Puntos.raid.testdef = test;
        Stage::FirstWithTag("SoldierArmy")->SetActive(false);
        Fighter& soldier = *Stage::FirstWithTag("RedSoldier")->Get<Fighter>();
        for (Object* ant : Stage::WithTag("RedWorker")) ant->SetActive(false);
        for (Object* ant : Stage::WithTag("RedSoldier")) ant->SetActive(ant == &soldier.owner);
        for (int life = 1; life <= 2; ++life) {
            soldier.owner.SetPosition(Here() + Vec2{0.9f, 0});
            RunUntil([] { return Steering::The()->held; }, 5);
            const int before = soldier.currenthitpoints;
            Steering::The()->WalkTo(field);
            const Vec2 place = Here();
            Run(1.5);
            EXPECT_LT(Distance(Here(), place), 0.3f);
            EXPECT_EQ(soldier.currenthitpoints, before - 1);
            RunUntil([] { return Ant().Dead(); }, 1);
            EXPECT_EQ(Puntos.statistics.playerdeaths, test ? 0 : life);
            RunUntil([] { return !Ant().Dead(); }, 4);
        }
    }
}

TEST_F(RaidPlayerTest, LavenderShieldsItOnceForItsSeconds) {
    Raid();
    EXPECT_FALSE(Press("lavenderbt").pressable) << "not bought";
    Puntos.shops.hsiplv = 1;
    Raid();
    const Label& seconds = *Stage::Find("lavenderbt")->Child("seconds")->Get<Label>();
    EXPECT_EQ(seconds.Text(), "10");
    EXPECT_FALSE(Press("lavenderbt").pressable);
    Fighter& ant = *Ant().owner.Get<Fighter>();
    ant.Die();
    ant.Sprayed({});
    PutAt(Landmark("inredanthill") - Vec2{0, 0.5f});  // a door does not end it
    Run(9.5);
    EXPECT_FALSE(ant.dead);
    EXPECT_EQ(ant.owner.Tag(), "Dead");
    EXPECT_EQ(seconds.Text(), "1");
    Run(0.6);
    EXPECT_EQ(ant.owner.Tag(), "Player");
    EXPECT_EQ(seconds.Text(), "");
    Press("lavenderbt");
    ant.Die();
    EXPECT_TRUE(ant.dead);
}

// --- The army ---

TEST_F(RaidPlayerTest, RepeatedTapsSendTheArmyAtTheNextEnemy) {
    Raid(2);
    const Kind& spider = Kind::Of(*FindSpecies("Spider"));
    const Vec2 place = SeenOf("attackbt");
    const auto tapOn = [place] {
        for (int tap = 0; tap < 5; ++tap) Tap(place);
    };
    Fighter& first = Enemy(spider, Here() + Vec2{2.9f, 0});
    tapOn();
    EXPECT_EQ(Orders(), "+d+c");
    Enemy(spider, Here() - Vec2{2.9f, 0});
    first.Die();
    tapOn();
    EXPECT_EQ(Orders(), "+d+c");
}

TEST_F(RaidPlayerTest, TheButtonsOfferWhatCanBeToldNow) {
    Raid(0);
    EXPECT_EQ(Orders(), "-r-a");
    Raid(2);
    EXPECT_EQ(Orders(), "+d-a");
    Fighter& enemy = Enemy(Kind::Of(*FindSpecies("Spider")), Here() + Vec2{2.9f, 0});
    Run(0.1);
    EXPECT_EQ(Orders(), "+d+a");
    const Vec2 place = SeenOf("attackbt");
    Tap(place);
    EXPECT_EQ(Orders(), "+d+c");
    for (const Object* soldier : Stage::WithTag("SoldierArmy")) {
        EXPECT_EQ(soldier->Get<PVPSoldier>()->changedstatus, BlackSoldier::Attack);
    }
    Tap(place);
    EXPECT_EQ(Orders(), "+d+c") << "a double click doesn't also call it back";
    Run(0.4);
    Tap(place);
    enemy.Enter(Fighter::State::Flying);
    Run(0.1);
    EXPECT_EQ(Orders(), "+d-a");
    Press("disbandbt");
    Run(0.05);
    EXPECT_EQ(Orders(), "+r-a");
    EXPECT_EQ(Puntos.raid.playerarmy, 2);
    Press("recruitbt");
    for (Object* soldier : Stage::WithTag("SoldierArmy")) soldier->Get<Fighter>()->Die();
    Run(0.05);
    EXPECT_EQ(Orders(), "-r-a");
    EXPECT_EQ(Puntos.raid.playerarmy, 0);
}

TEST_F(RaidPlayerTest, TheNearestIsMarkedAndTheQueenOnlyWhenNoTargetIsLeft) {
    Raid(1);
    const Vec2 here = Here();
    Fighter& queen = Enemy(Kind::RedQueen, here + Vec2{1, 0});
    Fighter& plant = Enemy(Kind::PVPCannon, here + Vec2{2, 0});
    Fighter& trap = Enemy(Kind::Venus, here + Vec2{-2.5f, 0});
    Puntos.raid.pvpenemytargets = 1;
    Run(0.1);
    EXPECT_EQ(Army().Target(), &plant);
    plant.owner.SetPosition(here + Vec2{4.4f, 0});  // out of sight, and not forgotten yet
    Run(0.1);
    EXPECT_EQ(Army().Target(), &plant);
    plant.owner.SetPosition(here + Vec2{4.5f, 0});
    Run(0.1);
    EXPECT_EQ(Army().Target(), &trap);
    trap.Die();
    Puntos.raid.pvpenemytargets = 0;
    Run(0.1);
    EXPECT_EQ(Army().Target(), &queen);
}

// --- Where the buttons are ---

TEST_F(RaidPlayerTest, TheButtonsStayWhereThePlayerPutsThemAndOnTheScreen) {
    const auto area = [](const char* name) { return Stage::Find(name)->Get<Widget>()->Place(); };
    const auto seen = [](const Area& area) {
        const Vec2 room = (Canvas::Size() - area.size) / 2;
        return std::abs(area.middle.x) <= room.x + 0.01f && std::abs(area.middle.y) <= room.y + 0.01f;
    };
    const auto drag = [&](const char* name, Vec2 way) {
        const Vec2 from = area(name).middle;
        Touches::Press(1, Canvas::ToScreen(from));
        Run(0.05);
        for (int part = 1; part <= 10; ++part) {
            Touches::Move(1, Canvas::ToScreen(from + way * (static_cast<float>(part) / 10)));
            Run(0.03);
        }
        Touches::Lift(1);
        Run(0.05);
    };
    Raid();
    const Vec2 before = area("recbts").middle;
    drag("recbts", {100, 100});
    EXPECT_EQ(area("recbts").middle, before) << "locked";
    Press("layoutlock");
    Run(0.05);
    drag("recbts", {100, 100});
    EXPECT_LT(Distance(area("recbts").middle, before + Vec2{100, 100}), 12);
    drag("recbts", area("solapacancel").middle - area("recbts").middle);
    EXPECT_FALSE(area("recbts").Meets(area("solapacancel"))) << "the player could no longer give up";
    drag("recbts", {-2000, 0});
    EXPECT_TRUE(seen(area("recbts")));
    // A tap on the map moves the other group there.
    Tap(Canvas::ToScreen({-100, 60}));
    EXPECT_LT(Distance(area("AtkButtons").middle, {-100, 60}), 1);
    const Vec2 first = area("AtkButtons").middle, second = area("recbts").middle;
    EXPECT_EQ(Settings::Decimal("ppvpposx"), Puntos.settings.atkpospvp.x) << "the game may be closed at any time";
    Raid();
    EXPECT_LT(Distance(area("AtkButtons").middle, first), 0.1f);
    EXPECT_LT(Distance(area("recbts").middle, second), 0.1f);
    // Earlier versions saved points from the lower right corner.
    Puntos.settings.atkpospvp = {-110, 112};
    Raid();
    const Vec2 corner{Canvas::Size().x / 2, -Canvas::Size().y / 2};
    EXPECT_LT(Distance(area("AtkButtons").middle, corner + Vec2{-204, 164}), 0.1f);
    for (const Vec2 kept : {Vec2{5000, -5000}, Vec2{NAN, 3}}) {
        Puntos.settings.atkpospvp = kept;
        Raid();
        EXPECT_TRUE(seen(area("AtkButtons"))) << kept.x;
    }
}
