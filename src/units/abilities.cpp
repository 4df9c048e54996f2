/*
 * Runs a creature's special abilities as endless routines beside a check in every frame. Switching
 * the object on clears what is left of the life before and starts the routines that its species
 * calls for. The frame check ends them when the creature falls, is captured or is paralysed, and
 * starts them afresh after paralysis. Glowing is no routine: it follows the map's night mode.
 */
#include "units/abilities.h"

#include "platform/picture/animation.h"
#include "platform/picture/sprite.h"
#include "platform/sound/sound.h"
#include "platform/stage/layout.h"
#include "platform/stage/letters.h"
#include "platform/stage/object.h"
#include "state/home_map.h"
#include "state/species.h"
#include "units/body.h"
#include "units/creature.h"
#include "units/long_body.h"
#include "units/spray.h"
#include "units/warning.h"

static const Behaviour known("Abilities", Behaviour::Adds<Abilities>);

using State = Fighter::State;

void Abilities::Created() {
    creature = owner.Get<Creature>();
    body = owner.Get<LongBody>();
    aim = owner.Need<Warning>("tailaim");
    cloud = owner.Need("tailcloud");
    light = owner.Need("glow");
}

void Abilities::Enabled() {
    End();  // whatever still runs from an earlier life
    species = &creature->OwnSpecies();
    glowing = false;
    light->SetActive(false);
    paralysed = false;
    Begin();
}

// Expects that End has run before, or a second cycle would run beside the first.
void Abilities::Begin() {
    if (species->hides) Start(Hide());
    if (species->sprays) Start(SprayOverTail());
}

void Abilities::Frame() {
    // Compares first, so that the skin is set only when night begins or ends.
    if (species->glows && glowing != Puntos.map.nightmode) Glow(Puntos.map.nightmode);
    if (glowing) light->SetPosition(Lerp(owner.Position(), body->Tail(), 0.5f));
    // Stands after the glow, which therefore goes on when the creature is down or captured. End
    // may run in every frame, because it restores speed and sprite only once.
    if (!Free()) return End();
    if (creature->Paralysed()) {
        paralysed = true;
        return End();
    }
    // The cycles start from their beginning, with the full wait, and not where paralysis cut them
    // off.
    if (std::exchange(paralysed, false)) Begin();
    if (species->sprays) AimTail();
}

/// Also true while the arena still decides whether it falls.
bool Abilities::Free() const {
    const State state = creature->fighter->How();
    return state != State::Down && state != State::Captured;
}

void Abilities::End() {
    StopRoutines();
    // A flap that is cut short would leave the creature at speed 0 and half faded, since the rest
    // of Flap never runs.
    if (std::exchange(flapping, false)) {
        creature->body->speed = creature->strength.speed;
        owner.Below<Sprite>()->Fade(1, 0);
    }
    aim->Hide();
    cloud->SetActive(false);
}

void Abilities::Glow(bool glows) {
    glowing = glows;
    light->SetActive(glows);
    owner.Below<Sprite>()->SetSkin(glows ? LowerCase(species->tag) + "_glow" : "");
}

// --- Hiding ---

Routine Abilities::Hide() {
    constexpr float hidden = 4, faint = 0.47f;
    const bool raids = creature->strength.cools > 0;
    // Without a cooldown, one round takes 7 + 0.7 + 4 + 0.7 = 12.4 seconds.
    const float seen = raids ? creature->strength.cools : 7;
    for (;;) {
        if (raids) creature->ShowCooldown(seen);
        co_await Seconds(seen);
        co_await Flap(State::Hidden, faint);
        co_await Seconds(hidden);
        co_await Flap(State::Ground, 1);
    }
}

/// It stands still meanwhile, whatever else it is doing.
Routine Abilities::Flap(State then, float alpha) {
    constexpr float flaps = 0.7f;
    flapping = true;
    creature->body->speed = 0;
    owner.Below<Animator>()->Trigger("flap");
    owner.Below<Sprite>()->Fade(alpha, flaps);
    co_await Seconds(flaps);
    flapping = false;
    creature->body->speed = creature->strength.speed;
    // The state may have changed during the wait. Without asking again, Enter would take a fallen
    // or captured creature out of that state.
    if (Free()) creature->fighter->Enter(then);
}

// --- Spraying over its tail ---

Routine Abilities::SprayOverTail() {
    constexpr float warns = 2;
    const float cools = creature->strength.cools;
    // The warning is part of the cooldown: with 10 seconds it is quiet for 8, warns for 2 and
    // sprays for 2. A cooldown below 2 gives no quiet time, but still the full warning.
    const float quiet = cools > 0 ? std::max(cools - warns, 0.0f) : 8, sprays = cools > 0 ? 2 : 4;
    for (;;) {
        Drawn::Expect(owner);
        if (cools > 0) creature->ShowCooldown(cools);
        co_await Seconds(quiet);
        aim->Show(warns);
        co_await Seconds(warns);
        aim->Hide();
        auto& spray = *cloud->Get<Spray>();
        // Filled in before the cloud is switched on, and again in each round, so a changed
        // strength counts from the next cloud.
        spray.motive = species->motive;
        spray.damage = creature->strength.sprays;
        cloud->SetActive(true);
        Sound::From(owner.Position(), "blast");
        co_await Seconds(sprays);
        cloud->SetActive(false);
    }
}

/// Keeps the warning and the cloud at its tail. The cloud doesn't turn once it is out.
void Abilities::AimTail() {
    if (!cloud->Active()) aimed = TurnOf(-body->Along());
    for (Object* part : {&aim->owner, cloud.Get()}) {
        part->SetPosition(body->Tail());
        part->SetTurn(aimed);
    }
}
