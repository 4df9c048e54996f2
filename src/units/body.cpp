#include "units/body.h"

#include "platform/physics/collider.h"
#include "platform/picture/animation.h"
#include "platform/picture/drawn.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/random.h"
#include "state/raid.h"
#include "units/landmarks.h"

static const Behaviour known("Body", Behaviour::Adds<Body>);

namespace {
constexpr float strollingPace = 2.5f;  // map units a second at which the walking clip fits the ground at normal speed
constexpr float fastestTurn = 540;     // degrees a second
constexpr float doorstep = 0.8f;       // distance from a doorway at which it begins to fade out
constexpr float comesInSight = 3;      // opacity a second: it fades in within a third of a second
}  // namespace

void Body::Created() {
    animator = owner.Below<Animator>();
    if (animator) picture = animator->owner;
    mouth = owner.Child("antmouth");
}

void Body::Enabled() {
    comingOut = false;
    place = PlaceAt(owner.Position());
    SetTouchable(owner, true);
    if (animator) animator->Reset();
    Sink(false);
    SetAlpha(1);
    ShowWherePlayerIs();
}

void Body::Frame() { ShowWherePlayerIs(); }

void Body::ShowWherePlayerIs() {
    if (players) return;
    // In a raid nobody has to be hidden: the field and the nest are never on the screen together.
    const bool seen = Puntos.raid.pvpfinishpopulating || place == PlaceOfPlayer();
    if (picture && picture->Active() != seen) picture->SetActive(seen);
}

// --- Moving ---

bool Body::StepTo(Vec2 target, float share) {
    const Vec2 from = owner.Position();
    if (from == target) return true;
    Face(target);
    // While it still has to turn round, it doesn't slide sideways.
    const float ahead = std::max(0.2f, Dot(owner.Forward(), (target - from).Unit()));
    const float pace = speed * share * ahead;
    KeepStep(pace);
    const Vec2 now = StepToward(from, target, pace * Clock::Frame());
    owner.SetPosition(now);
    return now == target;
}

void Body::Face(Vec2 target) {
    const Vec2 way = target - owner.Position();
    if (way == Vec2{}) return;
    const float seconds = Clock::Frame(), full = TurnBetween(owner.Turn(), TurnOf(way));
    const float most = fastestTurn * seconds;
    owner.SetTurn(owner.Turn() + std::clamp(full * std::min(agility * seconds, 1.0f), -most, most));
}

void Body::Walk(bool walking) {
    if (!animator) return;
    animator->SetFlag("walking", walking);
    animator->speed = 1;
}

void Body::KeepStep(float pace) {
    if (animator) animator->speed = std::clamp(pace / strollingPace, 0.3f, 2.0f);
}

void Body::Bite(bool biting) {
    if (animator) animator->SetFlag("attack", biting);
}

// --- Doorways ---

bool Body::HeadFor(const Portal& portal) {
    if (!StepTo(Landmark(portal.here))) return false;
    GoThrough(portal);
    return true;
}

void Body::GoThrough(const Portal& portal) {
    place = portal.to;
    owner.SetPosition(Landmark(portal.marker));
    landing = Random::Around(owner.Position() + portal.ants, portal.aside);
    comingOut = true;
}

bool Body::ComesOut() {
    if (comingOut) comingOut = !StepTo(landing);
    return comingOut;
}

void Body::FadeAt(const Portal* door) {
    const float near = door ? Distance(owner.Position(), Landmark(door->here)) / doorstep : 1;
    const float now = std::min({near, alpha + comesInSight * Clock::Frame(), 1.0f});
    if (now != alpha) SetAlpha(now);
}

void Body::SetAlpha(float now) {
    alpha = now;
    for (const Object* part : owner.Everything()) {  // what it wears and carries, too
        if (Drawn* drawn = part->Get<Drawn>()) drawn->alpha = alpha;
    }
}

// --- Life and death ---

void Body::SetTouchable(const Object& object, bool touchable) {
    for (Component* component : object.Components()) {
        if (auto* collider = dynamic_cast<Collider*>(component)) collider->SetOn(touchable);
    }
}

/// The dead lie under the living.
void Body::Sink(bool down) {
    constexpr int depth = 5;  // more than the range of drawing orders that units use
    if (!picture || std::exchange(sunk, down) == down) return;
    for (const Object* part : picture->Everything()) {
        Drawn* drawn = part->Get<Drawn>();
        if (drawn && drawn->layer >= DrawLayer::Units) drawn->order += down ? -depth : depth;
    }
}

void Body::LieDown() {
    SetTouchable(owner, false);
    Sink(true);
    Walk(false);
    Bite(false);
    if (animator) animator->SetFlag("dead", true);
}

void Body::Die() {
    LieDown();
    Start(LieDead());
}

Routine Body::LieDead() {
    constexpr float each = 0.2f, pale = 0.55f;
    if (!players) SetAlpha(pale);  // in a crowd, the living stand out
    const float turn = owner.Turn();
    const auto steps = static_cast<int>(std::round(death.spins / each));
    for (int step = 1; step <= steps; ++step) {
        co_await Seconds(each);
        owner.SetTurn(turn + death.turns * static_cast<float>(step) / static_cast<float>(steps));
    }
    if (players) co_return;
    co_await Seconds(death.lies);
    owner.SetActive(false);
}

void Body::Rise() {
    StopRoutines();
    SetTouchable(owner, true);
    Sink(false);
    SetAlpha(1);
    if (animator) animator->SetFlag("dead", false);
}

// --- Carrying ---

void Body::Carry(Object& piece) {
    SetTouchable(piece, false);
    piece.SetPosition(mouth ? mouth->Position() : owner.Position());
    piece.SetTurn(owner.Turn());
    piece.Attach(&owner);
}

void Body::LetGo(Object& piece) {
    piece.Detach();
    SetTouchable(piece, true);
}
