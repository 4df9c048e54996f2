#include "pvp/combatants/blue_pvp_soldier.h"

#include "platform/stage/layout.h"
#include "state/raid.h"
#include "units/caste.h"

static const Behaviour known("BluePVPSoldier", Behaviour::Adds<BluePVPSoldier>);

void BluePVPSoldier::Enabled() {
    returningtoqueen = false;
    searching = Idle;
    RivalSoldier::Enabled();
}

void BluePVPSoldier::Frame() {
    if (!fighter->dead) HearQueen();
    if (Doing() == Attack) Pace(caste->speed);  // even if it was patrolling slowly
    RivalSoldier::Frame();
}

void BluePVPSoldier::SetOut() {
    RivalSoldier::SetOut();
    constexpr float atThrone = 2;
    if (status == GuardQueen && InsideNest()) Pace(atThrone);
}

void BluePVPSoldier::HearQueen() {
    // A soldier that was waiting to look for a carrier still does so after that wait, and turns back for it.
    if (searching != Idle && !search.Running() && !InsideNest()) changedstatus = std::exchange(searching, Idle);
    if (!Puntos.raid.pvpqueenunderattack || returningtoqueen || status == GuardQueen) return;
    returningtoqueen = true;
    if (InsideNest()) return EndHunt();  // in the nest it takes no orders
    if (search.Running()) searching = status;
    changedstatus = GuardQueen;
}
