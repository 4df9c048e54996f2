#include "platform/stage/stage.h"
#include "pvp/arena/raid_arena.h"

std::span<const Kind* const> RaidArena::PreyOf(const Fighter&) const {
    Unbuilt("raids: who is whose prey");
    return {};
}
