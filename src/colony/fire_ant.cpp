#include "colony/fire_ant.h"

#include "garden/aphid_farm.h"
#include "platform/stage/layout.h"
#include "platform/stage/stage.h"
#include "state/puntos.h"
#include "units/landmarks.h"

static const Behaviour known("FireAnt", Behaviour::Adds<FireAnt>);

const FireAnt::Role FireAnt::Guard{.stays = [] { return Puntos.aphidfarmpos; },
                                   .share = 0.5f,
                                   .looks = true,
                                   .fallen = [] { AphidFarmHandler::The()->GuardFallen(); }};
const FireAnt::Role FireAnt::Raider{.stays = nullptr, .share = 1, .looks = false, .fallen = [] {}};
const FireAnt::Role FireAnt::DungeonFighter{.stays = [] { return Landmark("dungspawnpoint"); },
                                            .share = 1,
                                            .looks = true,
                                            .fallen = [] { Unbuilt("dungeon: a fire ant has fallen"); }};

void FireAnt::GetTarget(Object&) { Unbuilt("aphids: fire ants after the convoy"); }
void FireAnt::GetDespawnSpot() { Unbuilt("aphids: fire ants leave"); }
