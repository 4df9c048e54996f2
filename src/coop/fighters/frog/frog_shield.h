#pragma once

#include "platform/stage/component.h"

class Image;

/// Protects the great frog from cannon balls. Ants wear it down with spit, and it grows back within 50 seconds. What
/// counts is the shield in the leader's game; all other games follow it.
class FrogShield : public Component {
public:
    void Created() override;
    void Enabled() override;

    /// This player's ant has spat at it. Further hits within 3 seconds don't count.
    void GettingShot(int damage);
    /// In the leader's game: a player has reported this damage.
    void GetShield(int damage);
    /// In all other games: the leader has reported how much of it is left.
    void GetShieldNoLead(int left);

    /// How much of it is left, 0 to 1.
    float Share() const;
    /// The damage that reaches the frog behind it: 1 with a full shield, all of it without one.
    int Weaken(int damage) const;
    /// Somebody has hurt it.
    bool IsHurt() const { return hurt; }

    /// Shows all damage that a player has dealt to it, in that player's row of the list.
    static void ShowDealt(const Object& row, int total);

private:
    void Set(int left);
    Routine Regen();

    Ref<Image> bar;
    RoutineHandle regen;
    int own = 0;       // all damage that this player has dealt
    double dries = 0;  // real time from which the next spit counts
    bool hurt = false;
};
