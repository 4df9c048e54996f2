#include "pvp/arena/raid_arena.h"

#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "state/raid.h"
#include "units/fighter.h"

static const Behaviour known("RaidArena", Behaviour::Adds<RaidArena>);

static Ref<RaidArena> the;

RaidArena::RaidArena() { the = this; }
RaidArena* RaidArena::The() { return the.Get(); }

bool RaidArena::Begun() { return Puntos.raid.pvpfinishpopulating; }

void RaidArena::Cross(bool inside) {
    insideredanthill = inside;
    for (const Fighter* fighter : Fighter::All()) {
        const bool comes = fighter->Whose() == Side::Ours && &fighter->What() != &Kind::BlackSoldier && !fighter->dead;
        auto* follower = comes ? fighter->owner.Get<Follower>() : nullptr;
        if (follower) follower->changedstatus = inside ? Follower::GoIn : Follower::ComeOut;
    }
}
