#include "units/detour.h"

#include <limits>
#include <numeric>

#include "platform/stage/clock.h"
#include "platform/stage/random.h"
#include "units/landmarks.h"
#include "units/portals.h"
#include "units/walls.h"

namespace {

constexpr float endless = std::numeric_limits<float>::infinity();

/// Name of the scene object that holds the marked points of a place; empty if nothing stands in the way there.
std::string_view PointsIn(Place place) {
    switch (place) {
        case Place::Outside:
            return "bouncingpoints";
        case Place::RedNest:
            return "redturnings";
        case Place::Tree:
            return "waypoints_branch_down";
        default:
            return "";
    }
}

/// The length of the shortest way from each point to each other one, which may lead past further points.
struct Net {
    std::vector<Vec2> points;
    std::vector<std::vector<float>> far;
    double made = 0;

    explicit Net(const std::vector<Vec2>& points);
};

Net::Net(const std::vector<Vec2>& marked)
    : points(marked), far(marked.size(), std::vector<float>(marked.size(), endless)), made(Clock::Game()) {
    constexpr float neighbours = 17;  // no farther apart than this
    const size_t all = points.size();
    for (size_t a = 0; a < all; ++a) {
        far[a][a] = 0;
        for (size_t b = 0; b < a; ++b) {
            const float apart = Distance(points[a], points[b]);
            if (apart < neighbours && !WallBetween(points[a], points[b])) far[a][b] = far[b][a] = apart;
        }
    }
    for (size_t by = 0; by < all; ++by) {
        for (size_t a = 0; a < all; ++a) {
            for (size_t b = 0; b < all; ++b) far[a][b] = std::min(far[a][b], far[a][by] + far[by][b]);
        }
    }
}

const Net& NetOf(Place place) {
    constexpr double lasts = 20;  // seconds: some walls come and go
    static std::map<Place, Net> nets;
    const std::vector<Vec2>& points = Way(PointsIn(place));
    const auto known = nets.find(place);
    const bool fresh =
        known != nets.end() && known->second.points == points && std::abs(Clock::Game() - known->second.made) < lasts;
    return fresh ? known->second : nets.insert_or_assign(place, Net(points)).first->second;
}

/// The index of the point in sight of `place` with the smallest length; `points.size()` if there is none.
size_t FirstInSight(Vec2 place, const std::vector<Vec2>& points, const std::vector<float>& lengths) {
    std::vector<size_t> order(points.size());
    std::iota(order.begin(), order.end(), size_t{0});
    std::ranges::sort(order, {}, [&](size_t i) { return lengths[i]; });
    const auto first =
        std::ranges::find_if(order, [&](size_t i) { return lengths[i] < endless && !WallBetween(place, points[i]); });
    return first == order.end() ? points.size() : *first;
}

std::vector<float> DistancesTo(Vec2 place, const std::vector<Vec2>& points) {
    std::vector<float> distances;
    for (const Vec2 point : points) distances.push_back(Distance(point, place));
    return distances;
}

}  // namespace

bool Detour::Exists(Vec2 from, Vec2 to, Place place) {
    if (!WallBetween(from, to)) return true;
    if (PointsIn(place).empty()) return false;
    const Net& net = NetOf(place);
    const size_t all = net.points.size(), first = FirstInSight(from, net.points, DistancesTo(from, net.points)),
                 last = FirstInSight(to, net.points, DistancesTo(to, net.points));
    return first < all && last < all && net.far[first][last] < endless;
}

Vec2 Detour::Toward(Vec2 goal, Vec2 here, Place place) {
    constexpr double every = 0.4;
    constexpr float farther = 3;  // a goal that has moved farther than this counts as a new one
    const bool same = Clock::Game() < looksAgain && Distance(goal, sought) < farther;
    if (same && (!around || here != corner)) return around ? corner : goal;
    looksAgain = Clock::Game() + every;
    sought = goal;
    around = !PointsIn(place).empty() && WallBetween(here, goal);
    if (!around) return goal;
    const Net& net = NetOf(place);
    const size_t last = FirstInSight(goal, net.points, DistancesTo(goal, net.points));
    corner = goal;
    if (last == net.points.size()) return corner;
    std::vector<float> lengths = DistancesTo(here, net.points);
    for (size_t i = 0; i < lengths.size(); ++i) lengths[i] += net.far[i][last];
    const size_t first = FirstInSight(here, net.points, lengths);
    if (first == net.points.size()) return corner;
    constexpr Vec2 aside{0.7f, 0.7f};
    corner = Random::Around(net.points[first], aside);  // so that ants don't walk in single file
    if (WallBetween(here, corner)) corner = net.points[first];
    return corner;
}
