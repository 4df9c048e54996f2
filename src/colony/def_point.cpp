/*
 * Turns free soldiers into guards when the flag is placed, and frees them when it is given up.
 * `armycount` ties the two together: CallSoldiers counts up, DieDef counts down and calls Release
 * at zero. During the cooldown the owner stays active with its parts hidden, since the routine
 * runs on it.
 */
#include "colony/def_point.h"

#include "colony/black_soldier.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "state/shops.h"
#include "units/body.h"
#include "units/fighter.h"

static const Behaviour known("DefPoint", Behaviour::Adds<DefPoint>);

void DefPoint::Disabled() {
    cooling.Stop();
    Show(true);  // for the next time it is placed
}

void DefPoint::CallSoldiers(bool insideredanthill, bool uptree) {
    armycount = 0;
    const int most = Puntos.shops.rsdefbonus[Puntos.shops.rsdeflv];
    for (Object* soldier : Stage::WithTag("BlackSoldier")) {
        if (armycount >= most) break;
        if (soldier->Get<Body>()->place == Place::Nest) continue;
        soldier->Get<Fighter>()->Become(Kind::DefSoldier);
        soldier->Get<BlackSoldier>()->changedstatus = insideredanthill ? BlackSoldier::IntoRedNest
                                                      : uptree         ? BlackSoldier::ClimbTree
                                                                       : BlackSoldier::Defend;
        ++armycount;
    }
}

void DefPoint::DieDef() {
    if (--armycount < 1) Release();
}

void DefPoint::Release() {
    // A second call during the cooldown ends here, so it can't start the ten seconds again.
    if (!Placed()) return;
    armycount = 0;
    for (Object* soldier : Stage::WithTag("DefSoldier")) soldier->Get<BlackSoldier>()->Release();
    cooling = Start(CoolDown());
}

bool DefPoint::Placed() const { return owner.Active() && !cooling.Running(); }

void DefPoint::Show(bool shown) {
    for (Object* part : owner.Children()) part->SetActive(shown);
}

Routine DefPoint::CoolDown() {
    constexpr float step = 0.3f;
    Show(false);
    // Steps of 0.3 pass 10 after 34 waits, about 10.2 seconds; Ready reads `timer` meanwhile.
    for (timer = 0; timer < coolDown; timer += step) co_await RealSeconds(step);
    owner.SetActive(false);
}
