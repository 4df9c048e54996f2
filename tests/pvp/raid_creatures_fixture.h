#pragma once

#include "pvp/arena/pvp_pooler.h"
#include "pvp/combatants/raid_creature.h"
#include "state/creatures.h"
#include "state/raid.h"
#include "state/species.h"
#include "tests/pvp/raid_fixture.h"
#include "units/body.h"
#include "units/creature.h"

inline constexpr Vec2 field{62, 0};

/// A raid in which only the player's ant and the units that the test places take part.
class RaidCreaturesTest : public RaidTest {
protected:
    static void OpenAlone() {
        Raid();
        Empty();
        One("Player").owner.SetPosition({20, 0});
        Puntos.raid.playerunits = Puntos.raid.pvpenemyunits = 50;
        Puntos.raid.pvpenemytargets = 50;
    }
    static Fighter& Put(const char* tag, Side side, Vec2 place, DefInsect unit = {.stars = 3}) {
        unit.type = FindSpecies(tag)->id;
        if (side == Side::Rivals && unit.pos == 0) unit.pos = RaidCreature::Outside;
        RaidCreature* creature = PVPPooler::Creature(unit, side);
        creature->owner.SetPosition(place);
        creature->owner.SetActive(true);
        return *creature->owner.Get<Fighter>();
    }
    /// A creature that doesn't move and survives everything.
    static Fighter& PutQuiet(Side side, Vec2 place) {
        Fighter& one = Put("Spider", side, place);
        one.owner.Get<Creature>()->Paralyze(1000);
        one.hitpoints = one.currenthitpoints = 100000;
        return one;
    }
    /// Runs until it has killed the player's ant, which stays in its sight wherever it roams.
    static void LetKill(const Fighter& hunter) {
        Fighter& ant = One("Player");
        const Creature& mind = *hunter.owner.Get<Creature>();
        const auto killed = [&] {
            if (mind.Doing() == Creature::AtItsStation) ant.owner.SetPosition(hunter.owner.Position() + Vec2{4, 0});
            return ant.dead;
        };
        RunUntil(killed, 10);
    }
    static int Lost(const Fighter& one) { return one.hitpoints - one.currenthitpoints; }
    static Side Other(Side side) { return side == Side::Ours ? Side::Rivals : Side::Ours; }
    static Fighter& PutAnt(const char* tag, Vec2 place) {
        Object& ant = PVPPooler::GetPooledObject(tag);
        ant.SetPosition(place);
        ant.SetActive(true);
        return *ant.Get<Fighter>();
    }
};
