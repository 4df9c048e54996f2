/*
 * Drives a worker ant through its job by calling the member function in `phase` once a frame; a
 * phase takes one step and may switch to the next through Go. The wanted job waits in
 * `changedstatus` until TakeUpJob copies it into `status` and picks the first phase by whether the
 * ant is in the nest. HeadFor walks to a doorway, and GoThrough chooses what follows on the other
 * side.
 */
#include "colony/black_worker.h"

#include "economy/skin_manager.h"
#include "homemap/disappear_when_dropped.h"
#include "interface/menus.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/random.h"
#include "units/blows.h"
#include "units/body.h"
#include "units/bonuses.h"
#include "units/landmarks.h"
#include "units/portals.h"

static const Behaviour known("BlackWorker", Behaviour::Adds<BlackWorker>);

// --- Life ---

void BlackWorker::Created() {
    body = owner.Above<Body>();
    body->agility = 8;
    fighter = owner.Get<Fighter>();
    blows = owner.Get<Blows>();
}

void BlackWorker::Enabled() {
    SkinManager::Dress(owner);
    changedstatus = Idle;
    FadePiece();  // from an earlier life
    TakeUpJob();
    // Has to follow TakeUpJob, which ends in SpeedUpdater and would overwrite it: the worker
    // starts from base 4 until its speed is next picked.
    body->speed = GetSpeed(4);
}

void BlackWorker::Frame() {
    if (fighter->dead) return;
    if (blows->Fighting()) return body->FadeAt(nullptr);
    if ((status != changedstatus && !Busy()) || CarcassReplaced()) TakeUpJob();
    // Forgotten each frame and set again by HeadFor, so that a worker that has turned elsewhere
    // neither fades at a door nor counts as held up there.
    door = nullptr;
    if (!body->ComesOut()) (this->*phase)();
    body->FadeAt(door);
}

void BlackWorker::Stop() {
    gathering = false;
    StopRoutines();
    blows->Stop();
    body->Walk(false);
    body->Bite(false);
}

void BlackWorker::Fall(Text) {
    FadePiece();
    body->Die();
}

void BlackWorker::ClearDeathNote() { Menus::ShowStatus(""); }

// --- Its job ---

/// While this is true, a new job has to wait.
bool BlackWorker::Busy() const { return piece || gathering; }

void BlackWorker::TakeUpJob() {
    StopRoutines();
    gathering = false;
    source = nullptr;
    status = changedstatus;
    job = GatheringJobOf(status);
    const bool inside = body->place == Place::Nest;
    if (job) {
        Go(inside ? &BlackWorker::WalkOut : &BlackWorker::WalkToSource);
    } else if (status == FeedQueen && CanFeed()) {
        Go(inside ? &BlackWorker::WalkToPile : &BlackWorker::WalkHome);
    } else {
        Go(&BlackWorker::Rest);
    }
}

void BlackWorker::Go(Phase next) {
    phase = next;
    heldUp = 0;
    path.Leave();
    const bool inside = body->place == Place::Nest;
    wander.Restart();
    wander.indoors = inside;
    wander.centre = inside ? owner.Position() : Landmark("inanthill");
    wander.halfWidths = inside ? Vec2{1.5f, 1.5f} : Vec2{5, 2};
    SetOff();
}

void BlackWorker::SetOff() {
    SpeedUpdater();
    body->Bite(false);
    body->Walk(true);
}

void BlackWorker::WorkAt(Vec2 where, Vec2 standing) {
    Go(&BlackWorker::Work);
    middle = where;
    spot = standing;
}

void BlackWorker::Work() {
    if (!body->StepTo(spot)) return;
    body->Face(middle);
    body->Walk(false);
    body->Bite(true);
}

/// A random place beside something, on the side from which the worker comes, so that they don't all stand in one spot.
Vec2 BlackWorker::SpotBeside(Vec2 thing) const {
    // With the thing at (0, 0) and the worker at (3, 0), `way` is (1, 0); the spot lies in that
    // direction turned by -100 to 100, at a distance of 1.4 to 2.
    const Vec2 way = (owner.Position() - thing).Unit();
    return thing + Turned(way, Random::Between(-100, 100)) * Random::Between(1.4f, 2);
}

void BlackWorker::Rest() {
    if (body->place == Place::Tree) return HeadFor("downTree");
    wander.Step(*body);
    if (status == FeedQueen && CanFeed()) TakeUpJob();
}

/// One step along a way through the nest; true at its end.
bool BlackWorker::Follow(std::string_view way, float jitter) {
    const Path::Progress progress = path.Step(*body, way, jitter);
    if (progress == Path::NextPoint) SpeedUpdater();
    return progress == Path::Arrived;
}

// --- Its piece ---

void BlackWorker::PickUp(Object& taken) {
    body->Carry(taken);
    piece = taken;
}

void BlackWorker::FadePiece() {
    // The object may have begun another life since it was picked up; then it is no longer this
    // worker's to drop, and just the reference goes.
    if (piece.SameLife()) {
        Body::LetGo(*piece);
        DisappearWhenDropped::Dropped(*piece);
    }
    piece = nullptr;
}

// --- Doorways ---

void BlackWorker::HeadFor(std::string_view area) {
    door = Portal::Of(area);
    if (door && body->StepTo(Landmark(door->here))) GoThrough(*door);
}

void BlackWorker::HeldUpAtEntrance() {
    constexpr int patience = 400;  // physics steps: enough to walk in, even slowed down by rain
    // `++heldUp` stands last, so a step counts only if the worker wants in; Go sets the count back
    // to 0. The 401st step lets it in.
    if (!fighter->dead && door && door->to == Place::Nest && ++heldUp > patience) GoThrough(*door);
}

void BlackWorker::GoThrough(const Portal& portal) {
    const bool leaving = body->place == Place::Nest;
    body->GoThrough(portal);
    door = nullptr;
    if (leaving) return Go(&BlackWorker::WalkToSource);
    if (portal.to != Place::Nest) return SpeedUpdater();  // up or down the tree, on the same errand
    if (piece && job) return Go(&BlackWorker::WalkToChamber);
    // A feeder that WalkHome has brought in starts its job over here and, now being inside, goes
    // to the pile if CanFeed still holds.
    TakeUpJob();
}

// --- Its speed ---

void BlackWorker::SpeedUpdater() { body->speed = GetSpeed(piece ? Random::Between(1, 2) : Random::Between(2, 3)); }

float BlackWorker::GetSpeed(float base) const {
    float speed = WorkerSpeed(base);
    // A speed of 2 with a pet bonus of 10 percent becomes 2 + 0.2 = 2.2; rain matters outside the
    // nest only.
    speed += speed * Percent(PetLevelWith(PetStat::WorkerSpeed));
    return body->place == Place::Nest ? speed : InRain(speed, 1 / 3.0f);
}
