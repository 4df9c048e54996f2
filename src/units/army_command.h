#pragma once

#include <functional>

#include "platform/stage/single.h"
#include "units/kind.h"

class Fighter;

/// The player's command over soldiers: it calls them, finds an enemy near the ant, sends them at it, calls them back
/// and dismisses them. It sits on the player's own ant, wherever there is an army. The soldiers themselves decide how
/// they carry out an order.
class ArmyCommand : public Single<ArmyCommand> {
public:
    /// What differs from place to place. The default numbers are those of the home map.
    struct Rules {
        float sees = 21, drops = 40;  ///< squared distances at which it finds an enemy, and loses it again
        double every = 1;             ///< game seconds between two looks; 0: it looks in every frame
        /// If true, it takes the nearest enemy in reach, and of several equally near ones the one with the lowest
        /// `order`. If false, it takes the one with the highest `order`.
        bool nearest = false;
        /// A fighter's rank among those that the army may attack; -1 if it may not attack this one.
        std::function<int(const Fighter&)> order;

        const Kind* army = &Kind::SoldierArmy;  ///< what soldiers become when they join
        std::function<int()> largest;           ///< most soldiers in an army; empty: no limit
        /// If the answer is no, it has already told the player why.
        std::function<bool()> mayCall;
        /// A soldier joins, and comes to the ant.
        std::function<void(Object& soldier)> join;
        std::function<void(Object& soldier, Fighter& target)> attack;
        std::function<void(Object& soldier)> follow;  ///< back from an attack
        std::function<void(Object& soldier)> release;
        /// Something that the buttons and marks show has changed.
        std::function<void()> changed;
    };
    Rules rules;

    void Created() override;
    void LateFrame() override;

    // --- What others ask ---
    bool armymode = false;       ///< there is an army
    bool armyattacking = false;  ///< it was sent at an enemy
    int currentarmy = 0;         ///< soldiers in it
    /// The enemy that it would attack; null if none is near.
    Fighter* Target() const;
    /// The enemy that it was sent at, however far away the ant has walked since; without such an order, the same as
    /// Target.
    Fighter* Aim() const;

    // --- Its buttons ---
    /// Forms an army, or fills it up: the nearest soldiers come first. False if nobody may be called.
    bool CallSoldiers();
    void AttackBt();
    /// Also called when the target is dead, in the air or hidden.
    void CancelAttack();
    /// Also called when the ant dies, or goes where no army may follow.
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
