#pragma once

#include "platform/stage/vec.h"

class Body;

/// Idle steps around a centre: a point within the half-widths, a pause, the next point.
struct Wander {
    Vec2 centre;
    Vec2 halfWidths{5, 2};
    float share = 0.5f;      ///< of the body's speed
    float pause = 0;         ///< seconds at each point, drawn anew between this
    float longestPause = 0;  ///< and this
    bool indoors = false;    ///< keeps off the walls of tunnels and rooms,
    float shoulders = 0;     ///< by so much, for those who are larger than an ant
    bool winds = false;      ///< never turns back sharply, as a long body could not follow

    void Step(Body& body);
    /// Forgets the point it was walking to.
    void Restart() {
        walking = false;
        rest = 0;
    }
    /// Pauses, as at the end of a way.
    void Pause();
    /// Call it when the body has run into something: it goes straight to the centre.
    void GoToCentre() {
        target = centre;
        walking = true;
        rest = 0;
    }
    bool Resting() const { return rest > 0; }

private:
    bool Choose(const Body& body);

    Vec2 target;
    bool walking = false;
    float rest = 0;
};
