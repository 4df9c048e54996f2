#include "colony/black_worker.h"
#include "platform/stage/object.h"
#include "units/blows.h"
#include "units/body.h"

// What a worker does when rivals attack it.

void BlackWorker::FightBack(Fighter& attacker) {
    const bool worker = &attacker.What() == &Kind::RedWorker || &attacker.What() == &Kind::TerWorker;
    if (Busy() && !worker) return;  // it just goes on working: a soldier kills it anyway
    if (!blows->StrikeBack(attacker) || !piece) return;
    StopRoutines();  // nothing left to store
    FadePiece();
}

/// It goes on gathering, or carries home what it has gathered during the fight. Otherwise it starts its job again.
void BlackWorker::BoutOver(Fighter*) {
    if (!Busy()) return TakeUpJob();
    if (!gathering) SetOff();
}
