#pragma once

#include "units/fight.h"

struct Weapon;

/// How creatures fight where others bite back. Ants fall at the first touch; whoever can bear more is struck again and
/// again, until he falls or gets away.
///
/// From the air somebody who cannot fly is struck once, and hard. Whoever has killed or struck from up there has landed,
/// and rests there: only then can those on foot reach it. Its place lets it take off again.
class Maul : public Fight {
public:
    using Fight::Fight;
    Routine Attack() override;
    void Frame() override;
    void Stop() override;

protected:
    /// Near enough for a blow. One that falls due while they are apart waits.
    bool Touches() const;

private:
    Routine Bout(int damage);
    void Strike(int damage);
    Weapon Bite(int damage) const;

    uint32_t victims = 0;  // ants: each one has its own rest
};
