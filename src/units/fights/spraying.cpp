/*
 * Sprays prey that is behind the creature. Attack runs the cycle of warning, cloud and pause,
 * while Frame keeps turning the creature's back to the prey. Stop hides both the cloud and the
 * warning, because it may come at any point of that cycle.
 */
#include "units/fights/spraying.h"

#include "platform/sound/sound.h"
#include "platform/stage/object.h"
#include "state/species.h"
#include "units/body.h"
#include "units/creature.h"
#include "units/families.h"
#include "units/spray.h"
#include "units/warning.h"

namespace {
constexpr float heavy = 2;                           // how quickly it turns
constexpr float aims = 1, looksOn = 1, refills = 2;  // seconds of a cycle
}  // namespace

Spraying::Spraying(Creature& creature)
    : Fight(creature), cloud(creature.owner.Need("cloud")), aim(creature.owner.Need<Warning>("aim")) {}

Routine Spraying::Attack() {
    const bool once = creature.OwnHabits().once;
    // A `foretells` of 0.5 makes the warning last 1.5 seconds.
    const float warns = aims + creature.OwnHabits().foretells;
    creature.Work();
    if (once) creature.ShowAlarm(false);
    for (;;) {
        aim->Show(warns);
        creature.body->Bite(true);
        co_await Seconds(warns);
        aim->Hide();
        if (once && !creature.sight.Reaches(*creature.fighter)) co_return;  // its prey can't be attacked any more
        creature.sight.Catch();
        if (creature.OwnHabits().chases) creature.Absorb();
        cloud->Get<Spray>()->motive = creature.OwnSpecies().motive;
        cloud->SetActive(true);
        Sound::From(creature.owner.Position(), "blast");
        co_await Seconds(looksOn);
        const Fighter* prey = creature.sight.Prey();
        if (!once && (!prey || prey->dead)) break;
        co_await Seconds(refills);
        cloud->SetActive(false);
        creature.body->Bite(false);
        if (once) break;
    }
    co_await Seconds(creature.strength.rests);
}

void Spraying::Frame() {
    const Fighter* prey = creature.sight.Prey();
    // With a `foretells` above 0 it turns only while it stares. After that its direction stays as
    // it is, so the cloud comes where the warning was shown.
    const bool holds = creature.OwnHabits().foretells > 0 && creature.Doing() != Creature::Staring;
    if (!prey || holds) return;
    // The prey's place mirrored through its own: from (3, 0), prey at (5, 0) gives (1, 0).
    const Vec2 here = creature.owner.Position(), away = here * 2 - prey->owner.Position();
    creature.body->agility = heavy;
    creature.body->Face(away);
    constexpr float turned = 2;  // degrees
    creature.body->Walk(std::abs(TurnBetween(creature.owner.Turn(), TurnOf(away - here))) > turned);
}

void Spraying::Stop() {
    cloud->SetActive(false);
    aim->Hide();
}
