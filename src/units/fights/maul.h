#pragma once

#include "units/fight.h"

struct Weapon;

/// How creatures fight where others bite back. Ants fall at the first touch; whoever can bear more is struck again and
/// again, until he falls or gets away.
///
/// From the air somebody on the ground is struck once, and hard: then it has landed, and rests there. Its place
/// lets it take off again.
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
    void Strike(int damage);
    Weapon Bite(int damage) const;

    bool resting = false;
    uint32_t victims = 0;  // ants: each one has its own rest
};
