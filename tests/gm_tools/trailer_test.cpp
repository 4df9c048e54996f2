#include "coop/fighters/frog/coop_cannon.h"
#include "coop/framework/fight_course.h"
#include "coop/framework/room_mates.h"
#include "gm_tools/test_trailer_script.h"
#include "platform/services/services.h"
#include "startup/side_entrance.h"
#include "tests/colony/home_map_fixture.h"

class TrailerTest : public HomeMapTest {
protected:
    /// Runs the scene until a time in real seconds. `PlayTo(0)` starts counting.
    static void PlayTo(double second) {
        static double now;
        if (second == 0) now = 0;
        Run(second - std::exchange(now, second));
    }
    static bool Flies() { return CoopCannon::Of(1).owner.Need("ball").InScene(); }
};

TEST_F(TrailerTest, EightAntsPlayTheirParts) {
    Services::SetOffline(true);
    Puntos.StartAfresh();
    const auto world = [] { return Services::Look("us1", "").Json() + Services::Look("bdcf", "").Json(); };
    const std::string before = world();
    SideEntrance::Open("Trailer");
    Stage::RunFrame(0);
    Stage::RunFrame(0);
    ASSERT_EQ(RoomMates::The()->Players(), 8);
    EXPECT_TRUE(FightCourse::The()->Fights());
    PlayTo(0);
    for (const double shot : {7.5, 9.7, 10.7}) {
        PlayTo(shot - 0.1);
        EXPECT_FALSE(Flies()) << shot;
        PlayTo(shot + 0.1);
        EXPECT_TRUE(Flies()) << shot;
    }
    PlayTo(14.6);
    EXPECT_EQ(Stage::CountTag("Flier"), 0);
    PlayTo(14.9);
    EXPECT_EQ(Stage::CountTag("Flier"), 8);
    EXPECT_EQ(world(), before);
    Services::SetOffline(false);
}
