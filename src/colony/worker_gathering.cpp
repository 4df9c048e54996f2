#include "colony/black_worker.h"
#include "homemap/source.h"
#include "interface/sound_fxs.h"
#include "interface/storage_chamber.h"
#include "persistence/home_map_calls.h"
#include "platform/stage/object.h"
#include "platform/stage/random.h"
#include "units/body.h"
#include "units/portals.h"

// Six of a worker's jobs: out of the nest, to the source, and home with a piece.

void BlackWorker::WalkOut() {
    if (Follow(job->wayOut)) HeadFor("OUTanthill");
}

void BlackWorker::WalkToSource() {
    Object* chosen = job->Source();
    if (!chosen || !chosen->InScene()) {
        source = nullptr;
        return Rest();  // until the player chooses another
    }
    const bool inTheTree = body->place == Place::Tree;
    if (job->upTheTree != inTheTree) return HeadFor(inTheTree ? "downTree" : "upTree");
    if (source != chosen) {
        source = chosen;
        spot = SpotBeside(chosen->Position());
        SetOff();
    }
    if (body->StepTo(spot)) Start(Gather());
}

// --- At the source ---

Routine BlackWorker::Gather() {
    gathering = true;
    WorkAt(source->Position(), spot);
    co_await Seconds(Random::Between(4, 7));
    gathering = false;
    if (Object* taken = TakePiece()) {
        SoundFxs::From(owner.Position(), "cut");
        PickUp(*taken);
        Go(&BlackWorker::WalkHome);
    } else {
        TakeUpJob();
    }
}

bool BlackWorker::CarcassReplaced() const {
    return gathering && status == BodyParts && job->Source() && source != job->Source();
}

/// One unit of the source, or null when it is gone.
Object* BlackWorker::TakePiece() const {
    Source* from = source && source->InScene() ? source->Get<Source>() : nullptr;
    if (!from) return nullptr;
    // Pumpkins and cakes give pieces of their own only for the fungus chamber; for the leaf store, they give leaves.
    return status == LeavesToFungus ? from->TakePiece() : from->TakePiece(job->piece);
}

// --- Home ---

void BlackWorker::WalkHome() {
    if (status == FeedQueen && !piece && !CanFeed()) return Go(&BlackWorker::Rest);
    HeadFor(body->place == Place::Tree ? "downTree" : "INanthill");
}

void BlackWorker::WalkToChamber() {
    if (Follow(job->wayHome)) Start(Store());
}

Routine BlackWorker::Store() {
    const Vec2 heap = HeapIn(job->chamber);
    WorkAt(heap, SpotBeside(heap));
    co_await Seconds(*job->storing);
    if (piece) {
        if (status == LeavesToFungus) FoodChamber::RaiseActivity(piece->Tag());
        if (StorageChamber* chamber = StorageChamber::Of(job->chamber)) chamber->Deliver(*piece);
        FadePiece();
    }
    TakeUpJob();
}

Vec2 BlackWorker::HeapIn(int chamber) const {
    const StorageChamber* storage = StorageChamber::Of(chamber);
    return storage ? storage->owner.Position() : owner.Position();
}
