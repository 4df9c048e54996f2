#pragma once

#include <span>
#include <string>

#include "platform/stage/component.h"
#include "texts/text.h"
#include "units/kind.h"

class Arena;
class Collider;
class Fighter;
struct Weapon;

/// The part of a unit that decides what it does: a worker's, a soldier's, a creature's, the player's. It sits beside
/// the Fighter, which tells it what happens to the unit.
class Mind {
public:
    virtual ~Mind() = default;
    /// The unit dies, or will in a moment, as by a spray or once the arena has allowed it: whatever it was doing ends.
    /// If the arena refuses its death, the unit begins anew, or goes on if that was known at once.
    virtual void Stop() = 0;
    /// The unit dies: called once a life. The motive is the message for the player.
    virtual void Fall(Text motive) = 0;
    /// It has lost hit points; `by` is null if no fighter has struck it.
    virtual void Struck(Fighter* /*by*/) {}
    /// Another ant has begun a bout with it: see Blows.
    virtual void FightBack(Fighter& /*attacker*/) {}
    /// Its own bout has ended by itself: the enemy is dead, in the air, hidden, or on the other side of a door, or time
    /// is up. `enemy` is null if it has left the scene.
    virtual void BoutOver(Fighter* /*enemy*/) {}

    /// It has been reached by a spray that can't kill it.
    virtual void Withstand() {}

    // In raids, where creatures of two players meet.
    /// A healer's cloud has reached it.
    virtual void Regen() {}
    /// A flytrap or a frog has caught it, and holds it at `grip`.
    virtual void Eaten(Object& /*grip*/) {}
    /// It cannot move for so many real seconds.
    virtual void Paralyze(float /*seconds*/) {}
};

/// Anything that can be hit: an ant, a creature, a boss, a plant. It knows its kind, side and state, and writes the tag
/// that follows from them; it loses hit points and dies by the rules of its arena.
///
/// In a new life its kind comes from the template's tag, unless `Become` was called before it is switched on.
class Fighter : public Component {
public:
    /// An invincible fighter is attacked by nobody and can't be killed, but it fights on.
    enum class State : uint8_t { Ground, Flying, Hidden, Down, Captured, Invincible };

    int hitpoints = 1, currenthitpoints = 1;  ///< when unhurt, and now
    /// Falls only to the blow after the one that took the last hit point.
    bool tough = false;
    /// Seconds until it regains a hit point, again and again until it is unhurt; 0: it never does.
    float heals = 0;
    /// Finds `hitpoints` anew, for fighters whose maximum may change during their life; null for all others.
    int (*unhurt)() = nullptr;
    /// Up to date right after a blow. Already true while a spray is killing it, and while the arena decides
    /// whether it falls.
    bool dead = false;

    Fighter();

    /// The fighter that an object is, or is a part of: a hit box, a strike area. Null for lifeless things.
    static Fighter* Of(const Object& object);
    /// The fighter that is hit by touching this; null for a collider that only senses others around a unit.
    static Fighter* Of(const Collider& collider);
    /// All fighters in the scene, in the order in which they came.
    static std::span<Fighter* const> All();

    // --- What it is ---
    const Kind& What() const { return *kind; }
    Side Whose() const { return side; }
    State How() const { return state; }
    /// Null where nobody fights.
    Arena* Where() const;

    /// Changes its kind, for instance when a soldier is called to the army, or when a template becomes a species.
    void Become(const Kind& now) { Become(now, now.side); }
    void Become(const Kind& kind, Side side);
    void Enter(State state);
    void Enter(Arena& arena);
    /// The tag for a kind, side and state: "Spider", in a raid "EnemySpider", in the air "PlayerFDragon", "DeadSpider".
    static std::string TagOf(const Kind& kind, Side side, State state);

    // --- What happens to it ---
    /// The arena decides what the hit does.
    void HitBy(const Weapon& weapon);
    void GettingHit(int amount = 1, Fighter* by = nullptr);
    /// Restarts the wait for the next hit point, if it is hurt.
    void RestartHealing();
    /// It counts as dead at once, and falls 1.2 seconds later.
    void Sprayed(Text motive);
    /// Dies as soon as the arena agrees. Calling it again is harmless.
    Handler Die(Text motive = {});
    /// Lives again without having left the scene, as the player's ant does. A spray that was killing it has no effect
    /// any more.
    void Rise();

    // These are passed on to its Mind, unless it is dead.
    void Regen();
    void Eaten(Object& grip);
    void Paralyze(float seconds);

    void Enabled() override;
    void Disabled() override;

private:
    Routine FallSoon(Text motive);
    Routine Heal();
    void WriteTag();

    const Kind* kind;
    uint32_t toldIn = 0;  // the life in which its kind was set
    Side side = Side::Wild;
    State state = State::Ground;
    Ref<Arena> arena;
    RoutineHandle healing, spray;
    bool falling = false;  // so that it dies only once a life
};
