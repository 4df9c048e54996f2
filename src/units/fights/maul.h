#pragma once

#include "units/fight.h"

struct Weapon;

/// How creatures fight in raids, where their prey fights back. Ants fall at the first touch; stronger prey is struck
/// again and again, until it falls or gets away.
///
/// A flyer strikes prey that cannot fly only once, but hard. After such a blow, or a kill, it has landed and rests on
/// the spot: only then can those on foot reach it. The raid lets it take off again.
class Maul : public Fight {
public:
    using Fight::Fight;
    Routine Attack() override;
    void Frame() override;

protected:
    /// Near enough for a blow. A blow that is due while they are apart waits.
    bool Touches() const;

private:
    Routine Bout(int damage);
    void Strike(int damage);
    Weapon Bite(int damage) const;

    uint32_t victims = 0;  // ants killed so far; each new one begins the rest anew
};
