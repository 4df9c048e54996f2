/*
 * Lets groups of buttons be dragged and remembers where. Each group is bound to one saved place by
 * its name; dragging moves the group directly, and dropping saves its middle. While no finger is
 * down, each frame puts the group back at its saved place, so a move that isn't saved doesn't
 * last. The lock and the army's group are shared by all instances through two file-wide
 * references.
 */
#include "pvp/combatants/pvp_dragger.h"

#include "platform/input/touch.h"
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
#include "units/chosen_place.h"

static const Behaviour known("PVPDragger", Behaviour::Adds<PVPDragger>);

namespace {

Ref<Button> lock;
Ref<PVPDragger> orders;

/// The army's buttons have a place of their own in each room of friends.
const ChosenPlace& PlaceOf(const Object& group) {
    static constexpr ChosenPlace raid{Puntos.settings.atkpospvp, "ppvpposx", "ppvpposy"},
        helpers{Puntos.settings.recpospvp, "rrecpvpposx", "rrecpvpposy"},
        rooms[] = {{Puntos.settings.atkposcoop1, "ccoop1posx", "ccoop1posy"},
                   {Puntos.settings.atkposcoop2, "ccoop2posx", "ccoop2posy"},
                   {Puntos.settings.atkposcoop3, "ccoop3posx", "ccoop3posy"}};
    if (group.Name() == "AtkButtons") return raid;
    // Rooms count from 1, so `cooproom` must be 1 to 3 when a group with neither of the two names
    // is created.
    return group.Name() == "recbts" ? helpers : rooms[Puntos.coop.cooproom - 1];
}

}  // namespace

void PVPDragger::Created() {
    group = owner.Need<Widget>("");
    greenarea = owner.Need("greenarea");
    chosen = &PlaceOf(owner);
    // The group "recbts" sets up no lock; it obeys the one that the army's group has found.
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
    drag.dropped = [this] { chosen->Choose(group->Place().middle); };
}

void PVPDragger::Started() {
    start = owner.LocalPosition();
    // Earlier versions saved how far the group was from its edge of the screen, in points.
    const Vec2 saved = chosen->share;
    // Nothing is converted if nothing was saved, if the new form is known already, or if a number
    // is broken: the sum isn't finite as soon as one part isn't.
    if (saved == Vec2{} || chosen->Known() || !std::isfinite(saved.x + saved.y)) return;
    // The group is moved there first, so that its middle can be measured and saved in the new
    // form.
    owner.SetLocalPosition(saved);
    chosen->Choose(group->Place().middle);
}

/// Nothing moves while a finger is down: it may be about to press one of the buttons, or drag them.
void PVPDragger::Frame() {
    if (Touches::Count() == 0) PutWithoutCovering(*group, chosen->MiddleOf(*group, start));
    if (greenarea->Active() != Unlocked()) greenarea->SetActive(Unlocked());
}

// Counts as locked until an army group has found its lock.
bool PVPDragger::Unlocked() { return lock && lock->selected; }

void PVPDragger::MoveOrders(Vec2 screen) {
    if (orders) orders->chosen->Choose(Canvas::FromScreen(screen));
}
