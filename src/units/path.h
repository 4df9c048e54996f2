#pragma once

#include <string_view>
#include <vector>

#include "platform/stage/vec.h"

class Body;

/// Follows a way through the nest. The ant passes each point with a little jitter, so that ants don't walk in single
/// file, and keeps to the right, so that those coming and those going don't meet head on.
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
