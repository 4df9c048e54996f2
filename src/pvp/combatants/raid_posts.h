#pragma once

#include <optional>
#include <vector>

#include "platform/stage/vec.h"
#include "units/station.h"

class RaidCreature;

/// Keeps a raider's creature beside the player's ant, and sends it through the nest's door after the ant.
class BesidePlayer : public Station {
public:
    explicit BesidePlayer(RaidCreature& unit) : unit(unit) {}
    void Step(Body& body) override;
    void Resume() override { way = Choosing; }

private:
    /// A new place beside the ant, relative to the ant.
    Vec2 Choose(Vec2 ant, bool inNest) const;
    /// The places that are already taken, relative to the ant, too.
    std::vector<Vec2> Taken(Vec2 ant) const;

    RaidCreature& unit;
    enum { Choosing, Walking, Standing } way = Choosing;
    Vec2 target;
    float stood = 0;  // seconds
    float leash = 0;  // it stands until the ant is farther away than this
};

/// Keeps a defending creature at its post. In the nest it walks up and down, and at the queen it walks around her. When
/// she is attacked, all creatures in the nest come to her. A butterfly outside hovers over wounded creatures.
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
    int post = 0;     // for which `target` was chosen
    float rest = 0;   // seconds
    float haste = 1;  // a factor of its speed, random for each leg of its patrol
};
