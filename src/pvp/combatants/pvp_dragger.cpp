#include "pvp/combatants/pvp_dragger.h"

#include "platform/picture/canvas.h"
#include "platform/services/device.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "platform/widgets/button.h"
#include "platform/widgets/drag.h"
#include "platform/widgets/image.h"
#include "platform/widgets/on_screen.h"
#include "state/coop.h"
#include "state/settings.h"

static const Behaviour known("PVPDragger", Behaviour::Adds<PVPDragger>);

namespace {

Ref<Button> lock;
Ref<PVPDragger> orders;

}  // namespace

/// Where the place of a group is kept, also by this device.
struct PVPDragger::Kept {
    Vec2& place;
    const char *x, *y;
};

/// The army's buttons have a place of their own in each room of friends.
const PVPDragger::Kept& PVPDragger::KeptOf(const Object& group) {
    static const Kept raid{Puntos.settings.atkpospvp, "ppvpposx", "ppvpposy"},
        helpers{Puntos.settings.recpospvp, "rrecpvpposx", "rrecpvpposy"},
        rooms[] = {{Puntos.settings.atkposcoop1, "ccoop1posx", "ccoop1posy"},
                   {Puntos.settings.atkposcoop2, "ccoop2posx", "ccoop2posy"},
                   {Puntos.settings.atkposcoop3, "ccoop3posx", "ccoop3posy"}};
    if (group.Name() == "AtkButtons") return raid;
    return group.Name() == "recbts" ? helpers : rooms[Puntos.coop.cooproom - 1];
}

void PVPDragger::Created() {
    group = owner.Need<Widget>("");
    greenarea = owner.Need("greenarea");
    kept = &KeptOf(owner);
    if (owner.Name() != "recbts") {
        orders = this;
        const char* name = owner.Name() == "AtkButtons" ? "layoutlock" : "atkpos";
        Object* button = Stage::FindAlsoInactive(name);
        if (!button) return Stage::Missing(name);
        lock = button->Get<Button>();
        lock->pressed = [] {
            lock->selected = !lock->selected;
            lock->Icon().Show(lock->selected ? "icon/unlocked" : "icon/locked");
        };
    }
    Drag& drag = owner.Need<Drag>("greenarea");
    drag.dragged = [this](Vec2 movement) { PutOnScreen(*group, group->Place().middle + movement); };
    drag.dropped = [this] { Keep(); };
}

void PVPDragger::Started() {
    Vec2& place = kept->place;
    if (!std::isfinite(place.x + place.y)) place = {};  // the saved settings may hold anything
    if (place != Vec2{}) owner.SetLocalPosition(place);
}

/// The window may have become smaller.
void PVPDragger::Frame() {
    PutOnScreen(*group, group->Place().middle);
    if (greenarea->Active() != Unlocked()) greenarea->SetActive(Unlocked());
}

void PVPDragger::Keep() const {
    kept->place = owner.LocalPosition();
    Settings::Set(kept->x, kept->place.x);
    Settings::Set(kept->y, kept->place.y);
}

bool PVPDragger::Unlocked() { return lock && lock->selected; }

void PVPDragger::MoveOrders(Vec2 screen) {
    if (!orders) return;
    PutOnScreen(*orders->group, Canvas::FromScreen(screen));
    orders->Keep();
}
