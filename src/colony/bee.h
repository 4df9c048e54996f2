#pragma once

#include "platform/stage/component.h"
#include "units/fighter.h"
#include "units/sight.h"
#include "units/wander.h"

class Body;

/// A bee of the hive in the tree. It flies around the hive and stings soldiers and the player's ant, unless that is
/// disguised as a bee. Nothing hurts it. The queen's four guards come out only when she calls them.
class Bee : public Component, public Mind {
public:
    void Created() override;
    void Enabled() override;
    void Frame() override;
    void OverlapStay(const Touch& touch) override;
    void OverlapEnd(const Touch& touch) override;

    /// Makes it a guard that hunts the player's ant, disguised or not. Afterwards it flies home and vanishes.
    void RushPlayer();

    void Stop() override {}
    void Fall(Text) override {}

private:
    /// Null if there is nothing that it would still chase.
    Fighter* Prey() const;
    bool Chases(const Fighter& other) const;
    void GiveUp();
    void Roam();
    Routine Sting(Ref<Fighter> victim);

    Ref<Body> body;
    Ref<Fighter> fighter;
    Sight sight;
    Wander wander;
    RoutineHandle sting;
    bool rusher = false;
    Ref<Fighter> called;   // the prey of a guard
    Vec2 origpos, post;    // where it appeared, and where a guard flies home to
    Ref<Fighter> touched;  // the ant that it has reached, and hovers beside
};
