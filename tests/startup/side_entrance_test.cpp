#include "startup/side_entrance.h"

#include "state/account.h"
#include "tests/coop/room_fixture.h"

class SideEntranceTest : public RoomTest {};

/// No colony is loaded for it: on the home map, an empty one would be saved over the player's own.
TEST_F(SideEntranceTest, LeavingTheTestRoomEndsTheGame) {
    EXPECT_TRUE(SideEntrance::Knows("CoopRoom3", true));
    EXPECT_FALSE(SideEntrance::Knows("CoopRoom3", false)) << "in a shared world";
    SideEntrance::Open("CoopRoom3");
    Soon(AmIn);
    CoopRoom::The()->Return();
    Soon(Stage::Quitting);
    EXPECT_FALSE(Services::Look("us1", "users/" + Puntos.account.fbid + "/Resources").Exists());
}
