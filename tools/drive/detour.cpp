/*
 * Finds a way around discs by means of candidate corners on a ring about each of them. If the
 * straight way is blocked, FirstTurn joins corners by legs that Free accepts, measures their ways
 * back from the goal, and returns only the first point to head for, so it has to be asked again on
 * the move.
 */
#include "tools/drive/detour.h"

#include <limits>
#include <vector>

#include "units/walls.h"

namespace {

/// Whether the way leads into this ground. An ant that is already in there may leave.
bool Crosses(Vec2 from, Vec2 to, const Disc& ground) {
    const Vec2 way = to - from;
    const float share = std::clamp(Dot(ground.middle - from, way) / std::max(way.Squared(), 0.01f), 0.0f, 1.0f);
    const float near = Distance(from + way * share, ground.middle);
    const float end = std::min(Distance(from, ground.middle), Distance(to, ground.middle));
    // A way crosses only if it comes nearer to the middle than both of its ends. With a reach of
    // 3, walking straight out from a distance of 2 compares 2 with 1.99, so it is free.
    return near < std::min(ground.reach, end - 0.01f);
}

bool Free(Vec2 from, Vec2 to, std::span<const Disc> around) {
    return std::ranges::none_of(around, [=](const Disc& each) { return Crosses(from, to, each); });
}

struct Corner {
    Vec2 place;
    float way = std::numeric_limits<float>::max();  // from there to the end
    bool known = false;
    const Corner* next = nullptr;
};

std::vector<Corner> CornersOf(std::span<const Disc> around, Vec2 from) {
    // The ring is wide enough for legs between neighbouring corners to miss the disc: for a reach
    // of 6 it lies at 7.1, and such a leg comes no nearer than about 6.86.
    constexpr float apart = 30, beside = 0.5f, wider = 1.1f, ant = 0.4f;
    std::vector<Corner> corners;
    for (const Disc& ground : around) {
        for (float turn = 0; turn < 360; turn += apart) {
            const Vec2 place = ground.middle + Turned({ground.reach * wider + beside, 0}, turn);
            const bool covered = std::ranges::any_of(around, [=](const Disc& each) { return each.Has(place); });
            const bool open = Distance(BesideWalls(place, ant), place) < 0.01f && !WallBetween(from, place);
            if (open && !covered) corners.push_back({place});
        }
    }
    return corners;
}

}  // namespace

/// Dijkstra's algorithm, from the end back to the start. Shortly before a corner, the result is already a point on the
/// way to the next one.
Vec2 FirstTurn(Vec2 from, Vec2 to, std::span<const Disc> around) {
    constexpr float ahead = 1.5f;
    if (Free(from, to, around)) return to;
    std::vector<Corner> corners = CornersOf(around, from);
    // Must be added before the search: growing the vector later could move the corners and break
    // the `next` pointers.
    corners.push_back({to, 0});
    for (;;) {
        Corner* next = nullptr;
        for (Corner& each : corners) {
            if (!each.known && (!next || each.way < next->way)) next = &each;
        }
        if (!next || next->way == std::numeric_limits<float>::max()) break;
        next->known = true;
        for (Corner& each : corners) {
            const float way = next->way + Distance(each.place, next->place);
            // The comparison comes first because it spares the test against every disc.
            if (way >= each.way || !Free(each.place, next->place, around)) continue;
            each.way = way;
            each.next = next;
        }
    }
    const Corner* first = nullptr;
    const auto all = [=](const Corner& corner) { return corner.way + Distance(from, corner.place); };
    for (const Corner& each : corners) {
        if (each.known && (!first || all(each) < all(*first)) && Free(from, each.place, around)) first = &each;
    }
    if (!first) return to;
    // Half a unit before the corner, `left` is 1, so the result lies up to one unit along the next
    // leg.
    const float left = ahead - Distance(from, first->place);
    return left > 0 && first->next ? StepToward(first->place, first->next->place, left) : first->place;
}
