#include "homemap/move_player.h"
#include "homemap/selection.h"
#include "homemap/source_kinds.h"
#include "interface/chamber_groups.h"
#include "interface/map_bar.h"
#include "interface/touch_menu.h"
#include "platform/physics/collider.h"
#include "platform/stage/object.h"
#include "state/puntos.h"
#include "texts/lang.h"
#include "units/portals.h"

// What the ant touches: it selects, and what it was sent to it picks up or gathers from.

void MovePlayer::OverlapStay(const Touch& touch) {
    if (Puntos.dungeon || dead) return;
    Object& object = touch.other;
    if (pickingup && selectedobj == &object && object.Tag() == "Pickable") return PickUpObject(object);
    TouchMenu* menu = TouchMenu::The();
    if (menu && !menu->Open() && !gathernow && !carrying && Selection::Selects(object.Tag())) Select(object);
    if (selectedobj == &object) {
        if (menu) menu->SetAmount(Selection::AmountOf(object));  // workers gather here, too
        CompleteApproach(object);
    }
    if (const Portal* portal = Portal::Of(object.Name())) GoThrough(*portal);
}

void MovePlayer::Select(Object& object) {
    selectedobj = object;
    const Selection selection = Selection::Of(object);
    TouchMenu::The()->Show(selection.title, selection.icon, selection.actions, selection.amount);
    const SourceKind* kind = SourceKindOf(object.Tag());
    TouchMenu::The()->SetSourceChosen(kind && kind->chosen && kind->chosen() == &object);
}

void MovePlayer::CompleteApproach(Object& object) {
    if (gathering) {
        gathering = moving = false;
        gathernow = true;
        Walk(false);
        HideMarker();
        targetPosition = owner.Position();
        gatherbar->Show(Lang.gathering);
        bar = Start(GatherBar());
    } else if (pickingup) {
        const bool heap = !Selection::PieceOfHeap(object.Tag()).empty();
        if (Object* piece = heap ? ChamberGroups::TakeOut(object.Tag()) : &object) {
            PickUpObject(*piece);
        } else {
            MoveBt();  // somebody took the last one
        }
    }
}

void MovePlayer::OverlapEnd(const Touch& touch) {
    const TouchMenu* menu = TouchMenu::The();
    if (Puntos.dungeon || !menu || !menu->Open() || touch.other.Tag() == "TerrainToWalk") return;
    // The ant may stand in something else meanwhile: only what the menu is about closes it.
    if (!selectedobj || selectedobj == &touch.other) MoveBt();
}
