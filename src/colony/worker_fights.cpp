#include "colony/black_worker.h"
#include "platform/stage/object.h"
#include "units/blows.h"
#include "units/body.h"

// A worker that rivals attack.

void BlackWorker::FightBack(Fighter& attacker) {
    const bool worker = &attacker.What() == &Kind::RedWorker || &attacker.What() == &Kind::TerWorker;
    if (Busy() && !worker) return;  // hardly anybody drops his load before a soldier: too late
    if (!blows->StrikeBack(attacker) || !piece) return;
    StopRoutines();  // nothing left to store
    FadePiece();
}

/// It goes on gathering, or takes home what it got meanwhile; else it sets out anew.
void BlackWorker::BoutOver(Fighter*) {
    if (!Busy()) return TakeUpJob();
    if (!gathering) SetOff();
}
