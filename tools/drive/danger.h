#pragma once

#include <deque>
#include <vector>

#include "platform/picture/camera.h"

/// The ground that the screen shows as dangerous: where blows will fall, and what harms an ant that touches it. It is
/// read from a coarse picture that shows nothing else. Like a real player, this class needs a moment to notice changes.
class Danger {
public:
    /// Call this in every frame.
    void Watch();
    /// The distance from a place to the nearest dangerous ground; very large if there is none on the screen.
    float Away(Vec2 place) const;
    /// The same, including the ground that was marked a moment ago: the blow falls there now.
    float AwayFromAll(Vec2 place) const;
    /// How far there is danger around a place, in every direction; 0 if one direction is free.
    float Around(Vec2 middle) const;
    /// The distance from a place to the farthest dangerous ground.
    float Farthest(Vec2 middle) const;
    /// Whether a bent arrow shows that the attack will turn.
    bool Turns() const { return !looks.empty() && looks.front().turns; }
    /// Whether the ground is marked for a blow that hasn't fallen yet.
    bool Warns() const { return !looks.empty() && looks.front().warns; }

private:
    struct Look {
        double at = -100;
        Area view;
        int width = 0, height = 0;
        std::vector<float> away;  // for each pixel, in rows from the bottom
        bool turns = false, warns = false;

        float Away(Vec2 place) const;
    };
    static Look Take(const Area& view);
    static void Paint(Look& look);

    std::deque<Look> looks;  // the first one is what the player has noticed
    Look marked;             // the last one in which a blow was marked
};
