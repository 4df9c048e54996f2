#include "coop/fighters/frog/coop_cannon.h"
#include "coop/fighters/frog/frog_boss.h"
#include "coop/fighters/move_player_coop.h"
#include "coop/framework/fight_course.h"
#include "tests/coop/room_fixture.h"
#include "tests/units/ways.h"
#include "units/steering.h"

// Where doors lead, and what an ant can walk to from there. The tests put the ant at a door, never behind it.

namespace {

Vec2 Of(std::string_view thing) { return Stage::FindAlsoInactive(thing)->Position(); }

}  // namespace

class RoomWaysTest : public RoomTest {
protected:
    void TearDown() override {
        for (const char* root : {"Rooms2", "Rooms3"}) Services::Put("bdcf", root, {});
        RoomTest::TearDown();
    }
    static Vec2 GoThrough(std::string_view door) {
        Steering::The()->PutAt(Of(door));
        Run(0.1);
        return Steering::The()->owner.Position();
    }
};

TEST_F(RoomWaysTest, EverythingCanBeWalkedTo) {
    constexpr float touches = 1.2f, commands = 3.4f;  // to touch a thing, and to send soldiers at a boss
    constexpr float aHall = 35;                       // from its door to its farthest place
    struct Aim {
        const char* thing;  // in the frog's room, a number is added: there is one for each player
        float near;
    };
    const struct {
        int room;
        const char *door, *next;
        std::vector<Aim> aims;
    } ways[] = {
        {1, "doornext", "doornextQ", {{"boss", commands}}},
        {1, "doornextQ", nullptr, {{"secondboss", commands}}},
        {2, "doornext", nullptr, {{"boss", commands}}},
        {3, "doornext", "doornext2", {{"Cannon", touches}, {"Leaf", touches}}},
        {3, "doornext2", nullptr, {{"Cannon", touches}}},
    };
    int room = 0;
    for (const auto& way : ways) {
        SCOPED_TRACE(std::to_string(way.room) + " " + way.door);
        if (std::exchange(room, way.room) != way.room) {
            Stage::OpenScene("Scene01");  // or the old fight would go on for a frame by the next room's rules
            Run(0.1);
            OpenRoom(room);
            Soon(AmIn);
            EXPECT_LT(ComesAsNearAs(Steering::The()->owner.Position(), Of("doornext")), 2) << "up to the shut door";
            FightCourse::The()->Begin();
            FightCourse::ShowSecondDoor(true);
        }
        const bool later = way.door == std::string("doornext2");
        if (later) FrogBoss::The()->EnterSecondArena();
        const Vec2 in = GoThrough(way.door);
        EXPECT_EQ(MovePlayerCoop::The()->delay, room == 3 ? 1 : 2) << "seconds from one report to the next";
        if (way.next) EXPECT_LT(ComesAsNearAs(in, Of(way.next)), touches);
        int puddles = 0;
        for (const Object* one : Stage::InScene()) {
            if (one->Name() != "Puddle" || Distance(one->Position(), in) > aHall) continue;
            ++puddles;
            EXPECT_LT(ComesAsNearAs(in, one->Position()), touches) << "puddle " << puddles;
        }
        EXPECT_GT(puddles, 0);
        for (const Aim& aim : way.aims) {
            for (int each = 1; each <= (room == 3 ? CoopCannon::amount : 1); ++each) {
                const std::string thing = aim.thing + (room == 3 ? std::to_string(each) : "");
                EXPECT_LT(ComesAsNearAs(in, Of(thing)), aim.near) << thing;
            }
        }
    }
}
