/*
 * Chooses a hunter's prey and decides when to give it up. Look counts down to LookNow, which
 * keeps, swaps or drops the held prey, or searches with Find and Choose if there is none. Rank
 * decides who may be hunted at all, and `hold` how firmly the prey is held.
 */
#include "units/sight.h"

#include "platform/stage/clock.h"
#include "platform/stage/object.h"
#include "platform/stage/random.h"
#include "units/arena.h"
#include "units/body.h"
#include "units/fighter.h"
#include "units/tag_finder.h"

namespace {

float Apart(const Fighter& a, const Fighter& b) { return SquaredDistance(a.owner.Position(), b.owner.Position()); }

}  // namespace

// Both must be in the same arena and on different sides. A lower number means earlier in the
// arena's list: the first kind listed is 0.
int Sight::Rank(const Fighter& hunter, const Fighter& other) const {
    const Arena* arena = hunter.Where();
    if (!arena || other.Where() != arena || other.Whose() == hunter.Whose()) return -1;
    if (other.dead || other.How() == Fighter::State::Hidden || other.How() == Fighter::State::Invincible) return -1;
    if (other.How() == Fighter::State::Flying && !flyers) return -1;
    const auto order = arena->PreyOf(hunter);
    const auto found = std::ranges::find(order, &other.What());
    return found == order.end() ? -1 : static_cast<int>(found - order.begin());
}

bool Sight::Look(const Fighter& hunter) {
    if (every <= 0) return false;
    wait -= Clock::Frame();
    if (wait > 0) return false;
    // Adding keeps the overshoot: with `every` at 1, a wait of -0.1 becomes 0.9, so looks don't
    // drift later.
    wait += every;
    return LookNow(hunter);
}

bool Sight::LookNow(const Fighter& hunter) {
    if (hold == Chased && Reaches(hunter)) {
        // Distance alone doesn't end a chase; beyond `drops` it only allows a change of prey. That
        // change still answers false, so callers must read Prey() again.
        Fighter* nearer = Apart(hunter, *Prey()) > drops ? Find(hunter) : nullptr;
        if (nearer) prey = nearer;
        return false;
    }
    if (hold != None) {
        // Chased prey behind a nest's door ends up here too, and is kept while it is near enough
        // and still ranked.
        if (Keeps(hunter)) return false;
        LetGo();
        return true;
    }
    prey = Find(hunter);
    if (prey) hold = InSight;
    return hold != None;
}

bool Sight::Keeps(const Fighter& hunter) const {
    const Fighter* held = Prey();
    return held && Apart(hunter, *held) <= drops && (hold == Caught || Rank(hunter, *held) >= 0);
}

bool Sight::Reaches(const Fighter& hunter) const {
    const Fighter* held = Prey();
    if (!held || Rank(hunter, *held) < 0) return false;
    const Body *own = hunter.owner.Get<Body>(), *others = held->owner.Get<Body>();
    // If either has no Body, the door doesn't matter.
    return !own || !others || own->place == others->place;
}

Fighter* Sight::Find(const Fighter& hunter) const {
    if (!listed) return Choose(hunter, Fighter::All());
    std::vector<Fighter*> noted;
    for (Object* object : TagFinder::GetObjs()) {
        if (Fighter* fighter = Fighter::Of(*object)) noted.push_back(fighter);
    }
    return Choose(hunter, noted);
}

Fighter* Sight::Choose(const Fighter& hunter, std::span<Fighter* const> all) const {
    Fighter* best = nullptr;
    int bestRank = 0, inReach = 0;
    float nearest = 0;
    for (Fighter* other : all) {
        const float distance = Apart(hunter, *other);
        if (distance >= sees) continue;
        const int rank = Rank(hunter, *other);
        if (rank < 0) continue;
        ++inReach;
        // On equal rank, Last takes the later fighter and First keeps the earlier one. Any draws
        // for each candidate, with odds that shrink as `inReach` grows.
        const bool better = takes == Last    ? rank >= bestRank
                            : takes == First ? rank < bestRank
                            : takes == Any   ? Random::Whole(0, inReach) == 0
                                             : distance < nearest;
        // The first candidate is taken whatever the comparison says, so the starting zeros don't
        // matter.
        if (best && !better) continue;
        best = other;
        bestRank = rank;
        nearest = distance;
    }
    return best;
}

Fighter* Sight::Prey() const { return prey.SameLife() && prey->owner.InScene() ? prey.Get() : nullptr; }

// Neither range nor rank is checked here; the next look lets the attacker go if Keeps refuses it.
void Sight::Notice(Fighter& attacker) {
    prey = attacker;
    hold = InSight;
}

void Sight::LetGo() {
    prey = nullptr;
    hold = None;
}

void Sight::Begin() {
    LetGo();
    wait = every;
}
