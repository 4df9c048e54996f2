#include "units/fight.h"

#include "platform/stage/object.h"
#include "state/species.h"
#include "units/body.h"
#include "units/creature.h"
#include "units/families.h"

void Fight::Frame() {
    const Fighter* prey = creature.sight.Prey();
    if (!prey || creature.Doing() == Creature::AtWork) return;
    const Vec2 place = prey->owner.Position();
    constexpr float creeping = 0.25f;
    if (creature.Doing() == Creature::Charging) {
        creature.body->StepTo(place, creature.OwnHabits().charge);
    } else if (creature.OwnSpecies().creeps) {
        creature.body->StepTo(place, creeping);
    } else {
        creature.body->Face(place);
    }
}
