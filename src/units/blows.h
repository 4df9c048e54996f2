#pragma once

#include <span>

#include "platform/stage/component.h"

class Body;
class Fighter;
struct Kind;

/// How an ant strikes another fighter: a row for each pair, in the table of their arena. The first fitting row counts.
struct Blow {
    enum Extra : uint8_t { None, EachBlow, EveryOther };
    enum Ends : uint8_t {
        WhenDead,  ///< blows go on until the victim is dead
        Kills,     ///< the first blow kills, however many hit points are left
        Duel,      ///< chance decides which of the two dies
    };
    /// A fixed number, or a function that finds it for a fighter: `{2}`, `{[](const Fighter& by) { ... }}`.
    template <class T>
    struct Amount {
        constexpr Amount(T fixed) : fixed(fixed) {}
        constexpr Amount(T (*of)(const Fighter& by)) : of(of) {}
        T operator()(const Fighter& by) const { return of ? of(by) : fixed; }

        T fixed{};
        T (*of)(const Fighter&) = nullptr;
    };

    std::span<const Kind*const> who, whom;  ///< empty: any kind
    Amount<float> seconds = 0.0f;           ///< before each blow
    Amount<int> hits = 0;
    Amount<int> damage = 1;  ///< of each hit
    Extra extra = None;      ///< one more hit, while a flower of the garden gives it
    Ends ends = WhenDead;
    Amount<float> defends = 50.0f;  ///< in a duel, the victim survives with a chance of (this + 1) in 101
    double longest = 0;             ///< seconds after which an ant stops striking back; 0: never
    bool real = false;              ///< `seconds` are real time, which is the same for all players in a room

    static const Blow* Find(std::span<const Blow> table, const Fighter& who, const Fighter& whom);
};

/// An ant's bouts, one at a time. An ant that touches an enemy begins one: it waits, checks that the enemy is still the
/// same living fighter on the same side of the nest's door, strikes, and waits again. Being pushed apart does not end
/// the bout.
///
/// It sits beside a Fighter and its Mind. A bout calls `FightBack` on the enemy's Mind, and `BoutOver` on its own. An
/// ant that dies of a blow strikes no more.
class Blows : public Component {
public:
    void Created() override;
    void Disabled() override { Stop(); }

    /// Call it in every physics step in which they touch. False during another bout, and if the arena has no row for
    /// the two.
    bool Begin(Fighter& enemy);
    /// The same for an ant that was attacked, in answer to `FightBack`. It lasts no longer than the row's `longest`.
    bool StrikeBack(Fighter& attacker);
    /// Clears the bout, whatever has ended it. No Mind is told, and without a bout it does nothing.
    void Stop();

    /// One step of an ant that has begun a bout. It stays as near to its enemy as when they touched, and makes room for
    /// its comrades, so that many can attack the same enemy. But it stays on the side from which it came, so that it
    /// isn't cut off on the other one.
    void StayClose();

    bool Fighting() const { return bout.Running(); }
    /// Null without a bout, or when the enemy has left the scene.
    Fighter* Enemy() const;

private:
    bool Begin(Fighter& enemy, const Blow* row);
    Routine Bout(const Blow& row);
    Routine Tire(double seconds);
    float Crowded(Vec2 sideways) const;
    /// The other one can be struck: it is alive, on the ground, and on the same side of the nest's door.
    bool InReach(const Fighter& other) const;
    bool Lasts() const;
    void Strike(const Blow& row, Fighter& victim);
    void End();

    Ref<Fighter> fighter, enemy;
    Ref<Body> body;
    RoutineHandle bout, patience;
    bool stronger = false;  // for Blow::EveryOther: the next blow has the extra hit
    Vec2 met;               // from the enemy's middle to the ant, when they touched
    float aside = 0;        // map units a second, around the enemy
    double looksAgain = 0;  // game time at which it checks again whether it has room
};
