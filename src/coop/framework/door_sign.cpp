#include "coop/framework/door_sign.h"

#include "coop/framework/fight_course.h"
#include "coop/framework/floors.h"
#include "coop/framework/ready_check.h"
#include "platform/picture/camera.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "units/fighter.h"
#include "units/steering.h"

static const Behaviour known("DoorSign", Behaviour::Adds<DoorSign>);

namespace {

bool IsSeen(const Object& door) { return Camera::The()->View().Has(door.Position()); }

}  // namespace

void DoorSign::Frame() {
    const Steering* player = Steering::The();
    if (!player || player->owner.Get<Fighter>()->dead) return Show("");
    const Vec2 ant = player->owner.Position();
    const Object* floor = FloorAt(ant);
    for (const Object* door : Stage::WithTag("Door")) {
        if (FloorAt(door->Position()) != floor) continue;
        owner.Need("open/arrow").SetLocalTurn(TurnOf(door->Position() - ant));
        return Show(IsSeen(*door) ? "" : "open");
    }
    const Object* shut = Stage::Find("blockdoor");
    const bool waits = shut && ReadyCheck::The() && ReadyCheck::The()->Ready() && !FightCourse::The()->Fights();
    Show(waits && !IsSeen(*shut) ? "shut" : "");
}

void DoorSign::Show(const char* face) const {
    for (Object* each : owner.Children()) {
        if (each->Active() != (each->Name() == face)) each->SetActive(each->Name() == face);
    }
}
