/*
 * Switches a creature between flying and walking with the night mode, and leaves the moving to its
 * Wander, with a range and speed to match.
 */
#include "units/flutter.h"

#include "state/home_map.h"
#include "state/species.h"
#include "units/body.h"
#include "units/creature.h"
#include "units/families.h"

using State = Fighter::State;

Flutter::Flutter(const Creature& creature, Wander aloft) : creature(creature), wander(aloft) {}

void Flutter::Step(Body& body) {
    // A nocturnal one is awake while night mode is on, the others while it is off.
    const bool awake = Puntos.map.nightmode == creature.OwnSpecies().nocturnal;
    const State now = awake ? State::Flying : State::Ground;
    if (creature.fighter->How() != now) creature.fighter->Enter(now);
    if (wander.Resting()) {  // not in the middle of a way
        const Habits& habits = creature.OwnHabits();
        const float reach = awake ? habits.roams : habits.settled;
        wander.halfWidths = {reach, reach};
        body.speed = awake ? creature.strength.speed : creature.strength.speedwalk;
    }
    wander.Step(body);
}
