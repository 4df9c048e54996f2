#include "colony/black_soldier.h"

#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "state/puntos.h"
#include "units/body.h"
#include "units/bonuses.h"
#include "units/landmarks.h"
#include "units/portals.h"

static const Behaviour known("BlackSoldier", Behaviour::Adds<BlackSoldier>);

namespace {
constexpr float baseSpeed = 3.5f;
}

void BlackSoldier::Created() {
    body = owner.Above<Body>();
    body->agility = 8;
    fighter = owner.Get<Fighter>();
}

void BlackSoldier::Enabled() {
    fighter->hitpoints = fighter->currenthitpoints = Puntos.soldierhp[Puntos.queenchamberlv];
    changedstatus = 0;
    SpeedUpdater();
    path.Leave();
    wander.Restart();
    wander.halfWidths = {8, 8};
    wander.share = 0.25f;
    body->Walk(true);
}

void BlackSoldier::Frame() {
    if (fighter->dead) return;
    const Portal* exit = body->place == Place::Nest ? Portal::Of("OUTanthill") : nullptr;
    if (exit) {
        const bool there = path.Step(*body, "waypoints_nursery_anthill", 0.8f) == Path::Arrived;
        if (there && body->StepTo(Landmark(exit->here))) {
            body->GoThrough(*exit);
            SpeedUpdater();
        }
    } else if (!body->ComesOut()) {
        wander.centre = Landmark("inanthill");
        wander.Step(*body);
    }
    body->FadeAt(exit);
}

void BlackSoldier::Stop() { body->Walk(false); }

void BlackSoldier::Fall(int) {
    --Puntos.antsoldierpop;
    ++Puntos.soldierdeaths;
    body->Die();
}

void BlackSoldier::SpeedUpdater() { body->speed = GetSpeed(baseSpeed); }

float BlackSoldier::GetSpeed(float base) const {
    float speed = base + base * Percent(Puntos.hssspeedbonus[Puntos.hssspeedlv]);
    if (Puntos.hasclan && Puntos.clp3) speed += speed * Percent(Puntos.clperkpercent1[Puntos.perkindex]);
    speed = WithFlowers(speed, FlowerBonus::SoldierSpeed);
    speed += speed * Percent(PetLevelWith(PetStat::SoldierSpeed));
    const bool wet = Puntos.raining && body->place != Place::Nest && body->place != Place::RedNest && !Puntos.dungeon;
    return wet && !HasFlower(FlowerBonus::Rainproof) ? speed / 2 : speed;
}
