#pragma once

#include <cstdint>

#include "platform/stage/component.h"

/// A boss's hit points, the same on all screens: what it began with, less all that everybody has reported. What this
/// player deals is counted here, and goes out as one running total: hit points fall only when the reports come back.
///
/// Its object is called "boss" or "secondboss", and holds a bar "HpCanvas/HPBar" and a figure "picture".
class BossHealth : public Component {
public:
    /// The room's first or second boss, 1 or 2, also before it appears; null when it has none or it has gone.
    static BossHealth* Of(int boss);

    /// Begins a fight.
    void Fill(int hitpoints);
    /// This player has dealt a blow. Not each of them is reported: many soldiers bite.
    void Strike(int damage);
    /// This player's ant has spat at it. That is reported at once, and the next one counts 3 seconds later.
    void GettingShot(int damage);
    /// Somebody's spit has landed: its bar jumps.
    void Splashed() const;
    /// A heavy one of this player's, which each time is worth a report.
    void GettingHit(int damage);
    /// What all have dealt. Hit points never rise; below 1 it dies.
    void GetHP(int64_t dealt);

    /// It lives on without a hit point; then the first blow after that fells it, whoever deals it.
    bool immortal = false;

    int Left() const { return left; }
    int Full() const { return full; }
    /// All that this player has dealt.
    int Own() const { return own; }
    /// By anybody, as far as this player knows.
    bool IsHurt() const { return own > 0 || left < full; }
    bool Dead() const { return dead; }

private:
    bool IsSecond() const;
    void Count(int damage);
    void Report() const;
    void Die();

    int full = 0, left = 0, own = 0;
    bool dead = false;
    double dries = 0;  // on the real clock
};
