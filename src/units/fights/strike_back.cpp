#include "units/fights/strike_back.h"

#include "platform/picture/particles.h"
#include "platform/sound/sound.h"
#include "platform/stage/object.h"
#include "state/species.h"
#include "units/body.h"
#include "units/creature.h"
#include "units/deadly_area.h"
#include "units/warning.h"

namespace {
const bool taught = [] {
    Particles::Teach({{.name = "clods",
                       .picture = "effect/clod",
                       .atOnce = 20,
                       .life = {0.5f, 0.8f},
                       .speed = {2, 6},
                       .size = {0.4f, 1.2f},
                       .spin = {-200, 200},
                       .pull = {0, -7},
                       .spread = {2, 2}},
                      {.name = "wave",
                       .picture = "effect/dust",
                       .atOnce = 46,
                       .life = {0.5f, 0.9f},
                       .speed = {4.5f, 6},
                       .size = {1.2f, 2},
                       .grows = 2,
                       .spin = {-60, 60},
                       .spread = {0.6f, 0.6f},
                       .to = Colour().Alpha(0)}});
    return true;
}();

constexpr float heavy = 2;  // how quickly it turns
// Seconds, one after the other.
constexpr float stands = 1, windsUp = 1.5f, strikes = 1, recovers = 3, waits = 1;
}  // namespace

StrikeBack::StrikeBack(Creature& creature)
    : Fight(creature),
      ring(creature.owner.Need<Warning>("ring")),
      quake(creature.owner.Need("quake")),
      dash(creature.owner.Need("dash")) {}

Routine StrikeBack::Attack() {
    creature.Work();
    while (provoked) {
        striking = true;
        co_await Seconds(stands);
        ring->Show(windsUp);
        creature.Pose("windup", true);
        co_await Seconds(windsUp);
        ring->Hide();
        creature.Pose("windup", false);
        creature.body->Bite(true);
        quake->Get<DeadlyArea>()->motive = creature.OwnSpecies().motive;
        quake->SetActive(true);
        dash->SetActive(true);
        Sound::From(creature.owner.Position(), "stomp");
        co_await Seconds(strikes);
        quake->SetActive(false);
        creature.body->Bite(false);
        co_await Seconds(recovers);
        dash->SetActive(false);
        provoked = striking = false;
        co_await Seconds(waits);
    }
}

void StrikeBack::Frame() {
    const Fighter* prey = creature.sight.Prey();
    if (!prey || striking) return;
    creature.body->agility = heavy;
    creature.body->Face(prey->owner.Position());
}

void StrikeBack::WasHit(Fighter*) {
    if (provoked) return;
    Sight& sight = creature.sight;
    const bool fights = creature.Doing() != Creature::AtItsStation;
    // The one it fought may have fallen; others are as good. But one who has run away ends it.
    if (fights && (!sight.Prey() || sight.Prey()->dead)) sight.LetGo();
    sight.LookNow(*creature.fighter);
    provoked = sight.Prey() != nullptr;
    if (provoked && !fights) return creature.Engage();
    if (!provoked && fights) creature.Disengage();
}

void StrikeBack::Stop() {
    provoked = striking = false;
    creature.Pose("windup", false);
    ring->Hide();
    quake->SetActive(false);
    dash->SetActive(false);
}
