#include "units/fights/maul.h"

#include "platform/sound/sound.h"
#include "platform/stage/object.h"
#include "state/species.h"
#include "units/arena.h"
#include "units/body.h"
#include "units/creature.h"
#include "units/families.h"
#include "units/impact.h"

using State = Fighter::State;

Routine Maul::Attack() {
    creature.Charge();
    while (!Touches()) co_await NextFrame{};
    creature.Work();
    creature.body->Bite(true);
    const Habits& habits = creature.OwnHabits();
    const Strength& strength = creature.strength;
    const Fighter& prey = *creature.sight.Prey();
    const bool aloft = creature.fighter->How() == State::Flying, swoops = aloft && prey.How() != State::Flying;
    const int damage = strength.damage * (aloft ? habits.aloft : 1);
    const Arena* arena = prey.Where();
    const bool kills = arena && arena->HarmBy(Bite(damage), prey).how == Harm::Death;
    while (!kills && !swoops) {  // its prey's death ends it, see Frame
        co_await Seconds(strength.strikes);
        while (!Touches()) co_await NextFrame{};
        Strike(damage);
    }
    resting = swoops || habits.stands;
    Strike(swoops ? strength.swoops : damage);
    if (resting) {
        if (aloft) creature.fighter->Enter(State::Ground);
        creature.sight.Catch();
        creature.body->Bite(false);
        co_await Seconds(strength.rests);
        co_return;
    }
    // It walks on at once, but whom it chooses before it has rested it loses again.
    creature.After(strength.rests, [this, victim = ++victims] {
        const auto doing = creature.Doing();
        const bool hunts = doing == Creature::Staring || doing == Creature::Charging;
        if (victim == victims && hunts && !creature.fighter->dead) creature.Disengage();
    });
}

void Maul::Frame() {
    if (resting) return;
    if (!creature.sight.Reaches(*creature.fighter)) return creature.Disengage();
    if (creature.Doing() == Creature::AtWork && !Touches()) creature.Charge();
    if (creature.Doing() == Creature::Charging && Touches()) creature.Work();
    if (creature.Doing() == Creature::AtWork) creature.body->Face(creature.sight.Prey()->owner.Position());
    Fight::Frame();
}

void Maul::Stop() {
    creature.Pose("sting", false);
    resting = false;
}

bool Maul::Touches() const {
    constexpr float creatures = 2, ants = 1.5f;  // from middle to middle
    const Fighter* prey = creature.sight.Prey();
    return prey &&
           Distance(creature.owner.Position(), prey->owner.Position()) < (prey->What().species ? creatures : ants);
}

Weapon Maul::Bite(int damage) const {
    return {Weapon::Touch, creature.OwnSpecies().motive, damage, creature.fighter.Get()};
}

void Maul::Strike(int damage) {
    Fighter& prey = *creature.sight.Prey();
    const Fighter& self = *creature.fighter;
    if (self.Whose() == Side::Ours || creature.OwnSpecies().Traits().flies) {
        Sound::From(creature.owner.Position(), "bite");
    }
    Impact::Hit(prey.owner, creature.owner.Position(), Impact::Firm);
    // The arena lets a bite reach nobody in the air; only another flyer gets here.
    if (prey.How() == State::Flying) return prey.GettingHit(damage, creature.fighter.Get());
    prey.HitBy(Bite(damage));
}
