#include "homemap/day_night.h"
#include "homemap/move_player.h"
#include "platform/picture/map_drawing.h"
#include "platform/picture/sprite.h"
#include "state/events.h"
#include "state/home_map.h"
#include "tests/colony/home_map_fixture.h"

namespace {

class ChristmasMapTest : public HomeMapTest {
protected:
    static void OpenAtChristmas() {
        Puntos.events.evento = 2;
        Open();
        MovePlayer::The()->Enter(Place::Outside);
        Run(0.1);
    }
    static int BulbsLit() {
        int lit = 0;
        for (const Object* garland : Stage::Find("garlands")->Children()) {
            for (const Object* light : garland->Need("treelights").Children()) {
                const bool off = light->Get<Sprite>()->Shown().name == "christmas/light0";
                EXPECT_NE(light->Need("glow").Active(), off);
                lit += !off;
            }
        }
        return lit;
    }
};

TEST_F(ChristmasMapTest, OnlyChristmasFreezesThePond) {
    Puntos.events.evento = 1;
    Open();
    MovePlayer::The()->Enter(Place::Outside);
    Run(0.1);
    EXPECT_FALSE(Stage::Find("frozenpond"));
    EXPECT_TRUE(Stage::Find("pond")->Need("water").Active());
    EXPECT_EQ(MapDrawing::snow, 0);
    OpenAtChristmas();
    EXPECT_TRUE(Stage::Find("frozenpond"));
    EXPECT_FALSE(Stage::Find("pond")->Need("water").Active());
    EXPECT_GT(MapDrawing::snow, 0);
}

TEST_F(ChristmasMapTest, ABlockOfIceGivesWater) {
    Puntos.events.evento = 2;
    Open({{2, 1}, {9, 1}});
    LiveAlone();
    Puntos.map.sourcewater = Stage::Find("water1");
    const BlackWorker& worker = AddWorker(inTheShaft, Water);
    RunUntil([&] { return Carried(worker) != nullptr; }, 120);
    EXPECT_LT(Distance(worker.owner.Position(), Stage::Find("icecube")->Position()), 3);
}

TEST_F(ChristmasMapTest, TheSleeperLooksAtTheAntWhereverItStands) {
    OpenAtChristmas();
    const Object& eye = Stage::Find("sleeper")->Need("leftEye");
    for (const Vec2 place : {Vec2{60, 96}, Vec2{76, 60}, eye.Position() + Vec2{0.1f, 0}}) {
        MovePlayer::The()->owner.SetPosition(place);
        Stage::RunFrame(0.001);
        const Vec2 ant = MovePlayer::The()->owner.Position() - eye.Position();
        const Vec2 look = eye.Need("pupil").Position() - eye.Position();
        EXPECT_NEAR(look.Length(), std::min(0.2f, ant.Length()), 0.02f);
        EXPECT_GT(Dot(look.Unit(), ant.Unit()), 0.9f);
    }
}

TEST_F(ChristmasMapTest, LightsWakeAtNightAndChangeColours) {
    OpenAtChristmas();
    EXPECT_EQ(BulbsLit(), 0);
    Puntos.map.nightmode = true;
    Run(2.1);
    EXPECT_GT(BulbsLit(), 50);
    const auto* bulb = Stage::Find("treelights")->Children()[0]->Get<Sprite>();
    const std::string before = bulb->Shown().name;
    RunUntil([&] { return bulb->Shown().name != before; }, 30);
    Puntos.map.nightmode = false;
    Run(2.1);
    EXPECT_EQ(BulbsLit(), 0);
}

}  // namespace
