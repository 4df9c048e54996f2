/*
 * Lets one placed creature fight ants that stand still, and checks when each stage of an attack
 * begins and ends, who dies by it and what is left over afterwards. A test opens the map, places
 * the creature, puts ants at chosen distances and then advances the simulated time until a flag
 * changes or a named part enters or leaves the scene. Those waits follow one another, so an
 * expected duration counts from the end of the wait before it, not from the start of the test.
 * Distances are often written as square roots because the limits they probe are squared distances.
 */
#include "interface/alerts.h"
#include "platform/physics/collider.h"
#include "platform/picture/sprite.h"
#include "platform/widgets/label.h"
#include "state/chambers.h"
#include "state/home_map.h"
#include "tests/creatures/hunt_fixture.h"
#include "texts/map.h"
#include "units/long_body.h"

namespace {

using State = Fighter::State;

class FightsTest : public HuntTest {
protected:
    /// Seconds until a part of it is in the scene, or has left it.
    static double Until(const Object& part, bool shown, double limit) {
        return RunUntil([&] { return part.InScene() == shown; }, limit);
    }
    // Works for parts that are still out of the scene, so a test can fetch the cloud or the alarm
    // right after placing the creature and wait for it later.
    static const Object& Part(const Creature& creature, const char* name) { return creature.owner.Need(name); }
};

TEST_F(FightsTest, ACloudKillsAntsBesideItsPrey) {
    Open();
    Creature& beetle = Place("Bombardier");
    const Object &alarm = Part(beetle, "chatbubble"), &cloud = Part(beetle, "cloud");
    // The squared distance is 44, about 6.63 units; the worker, 0.7 further to the side, stands at
    // 44.49.
    const Vec2 far = home + Vec2{std::sqrt(44.0f), 0};
    Fighter &soldier = Stand("BlackSoldier", far), &worker = Stand("BlackWorker", far + Vec2{0, 0.7f});
    // A beetle that walked on would change the distances just set up.
    beetle.body->speed = 0;
    Until(alarm, true, 1.1);
    // The 5 s count from the moment the alarm appeared, as the wait above ends there.
    EXPECT_NEAR(Until(cloud, true, 6), 5, 0.05);
    RunUntil([&] { return soldier.dead && worker.dead; }, 1);
    // Dying has two steps: the dead flag is set first, and the tag turns to "Dead" only later,
    // here within another 1.25 s.
    EXPECT_FALSE(soldier.owner.Tag() == "Dead" || worker.owner.Tag() == "Dead");
    EXPECT_TRUE(alarm.InScene()) << "as long as it has prey";
    RunUntil([&] { return soldier.owner.Tag() == "Dead" && worker.owner.Tag() == "Dead"; }, 1.25);
    // The 2 stands for the part of the cloud's life that the two waits above have used up, so the
    // cloud lasts about 5 s in all. The wide tolerance is there because those waits are not
    // measured.
    EXPECT_NEAR(Until(cloud, false, 5) + 2, 5, 0.3);
    RunUntil([&] { return beetle.Doing() == Creature::AtItsStation; }, 0.1);
}

TEST_F(FightsTest, ACloudEndsWhenItsPreyIsCarriedAway) {
    Open();
    Creature& beetle = Place("Bombardier");
    const Object& cloud = Part(beetle, "cloud");
    Fighter& prey = Stand("BlackSoldier", home + Vec2{5, 0});
    RunUntil([&] { return beetle.Doing() == Creature::Staring; }, 1.1);
    beetle.body->speed = 0;
    Until(cloud, true, 6);
    // Measured from where the beetle is now, not from home: a squared distance of 55.1, about 7.42
    // units, must count as out of reach and end the cloud within about a second.
    prey.owner.SetPosition(beetle.owner.Position() - Vec2{std::sqrt(55.1f), 0});
    Until(cloud, false, 1.02);
    EXPECT_FALSE(prey.dead);
    // An ant that comes close after the cloud has gone must live, so nothing harmful may linger.
    Fighter& other = Stand("BlackWorker", home + Vec2{3, 0});
    Run(0.9);
    EXPECT_FALSE(other.dead);
}

TEST_F(FightsTest, ABombardierWhosePreyLeavesWalksOn) {
    Open();
    Creature& beetle = Place("Bombardier");
    Fighter& prey = Stand("BlackSoldier", home + Vec2{5, 0});
    RunUntil([&] { return prey.dead; }, 8);
    Run(1.5);
    // The prey is already dead when it is moved some 45 units from home, so the beetle has to give
    // up a body, not a living ant. Comparing two positions 4 s apart then shows that it walks
    // again.
    prey.owner.SetPosition({0, 0});
    Run(5);
    const Vec2 before = beetle.owner.Position();
    Run(4);
    EXPECT_NE(beetle.owner.Position(), before);
}

TEST_F(FightsTest, AHornedBeetleStrikesBack) {
    Open({{Chamber::Food, 1}});
    Creature& beetle = Place("RBeetle");
    beetle.body->speed = 0;
    const Object& quake = Part(beetle, "quake");
    // Gives back a pointer so that first can be set to a fresh soldier when the last one has died.
    // The hit points are set by hand, so the time the quake needs to kill it rests on a known
    // number.
    const auto soldier = [&] {
        Fighter& stands = Stand("BlackSoldier", home + Vec2{1.5f, 0});
        stands.currenthitpoints = 20;
        return &stands;
    };
    Fighter &ant = Stand("Player", home + Vec2{0, 1.5f}), &worker = Stand("BlackWorker", home + Vec2{-1.5f, 0});
    Fighter* first = soldier();
    Run(6);
    // Three ants have stood 1.5 units away for 6 s, and still it stays at its station: it takes a
    // blow to rouse it.
    EXPECT_EQ(beetle.Doing(), Creature::AtItsStation);

    // The first pass strikes it a second time after the quake and must see a second quake; the
    // second pass leaves it alone and must see it calm down.
    for (const bool again : {true, false}) {
        SCOPED_TRACE(again ? "struck again" : "left alone");
        beetle.fighter->GettingHit(1, first);
        EXPECT_NEAR(Until(quake, true, 4), 3.5, 0.05);
        if (again) {
            EXPECT_NEAR(RunUntil([&] { return first->dead; }, 1), 0.2, 0.05);
            EXPECT_TRUE(ant.dead && worker.dead);
        }
        // In the first pass 0.2 s of the quake went by while waiting for the soldier's death, so
        // 0.8 s of its 1 s are left.
        EXPECT_NEAR(Until(quake, false, 1.1), again ? 0.8 : 1, 0.05);
        Run(2);
        beetle.fighter->GettingHit();  // too early to count
        // 3.5 s until the quake, 1 s of quake, then 2 s and 1.5 s make the 8.
        Run(1.5);                      // 8 s after the first blow
        if (again) {
            first = soldier();
            beetle.fighter->GettingHit(1, first);
            EXPECT_NEAR(Until(quake, true, 4), 3, 0.05);
            Run(4.9);
            // Stands ready as the attacker of the next pass; the second quake, 4.9 s back, can't
            // reach it any more.
            first = soldier();
        }
        // It calms down a little over 8 s after the last blow that counted. The second pass looks
        // 8 s and 8.6 s after it, the first pass 7.9 s and 8.5 s after its later blow.
        EXPECT_EQ(beetle.Doing(), Creature::AtWork);
        Run(0.6);
        EXPECT_EQ(beetle.Doing(), Creature::AtItsStation);
    }
    const Object* window = Stage::Find("window");
    ASSERT_TRUE(window);
    EXPECT_EQ(window->Need<Label>("text").Text(), std::string(Lang::killedbyrbeetle));
}

TEST_F(FightsTest, AHornedBeetleForgetsAttackersThatAreTooFarAway) {
    Open();
    Creature& beetle = Place("RBeetle");
    beetle.body->speed = 0;
    // Strikes without naming an attacker, so whether it leaves its station depends on who stands
    // near.
    const auto struck = [&] {
        beetle.fighter->GettingHit();
        return beetle.Doing() != Creature::AtItsStation;
    };
    EXPECT_FALSE(struck()) << "nobody is near";
    // 25 + 5 = 30 as a squared distance; the limit itself is already too far, while 25 is near
    // enough.
    Fighter& soldier = Stand("BlackSoldier", home + Vec2{5, std::sqrt(5.0f)});
    EXPECT_FALSE(struck()) << "at exactly 30";
    soldier.owner.SetPosition(home + Vec2{5, 0});
    EXPECT_TRUE(struck());
    // Short of the 8 s at which the test before still finds it at work, so time alone hasn't sent
    // it home.
    Run(7.8);
    soldier.owner.SetPosition(home + Vec2{5, std::sqrt(5.0f)});
    EXPECT_FALSE(struck()) << "at exactly 30, between two blows";
}

TEST_F(FightsTest, ADragonflyCanBeReachedWhileItEats) {
    Open();
    Creature& dragonfly = Place("Dragon");
    RunUntil([&] { return Distance(dragonfly.owner.Position(), home) > 3; }, 5);
    Fighter& worker = Stand("BlackWorker", dragonfly.owner.Position());
    // Looking and engaging by hand saves waiting for its next look around, during which it would
    // fly away from the worker.
    dragonfly.sight.LookNow(*dragonfly.fighter);
    dragonfly.Engage();
    RunUntil([&] { return worker.dead; }, 5);
    EXPECT_EQ(dragonfly.fighter->How(), State::Ground);
    EXPECT_NEAR(RunUntil([&] { return dragonfly.fighter->How() == State::Flying; }, 6), 5, 0.05);
}

// Also when its death was refused: a guest never brings it down.
TEST_F(FightsTest, AButterflyHealsOnceItIsStruck) {
    Open({{Chamber::Queen, 5}});
    Creature& butterfly = Place("Butter");
    Fighter& self = *butterfly.fighter;
    self.currenthitpoints = 100;
    Run(7);
    EXPECT_EQ(self.currenthitpoints, 100) << "nobody has touched it yet";
    self.GettingHit();
    Run(5.9);
    EXPECT_EQ(self.currenthitpoints, 99);
    Run(0.2);
    // The full bar is 300, so one healing gives 300 * 5 / 100 = 15. It comes 6 s after the blow:
    // nothing yet at 5.9 s, done at 6.1 s.
    EXPECT_EQ(self.currenthitpoints, 99 + 15) << "5 of 100";
    // The map's own count keeps the value after the blow and doesn't follow the healing.
    EXPECT_EQ(Puntos.map.insectinmaphp, 99);
    // The first blow takes far more than the 114 it has and the next one finds it empty. The count
    // stops at 0, so one healing later it is exactly 15.
    self.GettingHit(1000);
    self.GettingHit();
    Run(6);
    EXPECT_FALSE(self.dead);
    EXPECT_EQ(self.currenthitpoints, 15);
    // 299 + 15 would be 314; healing stops at the full 300.
    self.currenthitpoints = 299;
    Run(6);
    EXPECT_EQ(self.currenthitpoints, 300);
}

TEST_F(FightsTest, ButterfliesSleepAtNightAndMothsByDay) {
    Open();
    const std::pair<const char*, bool> cases[] = {{"Cbutter", false}, {"Butter", false}, {"Xmoth", true}};
    for (const auto& [tag, nocturnal] : cases) {
        SCOPED_TRACE(tag);
        Creature& creature = Place(tag);
        for (const bool night : {true, false}) {
            Puntos.map.nightmode = night;
            Run(0.1);
            // Awake means that the hour suits its kind: a moth by night, or a butterfly by day.
            EXPECT_EQ(creature.fighter->How(), night == nocturnal ? State::Flying : State::Ground);
            Run(12);  // to the end of its way, and of the rest there
            EXPECT_EQ(creature.body->speed, night == nocturnal ? 6 : 1.2f);
        }
        creature.owner.SetActive(false);
    }
}

TEST_F(FightsTest, AFlowerMantisHides) {
    Open();
    Creature& mantis = Place("Flowerm");
    Fighter& self = *mantis.fighter;
    EXPECT_NEAR(RunUntil([&] { return mantis.owner.Tag() == "Camouflage"; }, 8), 7.7, 0.05);
    EXPECT_NEAR(mantis.owner.Below<Sprite>()->alpha, 0.47f, 0.01f);
    const int before = self.currenthitpoints;
    self.GettingHit();
    // Blows don't count while it is hidden.
    EXPECT_EQ(self.currenthitpoints, before);
    EXPECT_NEAR(RunUntil([&] { return mantis.owner.Tag() == "Flowerm"; }, 5), 4.7, 0.05);
    Run(8);
    // The 8 s that follow outlast both the 7.7 s until it hid and the 4.7 s until it showed
    // itself, so a change of tag that still went on after the capture would be seen.
    self.Enter(State::Captured);
    Run(8);
    EXPECT_EQ(mantis.owner.Tag(), "CapturedFlowerm");
}

TEST_F(FightsTest, ACyanideMillipedeSpraysOverItsTail) {
    Open();
    Creature& millipede = Place("Cyanide");
    millipede.sight.every = 0;  // it hunts nobody
    const auto& body = *millipede.owner.Get<LongBody>();
    const Object &aim = Part(millipede, "tailaim"), &cloud = Part(millipede, "tailcloud");
    // One round is 8 s of rest, 2 s of aiming and 4 s of cloud. The second round shows that the
    // rest starts anew when the cloud ends.
    for (int cycle = 0; cycle < 2; ++cycle) {
        EXPECT_NEAR(Until(aim, true, 9), 8, 0.05);
        EXPECT_NEAR(Until(cloud, true, 3), 2, 0.05);
        millipede.body->speed = 0;  // else it may turn round, cloud and all
        // Along points from the tail to the head, so one worker stands 2.5 units behind the tail
        // and the other as far in front of the head.
        Fighter &behind = Stand("BlackWorker", body.Tail() - body.Along() * 2.5f),
                &ahead = Stand("BlackWorker", millipede.owner.Position() + body.Along() * 2.5f);
        EXPECT_NEAR(Until(cloud, false, 5), 4, 0.05);
        EXPECT_TRUE(behind.dead);
        EXPECT_FALSE(ahead.dead);
        behind.owner.SetActive(false);
        ahead.owner.SetActive(false);
    }
}

TEST_F(FightsTest, TwoGlowAtNight) {
    Open();
    for (const char* tag : {"Emp", "Cyanide", "Scorpion"}) {
        SCOPED_TRACE(tag);
        Puntos.map.nightmode = true;
        Creature& creature = Place(tag);
        const auto& picture = *creature.owner.Below<Sprite>();
        Run(0.05);
        // The scorpion is the counterexample without a glowing skin. Wrapping the name in a
        // std::string compares the letters; two plain pointers would compare addresses.
        EXPECT_EQ(picture.Skin().ends_with("_glow"), tag != std::string("Scorpion"));
        Puntos.map.nightmode = false;
        Run(0.05);
        EXPECT_EQ(picture.Skin(), "");
        creature.owner.SetActive(false);
    }
}

TEST_F(FightsTest, ANewLifeInheritsNothing) {
    Open();
    Creature& beetle = Place("Bombardier");
    Stand("BlackSoldier", home + Vec2{5, 0});
    // Waits for the cloud, then strikes and fells the beetle, so that it leaves the scene with its
    // cloud, its bar and its fallen state all in use.
    Until(Part(beetle, "cloud"), true, 8);
    beetle.fighter->GettingHit();
    beetle.fighter->Enter(State::Down);
    beetle.owner.SetActive(false);
    Creature& mantis = Place("Mantis");
    // The new creature must be the same object as the old one, or the checks below would prove
    // nothing about leftovers.
    ASSERT_EQ(&mantis, &beetle);
    EXPECT_EQ(mantis.owner.Tag(), "Mantis");
    EXPECT_FALSE(Part(mantis, "cloud").InScene() || Part(mantis, "HpCanvas").InScene());

    // Noted before the dragonfly falls, to compare with the drawing order of the next creature
    // placed after it.
    const int order = mantis.owner.Below<Sprite>()->order;
    mantis.owner.SetActive(false);
    Creature& dragonfly = Place("Dragon");
    dragonfly.fighter->Enter(State::Down);
    dragonfly.body->LieDown();
    Run(1);
    dragonfly.owner.SetActive(false);
    EXPECT_EQ(Place("Mantis").owner.Below<Sprite>()->order, order) << "after one that fell out of the air";
}

}  // namespace
