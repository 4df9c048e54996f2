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
/// the Fighter, who tells it what happened to both.
class Mind {
public:
    virtual ~Mind() = default;
    /// It dies, or will in a moment: whatever it does ends here. Whoever may not fall goes on with it.
    virtual void Stop() = 0;
    /// It dies, once a life. The motive is what the player reads.
    virtual void Fall(Text motive) = 0;
    /// It has lost hit points; `by` is null when nobody in particular struck.
    virtual void Struck(Fighter* /*by*/) {}
    /// Another ant has begun a bout with it: see Blows.
    virtual void FightBack(Fighter& /*attacker*/) {}
    /// Its own bout has ended by itself: the enemy is dead, in the air, in hiding, on the other side of a door or, when
    /// this is null, gone; or time is up.
    virtual void BoutOver(Fighter* /*enemy*/) {}

    /// A spray has reached it that cannot kill it.
    virtual void Withstand() {}

    // In raids, where creatures of two players meet.
    /// A healer's cloud has reached it.
    virtual void Regen() {}
    /// A flytrap has bitten it, and holds it there.
    virtual void Eaten(Object& /*grip*/) {}
    /// It cannot move for so many real seconds.
    virtual void Paralyze(float /*seconds*/) {}
};

/// Whoever can be hit: an ant, a creature, a boss, a plant. Knows what he is and how he stands, and writes the tag that
/// says so; loses hit points and dies by the rules of his arena.
///
/// In a new life he is what his template's tag says, unless he was told otherwise before he is switched on.
class Fighter : public Component {
public:
    /// Nobody goes for an invincible one, and nothing kills him; he fights on.
    enum class State : uint8_t { Ground, Flying, Hidden, Down, Captured, Invincible };

    int hitpoints = 1, currenthitpoints = 1;  ///< when unhurt, and now
    /// Falls only to the blow after the one that took the last hit point.
    bool tough = false;
    /// Seconds until he regains a hit point, from the first blow on until he is unhurt; 0: he doesn't.
    float heals = 0;
    /// How many he has when unhurt, for whom that may change meanwhile.
    int (*unhurt)() = nullptr;
    /// Can be read right after a blow. Set already while a spray works, and while the arena is asked.
    bool dead = false;

    Fighter();

    /// Whoever an object is, or a part of: a hit box, a strike area. Null for things.
    static Fighter* Of(const Object& object);
    /// Whoever is hit by touching this; null for what only senses others around a unit.
    static Fighter* Of(const Collider& collider);
    /// All in the scene, by who came first.
    static std::span<Fighter* const> All();

    // --- What he is ---
    const Kind& What() const { return *kind; }
    Side Whose() const { return side; }
    State How() const { return state; }
    /// Null where nobody fights.
    Arena* Where() const;

    /// A soldier is called to the army, a template becomes a species.
    void Become(const Kind& now) { Become(now, now.side); }
    void Become(const Kind& kind, Side side);
    void Enter(State state);
    void Enter(Arena& arena);
    /// What all of this makes of a tag: "Spider", in a raid "EnemySpider", in the air "PlayerFDragon", "DeadSpider".
    static std::string TagOf(const Kind& kind, Side side, State state);

    // --- What happens to him ---
    /// Costs what the arena says.
    void HitBy(const Weapon& weapon);
    void GettingHit(int amount = 1, Fighter* by = nullptr);
    /// His wait for the next hit point begins anew, if he is hurt.
    void RestartHealing();
    /// As good as dead, he falls 1.2 seconds later.
    void Sprayed(Text motive);
    /// Falls as soon as the arena agrees. Again is harmless.
    Handler Die(Text motive = {});
    /// Lives again without having left the scene, as the player's ant does. A spray that was still working is over.
    void Rise();

    // What each of these does to him, his mind knows. The dead feel nothing.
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
    uint32_t toldIn = 0;  // the life in which he learnt what he is
    Side side = Side::Wild;
    State state = State::Ground;
    Ref<Arena> arena;
    RoutineHandle healing, spray;
    bool falling = false;  // one death a life, whoever causes it
};
