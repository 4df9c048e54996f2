#include "colony/hive_item.h"
#include "colony/queen_ant.h"
#include "colony/tree_handler.h"
#include "economy/deeds.h"
#include "events/egg_hunt.h"
#include "events/event_item.h"
#include "garden/flower_seeds.h"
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
#include "persistence/save_data.h"
#include "platform/picture/particles.h"
#include "platform/stage/clock.h"
#include "platform/stage/object.h"
#include "state/chambers.h"
#include "state/species.h"
#include "texts/lang.h"
#include "texts/map.h"
#include "units/body.h"
#include "units/steering.h"

// Gathering and carrying: one piece at a time, in the ant's jaws.

// --- Gathering ---

Handler MovePlayer::GatherBt() {
    const Ref<Object> pressedFor = selected;
    if (errand != Errand::None || !pressedFor) co_return;
    const SourceKind* kind = SourceKindOf(pressedFor->Tag());
    if (kind && kind->event) {
        const Answer<bool> asked = EventItem::BeginItsDay();
        const bool lasts = co_await asked;
        if (!lasts || selected != pressedFor || errand != Errand::None) co_return;
    }
    WalkTo(pressedFor->Position());
    errand = Errand::Approaching;
}

// The progress bar, also for digging.
Routine MovePlayer::GatherBar() {
    constexpr float seconds = 2, betweenSounds = 0.4f;
    float nextSound = 0;
    for (float passed = 0; passed < seconds; passed += Clock::Frame()) {
        gatherbar->Fill(passed / seconds);
        if (passed >= nextSound) {
            const bool water = selected && selected->Tag() == "WaterSource";
            const bool earth = selected && selected->Name() == "Patch";
            SoundFxs::From(owner.Position(), water ? "splash" : earth ? "dig" : "cut");
            nextSound += betweenSounds;
        }
        co_await NextFrame();
    }
    gatherbar->Hide();
    errand = Errand::None;
    if (selected && selected->InScene()) {
        TakeYield(*selected);
    } else {
        MoveBt();
    }
}

void MovePlayer::TakeYield(Object& object) {
    Source* source = object.Get<Source>();
    if (!source) {
        if (object.Tag() == "Acorn" && Acorns::The()) Acorns::The()->Gathered();
        if (object.Tag() == "EaEgg" && EggHunt::The()) EggHunt::The()->GetEggRew();
        if (object.Name() == "Patch") FlowerSeeds::Dug(spade);
        return MoveBt();
    }
    Object* piece = source->TakePiece();
    MoveBt();
    if (!piece) return;
    const bool leaf = piece->Tag() == "LeafPiece", water = piece->Tag() == "Water";
    const Vec2 jaws = body->owner.Position() + body->owner.Forward() * 0.6f;
    Particles::Burst(leaf ? "scraps" : water ? "splash" : "dust", jaws);
    PickUpObject(*piece);
}

// --- The workers' source ---

Handler MovePlayer::SourceLeafButton() {
    const Ref<Object> pressedFor = selected;
    const SourceKind* kind = pressedFor ? SourceKindOf(pressedFor->Tag()) : nullptr;
    if (!kind || !kind->chosen) co_return;
    if (kind->event) {
        const Ref<Object> before = kind->chosen();
        const Answer<bool> asked = EventItem::BeginItsDay();
        const bool lasts = co_await asked;
        const bool another = kind->chosen() && kind->chosen() != before;  // was chosen since
        if (!lasts || !pressedFor || another) co_return;
    }
    kind->chosen() = pressedFor;
    if (kind->flag) *kind->flag() = true;
    SaveData::SaveResources();  // with each source's record, which says whether the workers go there
    if (kind->tag == "ResineSource" && TreeHandler::The()) TreeHandler::The()->ActivateDownSpawn();
    const Species* carcass = SpeciesOfCarcass(pressedFor->Tag());
    Alerts::ShowAlertWindow(Alerts::Guidance, Lang::newsource, carcass ? carcass->Icon() : std::string(kind->icon));
    if (kind->tag == "Leaves") Happened(Deed::LeafSourceChosen);
    if (TouchMenu* menu = TouchMenu::The(); menu && selected == pressedFor) menu->SetSourceChosen(true);
    Menus::UpdateResources();
}

// --- Picking up and dropping ---

void MovePlayer::PickUpBt() {
    if (!selected || errand != Errand::None) return;
    WalkTo(selected->Position());
    errand = Errand::Fetching;
}

void MovePlayer::PickUpObject(Object& object) {
    const Selection what = Selection::OfPiece(object);
    StopMoving();
    errand = Errand::Carrying;
    carried = object;
    body->Carry(object);
    if (HiveItem* item = object.Get<HiveItem>()) item->SetCarried(true);
    SoundFxs::From(object.Position(), "pick_up");
    if (TouchMenu* menu = TouchMenu::The()) menu->Show(what.title, what.icon, TouchMenu::Drop);
    MoveBt();
}

void MovePlayer::DropBt() {
    if (carried) DropObject(*carried);
    errand = Errand::None;
    StopMoving();
    MoveBt();
}

namespace {

/// Which chamber takes a piece, by the piece's tag or name.
struct Destination {
    std::string_view piece;
    int chamber;
    bool staysOutside = false;  ///< too precious to fade when there is no chamber for it
};
constexpr Destination destinations[] = {
    {"LeafPiece", Chamber::Food},  {"PumpPiece", Chamber::Food},       {"StrawbPiece", Chamber::Food},
    {"CanePiece", Chamber::Food},  {"CakePiece", Chamber::Food},       {"EasterPiece", Chamber::Food},
    {"AcakePiece", Chamber::Food}, {"PinePiece", Chamber::Food},       {"Seed", Chamber::Seed},
    {"Insect", Chamber::Parts},    {"Honeydew", Chamber::Honeydew},    {"DewItem", Chamber::Honeydew, true},
    {"Resine", Chamber::Resin},    {"ResiItem", Chamber::Resin, true}, {"Water", Chamber::Water},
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
    Body::LetGo(object);
    if (HiveItem* item = object.Get<HiveItem>()) item->SetCarried(false);
    carried = nullptr;
    errand = Errand::None;
    if (object.Tag() == "Fungus") {
        QueenAnt* queen = QueenAnt::The();
        if (queen && queen->readytoreceivefood && queen->FindFood()) return queen->CheckIfFoodNearby();
        return DisappearWhenDropped::Dropped(object);
    }
    const Destination* to = DestinationOf(object);
    if (!to) return;  // rocks and flowers stay where they are put
    StorageChamber* chamber = StorageChamber::Of(to->chamber);
    if (!chamber && to->chamber == Chamber::Food) chamber = StorageChamber::Of(Chamber::Leaf);
    if (chamber) {
        chamber->CheckDropped(object);
    } else if (!to->staysOutside) {
        DisappearWhenDropped::Dropped(object);
    }
}

void MovePlayer::ResDepleted(const Object& source) {
    const TouchMenu* menu = TouchMenu::The();
    if (menu && menu->Open() && errand != Errand::Carrying && selected == &source) MoveBt();
}

void MovePlayer::DropComb() {
    if (!carried) return;
    Body::LetGo(*carried);
    if (HiveItem* item = carried->Get<HiveItem>()) item->SetCarried(false);
    carried->SetActive(false);
    carried = nullptr;
    DropBt();
}

Object* MovePlayer::CarryingRock() const { return carried && carried->Name() == "Rock" ? carried.Get() : nullptr; }

bool MovePlayer::CarryingComb() const { return carried && carried->Name() == "CombItem" && Where() != Place::Hive; }
