#include "units/fights/heal.h"

#include "platform/picture/particles.h"
#include "platform/sound/sound.h"
#include "platform/stage/object.h"
#include "units/creature.h"

namespace {

const bool taught = [] {
    Particles::Teach({{.name = "healed",
                       .picture = "effect/heal",
                       .atOnce = 9,
                       .life = {0.8f, 1.5f},
                       .speed = {0.5f, 1.1f},
                       .direction = {80, 100},
                       .size = {0.5f, 1.1f},
                       .spread = {1.8f, 1.2f},
                       .to = Colour().Alpha(0)}});
    return true;
}();

}  // namespace

void Heal::WasHit(Fighter*) {
    if (!healing.Running()) healing = creature.Start(Regenerate());
}

// A death that was refused does not end it.
Routine Heal::Regenerate() {
    using State = Fighter::State;
    const Fighter& self = *creature.fighter;
    for (;;) {
        co_await RealSeconds(creature.strength.rests);
        if (self.How() == State::Down || self.How() == State::Captured) co_return;
        if (!self.dead && self.currenthitpoints < self.hitpoints) Regen();
    }
}

void Heal::Regen() {
    constexpr int least = 3;
    Fighter& self = *creature.fighter;
    const int gained = self.currenthitpoints + self.hitpoints * creature.strength.heals / 100;
    self.currenthitpoints = std::clamp(gained, std::min(least, self.hitpoints), self.hitpoints);
    creature.ShowHealth();
    creature.owner.Need("healing").SetActive(true);
    Sound::From(creature.owner.Position(), "heal");
}
