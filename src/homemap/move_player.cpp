#include "homemap/move_player.h"

#include "homemap/finds.h"
#include "homemap/follow_player.h"
#include "homemap/selection.h"
#include "interface/map_bar.h"
#include "interface/touch_menu.h"
#include "platform/picture/sprite.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "state/chambers.h"
#include "state/dungeon.h"
#include "state/home_map.h"
#include "state/settings.h"
#include "state/species.h"
#include "units/army_command.h"
#include "units/body.h"
#include "units/bonuses.h"
#include "units/fighter.h"
#include "units/landmarks.h"
#include "units/steering.h"

static const Behaviour known("MovePlayer", Behaviour::Adds<MovePlayer>);

namespace {
constexpr float ownSpeed = 4;  // before bonuses, and with nothing in its jaws
}

// --- Life ---

void MovePlayer::Created() {
    body = owner.Need<Body>("");
    fighter = owner.Need<Fighter>("");
    steering = owner.Need<Steering>("");
    ant = owner.Need("ant");
    gatherbar = owner.Need<MapBar>("gatherbar");
    steering->rules = {
        .takes = [this](const Object&, Vec2 point) { return PlacesDefence(point); },
        .leads = [](const Object& under, Vec2) { return Selection::Walks(under.Tag()); },
        .setsOff = [this] { SetOff(); },
        .door = [this](const Object& area) { return DoorOf(area); },
        .passed = [this](const Portal& door) { HasPassed(door); },
        .dryGround = [] { return std::span(Way("bouncingpoints")); },
    };
    TakeCommand();
    PrepareForDeath();
}

void MovePlayer::Started() {
    Enter(Place::Nest);
    FollowPlayer::RecallZoom();
    MoveBt();
}

void MovePlayer::Frame() {
    if (Puntos.dungeon.dungeon) return;
    body->speed = GetSpeed(ownSpeed);
    if (!Puntos.settings.zoomlock) FollowPlayer::ZoomCam();
    ShowArrows();
    if (Where() == Place::Hive) ReadHiveInput();
}

bool MovePlayer::Dead() const { return fighter->dead; }

void MovePlayer::SpawnFromEgg() { ant->SetActive(true); }

// --- Walking ---

/// Sent elsewhere, the ant gives up what it was doing, but keeps what it carries.
void MovePlayer::SetOff() {
    CancelGathering();
    if (errand != Errand::Carrying) errand = Errand::None;
}

void MovePlayer::StopMoving() {
    steering->Stop();
    crawling = false;
    body->Walk(false);
}

void MovePlayer::CancelGathering() {
    if (errand != Errand::Gathering) return;
    errand = Errand::None;
    gatherbar->Hide();
    bar.Stop();
}

void MovePlayer::MoveBt() {
    SetOff();
    TouchMenu* menu = TouchMenu::The();
    if (menu && errand != Errand::Carrying && !army->armymode) menu->Hide();
    selected = nullptr;
}

// --- Speed ---

float MovePlayer::GetSpeed(float base) const {
    const float speed = PlayerSpeed(base);
    return errand == Errand::Carrying ? speed - speed * Percent(25) : speed;
}

// --- Arrows that point at what is far away ---

void MovePlayer::ShowArrows() {
    PointArrow("antarrowacorn", Finds::Lying(), HasFlower(FlowerBonus::AcornArrow));
    PointArrow("antarrowred", Puntos.map.insectinmap.Get(), Puntos.chambers[Chamber::Queen].level >= 2);
    PointArrow("antarrowvine", Stage::FirstWithTag("Vinegar"), true);
}

void MovePlayer::PointArrow(std::string_view name, const Object* target, bool wanted) {
    constexpr float near = 23;
    Object& arrow = owner.Need(name);
    const Vec2 way = target ? target->Position() - owner.Position() : Vec2{};
    const bool shown =
        target && target->InScene() && wanted && Where() == Place::Outside && !Dead() && way.Squared() > near * near;
    if (arrow.Active() != shown) arrow.SetActive(shown);
    if (!shown) return;
    arrow.SetTurn(TurnOf(way));
    Object& badge = arrow.Need("badge");
    badge.SetTurn(0);
    const Fighter* fighter = target->Get<Fighter>();
    const Species* species = fighter ? fighter->What().species : nullptr;
    const std::string icon = species ? species->Icon() : Selection::Of(*target).icon;
    if (!icon.empty()) badge.Need<Sprite>("what").Show(icon);
}
