#pragma once

#include "coop/fighters/frog/frog_boss.h"
#include "coop/framework/fight_course.h"
#include "state/account.h"
#include "state/chambers.h"
#include "state/coop.h"
#include "state/garden.h"
#include "tests/coop/room_fixture.h"

/// Anna and Ben fight the great frog, in a room for two. Her queen's chamber has level 10.
class FrogRoomTest : public RoomTest {
protected:
    void Begin(bool leads) {
        Puntos.account.nettime = 3'900'000'000'000;  // a game that doesn't know the server's time counts as offline
        Puntos.chambers[Chamber::Queen].level = 10;
        Puntos.garden.activepet = nullptr;
        Puntos.coop.boostaphid = false;
        Puntos.coop.cooproom = 3;
        if (!leads) {
            Come("ben888", true);
            Put("/Lead", "ben888");
            Put("/Open", 1);
        }
        OpenRoom(3, leads);
        SharedRoom::The()->lobbylimit = 2;
        Soon(AmIn);
        if (leads) Come("ben888", true);
        Soon([] { return RoomMates::The()->Players() == 2; });
        leads ? RoomLink::The()->EnterTerKingNew() : Put("/King/hp/ben888", -1);
        Soon([] { return FightCourse::The()->Fights(); });
    }
    static FrogBoss& Frog() { return *FrogBoss::The(); }
    static std::string Move() { return Room("/King/atk").Text().substr(0, 2); }
};
