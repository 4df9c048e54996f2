#pragma once

#include "platform/stage/component.h"

class Image;

/// What guards the great frog from heavy balls. Ants wear it down with spit, and it grows again within 50 seconds. The
/// leader's is the one that counts; all others follow it.
class FrogShield : public Component {
public:
    void Created() override;
    void Enabled() override;

    /// This player's ant has spat at it. The next time counts 3 seconds later.
    void GettingShot(int damage);
    /// Reported by anybody; for the leader's.
    void GetShield(int damage);
    /// Told by the leader; for all others'.
    void GetShieldNoLead(int left);

    /// 0 to 1.
    float Share() const;
    /// What is left of a blow at the frog behind it: 1 at a full shield, all of it without one.
    int Weaken(int damage) const;
    /// Somebody has hurt it.
    bool IsHurt() const { return hurt; }

    /// All that a player has dealt to it, in his row of the list.
    static void ShowDealt(const Object& row, int total);

private:
    void Set(int left);
    Routine Regen();

    Ref<Image> bar;
    RoutineHandle regen;
    int own = 0;       // all that this player has dealt
    double dries = 0;  // on the real clock
    bool hurt = false;
};
