/*
 * Takes the player's ant through fights, death and rebirth, calling the optional hooks in `rules`
 * on the way. Fall starts a routine that waits out the spin and then either leaves the ant lying
 * for the player to read or calls Reborn.
 */
#include "units/rebirth.h"

#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "units/blows.h"
#include "units/body.h"
#include "units/steering.h"

static const Behaviour known("Rebirth", Behaviour::Adds<Rebirth>);

void Rebirth::Created() {
    body = owner.Get<Body>();
    blows = owner.Get<Blows>();
    steering = owner.Get<Steering>();
}

void Rebirth::Stop() {
    LeaveFight();
    if (rules.stops) rules.stops();
}

void Rebirth::Fall(Text motive) {
    counted = true;
    if (rules.costs) rules.costs(motive);
    body->death.spins = rules.spins;
    body->Die();
    lying = Start(LieDead(motive));
}

Routine Rebirth::LieDead(Text motive) {
    co_await Seconds(rules.spins);
    if (!rules.tells || !rules.tells(motive)) Reborn();
}

void Rebirth::Reborn() {
    // Clearing the flag here lets each death lead to one rebirth at most.
    if (!std::exchange(counted, false)) return;
    lying.Stop();
    if (rules.reborn) rules.reborn();
}

// --- Striking back ---

void Rebirth::FightBack(Fighter& attacker) {
    if (rules.slips && rules.slips()) return;
    blows->StrikeBack(attacker);
    steering->held = blows->Fighting();
    if (steering->held && rules.fights) rules.fights(true);
}

// The hook hears false even if no fight was on, so it must bear repeated calls.
void Rebirth::LeaveFight() {
    blows->Stop();
    steering->held = false;
    if (rules.fights) rules.fights(false);
}
