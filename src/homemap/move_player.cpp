#include "homemap/move_player.h"

#include "colony/player_egg_borner.h"
#include "homemap/follow_player.h"
#include "homemap/walls.h"
#include "interface/alerts.h"
#include "interface/map_bar.h"
#include "interface/menus.h"
#include "interface/touch_menu.h"
#include "platform/physics/collider.h"
#include "platform/picture/animation.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "state/puntos.h"
#include "texts/lang.h"
#include "units/bonuses.h"
#include "units/landmarks.h"

static const Behaviour known("MovePlayer", Behaviour::Adds<MovePlayer>);

namespace {
constexpr float strollingPace = 2.5f;  // at which the legs of the walking pictures keep step with the ground
}

// --- Life ---

void MovePlayer::Created() {
    ant = owner.Need("ant");
    mouth = owner.Need("antmouth");
    animator = owner.Need<Animator>("ant");
    gatherbar = owner.Need<MapBar>("gatherbar");
    collider = owner.Get<Collider>();
    clicker = Stage::FindAlsoInactive("clicker");
    HideMarker();
}

void MovePlayer::Started() {
    Puntos.whereisplayer = 0;
    RecomputeSpeed();
    targetPosition = owner.Position();
    MoveBt();
}

void MovePlayer::Frame() {
    if (Puntos.dungeon) return;
    if (Puntos.menuopen) Walk(false);
    if (uptree || insidebeehive) {
        prevtimer += Clock::Frame();
        if (prevtimer >= 0.5f) {
            prevpos = owner.Position();
            prevtimer = 0;
        }
    }
    if (!Puntos.zoomlock) FollowPlayer::ZoomCam();
    ShowArrows();
    ReadInput();
    if (!insidebeehive) StepToTarget();
}

/// Closing the message of a death lays the ant into its egg.
void MovePlayer::Reborn() {
    animator->SetFlag("dead", false);
    ant->SetActive(false);
    ResetPos();
    if (PlayerEggBorner* egg = PlayerEggBorner::The()) egg->owner.SetActive(true);
}

void MovePlayer::AfterBorn() {
    collider->SetOn(true);
    dead = false;
    targetPosition = owner.Position();
    owner.SetTurn(90);
    ant->SetActive(true);
    if (Puntos.tutindexcompleted > 0) Alerts::ShowAlert(Lang.reborned);
    RecomputeSpeed();
    owner.SetTag("Player");
    Menus::UpdateResources();
}

void MovePlayer::SpawnFromEgg() { ant->SetActive(true); }

// --- Walking ---

void MovePlayer::Walk(bool walking) { animator->SetFlag("walking", walking); }

/// Turns within a tenth of a second: at once would look like a jump.
void MovePlayer::Face(Vec2 way) {
    if (way != Vec2{}) owner.SetTurn(LerpTurn(owner.Turn(), TurnOf(way), 20 * Clock::Frame()));
}

/// A step along the nest's walls, never into them. Answers with the share of the way that it got on.
float MovePlayer::Step(Vec2 way) {
    constexpr float reach = 0.45f;  // a little more than the collider has: walls never push the ant
    const Vec2 from = owner.Position(), to = BesideWalls(from + way, reach);
    owner.SetPosition(to);
    Face(way);
    Walk(true);
    animator->speed = std::clamp(way.Length() / Clock::Frame() / strollingPace, 0.4f, 2.0f);
    return Dot(to - from, way) / way.Squared();
}

void MovePlayer::StepToTarget() {
    const Vec2 way = StepToward(owner.Position(), targetPosition, speed * Clock::Frame()) - owner.Position();
    if (way == Vec2{}) {
        if (moving || pickingup || gathering) Walk(false);
        moving = false;
        return HideMarker();
    }
    if (dead || fighting || !(moving || pickingup || gathering)) return;
    // It slips past a corner, and stops where a wall stands in its way.
    if (Clock::Frame() > 0 && Step(way) < 0.5f) {
        StopMoving();
        targetPosition = owner.Position();
    }
}

void MovePlayer::HideMarker() { clicker->SetActive(false); }

void MovePlayer::StopMoving() {
    moving = false;
    Walk(false);
    HideMarker();
}

/// Stops the bar, and only the bar: an army goes on looking for its target.
void MovePlayer::CancelGathering() {
    gatherbar->Hide();
    gathernow = false;
    bar.Stop();
}

void MovePlayer::MoveBt() {
    if (armymode) return;
    CancelGathering();
    if (!carrying) {
        if (TouchMenu* menu = TouchMenu::The()) menu->Hide();
        pickingup = false;
    }
    selectedobj = nullptr;
}

void MovePlayer::ContactStay(const Touch& touch) {
    if (touch.other.Tag() != "BouncerWall") return;
    StopMoving();
    if (insidebeehive) return;
    if (uptree) return owner.SetPosition(prevpos);
    const auto& points = Way("bouncingpoints");
    const Vec2 here = owner.Position();
    const auto nearer = [here](Vec2 a, Vec2 b) { return SquaredDistance(a, here) < SquaredDistance(b, here); };
    const auto nearest = std::min_element(points.begin(), points.end(), nearer);
    if (nearest != points.end()) owner.SetPosition(*nearest);
}

// --- Speed ---

float MovePlayer::GetSpeed(float base) const {
    float speed = base + base * Percent(Puntos.rspspeedbonus[Puntos.rspspeedlv]);
    if (Puntos.hasclan && Puntos.clp2) speed += speed * Percent(Puntos.clperkpercent1[Puntos.perkindex]);
    if (carrying) speed -= speed * Percent(25);
    speed += speed * Percent(PetLevelWith(PetStat::PlayerSpeed));
    return WithFlowers(speed, FlowerBonus::PlayerSpeed);
}

void MovePlayer::RecomputeSpeed() { speed = GetSpeed(fixedspeed); }

void MovePlayer::UpdateSpeed() {
    if (Puntos.hasclan) RecomputeSpeed();
}

// --- Arrows that point at what is far away ---

void MovePlayer::ShowArrows() {
    const Object* acorn =
        HasFlower(FlowerBonus::AcornArrow) && Puntos.acorns <= 9 ? Stage::FirstWithTag("Acorn") : nullptr;
    PointArrow("antarrowacorn", acorn, true);
    PointArrow("antarrowred", Puntos.insectinmap.Get(), Puntos.queenchamberlv >= 2);
}

void MovePlayer::PointArrow(std::string_view name, const Object* target, bool wanted) {
    constexpr float near = 23;
    Object& arrow = owner.Need(name);
    const bool outside = !insideanthill && !insideredanthill && !uptree && !insidebeehive;
    const Vec2 way = target ? target->Position() - owner.Position() : Vec2{};
    const bool shown = target && target->InScene() && wanted && outside && !dead && way.Squared() > near * near;
    if (arrow.Active() != shown) arrow.SetActive(shown);
    if (shown) arrow.SetTurn(TurnOf(way));
}
