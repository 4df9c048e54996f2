/*
 * Runs the feeding job as a chain: WalkToPile, TakeFungus, WalkToQueen, Feed, then TakeUpJob
 * chooses again. The walks are steps that check CanFeed each time and give up for Rest; the two
 * routines wait at the pile and at the queen.
 */
#include "colony/black_worker.h"
#include "colony/queen_ant.h"
#include "homemap/disappear_when_dropped.h"
#include "interface/chamber_groups.h"
#include "interface/menus.h"
#include "interface/sound_fxs.h"
#include "platform/stage/object.h"
#include "platform/stage/random.h"
#include "state/chambers.h"
#include "state/colony.h"
#include "state/stocks.h"
#include "units/body.h"
#include "units/landmarks.h"

// One worker carries fungus from the pile to the queen. She eats only while the colony may grow.

bool BlackWorker::CanFeed() const {
    if (body->place != Place::Nest) return Puntos.stock.fungusammount > 0;
    // A piece in hand counts as stock, or the worker with the last one would turn back halfway.
    return (Puntos.stock.fungusammount > 0 || piece) &&
           Puntos.colony.antworkerpop < Puntos.chambers.maxantlimit[Puntos.chambers[Chamber::Food].level];
}

void BlackWorker::WalkToPile() {
    if (!CanFeed()) return Go(&BlackWorker::Rest);
    if (Follow("waypoints_feedqueen_foodroom", 0)) Start(TakeFungus());
}

Routine BlackWorker::TakeFungus() {
    // While this is set, BoutOver leaves the worker where it is instead of sending it off.
    gathering = true;
    WorkAt(HeapIn(Chamber::Food), owner.Position());
    co_await Seconds(Random::Between(4, 5));
    gathering = false;
    if (Object* fungus = ChamberGroups::TakeOut("FoodGroup")) {
        SoundFxs::From(owner.Position(), "pick_up");
        PickUp(*fungus);
        Go(&BlackWorker::WalkToQueen);
    } else {
        TakeUpJob();  // the last piece was taken meanwhile
    }
}

void BlackWorker::WalkToQueen() {
    if (!CanFeed()) {
        FadePiece();
        return Go(&BlackWorker::Rest);
    }
    if (Follow("waypoints_foodroom_feedqueen", 0)) Start(Feed());
}

Routine BlackWorker::Feed() {
    WorkAt(Landmark("queen"), owner.Position());
    co_await Seconds(Puntos.colony.feedQueenTimer);
    if (piece) {
        Object& fungus = *piece;
        piece = nullptr;
        Body::LetGo(fungus);
        QueenAnt* queen = QueenAnt::The();
        // If the queen is absent, not ready or finds no food, the unit taken from the pile goes
        // back into the stock and the dropped piece disappears.
        if (queen && queen->readytoreceivefood && queen->FindFood()) {
            queen->CheckIfFoodNearby();
        } else {
            Stocks::Add({&Puntos.stock.fungusammount, 1});
            Menus::UpdateResources();
            DisappearWhenDropped::Dropped(fungus);
        }
    }
    TakeUpJob();
}
