#include "colony/queen_ant.h"
#include "homemap/acorns.h"
#include "homemap/disappear_when_dropped.h"
#include "homemap/move_player.h"
#include "homemap/selection.h"
#include "homemap/source.h"
#include "homemap/source_kinds.h"
#include "interface/alerts.h"
#include "interface/map_bar.h"
#include "interface/menus.h"
#include "interface/sound_fxs.h"
#include "interface/storage_chamber.h"
#include "interface/touch_menu.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "startup/tutorial.h"
#include "state/puntos.h"
#include "state/species.h"
#include "texts/lang.h"

// Gathering and carrying: one piece at a time, in the ant's jaws.

// --- Gathering ---

Handler MovePlayer::GatherBt() {
    const Ref<Object> pressedFor = selectedobj;
    if (gathering || gathernow || !pressedFor) co_return;
    const SourceKind* kind = SourceKindOf(pressedFor->Tag());
    if (kind && kind->event) Unbuilt("events: the first use of an item");
    targetPosition = pressedFor->Position();
    gathering = true;
}

// Two seconds, a hundred steps.
Routine MovePlayer::GatherBar() {
    constexpr int steps = 100;
    for (int step = 1; step <= steps; ++step) {
        co_await Seconds(0.02);
        if (dead) co_return;
        gatherbar->Fill(static_cast<float>(step) / steps);
        const bool water = selectedobj && selectedobj->Tag() == "WaterSource";
        if (step % 20 == 1) SoundFxs::From(mouth->Position(), water ? "splash" : "cut");
    }
    gatherbar->Hide();
    gathernow = false;
    if (selectedobj && selectedobj->InScene()) {
        TakeYield(*selectedobj);
    } else {
        MoveBt();
    }
}

void MovePlayer::TakeYield(Object& object) {
    Source* source = object.Get<Source>();
    if (!source) {
        if (object.Tag() == "Acorn" && Acorns::The()) Acorns::The()->GetEggRew();
        return MoveBt();
    }
    // The piece first: a source that runs dry by it closes the menu, and the ant keeps what it has.
    Object* piece = source->getRes();
    source->GetResource();
    MoveBt();
    if (piece) PickUpObject(*piece);
}

// --- The workers' source ---

Handler MovePlayer::SourceLeafButton() {
    const Ref<Object> pressedFor = selectedobj;
    const SourceKind* kind = pressedFor ? SourceKindOf(pressedFor->Tag()) : nullptr;
    if (!kind || !kind->chosen) co_return;
    if (kind->event) Unbuilt("events: the first use of an item");
    kind->chosen() = pressedFor;
    if (kind->flag) *kind->flag() = true;
    if (kind->tag == "ResineSource") Unbuilt("termites: coming down for the resin");
    const Species* carcass = SpeciesOfCarcass(pressedFor->Tag());
    Alerts::ShowAlertWindow(Lang.newsource, 8, carcass ? carcass->icon : kind->targetIcon);
    if (kind->tag == "Leaves" && Puntos.tutindexcompleted == 7) Tutorial::TriggerNextTut();
    if (TouchMenu* menu = TouchMenu::The()) menu->SetSourceChosen(true);
    Menus::UpdateResources();
}

// --- Picking up and dropping ---

void MovePlayer::PickUpBt() {
    if (!selectedobj) return;
    targetPosition = selectedobj->Position();
    pickingup = true;
}

void MovePlayer::PickUpObject(Object& object) {
    const Selection what = Selection::OfPiece(object);
    carrying = true;
    moving = pickingup = false;
    carryingobj = object;
    carryingcomb = object.Name() == "CombItem" && !insidebeehive;
    SoundFxs::From(mouth->Position(), "pick_up");
    object.SetPosition(mouth->Position());
    object.Attach(&owner);
    targetPosition = owner.Position();
    Walk(false);
    HideMarker();
    RecomputeSpeed();
    if (TouchMenu* menu = TouchMenu::The()) menu->Show(what.title, what.icon, TouchMenu::Drop);
    MoveBt();
}

void MovePlayer::DropBt() {
    if (carrying && carryingobj) DropObject(*carryingobj);
    carrying = moving = carryingcomb = false;
    Walk(false);
    RecomputeSpeed();
    MoveBt();
}

namespace {

/// Which chamber takes a piece, by the piece's tag or name.
struct Destination {
    std::string_view piece;
    int chamber;
    bool staysOutside = false;  ///< too precious to fade when there is no chamber for it
};
constexpr int leafChamber = 1, fungusChamber = 2;
constexpr Destination destinations[] = {
    {"LeafPiece", fungusChamber},
    {"PumpPiece", fungusChamber},
    {"StrawbPiece", fungusChamber},
    {"CanePiece", fungusChamber},
    {"CakePiece", fungusChamber},
    {"EasterPiece", fungusChamber},
    {"AcakePiece", fungusChamber},
    {"PinePiece", fungusChamber},
    {"Seed", 3},
    {"Insect", 5},
    {"Honeydew", 7},
    {"DewItem", 7, true},
    {"Resine", 8},
    {"ResiItem", 8, true},
    {"Water", 9},
};

const Destination* DestinationOf(const Object& piece) {
    for (const Destination& row : destinations) {
        if (row.piece == piece.Tag() || row.piece == piece.Name()) return &row;
    }
    return nullptr;
}

}  // namespace

void MovePlayer::DropObject(Object& object) {
    SoundFxs::From(object.Position(), "drop");
    object.Detach();
    carryingobj = nullptr;
    carryingcomb = false;
    if (object.Tag() == "Fungus") {
        QueenAnt* queen = QueenAnt::The();
        if (queen && queen->readytoreceivefood && queen->FindFood()) return queen->CheckIfFoodNearby();
        return DisappearWhenDropped::Dropped(object);
    }
    const Destination* to = DestinationOf(object);
    if (!to) return;  // rocks and flowers stay where they are put
    StorageChamber* chamber = StorageChamber::Of(to->chamber);
    if (!chamber && to->chamber == fungusChamber) chamber = StorageChamber::Of(leafChamber);
    if (chamber) {
        chamber->CheckDropped(object);
    } else if (!to->staysOutside) {
        DisappearWhenDropped::Dropped(object);
    }
}

void MovePlayer::ResDepleted(const Object& source) {
    const TouchMenu* menu = TouchMenu::The();
    if (menu && menu->Open() && !armymode && !carrying && selectedobj == &source) MoveBt();
}

void MovePlayer::DropComb() {
    if (!carryingobj) return;
    carryingobj->Detach();
    carryingobj->SetActive(false);
    DropBt();
}

Object* MovePlayer::CarryingRock() const {
    return carrying && carryingobj && carryingobj->Name() == "Rock" ? carryingobj.Get() : nullptr;
}
