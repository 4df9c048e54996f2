#include "platform/physics/collider.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"

// The wall around an oval room, in layouts: `rim="9.4 7.8" doors="left bottom"`, whole width and height, with an
// opening on each side that is named. Without doors it is closed.

namespace {

constexpr float halfDoor = 1.8f;
constexpr float thickness = 0.4f;
constexpr float degreesPerPoint = 15;

struct Opening {
    float from, to;  // angles around the middle, in degrees
};

float Degrees(float radians) { return radians * degreesPerRadian; }

std::vector<Opening> OpeningsOf(const Layout::Element& element, Vec2 half) {
    const float beside = Degrees(std::asin(halfDoor / half.y));  // the doors at the sides
    const float across = Degrees(std::asin(halfDoor / half.x));  // those above and below
    const std::string doors = element.Text("doors");
    std::vector<Opening> openings;
    const auto open = [&](const char* side, float turn, float reach) {
        if (doors.find(side) != doors.npos) openings.push_back({turn - reach, turn + reach});
    };
    open("right", 0, beside);
    open("top", 90, across);
    open("left", 180, beside);
    open("bottom", 270, across);
    if (openings.empty()) openings.push_back({0, 0});
    return openings;
}

void MakeRim(const Layout::Element& element) {
    const Vec2 half = element.Pair("rim") / 2;
    const auto openings = OpeningsOf(element, half);
    for (size_t i = 0; i < openings.size(); ++i) {
        const float from = openings[i].to;
        const float to = i + 1 < openings.size() ? openings[i + 1].from : openings[0].from + 360;
        const int parts = static_cast<int>(std::ceil((to - from) / degreesPerPoint));
        std::vector<Vec2> points;
        for (int part = 0; part <= parts; ++part) {
            const float turn = from + (to - from) * static_cast<float>(part) / static_cast<float>(parts);
            points.push_back(Turned({1, 0}, turn) * half);
        }
        element.object.Add<Collider>(Shape::Chain(std::move(points), thickness));
    }
}

const bool taught = [] {
    Layout::TeachAttribute("rim", MakeRim);
    return true;
}();

}  // namespace
