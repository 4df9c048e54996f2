#pragma once

#include <span>

#include "platform/stage/ref.h"

class Fighter;

/// Looks around for prey every so many seconds, and holds on to what it has found.
///
/// The arena lists the kinds that a hunter takes. `takes` says which one it chooses of those in reach: the last or the
/// first in that list, the nearest, or any. A prey is lost when it is too far away, dead, hidden, no longer in the
/// scene, out of reach in the air, or no longer in the list.
class Sight {
public:
    enum Takes : uint8_t { Last, First, Nearest, Any };

    float every = 1;  ///< game seconds between two looks; 0: it looks only when told to
    Takes takes = Last;
    bool flyers = false;          ///< also takes prey in the air
    bool listed = false;          ///< sees only those that the TagFinder has listed: newcomers aren't noticed at once
    float sees = 30, drops = 40;  ///< squared distances at which prey is found, and lost again

    /// Call it once a frame. True when it has just found or lost its prey.
    bool Look(const Fighter& hunter);
    /// The same, but without waiting for the next look.
    bool LookNow(const Fighter& hunter);

    /// Null while it has none.
    Fighter* Prey() const;
    /// The prey can still be attacked: it is alive, not hidden, and on the same side of a nest's door. Its distance
    /// doesn't matter.
    bool Reaches(const Fighter& hunter) const;
    /// From now on the prey isn't lost by distance, unless other prey is nearer by then.
    void Chase() { hold = Chased; }
    /// The prey is caught: from now on only distance takes it away, not its death.
    void Catch() { hold = Caught; }
    /// Makes this fighter its prey, as when it has attacked the hunter.
    void Notice(Fighter& attacker);
    void LetGo();
    /// Begins anew, without prey; the first look comes after a whole wait.
    void Begin();

private:
    /// The other one's place in the hunter's list of prey; -1 if it isn't hunted.
    int Rank(const Fighter& hunter, const Fighter& other) const;
    Fighter* Find(const Fighter& hunter) const;
    Fighter* Choose(const Fighter& hunter, std::span<Fighter* const> all) const;
    bool Keeps(const Fighter& hunter) const;

    enum : uint8_t { None, InSight, Chased, Caught } hold = None;
    Ref<Fighter> prey;
    float wait = 0;
};
