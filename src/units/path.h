#pragma once

#include <string_view>
#include <vector>

#include "platform/stage/vec.h"

class Body;

/// Follows a way through the nest. Every point is taken with a little jitter, so that nobody walks in another's
/// footsteps, and on the right, so that those who come and those who go do not meet head on.
class Path {
public:
    enum Progress { Walking, NextPoint, Arrived };
    /// One step; the first one joins the way at its nearest point. Tells when a point is reached, and when it was the
    /// last one.
    Progress Step(Body& body, std::string_view way, float jitter);
    /// The next step joins a way anew.
    void Leave() { points = nullptr; }

private:
    void Join(std::string_view way, Vec2 from);
    void Aim(Vec2 from, float jitter);

    const std::vector<Vec2>* points = nullptr;
    size_t next = 0;
    Vec2 target;
};
