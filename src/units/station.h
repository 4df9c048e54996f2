#pragma once

#include "units/wander.h"

class Body;

/// What a unit does while it sees no enemy.
class Station {
public:
    virtual ~Station() = default;
    /// Once a frame.
    virtual void Step(Body& body) = 0;
    /// Called when it comes back to this from something else.
    virtual void Resume() {}
    /// The same after it was paralysed: it may stand there for another moment.
    virtual void Recover() { Resume(); }
};

/// Walks about around its home.
class Roam : public Station {
public:
    explicit Roam(Wander wander) : wander(wander) {}
    void Step(Body& body) override { wander.Step(body); }
    void Resume() override { wander.Restart(); }
    void Recover() override { wander.Pause(); }

private:
    Wander wander;
};
