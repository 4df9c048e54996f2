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
        float spins = 3;  ///< seconds that it spins before the player reads what killed it
        /// The ant dies, or a spray will kill it in a moment: whatever it was doing ends.
        std::function<void()> stops;
        /// True if no rival can hold the ant at the moment.
        std::function<bool()> slips;
        /// With true: a rival holds the ant in a fight; called again for each rival that joins in. With false: the ant
        /// can go on.
        std::function<void(bool held)> fights;
        /// The ant has died: the player pays for it.
        std::function<void(Text motive)> costs;
        /// Called when it has spun: shows what killed it. If it answers false, there is nothing to read, and the ant
        /// comes back to life at once.
        std::function<bool(Text motive)> tells;
        std::function<void()> reborn;
        /// The ant stands in a spray that can't kill it.
        std::function<void()> withstands;
    };
    Rules rules;

    void Created() override;

    /// Call it when the player has read what killed the ant: the ant comes back to life. Does nothing unless it has
    /// died.
    void Reborn();
    /// The ant gets away from the rival that holds it.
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
