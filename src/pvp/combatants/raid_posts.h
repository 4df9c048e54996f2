#pragma once

#include <optional>

#include "platform/stage/vec.h"
#include "units/station.h"

class RaidCreature;

/// A raider's creature keeps to the ant's side, and goes through the nest's door after it.
class BesidePlayer : public Station {
public:
    explicit BesidePlayer(RaidCreature& unit) : unit(unit) {}
    void Step(Body& body) override;
    void Resume() override { way = Choosing; }

private:
    Vec2 Choose(const Body& body, Vec2 ant) const;

    RaidCreature& unit;
    enum { Choosing, Walking, Standing } way = Choosing;
    Vec2 target, offset;  // the latter from the ant
    float stood = 0;      // seconds
    float leash = 0;      // it stands until the ant is farther away than this
};

/// A defender in the nest walks up and down; one at the queen walks about around her. When she is struck, all are hers.
/// A butterfly outside hovers over whoever is hurt.
class KeepsPost : public Station {
public:
    explicit KeepsPost(RaidCreature& unit) : unit(unit) {}
    void Step(Body& body) override;
    void Resume() override { walking = false; }

private:
    RaidCreature& unit;
    void Choose(Vec2 here);

    bool walking = false, goingup = false;
    std::optional<Vec2> home;  // of a butterfly outside
    Vec2 target;
    float rest = 0;
};
