#include "homemap/follow_player.h"

#include "interface/sound_fxs.h"
#include "platform/input/touch.h"
#include "platform/picture/camera.h"
#include "platform/picture/map_drawing.h"
#include "platform/services/device.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "platform/stage/tween.h"
#include "units/body.h"
#include "units/landmarks.h"
#include "units/portals.h"
#include "units/steering.h"

static const Behaviour known("FollowPlayer", Behaviour::Adds<FollowPlayer>);

namespace {
constexpr float nearest = 2.5f, farthest = 6.5f, farthestInHive = 5, farthestAtFrog = 12;
constexpr float frogReachSquared = 145;
// Distance up to which a boss is kept in view, and how far the camera leans towards it.
constexpr float within = 36, ofTheWay = 0.4f;
constexpr float besideBoss = 3.4f, besideAnt = 1.6f;  // room between them and the edge of the screen
constexpr float doorSight = 8;
constexpr float smooth = 0.12f;  // share of the remaining way, every 1/60 s

float FramesPassed() { return Clock::Frame() * 60; }

bool InHive() {
    const Steering* player = Steering::The();
    return player && player->owner.Get<Body>()->place == Place::Hive;
}

float Clamped(float size) { return std::clamp(size, nearest, InHive() ? farthestInHive : farthest); }
}  // namespace

void FollowPlayer::Created() {
    camera = owner.Get<Camera>();
    frog = Stage::FindAlsoInactive("Frog");
    for (const Portal& portal : Portal::All()) {
        if (Stage::FindAlsoInactive(portal.area)) doors.push_back(&portal);
    }
    cursize = camera->size;
}

void FollowPlayer::LateFrame() {
    const Steering* player = Steering::The();
    const Object* ant = other ? other.Get() : player ? &player->owner : nullptr;
    if (!following || !ant) return;
    Zoom(ant->Position());
    LookThroughDoors(*ant);
    const float share = 1 - std::pow(1 - (other ? ofOther : smooth), FramesPassed());
    owner.SetPosition(Lerp(owner.Position(), other ? ant->Position() : Aim(ant->Position()), share));
}

void FollowPlayer::Watch(Object* ant, float share) {
    if (!The()) return;
    The()->other = ant;
    The()->ofOther = share;
}

/// Where the camera should look. A boss is shown with its face below the clock and its health bar, but the ant must not
/// slide under these or out of view. The camera moves towards a boss gradually while the ant walks up to it, and leans
/// farther if the boss would be cut off.
Vec2 FollowPlayer::Aim(Vec2 player) const {
    constexpr float fades = 6, allAround = 0.6f, bars = 1, face = 1;
    constexpr float belowBars = 0.67f;  // share of the upper half that clock and health bar leave free
    if (around) {
        const Vec2 middle = around->Position();
        return Distance(middle, player) > within ? player : Lerp(player, middle, allAround);
    }
    if (!beside || !beside->InScene()) return player;
    const Vec2 way = beside->Position() - player;
    const float near = std::clamp((within - way.Length()) / fades, 0.0f, 1.0f);
    const float half = camera->View().size.x / 2, far = std::abs(way.x), size = camera->size;
    const float aside = std::min(std::max(far * ofTheWay, far + besideBoss - half), half - besideAnt);
    const float leans = std::max(way.y * ofTheWay + bars, way.y + face - belowBars * size);
    const float up = std::clamp(std::min(leans, way.y - besideBoss + size), -0.56f * size, 0.66f * size);
    return player + Vec2{std::copysign(aside, way.x), up} * near;
}

void FollowPlayer::Zoom(Vec2 player) {
    constexpr float perFrame = 0.1f, perFrameInFights = 0.025f;
    float& size = camera->size;
    const bool hunting = frog && frog->InScene() && SquaredDistance(player, frog->Position()) <= frogReachSquared;
    const float wanted = hunting || around ? farthestAtFrog : SizeForBoth(player);
    const float step = (hunting || around || !beside ? perFrame : perFrameInFights) * FramesPassed();
    if (size < wanted) {
        size = std::min(size + step, wanted);
        recoverpos = true;
    } else if (recoverpos) {
        size = std::max(size - step, std::max(cursize, wanted));
        recoverpos = size > cursize;
    } else {
        cursize = size;
    }
}

/// The zoom that shows both the ant and the boss; zero if the player's own zoom is enough. It changes in steps, and not
/// back at once, since the ground has to be painted again for each new zoom.
float FollowPlayer::SizeForBoth(Vec2 player) {
    constexpr float face = 1.6f, barsAndEdge = 0.82f, slack = 1.5f;
    if (!beside || !beside->InScene() || Distance(beside->Position(), player) > within) return 0;
    const Vec2 way = beside->Position() - player, seen = camera->View().size;
    const float high = (std::abs(way.y) + face) * barsAndEdge;
    const float wide = (std::abs(way.x) * (1 - ofTheWay) + besideBoss) * seen.y / seen.x;
    const float needed = std::max(high, wide);
    if (needed > sizeforboth || needed < sizeforboth - slack) {
        sizeforboth = needed > cursize ? std::min(std::ceil(needed), farthestBeside) : 0;
    }
    return sizeforboth;
}

/// Loads the pictures behind a door while the ant walks up to it, so that the game doesn't stall when it goes through.
void FollowPlayer::LookThroughDoors(const Object& player) const {
    for (const Portal* portal : doors) {
        const bool near = Distance(Landmark(portal->here), player.Position()) < doorSight;
        if (near) MapDrawing::Expect({Landmark(portal->marker), camera->View().size});
    }
}

void FollowPlayer::KeepInSight(Object& whom, float farthest) {
    if (!The()) return;
    The()->beside = whom;
    The()->farthestBeside = farthest;
}
void FollowPlayer::LookFarther(Object* around) {
    if (The()) The()->around = around;
}

void FollowPlayer::VisitHive(bool inside) {
    if (!The()) return;
    float& size = The()->camera->size;
    if (inside) The()->camsizepend = size;
    size = Clamped(inside ? size : The()->camsizepend);
}

void FollowPlayer::JumpTo(Vec2 position) {
    if (The()) The()->owner.SetPosition(position);
}

void FollowPlayer::ShortPan(Object& to) {
    if (The()) The()->Start(The()->Pan(to));
}

Routine FollowPlayer::Pan(Ref<Object> to) {
    following = false;
    co_await RealSeconds(0.5);
    if (to) Tweens::Move(owner, to->Position(), 1).RealTime();
    co_await RealSeconds(1);
    SoundFxs::Secret();
    co_await RealSeconds(2);
    following = true;
}

void FollowPlayer::ZoomCam() {
    const auto& fingers = Touches::All();
    if (!The() || Touches::Count() != 2 || fingers.size() != 2) return;
    if (fingers[0].onInterface || fingers[1].onInterface) return;  // one steers, the other presses a button
    const float before = Distance(fingers[0].place - fingers[0].moved, fingers[1].place - fingers[1].moved);
    const float now = Distance(fingers[0].place, fingers[1].place);
    The()->camera->size = Clamped(The()->camera->size + (before - now) * 0.05f);
}

void FollowPlayer::RecallZoom() {
    if (!The() || !Settings::Has("zoomnum")) return;
    The()->cursize = The()->camera->size = Clamped(Settings::Decimal("zoomnum", 5));
}

void FollowPlayer::SavePrefZoom() {
    if (!The()) return;
    const float chosen = InHive() ? The()->camsizepend : The()->cursize;
    Settings::Set("zoomnum", std::clamp(chosen, nearest, farthest));
}
