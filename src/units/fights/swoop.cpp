/*
 * Lands a flyer when its charge ends in work, and lifts it off again on Stop.
 */
#include "units/fights/swoop.h"

#include "units/creature.h"

using State = Fighter::State;

void Swoop::Touched(Fighter& other) {
    // Read first, since Bite::Touched may change it.
    const bool dives = creature.Doing() == Creature::Charging;
    Bite::Touched(other);
    if (dives && creature.Doing() == Creature::AtWork) creature.fighter->Enter(State::Ground);
}

void Swoop::Stop() {
    if (creature.fighter->How() == State::Ground) creature.fighter->Enter(State::Flying);
}
