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
    if (Doing() == Attack) Pace(caste->speed);  // however slowly it went its rounds
    RivalSoldier::Frame();
}

void BluePVPSoldier::SetOut() {
    RivalSoldier::SetOut();
    constexpr float atThrone = 2;
    if (status == GuardQueen && InsideNest()) Pace(atThrone);
}

void BluePVPSoldier::HearQueen() {
    // Whoever was about to look for a carrier does so all the same, and turns round for him.
    if (searching != Idle && !search.Running() && !InsideNest()) changedstatus = std::exchange(searching, Idle);
    if (!Puntos.raid.pvpqueenunderattack || returningtoqueen || status == GuardQueen) return;
    returningtoqueen = true;
    if (InsideNest()) return EndHunt();  // in there it takes no orders
    if (search.Running()) searching = status;
    changedstatus = GuardQueen;
}
