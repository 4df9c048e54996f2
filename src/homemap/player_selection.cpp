#include "garden/flower_seeds.h"
#include "homemap/move_player.h"
#include "homemap/selection.h"
#include "homemap/source_kinds.h"
#include "interface/chamber_groups.h"
#include "interface/map_bar.h"
#include "interface/touch_menu.h"
#include "platform/stage/object.h"
#include "state/dungeon.h"
#include "texts/lang.h"
#include "texts/map.h"

// The ant selects what it touches. If it was sent there, it then picks the thing up or gathers from it.

namespace {
bool IsHeap(const Object& object) { return !Selection::PieceOfHeap(object.Tag()).empty(); }
}  // namespace

void MovePlayer::OverlapStay(const Touch& touch) {
    if (Puntos.dungeon.dungeon || Dead()) return;
    Object& object = touch.other;
    if (object.NameHas("Patch")) return Tend(object);
    TouchMenu* menu = TouchMenu::The();
    const bool busy = errand == Errand::Gathering || errand == Errand::Carrying;
    // What lies on a chamber's heap comes before the heap, or nobody could pick it up again.
    const bool onHeap = object.Tag() == "Pickable" && errand == Errand::None && selected && IsHeap(*selected);
    if (menu && (!menu->Open() || onHeap) && !busy && Selection::Selects(object.Tag())) Select(object);
    if (selected != &object) return;
    if (menu) menu->SetAmount(Selection::AmountOf(object));  // it changes while workers gather here
    CompleteApproach(object);
}

void MovePlayer::Select(Object& object) {
    selected = object;
    const Selection selection = Selection::Of(object);
    TouchMenu::The()->Show(selection.title, selection.icon, selection.actions, selection.amount);
    TouchMenu::The()->StandFor(object.Name());
    const SourceKind* kind = SourceKindOf(object.Tag());
    TouchMenu::The()->SetSourceChosen(kind && kind->chosen && kind->chosen() == &object);
}

void MovePlayer::CompleteApproach(Object& object) {
    if (errand == Errand::Approaching) {
        StopMoving();
        errand = Errand::Gathering;
        gatherbar->Show(Lang::gathering);
        bar = Start(GatherBar());
    } else if (errand == Errand::Fetching) {
        if (Object* piece = IsHeap(object) ? ChamberGroups::TakeOut(object.Tag()) : &object) {
            PickUpObject(*piece);
        } else {
            MoveBt();  // somebody took the last one
        }
    }
}

void MovePlayer::OverlapEnd(const Touch& touch) {
    if (touch.other.NameHas("GPatch")) FlowerSeeds::ClosePlantWin();
    const TouchMenu* menu = TouchMenu::The();
    if (Puntos.dungeon.dungeon || !menu || !menu->Open() || touch.other.Tag() == "TerrainToWalk") return;
    // The ant may touch several things: the menu closes only when it leaves the one that the menu is about.
    if (!selected || selected == &touch.other) MoveBt();
}
