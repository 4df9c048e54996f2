#pragma once

#include "homemap/creature_spawning.h"
#include "homemap/move_player.h"
#include "platform/stage/pool.h"
#include "state/home_map.h"
#include "state/species.h"
#include "tests/colony/home_map_fixture.h"
#include "units/creature.h"

/// The home map with a wild creature of one's choice, and ants that stand around it.
class HuntTest : public HomeMapTest {
protected:
    static constexpr Vec2 home{20, 40};

    static Creature& Place(const char* tag, Vec2 place = home) {
        EXPECT_TRUE(PlaceInsect(*FindSpecies(tag), place, 9999));
        return *Puntos.map.insectinmap->Get<Creature>();
    }
    /// An ant that stays where it is put.
    static Fighter& Stand(const char* tag, Vec2 place) {
        Object* ant = tag == std::string("Player") ? &MovePlayer::The()->owner : Pool::TakeByTag(tag);
        ant->SetPosition(place);
        ant->SetActive(true);
        for (Component* component : ant->Components()) {
            if (dynamic_cast<Mind*>(component) && !ant->Get<MovePlayer>()) component->SetSwitchedOn(false);
        }
        return *Fighter::Of(*ant);
    }
};
