#pragma once

#include <span>

#include "platform/stage/ref.h"

class Fighter;

/// Looks around for prey every so many seconds, and holds on to what it has found.
///
/// The arena names whom a hunter takes, in order; of those in reach it takes the last one of that order, the first, the
/// nearest or any. A prey is lost when it is too far away, dead, hidden, gone, out of reach in the air, or no longer
/// anybody's prey.
class Sight {
public:
    enum Takes : uint8_t { Last, First, Nearest, Any };

    float every = 1;  ///< game seconds; 0: only when it is told to
    Takes takes = Last;
    bool flyers = false;          ///< also takes who is in the air
    bool listed = false;          ///< sees only whom the TagFinder has noted: who has just come is not noticed yet
    float sees = 30, drops = 40;  ///< squared distances: nearer than this one, farther than that one

    /// Once a frame. True when it has found somebody, or has lost him.
    bool Look(const Fighter& hunter);
    /// The same at once.
    bool LookNow(const Fighter& hunter);

    /// Null while it has none.
    Fighter* Prey() const;
    /// It is still there to be had: alive, in reach, and on the same side of a nest's door. However far away.
    bool Reaches(const Fighter& hunter) const;
    /// From now on distance does not save the prey, but a nearer one does.
    void Chase() { hold = Chased; }
    /// The prey is caught: from now on only distance takes it away, not its death.
    void Catch() { hold = Caught; }
    /// Somebody has attacked the hunter: that is its prey now.
    void Notice(Fighter& attacker);
    void LetGo();
    /// As somebody who has just come: the first look is a whole wait away.
    void Begin();

private:
    /// Its place in the hunter's order; -1 for whom he does not hunt.
    int Rank(const Fighter& hunter, const Fighter& other) const;
    Fighter* Find(const Fighter& hunter) const;
    Fighter* Choose(const Fighter& hunter, std::span<Fighter* const> all) const;
    bool Keeps(const Fighter& hunter) const;

    enum : uint8_t { None, InSight, Chased, Caught } hold = None;
    Ref<Fighter> prey;
    float wait = 0;
};
