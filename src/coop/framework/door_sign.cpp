#include "coop/framework/door_sign.h"

#include "coop/framework/ready_check.h"
#include "platform/picture/camera.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "units/steering.h"

static const Behaviour known("DoorSign", Behaviour::Adds<DoorSign>);

namespace {

bool IsSeen(const Object& door) { return Camera::The()->View().Has(door.Position()); }

}  // namespace

void DoorSign::Frame() {
    constexpr float sameRoom = 33;  // farther apart than that are only the rooms
    if (!Steering::The()) return;
    const Vec2 ant = Steering::The()->owner.Position();
    for (const char* name : {"doornext", "doornextQ"}) {
        const Object* door = Stage::Find(name);
        if (!door || Distance(door->Position(), ant) > sameRoom) continue;
        owner.Need("open/arrow").SetLocalTurn(TurnOf(door->Position() - ant));
        return Show(IsSeen(*door) ? "" : "open");
    }
    const Object* shut = Stage::Find("blockdoor");
    const bool waits = shut && ReadyCheck::The()->Ready() && !ReadyCheck::The()->Fights();
    Show(waits && !IsSeen(*shut) ? "shut" : "");
}

void DoorSign::Show(const char* face) const {
    for (Object* each : owner.Children()) {
        if (each->Active() != (each->Name() == face)) each->SetActive(each->Name() == face);
    }
}
