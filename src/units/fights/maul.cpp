#include "units/fights/maul.h"

#include "platform/physics/collider.h"
#include "platform/physics/physics.h"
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
    const Habits& habits = creature.OwnHabits();
    const Strength& strength = creature.strength;
    const Fighter& prey = *creature.sight.Prey();
    const bool aloft = creature.fighter->How() == State::Flying;
    const bool swoops = aloft && !(prey.What().species && prey.What().species->Traits().flies);
    const int damage = strength.damage * (aloft ? habits.aloft : 1);
    const Arena* arena = prey.Where();
    const bool kills = arena && arena->HarmBy(Bite(damage), prey).how == Harm::Death;
    if (kills && creature.fighter->Whose() == Side::Ours && &prey.What() == habits.heard) {
        Sound::From(creature.owner.Position(), "bite");
    }
    if (kills || swoops) {
        Strike(swoops ? strength.swoops : damage);
    } else {
        co_await Bout(damage);
    }
    if (kills ? habits.stands : habits.flyers) {
        if (aloft) creature.fighter->Enter(State::Ground);
        creature.Absorb();
        co_await Seconds(strength.rests);
        co_return;
    }
    if (!kills) co_return;
    // It walks on at once, but drops any prey that it chooses before it has rested.
    creature.After(strength.rests, [this, victim = ++victims] {
        const auto doing = creature.Doing();
        const bool hunts = doing == Creature::Staring || doing == Creature::Charging;
        if (victim == victims && hunts && !creature.fighter->dead) creature.Disengage();
    });
}

/// Strikes until its prey has fallen. If something else kills the prey, Frame ends the fight.
Routine Maul::Bout(int damage) {
    for (const Fighter* prey = creature.sight.Prey(); prey && !prey->dead; prey = creature.sight.Prey()) {
        co_await Seconds(creature.strength.strikes);
        while (!Touches()) co_await NextFrame{};
        Strike(damage);
    }
}

void Maul::Frame() {
    if (creature.Doing() == Creature::Absorbed) return;
    if (!creature.sight.Reaches(*creature.fighter)) {
        const Habits& habits = creature.OwnHabits();
        const Fighter* prey = creature.sight.Prey();
        const bool fallen = !prey || prey->dead;
        return habits.sulks || (habits.flyers && fallen) ? creature.Rest() : creature.Disengage();
    }
    if (creature.Doing() == Creature::AtWork && !Touches()) creature.Charge();
    if (creature.Doing() == Creature::Charging && Touches()) creature.Work();
    if (creature.Doing() == Creature::AtWork) creature.body->Face(creature.sight.Prey()->owner.Position());
    Fight::Frame();
}

bool Maul::Touches() const {
    constexpr float around = 1;  // map units: as far as the creature itself reaches
    const Fighter* prey = creature.sight.Prey();
    return prey && std::ranges::any_of(Physics::InCircle(creature.owner.Position(), around),
                                       [&](const Collider* met) { return Fighter::Of(*met) == prey; });
}

Weapon Maul::Bite(int damage) const {
    return {Weapon::Touch, creature.OwnSpecies().motive, damage, creature.fighter.Get()};
}

void Maul::Strike(int damage) {
    Fighter& prey = *creature.sight.Prey();
    const Fighter& self = *creature.fighter;
    creature.ShowBlow();
    // Only for blows: the touch that kills an ant has a sound of its own.
    const bool heard = self.Whose() == Side::Ours || creature.OwnSpecies().Traits().flies;
    if (heard && (prey.What().species || &prey.What() == &Kind::RedQueen)) {
        Sound::From(creature.owner.Position(), "strike");
    }
    Impact::Hit(prey.owner, creature.owner.Position(), Impact::Firm);
    // By the arena's rules a bite harms nobody in the air. Only a flyer gets here, so it does the damage itself.
    if (prey.How() == State::Flying) return prey.GettingHit(damage, creature.fighter.Get());
    prey.HitBy(Bite(damage));
}
