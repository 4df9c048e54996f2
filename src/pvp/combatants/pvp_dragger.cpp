#include "pvp/combatants/pvp_dragger.h"

#include "platform/picture/canvas.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "platform/widgets/button.h"
#include "platform/widgets/drag.h"
#include "platform/widgets/image.h"
#include "platform/widgets/on_screen.h"
#include "state/puntos.h"

static const Behaviour known("PVPDragger", Behaviour::Adds<PVPDragger>);

namespace {

Ref<Button> lock;
Ref<PVPDragger> orders;

}  // namespace

void PVPDragger::Created() {
    group = owner.Need<Widget>("");
    greenarea = owner.Need("greenarea");
    const bool army = owner.NameHas("Atk");
    kept = army ? &Puntos.atkpospvp : &Puntos.recpospvp;
    if (army) {
        orders = this;
        Object* button = Stage::FindAlsoInactive("layoutlock");
        if (!button) return Stage::Missing("\"layoutlock\"");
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
    if (!std::isfinite(kept->x + kept->y)) *kept = {};  // what the device has kept may be anything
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
