#include "units/fights/tongue.h"

#include <cmath>
#include <vector>

#include "platform/picture/particles.h"
#include "platform/sound/sound.h"
#include "platform/stage/clock.h"
#include "platform/stage/object.h"
#include "state/species.h"
#include "units/arena.h"
#include "units/body.h"
#include "units/creature.h"
#include "units/families.h"
#include "units/spray.h"

namespace {
constexpr double lashes = 0.4;                     // seconds, there and back
constexpr float width = 1, drawnLength = 5.5f;     // map units
constexpr float recharges = 7, croakReaches = 40;  // times its rest; a squared distance

const bool taught = [] {
    Particles::Teach({{.name = "croakrings",
                       .picture = "effect/ring",
                       .perSecond = 12,
                       .life = {0.9f, 0.9f},
                       .speed = {8, 8},
                       .direction = {-12, 12},
                       .size = {0.5f, 0.7f},
                       .grows = 3.5f,
                       .from = Colour::Hex(0xf4ffd0),
                       .to = Colour::Hex(0xb8e07f, 0.2f),
                       .radius = 0.5f}});
    return true;
}();

}  // namespace

Tongue::Tongue(Creature& creature)
    : Fight(creature), tongue(creature.owner.Need("tongue")), croak(creature.owner.Need("croak")) {}

// --- What it can do once ---

void Tongue::Begin() {
    charging.Stop();
    charging = creature.Start(Recharge());
}

/// Then it sees farther, and into the air.
void Tongue::Charge(bool full) {
    charged = full;
    const Habits& habits = creature.OwnHabits();
    creature.sight.sees = full ? croakReaches : habits.sees;
    creature.sight.flyers = full && creature.body->place == Place::Outside;
}

Routine Tongue::Recharge() {
    Charge(false);
    co_await Seconds(creature.strength.rests * recharges);
    Charge(true);
}

// --- Its attacks ---

Routine Tongue::Attack() {
    while (Fighter* prey = creature.sight.Prey()) {
        creature.Work();
        creature.ShowAlarm(false);
        lashing = true;
        co_await Strike(*prey);
        lashing = false;
        co_await Seconds(creature.strength.rests);
        if (!creature.sight.Reaches(*creature.fighter)) co_return;
        creature.ShowAlarm(true);
        co_await Seconds(creature.strength.stares);
    }
}

Routine Tongue::Strike(Fighter& prey) {
    const bool croaks = charged && prey.What().species;
    if (prey.How() == Fighter::State::Flying) {
        co_await Eat(prey);
        co_return;
    }
    co_await LashOut(creature.strength.reach, true);
    if (croaks && creature.sight.Reaches(*creature.fighter)) co_await Croak();
}

Routine Tongue::LashOut(float length, bool harms) {
    creature.body->Bite(true);
    Sound::From(creature.owner.Position(), "tongue");
    tongue->SetActive(true);
    float steps = 0;
    for (double since = 0; since < lashes; since += Clock::Frame()) {
        const auto out = static_cast<float>(1 - std::abs(since / lashes * 2 - 1));
        tongue->SetLocalScale({std::max(out, 0.05f) * length / drawnLength, 1});
        steps += Clock::Frame() / Clock::physicsStep;
        const float whole = std::floor(steps);
        steps -= whole;
        if (harms) Lash(length, static_cast<int>(whole));
        co_await NextFrame{};
    }
    tongue->SetActive(false);
    creature.body->Bite(false);
}

Routine Tongue::Eat(Fighter& flyer) {
    const Ref<Fighter> prey = flyer;
    co_await LashOut(Distance(creature.owner.Position(), flyer.owner.Position()), false);
    if (prey.SameLife() && prey->owner.InScene() && creature.sight.Reaches(*creature.fighter)) {
        prey->Eaten(creature.owner);
    }
    Begin();
}

Routine Tongue::Croak() {
    constexpr float swells = 1, sounds = 1, recovers = 2;  // real seconds
    co_await RealSeconds(swells);
    auto& rings = *croak->Get<Spray>();
    rings.motive = creature.OwnSpecies().motive;
    rings.damage = creature.strength.regains;
    croak->SetActive(true);
    Sound::From(creature.owner.Position(), "croak");
    Begin();
    co_await RealSeconds(sounds);
    croak->SetActive(false);
    co_await RealSeconds(recovers);
}

void Tongue::Lash(float length, int steps) {
    if (steps == 0) return;
    const Vec2 here = creature.owner.Position(), ahead = creature.owner.Forward();
    std::vector<Fighter*> met;
    for (Fighter* one : Fighter::All()) {
        const Vec2 way = one->owner.Position() - here;
        const float along = Dot(way, ahead), aside = std::abs(Dot(way, {-ahead.y, ahead.x}));
        if (one->Whose() != creature.fighter->Whose() && along > -width && along < length && aside < width) {
            met.push_back(one);
        }
    }
    const Weapon lash{Weapon::Area, creature.OwnSpecies().motive, creature.strength.damage * steps,
                      creature.fighter.Get()};
    for (Fighter* one : met) one->HitBy(lash);
}

void Tongue::Frame() {
    if (lashing) return;
    if (!creature.sight.Reaches(*creature.fighter)) return creature.Disengage();
    creature.body->Face(creature.sight.Prey()->owner.Position());
}

void Tongue::Stop() {
    lashing = false;
    tongue->SetActive(false);
    croak->SetActive(false);
}
