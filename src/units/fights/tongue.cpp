/*
 * Fights with a tongue that harms everybody in a strip ahead, and with a special attack that needs
 * a charge. LookOut runs beside the fight: once charged, it sets `chosen` and engages the
 * creature, and Attack then eats a flyer or croaks at anybody else. Spend uses up the charge and
 * starts the next wait. `busy` keeps LookOut from cutting into an attack, and Stop clears it
 * together with `chosen`.
 */
#include "units/fights/tongue.h"

#include <cmath>
#include <vector>

#include "platform/picture/particles.h"
#include "platform/picture/sprite.h"
#include "platform/sound/sound.h"
#include "platform/stage/clock.h"
#include "platform/stage/object.h"
#include "platform/stage/tween.h"
#include "state/species.h"
#include "units/arena.h"
#include "units/body.h"
#include "units/creature.h"
#include "units/spray.h"

using State = Fighter::State;

namespace {

constexpr float width = 1;         // map units
constexpr Vec2 small{0.3f, 0.3f};  // the throat's scale while it is quiet
constexpr float recharges = 7;     // times its rest
constexpr float nimble = 8;        // how quickly it turns to a flyer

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
    : Fight(creature),
      tongue(creature.owner.Need("tongue")),
      croak(creature.owner.Need("croak")),
      throat(creature.owner.Need("picture/throat")) {}

// --- Its special attack ---

void Tongue::Begin() {
    creature.sight.every = creature.strength.rests;
    creature.sight.Begin();
    throat->SetLocalScale(small);
    // Begin can come again, and the old routine must not run beside the new one. `charged`
    // outlives this, so a creature that is ready needn't wait again.
    charging.Stop();
    charging = creature.Start(charged ? LookOut() : Recharge());
}

void Tongue::Spend() {
    charging.Stop();
    charging = creature.Start(Recharge());
}

Routine Tongue::Recharge() {
    // A rest of 2 seconds makes 14.
    const float seconds = creature.strength.rests * recharges;
    charged = false;
    creature.ShowCooldown(seconds);
    co_await Seconds(seconds);
    if (creature.Paralysed()) co_return;  // Begin will start it anew
    charged = true;
    // Runs on under the same handle, so stopping `charging` ends the looking as well.
    co_await LookOut();
}

/// Looks for a target of the special attack. A defender in the nest doesn't look: it croaks only after it has lashed
/// out at somebody.
Routine Tongue::LookOut() {
    // Squared, so a flyer is noticed within about 7.7 map units, others within about 6.3.
    constexpr float every = 1, aims = 0.5f, flyersAt = 60, othersAt = 40;  // seconds; squared distances
    for (;;) {
        co_await Seconds(every);
        if (creature.fighter->dead) co_return;
        const bool outside = creature.body->place == Place::Outside, ours = creature.fighter->Whose() == Side::Ours;
        if (busy || creature.summoned || creature.Paralysed() || !(outside || ours)) continue;
        Fighter* flyer = outside ? Nearest(State::Flying, flyersAt) : nullptr;
        Fighter* found = flyer ? flyer : Nearest(State::Ground, othersAt);
        if (!found) continue;
        // Disengage comes before the choice, since Stop forgets `chosen`.
        creature.Disengage();
        chosen = found;
        creature.Engage(flyer ? aims : 0);
        creature.Absorb();
        creature.body->agility = nimble;
    }
}

/// The nearest creature of the other side in this state.
Fighter* Tongue::Nearest(State how, float within) const {
    // `within` shrinks to the distance of the best one so far, so each later one must be nearer
    // still. If nobody fits, the result is null.
    Fighter* nearest = nullptr;
    for (Fighter* one : Fighter::All()) {
        if (one->Whose() == creature.fighter->Whose() || !one->What().species || one->dead || one->How() != how)
            continue;
        const float apart = SquaredDistance(creature.owner.Position(), one->owner.Position());
        if (apart >= within) continue;
        nearest = one;
        within = apart;
    }
    return nearest;
}

bool Tongue::Reaches() const {
    return chosen.SameLife() && chosen->owner.InScene() && !chosen->dead &&
           chosen->owner.Get<Body>()->place == creature.body->place;
}

Routine Tongue::Eat() {
    constexpr uint32_t red = 0xff8d8d;
    if (!Reaches()) co_return;
    // Spent only now: a flyer that got away before this costs no charge.
    Spend();
    tongue->Get<Sprite>()->tint = Colour::Hex(red);
    // The length of 0 doesn't matter while the flyer can be reached, as Flick then measures it
    // anew in each frame.
    co_await Flick(0, false, true);
    if (Reaches()) {
        chosen->Eaten(tongue->Need("tip"));
    } else {
        // Without this, the tongue would drag along a flyer that it has missed.
        chosen = nullptr;
    }
    // Starts from the length the tongue really got to, which only its sprite knows.
    co_await Flick(tongue->Get<Sprite>()->size.x, true, true);
    if (chosen) chosen->owner.SetActive(false);
}

Routine Tongue::Croak() {
    constexpr float swells = 1, shrinks = 0.3f, sounds = 1, recovers = 2;  // real seconds
    creature.Pose("windup", true);
    Tweens::Scale(*throat, {1, 1}, swells).RealTime();
    co_await RealSeconds(swells);
    creature.ShowAlarm(false);
    Tweens::Scale(*throat, small, shrinks).RealTime();
    auto& rings = *croak->Get<Spray>();
    rings.motive = creature.OwnSpecies().motive;
    rings.damage = creature.strength.regains;
    croak->SetActive(true);
    Sound::From(creature.owner.Position(), "croak");
    // Comes after the swelling, so a croak that is cut short before it sounds keeps its charge.
    Spend();
    co_await RealSeconds(sounds);
    croak->SetActive(false);
    creature.Pose("windup", false);
    co_await RealSeconds(recovers);
}

// --- Lashing out ---

Routine Tongue::Attack() {
    constexpr float croaks = 4;  // seconds
    busy = true;
    if (chosen) {
        if (chosen->How() == State::Flying) {
            co_await Eat();
        } else {
            co_await Croak();
        }
        co_return;
    }
    while (creature.sight.Reaches(*creature.fighter)) {
        busy = true;
        // Read before the lash, because afterwards there may be no prey left to ask.
        const Kind& prey = creature.sight.Prey()->What();
        co_await LashOut();
        const bool ant = !prey.species && &prey != &Kind::RedQueen;
        if (ant || !creature.sight.Reaches(*creature.fighter)) co_return;
        float rests = creature.strength.rests;
        if (charged) {
            creature.Absorb();
            co_await Croak();
            // Croak has already taken 1 + 1 + 2 = 4 seconds. Of a rest of 6 seconds 2 remain, of
            // one of 3 none.
            rests = std::max(rests - croaks, 0.0f);
        }
        // While it rests, LookOut may step in with a special attack, and Frame may disengage it.
        busy = false;
        creature.Work();
        co_await Seconds(rests);
        creature.ShowAlarm(true);
        co_await Seconds(creature.strength.stares);
    }
}

Routine Tongue::LashOut() {
    creature.Work();
    co_await Flick(creature.strength.reach, false);
    co_await Flick(creature.strength.reach, true);
}

Routine Tongue::Flick(float length, bool back, bool eats) {
    constexpr float lasts = 0.2f, least = 0.6f;  // seconds; map units
    if (!back) {
        creature.ShowAlarm(false);
        creature.body->Bite(true);
        Sound::From(creature.owner.Position(), "tongue");
        tongue->SetActive(true);
    }
    float steps = 0;
    for (float since = 0; since < lasts; since += Clock::Frame()) {
        // Follows the flyer while the tongue shoots out, so that the tip ends where the flyer is
        // now.
        if (eats && !back && Reaches()) {
            creature.owner.SetTurn(TurnOf(chosen->owner.Position() - creature.owner.Position()));
            length = Distance(tongue->Position(), chosen->owner.Position());
        }
        const float out = std::max(length * (back ? 1 - since / lasts : since / lasts), least);
        auto& sprite = *tongue->Get<Sprite>();
        sprite.size = {out, sprite.Shown().Size().y};
        tongue->Need("tip").SetLocalPosition({out, 0});
        if (!eats) {
            // Harm is counted in physics steps, so that it doesn't depend on the frame rate. A
            // frame as long as 2.5 steps harms for 2 and carries 0.5 over to the next.
            steps += Clock::Frame() / Clock::physicsStep;
            Harm(out, static_cast<int>(steps));
            steps -= std::floor(steps);
        } else if (back && chosen) {
            chosen->owner.SetPosition(tongue->Need("tip").Position());
        }
        co_await NextFrame{};
    }
    // Once out, the tongue stays visible; the call that pulls it back puts it away.
    if (!back) co_return;
    tongue->SetActive(false);
    creature.body->Bite(false);
}

// Hits whoever is in a strip along its view. With a length of 3 it goes from 1 map unit behind the
// creature to 4 ahead, and 1 to either side.
void Tongue::Harm(float length, int steps) {
    if (steps == 0) return;
    const Vec2 here = creature.owner.Position(), ahead = creature.owner.Forward();
    std::vector<Fighter*> met;
    for (Fighter* one : Fighter::All()) {
        const Vec2 way = one->owner.Position() - here;
        const float along = Dot(way, ahead), aside = std::abs(Dot(way, {-ahead.y, ahead.x}));
        if (one->Whose() != creature.fighter->Whose() && along > -width && along < length + width && aside < width) {
            met.push_back(one);
        }
    }
    const Weapon lash{Weapon::Area, creature.OwnSpecies().motive, creature.strength.damage * steps,
                      creature.fighter.Get()};
    // Strikes only after the search, so that no blow can change the list of fighters while it is
    // being walked through.
    for (Fighter* one : met) one->HitBy(lash);
}

void Tongue::Frame() {
    // It doesn't turn while the tongue or the croak is out, except that Flick itself aims at a
    // flyer.
    if (tongue->Active() || croak->Active()) return;
    const bool holds = creature.sight.Reaches(*creature.fighter);
    if (!chosen && !holds && !busy) return creature.Disengage();
    const Fighter* whom = chosen ? chosen.Get() : holds ? creature.sight.Prey() : nullptr;
    if (whom) creature.body->Face(whom->owner.Position());
}

// May come in the middle of Eat or Croak, so it undoes what either has changed: pose, throat, tint
// and pictures. The charge and its routine are left alone.
void Tongue::Stop() {
    constexpr float shrinks = 0.3f;  // real seconds
    if (busy) Tweens::Scale(*throat, small, shrinks).RealTime();
    busy = false;
    chosen = nullptr;
    creature.Pose("windup", false);
    tongue->SetActive(false);
    tongue->Get<Sprite>()->tint = {};
    croak->SetActive(false);
}
