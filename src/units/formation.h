#pragma once

#include "platform/stage/ref.h"
#include "units/station.h"

class Object;

/// For a squad that mills around an ant: all its members walk the same round of places beside the ant, one behind the
/// other.
class Formation : public Station {
public:
    Ref<Object> leader;  ///< without one it stands still

    /// Joins the squad of `ant`, with so many comrades ahead.
    void Join(Object& ant, int ahead);
    void Step(Body& body) override;
    void Resume() override { walking = false; }

private:
    void Choose();

    int number = 0, place = 0;  // in the squad, and in the round
    Vec2 target;
    bool walking = false;
};
