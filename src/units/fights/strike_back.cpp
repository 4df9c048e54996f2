/*
 * Answers blows with a quake. WasHit decides whether a blow counts, Attack turns it into wind-up,
 * quake and rest, and Frame faces the prey between strikes. They work together through `provoked`
 * and `striking`: `provoked` must be set before Engage, or the loop in Attack ends before it has
 * begun.
 */
#include "units/fights/strike_back.h"

#include "platform/picture/sprite.h"
#include "platform/sound/sound.h"
#include "platform/stage/object.h"
#include "state/species.h"
#include "units/body.h"
#include "units/creature.h"
#include "units/deadly_area.h"
#include "units/families.h"
#include "units/impact.h"
#include "units/strike_times.h"
#include "units/warning.h"

namespace {
constexpr float heavy = 2;  // how quickly it turns
}  // namespace

StrikeBack::StrikeBack(Creature& creature)
    : Fight(creature),
      ring(creature.owner.Need<Warning>("ring")),
      quake(creature.owner.Need("quake")),
      dash(creature.owner.Need("dash")) {}

Routine StrikeBack::Attack() {
    const StrikeTimes& times = *creature.OwnHabits().answers;
    // The address of the table tells a raid, not its values: a copy of beetleInRaid wouldn't
    // count.
    const bool raids = &times == &beetleInRaid, ours = raids && creature.fighter->Whose() == Side::Ours;
    const float rests = times.recovers > 0 ? times.recovers : creature.strength.rests;
    creature.Work();
    if (raids) creature.ShowAlarm(false);
    if (raids && !ours) creature.Stroll(true);  // a defender goes on patrolling
    while (provoked) {
        // From here on Frame no longer turns it, and WasHit ignores blows as long as `provoked` is
        // set.
        striking = true;
        if (ours) creature.Stroll(false);
        co_await Seconds(times.stands);
        ring->Show(times.windsUp);
        creature.Pose("windup", true);
        co_await Seconds(times.windsUp);
        ring->Hide();
        creature.Pose("windup", false);
        creature.body->Bite(true);
        quake->Get<DeadlyArea>()->motive = creature.OwnSpecies().motive;
        quake->SetActive(true);
        dash->SetActive(true);
        // The fade of the round before has left it at 0.
        dash->Below<Sprite>()->alpha = 1;
        // Place and turn are handed over by value, so they stay those of the strike even if the
        // creature walks on.
        cracks = creature.Start(HoldCracks(creature.owner.Position(), creature.owner.Turn()));
        Impact::Strike(creature.owner.Position(), Impact::Heavy);
        Sound::From(creature.owner.Position(), "stomp");
        co_await Seconds(times.strikes);
        quake->SetActive(false);
        creature.body->Bite(false);
        dash->Below<Sprite>()->Fade(0, rests);
        co_await Seconds(rests);
        cracks.Stop();
        dash->SetActive(false);
        // Cleared before the wait, so that a blow during it can set `provoked` again and bring the
        // next round. Without one the loop ends.
        provoked = striking = false;
        if (times.waits <= 0) break;
        if (ours) creature.Stroll(true);  // back to the player's ant
        co_await Seconds(times.waits);
    }
}

Routine StrikeBack::HoldCracks(Vec2 place, float turn) {
    for (;;) {
        dash->SetPosition(place);
        dash->SetTurn(turn);
        co_await NextFrame{};
    }
}

void StrikeBack::Frame() {
    creature.body->Walk(false);  // it may just have come through a door
    const Fighter* prey = creature.sight.Prey();
    if (!prey || striking) return;
    creature.body->agility = heavy;
    creature.body->Face(prey->owner.Position());
}

void StrikeBack::WasHit(Fighter*) {
    if (provoked) return;
    // A touchy one is provoked by any blow, whether or not there is prey. If it is already
    // fighting, it needs no Engage: the loop in Attack finds `provoked` set after its wait.
    if (creature.OwnHabits().touchy) {
        provoked = true;
        if (creature.Doing() == Creature::AtItsStation) creature.Engage();
        return;
    }
    Sight& sight = creature.sight;
    const bool fights = creature.Doing() != Creature::AtItsStation;
    // If the soldier that it fought has fallen, any other one will do. But if that soldier has run away, the fight is
    // over.
    if (fights && (!sight.Prey() || sight.Prey()->dead)) sight.LetGo();
    // Looks at once, because the next line depends on what it finds.
    sight.LookNow(*creature.fighter);
    provoked = sight.Prey() != nullptr;
    if (provoked && !fights) return creature.Engage();
    if (!provoked && fights) creature.Disengage();
}

// If `provoked` stayed set, WasHit would ignore every later blow.
void StrikeBack::Stop() {
    provoked = striking = false;
    creature.Pose("windup", false);
    ring->Hide();
    quake->SetActive(false);
    cracks.Stop();
    dash->SetActive(false);
}
