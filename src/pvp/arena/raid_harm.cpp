#include "platform/stage/stage.h"
#include "pvp/arena/raid_arena.h"

Harm RaidArena::HarmBy(const Weapon&, const Fighter&) const {
    Unbuilt("raids: what sprays and areas do");
    return {};
}
