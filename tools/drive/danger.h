#pragma once

#include <deque>
#include <vector>

#include "platform/picture/camera.h"

/// The ground that the screen shows as dangerous: marks of blows that will fall, and whatever harms those who touch it.
/// It is read off a coarse picture of nothing else, and a player needs a moment to take it in.
class Danger {
public:
    /// Once a frame.
    void Watch();
    /// From there to the nearest place that is threatened; far when there is none on the screen.
    float Away(Vec2 place) const;
    /// The same, with what was marked a moment ago: there it falls now.
    float AwayFromAll(Vec2 place) const;
    /// How far it reaches from there to all sides; 0 when one of them is free.
    float Around(Vec2 middle) const;
    /// How far away from there something is threatened.
    float Farthest(Vec2 middle) const;
    /// A bent arrow tells that what comes will turn.
    bool Turns() const { return !looks.empty() && looks.front().turns; }
    /// A blow is still to fall.
    bool Warns() const { return !looks.empty() && looks.front().warns; }

private:
    struct Look {
        double at = -100;
        Area view;
        int width = 0, height = 0;
        std::vector<float> away;  // of each pixel, in rows from below
        bool turns = false, warns = false;

        float Away(Vec2 place) const;
    };
    static Look Take(const Area& view);
    static void Paint(Look& look);

    std::deque<Look> looks;  // the first one is what he has taken in
    Look marked;             // the last one that warned
};
