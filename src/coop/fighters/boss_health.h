#pragma once

#include <cstdint>

#include "platform/stage/component.h"

/// A boss's hit points, the same on all screens: what it began with, minus the damage that all players have reported.
/// The damage dealt by this player is counted here and reported as one running total. Hit points only fall when the
/// reports come back from the server.
///
/// Its object is called "boss" or "secondboss", and has the bar "HpCanvas/HPBar" and the animated "picture".
class BossHealth : public Component {
public:
    /// The room's first or second boss, 1 or 2, also before it appears; null if the room has no such boss.
    static BossHealth* Of(int boss);
    /// The one whose death wins the fight.
    static BossHealth& Last();

    /// Begins a fight.
    void Fill(int hitpoints);
    /// One of this player's soldiers has bitten it. Not every bite is reported, as there are many.
    void Strike(int damage);
    /// This player's ant has spat at it. Reported at once; further hits within 3 seconds don't count.
    void GettingShot(int damage);
    /// Any player's spit has landed: the bar jumps.
    void Splashed() const;
    /// A heavy hit by this player. Each one is reported at once.
    void GettingHit(int damage);
    /// The damage that all players have dealt so far. Hit points never rise; below 1 it dies.
    void GetHP(int64_t dealt);

    /// While set, it survives with 0 hit points. Once cleared, the next blow of any player kills it.
    bool immortal = false;

    int Left() const { return left; }
    int Full() const { return full; }
    /// The damage that this player has dealt.
    int Own() const { return own; }
    /// Whether any player has hurt it, as far as this game knows.
    bool IsHurt() const { return own > 0 || left < full; }
    /// It has lost half of its hit points, and nothing but the other half keeps it alive.
    bool HalfBeaten() const { return full > 0 && left * 2 <= full && !immortal; }
    bool Dead() const { return dead; }
    bool IsSecond() const;

private:
    void Count(int damage);
    void Report() const;
    void Die();

    int full = 0, left = 0, own = 0;
    bool dead = false;
    double dries = 0;  // real time from which the next spit counts
};
