/*
 * Drives a rival worker through its round: walk to a source, gather, carry the load home, store
 * it, and start again. `phase` points to the step that Act runs; the waits at the source and at
 * the heap are routines, which then lead on to the next phase. SetOut picks the phase from
 * `carrying`, the job and whether the ant is in its nest, so the round can resume after a doorway
 * or a fight. A termite has no store: it walks to its nest and disappears there with its load.
 */
#include "colony/rival_worker.h"

#include "homemap/disappear_when_dropped.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/pool.h"
#include "platform/stage/random.h"
#include "platform/stage/stage.h"
#include "state/colony.h"
#include "state/home_map.h"
#include "units/body.h"
#include "units/landmarks.h"

static const Behaviour known("RivalWorker", Behaviour::Adds<RivalWorker>);

struct RivalWorker::Load {
    const Kind& who;
    int job;
    std::string_view source, piece;  ///< tags
    float shortest, longest;         ///< seconds at the source
    /// The way from the nest's door to the store, and the heap there; empty if it vanishes at its nest.
    std::string_view wayHome = {}, heap = {};
    float* storing = nullptr;
};

namespace {
constexpr float atNest = 1;  // distance from the termites' nest at which it vanishes
}

// --- Its job ---

void RivalWorker::Enabled() {
    Drop();  // from an earlier life
    carrying = false;
    source = nullptr;
    // Termites begin to fetch at once, while red workers idle until the colony gives them a job.
    changedstatus = &fighter->What() == &Kind::TerWorker ? Carrying : Idle;
    Rival::Enabled();
}

void RivalWorker::SetOut() {
    static const Load loads[] = {{Kind::RedWorker, Carrying, "Leaves", "LeafPiece", 4, 7, "waypoints_red_leafroom",
                                  "redleafplace", &Puntos.colony.storeLeafTimer},
                                 {Kind::RedWorker, CarryingSeeds, "SeedSource", "Seed", 4, 7, "waypoints_red_seedroom",
                                  "redseedplace", &Puntos.colony.storeSeedTimer},
                                 {Kind::TerWorker, Carrying, "ResineSource", "Resine", 7, 10}};
    // A job without a row, such as Idle or Patrol, leaves `load` null.
    const auto row = std::ranges::find_if(
        loads, [this](const Load& one) { return &one.who == &fighter->What() && one.job == status; });
    load = row == std::end(loads) ? nullptr : row;
    // This comes before the job is looked at. While the worker carries, Free is false and `status`
    // can't change, so `load` still fits what it brings home.
    if (carrying) return Go(InsideNest() ? &RivalWorker::WalkToStore : &RivalWorker::WalkHome);
    if (status == Patrol) return Go(&RivalWorker::WalkUpAndDown);
    if (!load) return Go(&RivalWorker::Rest);
    Go(InsideNest() ? &RivalWorker::WalkOut : &RivalWorker::WalkToSource);
}

void RivalWorker::Go(Phase next) {
    phase = next;
    path.Leave();
    // Forgotten, so that WalkToSource chooses a source and a spot anew.
    source = nullptr;
    wander.Restart();
    wander.indoors = InsideNest();
    wander.centre = body->place == Place::Outside ? Landmark("redanthill") : owner.Position();
    wander.halfWidths = InsideNest() ? Vec2{2, 2} : Vec2{5, 2};
    // It is slower under a load: 1 to 2 instead of 2 to 3, before the colony's bonus.
    Pace(carrying ? Random::Between(1, 2) : Random::Between(2, 3));
    body->Bite(false);
    body->Walk(true);
}

void RivalWorker::Rest() { wander.Step(*body); }

void RivalWorker::WalkOut() {
    if (path.Step(*body, "waypoints_red_anthill", 0.8f) == Path::Arrived) HeadFor("Outredanthill");
}

// --- Its load ---

Object* RivalWorker::NearestSource() const {
    const auto sources = Stage::WithTag(load->source);
    const auto nearest = std::ranges::min_element(
        sources, {}, [this](const Object* one) { return SquaredDistance(one->Position(), owner.Position()); });
    return nearest == sources.end() ? nullptr : *nearest;
}

/// A random place beside something, on the side from which the worker comes.
Vec2 RivalWorker::SpotBeside(Vec2 thing) const {
    const Vec2 way = (owner.Position() - thing).Unit();
    return thing + Turned(way, Random::Between(-100, 100)) * Random::Between(1.4f, 2);
}

// A source that runs dry moves elsewhere: then the worker chooses again.
void RivalWorker::WalkToSource() {
    if (!source || !source->InScene() || source->Position() != aim) {
        source = NearestSource();
        if (!source) return Rest();
        aim = source->Position();
        // Chosen once for each source: SpotBeside is random, and asking it in each frame would
        // keep moving the goal.
        spot = SpotBeside(aim);
        body->Walk(true);
    }
    if (body->StepTo(spot)) Start(Gather());
}

void RivalWorker::Work() {
    body->Face(middle);
    body->Walk(false);
    body->Bite(true);
}

Routine RivalWorker::Gather() {
    // Set before the wait: from here on it neither looks for prey nor takes orders, either of
    // which would break off the work. The new phase also keeps WalkToSource from starting another
    // Gather.
    carrying = true;
    phase = &RivalWorker::Work;
    middle = aim;
    co_await Seconds(Random::Between(load->shortest, load->longest));
    // If the source is gone or the pool has no piece, it walks home without one. `carrying` stays
    // set, so the round ends in the usual way.
    if (source && source->InScene()) PickUp(Pool::TakeByTag(load->piece));
    Go(&RivalWorker::WalkHome);
}

void RivalWorker::WalkHome() {
    // Behind the door, HeadFor calls SetOut, which leads on to WalkToStore. Termites have no
    // `wayHome` and go on below.
    if (!load->wayHome.empty()) return HeadFor("INredanthill");
    const Vec2 nest = Landmark("ternest");
    body->StepTo(nest);
    if (Distance(owner.Position(), nest) < atNest) Vanish();
}

void RivalWorker::WalkToStore() {
    if (path.Step(*body, load->wayHome, 0.8f) == Path::Arrived) Start(Store());
}

Routine RivalWorker::Store() {
    phase = &RivalWorker::Work;
    middle = Landmark(load->heap);
    // Read anew for each load, so a changed time counts from the next one.
    co_await Seconds(*(load->storing));
    Drop();
    // Cleared before SetOut, which would otherwise send the worker to the store again.
    carrying = false;
    SetOut();
}

void RivalWorker::PickUp(Object* taken) {
    if (!taken) return;
    taken->SetActive(true);
    body->Carry(*taken);
    piece = taken;
}

void RivalWorker::Drop() {
    // A piece from an earlier life may be in use again elsewhere, so it is then just forgotten.
    if (piece.SameLife()) {
        Body::LetGo(*piece);
        DisappearWhenDropped::Dropped(*piece);
    }
    piece = nullptr;
}

/// Into the nest of the termites, with its resin.
void RivalWorker::Vanish() {
    if (piece.SameLife()) {
        Body::LetGo(*piece);
        piece->SetActive(false);
    }
    piece = nullptr;
    Puntos.map.terworpop = std::max(Puntos.map.terworpop - 1, 0);
    owner.SetActive(false);
}

// --- Fights ---

void RivalWorker::FightBack(Fighter& attacker) {
    if (carrying || fighter->dead) return;
    Hunt(attacker);
}

void RivalWorker::Stop() {
    Rival::Stop();
    // Rival::Stop has ended the routines, so Store can't clear this any more. If it stayed set,
    // Free would stay false and the worker would take no orders.
    carrying = false;
}

void RivalWorker::Fall(Text motive) {
    Drop();
    Rival::Fall(motive);
}
