#pragma once

#include <span>

#include "platform/stage/component.h"
#include "texts/text.h"

class Fighter;
struct Blow;
struct Caste;
struct Kind;

/// What somebody is hit with, at the moment when it hits. Not all of it hurts.
struct Weapon {
    enum Way : uint8_t { Touch, Spray, Area, Shot, Healing, Spit, Pollen } way;
    Text motive = {};       ///< what the player reads who dies of it
    int damage = 1;         ///< where it costs hit points
    Fighter* by = nullptr;  ///< null for one that is nobody's
};

/// What a weapon does to whom it hits.
struct Harm {
    enum How : uint8_t { None, HitPoints, Death, DeathSoon, Healed, Paralysed } how = None;
    int amount = 0;  ///< of hit points, or of real seconds
};

/// What a place decides about those who fight there: the meadow, a raid, the dungeon, a room of friends.
///
/// A scene may have several: whoever is switched on fights by the rules of the arena that holds his place, and keeps
/// to them wherever he goes. Who changes arenas is handed over with Fighter::Enter.
class Arena : public Component {
public:
    /// The one that holds a place; of several the one that was made last. Null where nobody fights.
    static Arena* At(Vec2 place);

    /// In the order of looking: see Sight.
    virtual std::span<const Kind* const> PreyOf(const Fighter& hunter) const = 0;
    virtual Harm HarmBy(const Weapon& weapon, const Fighter& victim) const = 0;

    /// What an ant is like who is not the same here as on the home map; null for all others.
    virtual const Caste* CasteOf(const Fighter&) const { return nullptr; }
    /// How one ant strikes another; null when it doesn't. See Blows.
    virtual const Blow* BlowOf(const Fighter& /*who*/, const Fighter& /*whom*/) const { return nullptr; }
    /// A duel has ended with the other one's death.
    virtual void DuelWon(const Fighter& /*winner*/, const Fighter& /*loser*/) {}

    /// The last blow has landed. Whoever may not fall lives on, without a hit point.
    virtual Answer<bool> MayFall(const Fighter&) { return true; }
    /// He has lost hit points.
    virtual void Struck(Fighter&) {}
    /// He lies there, once a life: what is left of him, and who hears of it.
    virtual void Fallen(Fighter&) {}

protected:
    Arena();
    Arena(const Arena&) = delete;
    ~Arena() override;

    virtual bool Holds(Vec2) const { return true; }
};
