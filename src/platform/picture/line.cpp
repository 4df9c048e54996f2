/*
 * Draws a ribbon through fixed places or through the present positions of objects, whichever was
 * set last; an empty list of objects leads back to the places.
 */
#include "platform/picture/line.h"

#include "platform/picture/ribbon.h"
#include "platform/stage/object.h"

void Line::SetPoints(std::vector<Vec2> points) {
    places = std::move(points);
    objects.clear();
}

void Line::Between(std::vector<Ref<Object>> ends) { objects = std::move(ends); }

std::vector<Vec2> Line::Points() const {
    if (objects.empty()) return places;
    std::vector<Vec2> points;
    for (const auto& object : objects) {
        if (object) points.push_back(object->Position());
    }
    return points;
}

Area Line::Bounds() const {
    const auto points = Points();
    if (points.size() < 2) return {};
    Area bounds{points[0], {}};
    for (const Vec2 point : points) bounds.Include(point);
    // The size grows around the middle, so a width of 0.2 adds 0.2 on each side.
    bounds.size += Vec2{width, width} * 2;
    return bounds;
}

void Line::Draw(Painter& painter, int) const {
    Ribbon ribbon;
    if (picture) ribbon.String(*picture, width);
    ribbon.Lay(Points(), width, std::min(0.04f, width / 3));
    ribbon.Draw(painter, {}, FullTint());
}
