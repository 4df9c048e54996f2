#include "pvp/combatants/pvp_dragger.h"

#include "platform/picture/canvas.h"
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

/// Where the place of a group is saved. The army's buttons have a place of their own in each room of friends.
Vec2& KeptPlace(const Object& group) {
    if (group.Name() == "AtkButtons") return Puntos.settings.atkpospvp;
    if (group.Name() == "recbts") return Puntos.settings.recpospvp;
    Vec2* const rooms[] = {&Puntos.settings.atkposcoop1, &Puntos.settings.atkposcoop2, &Puntos.settings.atkposcoop3};
    return *rooms[Puntos.coop.cooproom - 1];
}

}  // namespace

void PVPDragger::Created() {
    group = owner.Need<Widget>("");
    greenarea = owner.Need("greenarea");
    kept = &KeptPlace(owner);
    if (kept != &Puntos.settings.recpospvp) {
        orders = this;
        const char* name = kept == &Puntos.settings.atkpospvp ? "layoutlock" : "atkpos";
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
    if (!std::isfinite(kept->x + kept->y)) *kept = {};  // the saved settings may hold anything
    if (*kept != Vec2{}) owner.SetLocalPosition(*kept);
}

/// The window may have become smaller.
void PVPDragger::Frame() {
    PutOnScreen(*group, group->Place().middle);
    if (greenarea->Active() != Unlocked()) greenarea->SetActive(Unlocked());
}

void PVPDragger::Keep() const { *kept = owner.LocalPosition(); }

bool PVPDragger::Unlocked() { return lock && lock->selected; }

void PVPDragger::MoveOrders(Vec2 screen) {
    if (!orders) return;
    PutOnScreen(*orders->group, Canvas::FromScreen(screen));
    orders->Keep();
}
