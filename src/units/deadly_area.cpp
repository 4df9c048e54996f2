#include "units/deadly_area.h"

#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "units/arena.h"
#include "units/fighter.h"

static const Behaviour known("DeadlyArea", Behaviour::Adds<DeadlyArea>);

void DeadlyArea::OverlapStay(const Touch& touch) {
    Fighter* victim = Fighter::Of(touch.otherCollider);
    if (victim) victim->HitBy({Weapon::Area, motive, damage, Fighter::Of(owner)});
}
