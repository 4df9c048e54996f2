#include "platform/picture/ribbon.h"

namespace {

constexpr Vec2 Left(Vec2 way) { return {-way.y, way.x}; }

Area Around(std::span<const Painter::Corner> corners) {
    Area area{corners[0].place, {}};
    for (const auto& corner : corners) area.Include(corner.place);
    return area;
}

}  // namespace

std::vector<Vec2> Smooth(std::span<const Vec2> points, float step) {
    std::vector<Vec2> way;
    for (size_t i = 0; i + 1 < points.size(); ++i) {
        // A curve through b and c whose ends lean towards a and d.
        const Vec2 b = points[i], c = points[i + 1];
        const Vec2 a = i > 0 ? points[i - 1] : b * 2 - c, d = i + 2 < points.size() ? points[i + 2] : c * 2 - b;
        const float length = Distance(b, c);
        const Vec2 leaveB = (c - a) * (length / std::max(1e-4f, Distance(a, b) + length));
        const Vec2 reachC = (d - b) * (length / std::max(1e-4f, Distance(c, d) + length));
        const int steps = std::max(1, static_cast<int>(std::ceil(length / step)));
        for (int k = 0; k < steps; ++k) {
            const float t = static_cast<float>(k) / static_cast<float>(steps), u = 1 - t;
            way.push_back(b * (u * u * (1 + 2 * t)) + leaveB * (t * u * u) + c * (t * t * (3 - 2 * t)) -
                          reachC * (t * t * u));
        }
    }
    if (!points.empty()) way.push_back(points.back());
    return way;
}

Painter::Corner Ribbon::At(const Spot& spot, Vec2 local, bool covered) const {
    const Vec2 share{(spot.at + local.x) * onPicture.x, 0.5f + local.y * onPicture.y};
    return {spot.place + spot.along * local.x + Left(spot.along) * (local.y * spot.wide),
            picture->low + (picture->high - picture->low) * share, covered ? ~0u : 0};
}

void Ribbon::Strip(const Spot& a, const Spot& b, float from, float to, bool fromCovered, bool toCovered) {
    corners.insert(corners.end(), {At(a, {0, from}, fromCovered), At(b, {0, from}, fromCovered),
                                   At(b, {0, to}, toCovered), At(a, {0, to}, toCovered)});
}

void Ribbon::Fan(const Spot& middle, std::span<const Rim> rim, float soft) {
    for (size_t i = 1; i < rim.size(); ++i) {
        const Vec2 a = rim[i - 1].outward * (soft / 2), b = rim[i].outward * (soft / 2);
        const auto inner = At(middle, rim[i - 1].place - a, true), nextInner = At(middle, rim[i].place - b, true);
        const auto centre = At(middle, {}, true);
        corners.insert(corners.end(), {centre, inner, nextInner, centre});
        corners.insert(corners.end(), {inner, At(middle, rim[i - 1].place + a, false),
                                       At(middle, rim[i].place + b, false), nextInner});
    }
}

void Ribbon::String(const Picture& repeated, float height) {
    picture = &repeated;
    onPicture = {picture->pixels.y / picture->pixels.x / height, 1 / height};
}

void Ribbon::Lay(std::span<const Vec2> points, float width, float soft) {
    std::vector<Spot> spots;
    float at = 0;
    for (size_t i = 0; i < points.size(); ++i) {
        const Vec2 before = (points[i] - points[i > 0 ? i - 1 : i]).Unit();
        const Vec2 after = (points[i + 1 < points.size() ? i + 1 : i] - points[i]).Unit();
        if (i > 0) at += Distance(points[i - 1], points[i]);
        const Vec2 along = (before + after).Unit();
        // A corner is cut slantwise, which would make the band narrower there.
        const float wide = 1 / std::max(0.4f, std::max(Dot(along, before), Dot(along, after)));
        spots.push_back({points[i], along == Vec2{} ? Vec2{1, 0} : along, at, wide});
    }
    soft = std::min(soft, width);
    const float half = width / 2, inner = half - soft / 2, outer = half + soft / 2;
    for (size_t i = 1; i < spots.size(); ++i) {
        Strip(spots[i - 1], spots[i], -outer, -inner, false, true);
        Strip(spots[i - 1], spots[i], -inner, inner, true, true);
        Strip(spots[i - 1], spots[i], inner, outer, true, false);
    }
    if (spots.empty()) return;
    constexpr int steps = 12;
    for (const float side : {-1.0f, 1.0f}) {
        std::vector<Rim> rim;
        for (int i = 0; i <= steps; ++i) {
            const Vec2 outward = Turned({0, 1}, -side * 180 * static_cast<float>(i) / steps);
            rim.push_back({outward * half, outward});
        }
        Fan(side < 0 ? spots.front() : spots.back(), rim, soft);
    }
    bounds = Around(corners);
}

void Ribbon::Draw(Painter& painter, Vec2 shift, const Colour& colour) const {
    const uint32_t packed = Painter::Packed(colour);
    for (size_t i = 0; i < corners.size(); i += 4) {
        Area piece = Around(std::span(corners).subspan(i, 4));
        piece.middle += shift;
        if (!piece.Meets(painter.View())) continue;
        Painter::Corner* quad = painter.Quad(picture->page);
        for (size_t k = 0; k < 4; ++k) {
            const auto& corner = corners[i + k];
            quad[k] = {corner.place + shift, corner.onPage, packed & corner.colour};
        }
    }
}
