#pragma once

#include <span>

#include "platform/stage/component.h"

class Body;
class Fighter;
struct Kind;

/// How one ant strikes another: a row for each pair, in the table of their arena. The first row that fits counts.
struct Blow {
    enum Extra : uint8_t { None, EachBlow, EveryOther };
    enum Ends : uint8_t {
        WhenDead,  ///< blow follows blow
        Kills,     ///< the first one is deadly, whatever is left of the victim
        Duel,      ///< chance decides which of the two dies
    };
    /// A number, or what somebody's number is at the moment: `{2}`, `{[](const Fighter& by) { ... }}`.
    template <class T>
    struct Amount {
        constexpr Amount(T fixed) : fixed(fixed) {}
        constexpr Amount(T (*of)(const Fighter& by)) : of(of) {}
        T operator()(const Fighter& by) const { return of ? of(by) : fixed; }

        T fixed{};
        T (*of)(const Fighter&) = nullptr;
    };

    std::span<const Kind*const> who, whom;  ///< none: anybody
    Amount<float> seconds = 0.0f;           ///< before each blow
    Amount<int> hits = 0;
    Amount<int> damage = 1;  ///< of each hit
    Extra extra = None;      ///< one more hit, while a flower of the garden gives it
    Ends ends = WhenDead;
    Amount<float> defends = 50.0f;  ///< in a duel, the victim lives in so many and one of 101
    double longest = 0;             ///< seconds for which somebody strikes back; 0: until it is over
    bool real = false;  ///< `seconds` are those of the clock on the wall, the same for all who play together

    static const Blow* Find(std::span<const Blow> table, const Fighter& who, const Fighter& whom);
};

/// An ant's bouts, one at a time. Whoever touches his enemy begins one: he waits, looks whether that is still the same
/// living ant on the same side of the nest's door, strikes, and waits again. Being pushed apart does not end it.
///
/// It sits beside a Fighter and his Mind, who hears how it went: `FightBack` at the other one's side, `BoutOver` at his
/// own. Whoever dies of a blow strikes no more.
class Blows : public Component {
public:
    void Created() override;
    void Disabled() override { Stop(); }

    /// Call it in every step in which they touch. False while another bout is on, and for whom the arena has no row.
    bool Begin(Fighter& enemy);
    /// The same for who was attacked, in answer to `FightBack`: for as long as the row says.
    bool StrikeBack(Fighter& attacker);
    /// The one place where a bout is cleared. Nobody hears of it, and calling it without one is harmless.
    void Stop();

    /// One step of whoever has begun a bout: he stays at his enemy, as near as when they touched, and makes room for
    /// his comrades, so that many get at one; but on the side from which he came, lest he is cut off there.
    void StayClose();

    bool Fighting() const { return bout.Running(); }
    /// Null without a bout, or when he is gone.
    Fighter* Enemy() const;

private:
    bool Begin(Fighter& enemy, const Blow* row);
    Routine Bout(const Blow& row);
    Routine Tire(double seconds);
    float Crowded(Vec2 sideways) const;
    /// He is where he can be struck.
    bool InReach(const Fighter& other) const;
    bool Lasts() const;
    void Strike(const Blow& row, Fighter& victim);
    void End();

    Ref<Fighter> fighter, enemy;
    Ref<Body> body;
    RoutineHandle bout, patience;
    bool stronger = false;  // the next blow has the extra hit, of those that have it every other time
    Vec2 met;               // from the enemy's middle to his, when they touched
    float aside = 0;        // map units a second, around the enemy
    double looksAgain = 0;  // whether he has room
};
