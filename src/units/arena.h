#pragma once

#include <span>

#include "platform/stage/component.h"
#include "texts/text.h"

class Fighter;
struct Blow;
struct Caste;
struct Kind;

/// What a fighter is hit with. Not every weapon does harm.
struct Weapon {
    enum Way : uint8_t { Touch, Spray, Area, Shot, Healing, Spit, Pollen } way;
    Text motive = {};       ///< the message for a player killed by it
    int damage = 1;         ///< in hit points; some arenas ignore it
    Fighter* by = nullptr;  ///< null if it belongs to no fighter
};

/// What a weapon does to the fighter that it hits.
struct Harm {
    enum How : uint8_t { None, HitPoints, Death, DeathSoon, Healed, Paralysed } how = None;
    int amount = 0;  ///< hit points; for Paralysed, real seconds
};

/// The rules for fighting in one place: the meadow, a raid, the dungeon, a room of friends.
///
/// A scene may have several. A fighter that is switched on takes the arena that holds its position, and keeps it
/// wherever it goes, until Fighter::Enter gives it another one.
class Arena : public Component {
public:
    /// The arena that holds a place, the newest one if there are several. Null where nobody fights.
    static Arena* At(Vec2 place);

    /// The kinds that this hunter attacks. Their order matters: see Sight.
    virtual std::span<const Kind* const> PreyOf(const Fighter& hunter) const = 0;
    virtual Harm HarmBy(const Weapon& weapon, const Fighter& victim) const = 0;

    /// The properties of an ant that differs here from the home map; null for all others.
    virtual const Caste* CasteOf(const Fighter&) const { return nullptr; }
    /// How an ant strikes another fighter; null when it doesn't. See Blows.
    virtual const Blow* BlowOf(const Fighter& /*who*/, const Fighter& /*whom*/) const { return nullptr; }
    /// The winner has killed the loser in a duel.
    virtual void DuelWon(const Fighter& /*winner*/, const Fighter& /*loser*/) {}

    /// Asked before a fighter dies. If the answer is no, it lives on, even without a hit point.
    virtual Answer<bool> MayFall(const Fighter&) { return true; }
    /// The fighter has lost hit points.
    virtual void Struck(Fighter&) {}
    /// The fighter has died: deals with its body, and tells everyone who has to know. Called once a life.
    virtual void Fallen(Fighter&) {}

protected:
    Arena();
    Arena(const Arena&) = delete;
    ~Arena() override;

    virtual bool Holds(Vec2) const { return true; }
};
