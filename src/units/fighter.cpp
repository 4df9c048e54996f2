#include "units/fighter.h"

#include "platform/physics/collider.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "units/arena.h"

static const Behaviour known("Fighter", Behaviour::Adds<Fighter>);

namespace {

constexpr double sprayWorks = 1.2;  // seconds

constexpr Kind nobody{};
std::vector<Fighter*> fighters;

}  // namespace

Fighter::Fighter() : kind(&nobody) {}

Fighter* Fighter::Of(const Object& object) { return object.Above<Fighter>(); }
Fighter* Fighter::Of(const Collider& collider) { return collider.findable ? Of(collider.owner) : nullptr; }
std::span<Fighter* const> Fighter::All() { return fighters; }

// --- What it is ---

void Fighter::Enabled() {
    if (kind == &nobody || toldIn != Life()) {
        const Kind* known = Kind::Of(owner.Tag());
        kind = known ? known : &nobody;
        side = kind->side;
        toldIn = Life();
    }
    state = State::Ground;
    dead = falling = false;
    arena = Arena::At(owner.Position());
    fighters.push_back(this);
}

void Fighter::Disabled() { std::erase(fighters, this); }

std::string Fighter::TagOf(const Kind& kind, Side side, State state) {
    const std::string word(kind.word);
    if (state == State::Hidden) return "Camouflage";
    if (state == State::Captured) return "Captured" + word;
    if (state == State::Invincible) return &kind == &Kind::Player ? std::string(kind.dead) : "Ranker";
    if (state == State::Down) return kind.species ? "Dead" + word : std::string(kind.dead);
    if (!kind.species || side == Side::Wild) return word;
    return (side == Side::Ours ? "Player" : "Enemy") + std::string(state == State::Flying ? "F" : "") + word;
}

Arena* Fighter::Where() const { return arena.Get(); }

void Fighter::WriteTag() { owner.SetTag(TagOf(*kind, side, state)); }

void Fighter::Become(const Kind& nowKind, Side nowSide) {
    if (toldIn != Life()) state = State::Ground;  // it may have fallen in its last life
    kind = &nowKind;
    side = nowSide;
    toldIn = Life();
    WriteTag();
}

void Fighter::Enter(State now) {
    state = now;
    WriteTag();
}

void Fighter::Enter(Arena& now) { arena = now; }

// --- What happens to it ---

void Fighter::HitBy(const Weapon& weapon) {
    if (dead || !arena) return;
    const Harm harm = arena->HarmBy(weapon, *this);
    switch (harm.how) {
        case Harm::None:
            return;
        case Harm::HitPoints:
            return GettingHit(harm.amount, weapon.by);
        case Harm::Death:
            Die(weapon.motive);
            return;
        case Harm::DeathSoon:
            return Sprayed(weapon.motive);
        case Harm::Healed:
            return Regen();
        case Harm::Paralysed:
            return Paralyze(static_cast<float>(harm.amount));
    }
}

void Fighter::GettingHit(int amount, Fighter* by) {
    if (dead) return;
    if (currenthitpoints > 0) {
        if (state == State::Hidden) return;
        currenthitpoints = std::max(currenthitpoints - amount, 0);
        if (Mind* mind = owner.Get<Mind>()) mind->Struck(by);
        if (arena) arena->Struck(*this);
        if (!healing.Running()) RestartHealing();
        if (currenthitpoints > 0 || tough) return;
    }
    Die();
}

void Fighter::RestartHealing() {
    healing.Stop();
    if (heals > 0 && currenthitpoints < hitpoints) healing = Start(Heal());
}

Routine Fighter::Heal() {
    while (currenthitpoints < hitpoints) {
        co_await Seconds(heals);
        if (dead) co_return;
        if (unhurt) hitpoints = std::max(unhurt(), 1);
        currenthitpoints = std::min(currenthitpoints + 1, hitpoints);
    }
}

void Fighter::Sprayed(Text motive) {
    if (dead) return;
    Mind* mind = owner.Get<Mind>();
    if (state == State::Invincible) {
        if (mind) mind->Withstand();
        return;
    }
    dead = true;
    if (mind) mind->Stop();
    spray = Start(FallSoon(motive));
}

Routine Fighter::FallSoon(Text motive) {
    co_await Seconds(sprayWorks);
    Die(motive);
}

Handler Fighter::Die(Text motive) {
    if (state == State::Invincible || std::exchange(falling, true)) co_return;
    dead = true;
    const uint32_t life = Life();
    Mind* mind = owner.Get<Mind>();
    const Answer<bool> allowed = arena ? arena->MayFall(*this) : Answer<bool>(true);
    if (mind && !allowed.Ready()) mind->Stop();  // who looks dead harms nobody, however long the answer takes
    const bool falls = co_await allowed;
    if (life != Life() || !owner.InScene()) co_return;
    if (!falls) {
        dead = falling = false;
        co_return;
    }
    if (mind) mind->Stop();
    Enter(State::Down);
    if (mind) mind->Fall(motive);
    if (arena) arena->Fallen(*this);
}

void Fighter::Rise() {
    spray.Stop();
    dead = falling = false;
    Enter(State::Ground);
}

void Fighter::Regen() {
    Mind* mind = dead ? nullptr : owner.Get<Mind>();
    if (mind) mind->Regen();
}

void Fighter::Eaten(Object& grip) {
    Mind* mind = dead ? nullptr : owner.Get<Mind>();
    if (mind) mind->Eaten(grip);
}

void Fighter::Paralyze(float seconds) {
    Mind* mind = dead ? nullptr : owner.Get<Mind>();
    if (mind) mind->Paralyze(seconds);
}
