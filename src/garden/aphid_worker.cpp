#include "garden/aphid_worker.h"

#include "economy/deeds.h"
#include "economy/skin_manager.h"
#include "garden/convoy.h"
#include "homemap/disappear_when_dropped.h"
#include "interface/storage_chamber.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/pool.h"
#include "platform/stage/random.h"
#include "state/chambers.h"
#include "state/colony.h"
#include "state/home_map.h"
#include "units/body.h"
#include "units/bonuses.h"
#include "units/landmarks.h"
#include "units/portals.h"

static const Behaviour known("AphidWorker", Behaviour::Adds<AphidWorker>);

namespace {
constexpr float jitter = 0.6f;
constexpr float slowly = 0.6f, laden = 2, unladen = 3;  // map units a second, before bonuses and rain
}  // namespace

void AphidWorker::Created() {
    body = owner.Get<Body>();
    body->agility = 8;
}

void AphidWorker::Enabled() {
    SkinManager::Dress(owner);
    door = nullptr;
    path.Leave();
    spot.reset();
    aphid = Pool::TakeByTag("Aphid");
    if (aphid) {
        aphid->SetActive(true);
        body->Carry(*aphid);
    }
    body->Walk(true);
}

bool AphidWorker::InsideNest() const { return body->place == Place::Nest; }

void AphidWorker::SetSpeed(float slowest, float fastest) {
    body->speed = InRain(WorkerSpeed(Random::Between(slowest, fastest)), 0.5f);
}

// --- Its way ---

void AphidWorker::Frame() {
    if (owner.Get<Fighter>()->How() == Fighter::State::Down) return;
    if (storing.Running()) return body->Face(Heap());
    door = nullptr;
    if (!body->ComesOut()) !InsideNest() ? WalkHome() : aphid ? WalkToChamber() : WalkOut();
    body->FadeAt(door);
}

/// It staggers under its load: its speed changes in every frame.
void AphidWorker::WalkHome() {
    SetSpeed(slowly, laden);
    door = Portal::Of("INanthill");
    if (!body->HeadFor(*door)) return;
    door = nullptr;
    SetSpeed(1, laden);
}

void AphidWorker::WalkToChamber() {
    const Path::Progress progress = path.Step(*body, "waypoints_anthill_honeyroom", jitter);
    if (progress == Path::NextPoint) SetSpeed(1, laden);
    if (progress != Path::Arrived) return;
    if (!spot) spot = SpotAtHeap();
    if (body->StepTo(*spot)) storing = Start(Store());
}

Vec2 AphidWorker::Heap() const {
    const StorageChamber* chamber = StorageChamber::Of(Chamber::Honeydew);
    return chamber ? chamber->owner.Position() : owner.Position();
}

/// A random spot at the heap, so that ten workers find room there.
Vec2 AphidWorker::SpotAtHeap() const {
    const Vec2 heap = Heap(), way = (owner.Position() - heap).Unit();
    return heap + Turned(way, Random::Between(-80, 80)) * Random::Between(1.9f, 2.8f);
}

Routine AphidWorker::Store() {
    body->Walk(false);
    co_await Seconds(Puntos.colony.storeHoneyTimer);
    if (StorageChamber* chamber = StorageChamber::Of(Chamber::Honeydew)) chamber->Deliver(*aphid);
    Happened(Deed::HoneydewBrought);
    DropAphid();
    Convoy::OneLess(true);
    path.Leave();
    SetSpeed(laden, unladen);
    body->Walk(true);
}

void AphidWorker::WalkOut() {
    const Path::Progress progress = path.Step(*body, "waypoints_honeyroom_anthill", jitter);
    if (progress == Path::NextPoint) SetSpeed(laden, unladen);
    if (progress != Path::Arrived) return;
    door = Portal::Of("OUTanthill");
    if (body->StepTo(Landmark(door->here))) owner.SetActive(false);
}

// --- Its end ---

void AphidWorker::Fall(Text) {
    storing.Stop();
    if (aphid) Convoy::OneLess(false);
    DropAphid();
    body->Die();
}

void AphidWorker::DropAphid() {
    if (aphid.SameLife()) {
        Body::LetGo(*aphid);
        DisappearWhenDropped::Dropped(*aphid);
    }
    aphid = nullptr;
}
