/*
 * Gives creatures hit points back, turn by turn. Heal starts its routine at a blow, whereas Nurse
 * starts hers in Begin and sheds nectar as well. Both keep it in `healing`, and both leave the sum
 * to Regen. Stop switches off the effect and doesn't touch the routine.
 */
#include "units/fights/heal.h"

#include "platform/picture/particles.h"
#include "platform/sound/sound.h"
#include "platform/stage/object.h"
#include "units/creature.h"

namespace {

constexpr double shines = 0.6;  // seconds

const bool taught = [] {
    Particles::Teach({{.name = "healed",
                       .picture = "effect/heal",
                       .perSecond = 16,
                       .atOnce = 7,
                       .life = {0.9f, 1.5f},
                       .speed = {0.6f, 1.3f},
                       .size = {0.9f, 1.7f},
                       .grows = 0.6f,
                       .spread = {1.6f, 1.2f},
                       .to = Colour().Alpha(0),
                       .between = {Colour(), Colour()},
                       .layer = DrawLayer::Signs}});
    return true;
}();

}  // namespace

void Heal::WasHit(Fighter*) {
    // A second routine beside the first would heal it twice as often.
    if (!healing.Running()) healing = creature.Start(Regenerate());
}

// It goes on after the arena has refused the creature's death.
Routine Heal::Regenerate() {
    using State = Fighter::State;
    const Fighter& self = *creature.fighter;
    for (;;) {
        co_await RealSeconds(creature.strength.rests);
        // These two states end the routine; being dead only skips a turn.
        if (self.How() == State::Down || self.How() == State::Captured) co_return;
        if (!self.dead && self.currenthitpoints < self.hitpoints) Shine();
    }
}

void Heal::Regen(int least) {
    Fighter& self = *creature.fighter;
    // With 40 hit points and `heals` at 5 it gains 2. From 0 that makes 2, which a `least` of 3
    // lifts to 3.
    const int gained = self.currenthitpoints + self.hitpoints * creature.strength.heals / 100;
    // std::clamp needs a lower bound that isn't above the upper one, hence the std::min for
    // creatures with very few hit points.
    self.currenthitpoints = std::clamp(gained, std::min(least, self.hitpoints), self.hitpoints);
    creature.ShowHealth();
}

void Heal::Shine() {
    constexpr int least = 3;
    Regen(least);
    const Ref<Particles> healed = creature.owner.Need<Particles>("healing");
    healed->owner.SetActive(true);
    creature.After(shines, [healed] { healed->Stop(); });
    Sound::From(creature.owner.Position(), "heal");
}

void Heal::Stop() { creature.owner.Need("healing").SetActive(false); }

// --- In a raid ---

void Nurse::Begin() {
    healing.Stop();
    healing = creature.Start(Tend());
}

Routine Nurse::Tend() {
    constexpr int least = 5;
    const Fighter& self = *creature.fighter;
    for (;;) {
        co_await Seconds(creature.strength.rests);
        if (self.dead) co_return;
        // On the ground or paralysed it misses this turn, but the routine goes on.
        if (self.How() != Fighter::State::Flying || creature.Paralysed()) continue;
        creature.owner.Need("nectar").SetActive(true);
        if (self.Whose() == Side::Ours) Sound::From(creature.owner.Position(), "heal");
        if (self.currenthitpoints < self.hitpoints) Regen(least);
    }
}

void Nurse::Stop() { creature.owner.Need("nectar").SetActive(false); }
