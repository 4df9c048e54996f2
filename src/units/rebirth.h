#pragma once

#include <functional>

#include "platform/stage/component.h"
#include "texts/text.h"
#include "units/fighter.h"

class Blows;
class Body;
class Steering;

/// How the player's own ant dies, strikes back and comes back to life, wherever it is.
class Rebirth : public Component, public Mind {
public:
    /// What differs from place to place.
    struct Rules {
        float spins = 3;  ///< seconds until the player reads who did it
        /// It is about to die, or waits for it: whatever it was doing ends.
        std::function<void()> stops;
        /// No rival can hold it at the moment.
        std::function<bool()> slips;
        /// A rival holds it, who may not be the first one; or, with false, it can go on.
        std::function<void(bool held)> fights;
        /// It is dead: what that costs.
        std::function<void(Text motive)> costs;
        /// Once it has spun. False when there is nothing to read: then it comes back by itself.
        std::function<bool(Text motive)> tells;
        std::function<void()> reborn;
        /// It stands in a spray that cannot kill it.
        std::function<void()> withstands;
    };
    Rules rules;

    void Created() override;

    /// The player has read it. Only a counted death brings somebody back.
    void Reborn();
    /// It gets away from whoever holds it.
    void LeaveFight();

    void Stop() override;
    void Fall(Text motive) override;
    /// A rival has begun a fight: the ant stands and strikes back.
    void FightBack(Fighter& attacker) override;
    void BoutOver(Fighter*) override { LeaveFight(); }
    void Withstand() override {
        if (rules.withstands) rules.withstands();
    }

private:
    Routine LieDead(Text motive);

    Ref<Body> body;
    Ref<Blows> blows;
    Ref<Steering> steering;
    RoutineHandle lying;
    bool counted = false;  // it has died, and has not come back yet
};
