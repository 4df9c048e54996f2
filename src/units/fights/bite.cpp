#include "units/fights/bite.h"

#include "platform/sound/sound.h"
#include "state/species.h"
#include "units/arena.h"
#include "units/body.h"
#include "units/creature.h"
#include "units/families.h"
#include "units/impact.h"

Routine Bite::Attack() {
    while (rest.Running()) co_await NextFrame{};
    creature.Charge();
    chosen = creature.sight.Prey();
    while (creature.Doing() == Creature::Charging) co_await NextFrame{};
    co_await Seconds(creature.strength.rests);
}

/// If its prey has run far away and a nearer one has taken its place, it stares at that one first.
void Bite::Frame() {
    Fighter* prey = creature.sight.Prey();
    if (creature.Doing() == Creature::Charging && prey && prey != chosen.Get()) {
        creature.sight.Notice(*prey);
        return creature.Engage();
    }
    Fight::Frame();
}

void Bite::Touched(Fighter& other) {
    if (creature.Doing() != Creature::Charging || &other != creature.sight.Prey()) return;
    creature.sight.Catch();
    creature.Work();
    creature.ShowBlow();
    if (creature.OwnHabits().alert) RestLater();
    Sound::From(creature.owner.Position(), "bite");
    Impact::Hit(other.owner, creature.owner.Position(), Impact::Firm);
    other.HitBy({Weapon::Touch, creature.OwnSpecies().motive, creature.strength.damage, creature.fighter.Get()});
}

void Bite::RestLater() {
    rest = creature.After(creature.strength.rests, [&unit = creature] {
        if (unit.Doing() != Creature::AtItsStation) unit.Disengage();
    });
}
