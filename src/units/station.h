#pragma once

#include "units/wander.h"

class Body;

/// What somebody does while he sees nobody.
class Station {
public:
    virtual ~Station() = default;
    /// Once a frame.
    virtual void Step(Body& body) = 0;
    /// After something else has led him away.
    virtual void Resume() {}
    /// The same after it could not move: it may stand there for another moment.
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
