/*
 * Lets an ant fight one enemy at a time by a row of its arena's table. Touching an enemy or being
 * attacked leads to the same private start, which launches a routine that waits, checks the enemy
 * again and strikes. The bout ends by a death, by a single deciding blow, by lost reach or when
 * patience runs out, and the ant's own Mind then hears of it. Between blows StayClose moves the
 * ant around its enemy, using the position it had when they met.
 */
#include "units/blows.h"

#include "platform/sound/sound.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/random.h"
#include "units/arena.h"
#include "units/body.h"
#include "units/bonuses.h"
#include "units/caste.h"
#include "units/fighter.h"
#include "units/impact.h"

static const Behaviour known("Blows", Behaviour::Adds<Blows>);

const Blow* Blow::Find(std::span<const Blow> table, const Fighter& who, const Fighter& whom) {
    const auto among = [](std::span<const Kind* const> kinds, const Fighter& one) {
        // Kinds are compared by address, so a copy of a Kind fits no row.
        return kinds.empty() || std::ranges::find(kinds, &one.What()) != kinds.end();
    };
    const auto row =
        std::ranges::find_if(table, [&](const Blow& blow) { return among(blow.who, who) && among(blow.whom, whom); });
    // Points into the table. Bout holds on to the row during its waits, so the table has to
    // outlive the bout.
    return row == table.end() ? nullptr : &*row;
}

// --- Its course ---

void Blows::Created() {
    fighter = owner.Get<Fighter>();
    body = owner.Get<Body>();
}

bool Blows::Begin(Fighter& other) {
    const Arena* arena = fighter->Where();
    if (!Begin(other, arena ? arena->BlowOf(*fighter, other) : nullptr)) return false;
    // Told only once the bout has really begun. StrikeBack sends no such call in return.
    if (Mind* mind = other.owner.Get<Mind>()) mind->FightBack(*fighter);
    return true;
}

bool Blows::StrikeBack(Fighter& attacker) {
    const Arena* arena = fighter->Where();
    const Blow* row = arena ? arena->BlowOf(*fighter, attacker) : nullptr;
    if (!Begin(attacker, row)) return false;
    // The row can't be null here, since Begin refuses without one. The second routine cuts the
    // bout off even in the middle of a wait.
    if (row->longest > 0) patience = Start(Tire(row->longest));
    return true;
}

bool Blows::Begin(Fighter& other, const Blow* row) {
    if (!row || Fighting() || fighter->dead || !InReach(other)) return false;
    enemy = other;
    // With Blow::EveryOther, the first blow of a bout is thus a stronger one.
    stronger = true;
    met = owner.Position() - other.owner.Position();
    looksAgain = 0;
    if (body) {
        body->Face(other.owner.Position());
        body->Walk(false);
        body->Bite(true);
    }
    bout = Start(Bout(*row));
    return true;
}

// Blows that are due in the same frame land in the order in which the bouts began.
Routine Blows::Bout(const Blow& row) {
    do {
        // Worked out again before each blow, so a change in the fighter counts from the next wait.
        const float wait = row.seconds(*fighter);
        if (row.real) {
            co_await RealSeconds(wait);
        } else {
            co_await Seconds(wait);
        }
        // During the wait the enemy may have died, left the scene or gone through the door. The
        // same check below ends the bout right after a deadly blow, without another wait.
        if (!Lasts()) break;
        Strike(row, *enemy);
    } while (row.ends == Blow::WhenDead && Lasts());
    End();
}

Routine Blows::Tire(double seconds) {
    co_await Seconds(seconds);
    End();
}

bool Blows::InReach(const Fighter& other) const {
    if (other.dead || other.How() != Fighter::State::Ground) return false;
    const Body* others = other.owner.Get<Body>();
    // If either has no Body, the door plays no part.
    return !body || !others || others->place == body->place;
}

bool Blows::Lasts() const {
    const Fighter* other = Enemy();
    return other && InReach(*other);
}

void Blows::End() {
    // The loser of a duel can be this ant itself; its Mind then hears nothing.
    if (fighter->dead) return;
    // Read before Stop, which clears it. The Mind is told last, when the old bout is already
    // cleared away.
    Fighter* other = Enemy();
    Stop();
    if (Mind* mind = owner.Get<Mind>()) mind->BoutOver(other);
}

void Blows::Stop() {
    if (!fighter) return;  // it was never in the scene
    // Has to come before the bout is stopped, because Fighting asks whether it still runs.
    if (body && Fighting()) body->Bite(false);
    bout.Stop();
    patience.Stop();
    enemy = nullptr;
}

Fighter* Blows::Enemy() const { return enemy.SameLife() && enemy->owner.InScene() ? enemy.Get() : nullptr; }

// --- Where the ant stands ---

void Blows::StayClose() {
    constexpr float follows = 1, tolerance = 0.2f;  // map units
    constexpr float far = 0.8f;                     // how far it may go around the enemy, as the cosine of the angle
    constexpr double between = 0.2;
    const Fighter* other = Enemy();
    if (!other || !body) return;
    const Vec2 place = owner.Position(), middle = other->owner.Position(), away = (place - middle).Unit();
    const float apart = Distance(place, middle), reach = met.Length();
    // If they met 1 unit apart, the ant walks straight to the enemy from beyond 2 units, and only
    // adjusts its place below that.
    if (apart > reach + follows) return void(body->StepTo(middle));
    const Vec2 sideways{-away.y, away.x};
    if (Clock::Game() >= looksAgain) {
        // Goes through all fighters, so the result is kept for 0.2 game seconds.
        aside = Crowded(sideways);
        looksAgain = Clock::Game() + between;
    }
    // The first product is `reach` times the cosine of the angle since they met, so the limit lies
    // at about 37 degrees. The second is negative only if the push leads further away; the way
    // back stays open.
    const bool strays = Dot(away, met) < far * reach && Dot(sideways, met) * aside < 0;
    Vec2 step = strays ? Vec2{} : sideways * aside;
    // Meeting at 1 and now standing at 1.5, the ant closes in by half a unit a second. Within the
    // tolerance it leaves the distance alone, so that it doesn't tremble.
    if (std::abs(apart - reach) > tolerance) step += away * std::clamp(reach - apart, -1.0f, 1.0f);
    owner.SetPosition(place + step * Clock::Frame());
    body->Face(middle);
}

/// How fast its comrades push it to that side, in map units a second.
float Blows::Crowded(Vec2 sideways) const {
    constexpr float room = 1.2f, strength = 2;
    float push = 0;
    float order = 1;  // of two on the same spot, one goes to each side
    for (const Fighter* one : Fighter::All()) {
        if (one == fighter.Get()) {
            order = -1;
            continue;
        }
        const Vec2 way = owner.Position() - one->owner.Position();
        if (way.Squared() >= room * room || one->Whose() != fighter->Whose() || one->dead) continue;
        const float along = Dot(way, sideways);
        // The nearer the comrade, the stronger the push: one standing 0.7 to the side adds 0.5,
        // which becomes 1 unit a second. If it is almost straight ahead or behind, their order in
        // the list decides the side, and both get opposite ones.
        push += std::copysign(room - way.Length(), std::abs(along) > 0.05f ? along : order);
    }
    return std::clamp(push * strength, -1.5f, 1.5f);
}

// --- One blow ---

static std::string_view SoundOfBlow(const Fighter& victim) {
    if (victim.dead) return "hit";
    if (&victim.What() == &Kind::PVPCannon || &victim.What() == &Kind::Venus) return "cut";
    if (!victim.owner.Get<Blows>()) return "gnaw";  // it is no ant
    return victim.Whose() == Side::Ours ? "bitten" : "bite";
}

void Blows::Strike(const Blow& row, Fighter& victim) {
    if (body) body->Face(victim.owner.Position());
    if (row.ends == Blow::Kills) {
        victim.Die(Caste::MotiveOf(*fighter));
    } else if (row.ends == Blow::Duel) {
        // A `defends` of 100 saves the victim every time, and -1 never does.
        const bool lives = static_cast<float>(Random::Whole(0, 101)) <= row.defends(victim);
        Fighter &winner = lives ? victim : *fighter, &loser = lives ? *fighter : victim;
        loser.Die(Caste::MotiveOf(winner));
        if (Arena* arena = winner.Where()) arena->DuelWon(winner, loser);
    }
    int hits = row.hits(*fighter);
    if (row.extra != Blow::None && HasFlower(FlowerBonus::ExtraDamage)) {
        // With 2 hits, EachBlow makes it 3 each time, while EveryOther gives 3, 2, 3, 2.
        hits += row.extra == Blow::EachBlow || stronger;
        stronger = !stronger;
    }
    for (int hit = 0; hit < hits; ++hit) victim.GettingHit(row.damage(*fighter), fighter.Get());
    // Rows that kill or duel go on from here even with 0 hits, so their blow is still seen and
    // heard.
    if (hits == 0 && row.ends == Blow::WhenDead) return;  // it only holds its ground
    Impact::Hit(victim.owner, owner.Position(), Impact::Light);
    Sound::From(owner.Position(), fighter->dead ? "hit" : SoundOfBlow(victim));
}
