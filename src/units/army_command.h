#pragma once

#include <functional>

#include "platform/stage/single.h"
#include "units/kind.h"

class Fighter;

/// The player's command over soldiers: it calls them, finds an enemy near the ant, sends them at him, calls them back
/// and dismisses them. It sits beside the player's own ant, wherever there is an army. How soldiers carry out what they
/// are told is their own affair.
class ArmyCommand : public Single<ArmyCommand> {
public:
    /// What differs from place to place. Numbers as on the home map.
    struct Rules {
        float sees = 21, drops = 40;  ///< squared distances: an enemy nearer than this one, until farther than that one
        double every = 1;             ///< game seconds from look to look; 0: in every frame
        /// Of those in reach it takes the nearest, and of several the first one of their order; else the last one.
        bool nearest = false;
        /// Somebody's place in the order of those whom it may attack; -1 for whom it may not.
        std::function<int(const Fighter&)> order;

        const Kind* army = &Kind::SoldierArmy;  ///< what those become who join
        std::function<int()> largest;           ///< soldiers in an army; none: all that there are
        /// No: it has told the player why.
        std::function<bool()> mayCall;
        /// Somebody joins, and comes to where the ant is.
        std::function<void(Object& soldier)> join;
        std::function<void(Object& soldier, Fighter& target)> attack;
        std::function<void(Object& soldier)> follow;  ///< from an attack
        std::function<void(Object& soldier)> release;
        /// Something that the buttons and marks show is different now.
        std::function<void()> changed;
    };
    Rules rules;

    void Created() override;
    void LateFrame() override;

    // --- What others ask ---
    bool armymode = false;       ///< there is an army
    bool armyattacking = false;  ///< it was sent at somebody
    int currentarmy = 0;         ///< soldiers in it
    /// Whom it would attack; null when nobody is near.
    Fighter* Target() const;
    /// Whom it was sent at, however far the ant walks away meanwhile; without such an order, its target.
    Fighter* Aim() const;

    // --- Its buttons ---
    /// Forms an army, or fills it up: the nearest come first. False when nobody may be called.
    bool Call10Soldiers();
    void AttackBt();
    /// Also when the target is dead, in the air or in hiding.
    void CancelAttack();
    /// Also when the ant dies, or goes where no army may.
    void ReleaseArmy();

    void ArmySoldierDie();

private:
    Routine LookForTargets();
    void GetClosers(int amount);
    void Count();
    void FindTarget();
    void CheckIfCancelAttack();
    void ForgetTarget();
    void Changed();

    Ref<Object> armyindicator, targetindicator;
    Ref<Fighter> closest;
    bool targetdetected = false;
    Ref<Fighter> sentAt;
    RoutineHandle search;
};
