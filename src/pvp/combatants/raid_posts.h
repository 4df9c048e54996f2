#pragma once

#include <optional>
#include <vector>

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
    /// From the ant.
    Vec2 Choose(Vec2 ant, bool inNest) const;
    /// By the others, also from the ant.
    std::vector<Vec2> Taken(Vec2 ant) const;

    RaidCreature& unit;
    enum { Choosing, Walking, Standing } way = Choosing;
    Vec2 target;
    float stood = 0;  // seconds
    float leash = 0;  // it stands until the ant is farther away than this
};

/// A defender in the nest walks up and down; one at the queen walks about around her. When she is struck, all are hers.
/// A butterfly outside hovers over whoever is hurt.
class KeepsPost : public Station {
public:
    explicit KeepsPost(RaidCreature& unit) : unit(unit) {}
    void Step(Body& body) override;
    void Resume() override;

private:
    RaidCreature& unit;
    void Choose(Vec2 here);

    bool walking = false, goingup = false;
    std::optional<Vec2> home;  // of a butterfly outside
    Vec2 target;
    int post = 0;     // where it walks
    float rest = 0;   // seconds
    float haste = 1;  // drawn anew at each turn of its patrol
};
