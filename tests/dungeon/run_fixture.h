#pragma once

#include "dungeon/chambers.h"
#include "dungeon/dung_move_player.h"
#include "dungeon/dungeon_generator.h"
#include "platform/stage/clock.h"
#include "platform/stage/pool.h"
#include "state/chambers.h"
#include "state/colony.h"
#include "state/dungeon.h"
#include "tests/creatures/hunt_fixture.h"
#include "units/steering.h"

/// A run through the fire ants' nest, paid already.
class DungeonRunTest : public HuntTest {
protected:
    using Stands = DungeonGenerator::Run;
    void TearDown() override { Clock::scale = 1; }  // a run's result stops the clock

    static DungeonGenerator& Nest() { return *DungeonGenerator::The(); }
    static DungMovePlayer& Ant() { return *DungMovePlayer::The(); }

    /// So many soldiers stand in the meadow, and the player's ant in front of the mound.
    static void Muster(int soldiers, std::initializer_list<std::pair<int, int>> levels = {{Chamber::Queen, 5},
                                                                                          {Chamber::Honeydew, 3}}) {
        Puntos.colony.antsoldierpop = 0;
        Open(levels);
        LiveAlone();
        for (int i = 0; i < soldiers; ++i) {
            Object* soldier = Pool::TakeByTag("BlackSoldier");
            soldier->SetPosition({50, 30});
            soldier->SetActive(true);
            ++Puntos.colony.antsoldierpop;
        }
        MovePlayer::The()->Enter(::Place::Outside);
        Steering::The()->PutAt({80, -30});
        Run(0.1);
    }
    /// Into the first chamber, or straight to a later one.
    static void GoIn(int chamber = 1) {
        MovePlayer::The()->MoveDungeon();
        Puntos.dungeon.dunglv = chamber;
        RunUntil([] { return Nest().Now() == Stands::Fighting; }, 3);
    }
    static void FellAll(std::string_view tag = "FireAnt") {
        for (const Object* one : Stage::WithTag(tag)) one->Get<Fighter>()->Die();
    }
};
