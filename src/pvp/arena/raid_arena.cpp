/*
 * Lets static callers reach the RaidArena built last, and reports the raid as begun once
 * pvpfinishpopulating is set.
 */
#include "pvp/arena/raid_arena.h"

#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "state/raid.h"

static const Behaviour known("RaidArena", Behaviour::Adds<RaidArena>);

static Ref<RaidArena> the;

RaidArena::RaidArena() { the = this; }
RaidArena* RaidArena::The() { return the.Get(); }

bool RaidArena::Begun() { return Puntos.raid.pvpfinishpopulating; }
