#pragma once

#include <set>

#include "units/walls.h"

/// How near an ant can get to `goal` from `start`. The search ends once it is within `enough`.
inline float ComesAsNearAs(Vec2 start, Vec2 goal, float enough = 0.5f) {
    constexpr float step = 0.5f, reach = 0.45f;  // of an ant
    using Cell = std::pair<int, int>;
    const float farthest = Distance(start, goal) + 30;
    float nearest = Distance(start, goal);
    std::set<Cell> seen{{0, 0}};
    std::set<std::pair<float, Cell>> next{{nearest, {0, 0}}};  // the most promising one first
    while (!next.empty() && nearest > enough) {
        const auto [x, y] = next.extract(next.begin()).value().second;
        for (const Cell& cell : {Cell{x + 1, y}, {x - 1, y}, {x, y + 1}, {x, y - 1}}) {
            const Vec2 there = start + Vec2{static_cast<float>(cell.first), static_cast<float>(cell.second)} * step;
            if (Distance(start, there) > farthest || BesideWalls(there, reach) != there || !seen.insert(cell).second)
                continue;
            next.emplace(Distance(there, goal), cell);
            nearest = std::min(nearest, Distance(there, goal));
        }
    }
    return nearest;
}
