#pragma once

#include "platform/stage/component.h"
#include "units/fighter.h"
#include "units/sight.h"
#include "units/wander.h"

class Body;

/// A bee of the hive in the tree. It flies about around it and stings soldiers and the player's ant, who may be taken
/// for a bee in disguise. Nothing hurts it. The queen's four guards come out only when she calls them.
class Bee : public Component, public Mind {
public:
    void Created() override;
    void Enabled() override;
    void Frame() override;
    void OverlapStay(const Touch& touch) override;
    void OverlapEnd(const Touch& touch) override;

    /// From now on it is a guard after the player's ant, whatever that wears. Afterwards it flies home.
    void RushPlayer();

    void Stop() override {}
    void Fall(Text) override {}

private:
    /// Null when there is nobody whom it would still chase.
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
    Ref<Fighter> called;   // whom a guard is after
    Vec2 origpos, post;    // where a guard was when it was called, and where it flies home to
    Ref<Fighter> touched;  // it hovers there
};
