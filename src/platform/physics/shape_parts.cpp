/*
 * Breaks an outline into shapes that Box2D can hold: a circle, a box or an eight-cornered polygon,
 * and for a chain a row of circles joined by boxes. ForEachPart scales, turns and moves the
 * points, then lends each shape to the callback, which must not keep a reference to it.
 */
#include "platform/physics/shape_parts.h"

#include <box2d/b2_circle_shape.h>
#include <box2d/b2_polygon_shape.h>

namespace {

constexpr float thinnest = 0.01f;  // Box2D refuses shapes without an area

// Half a side, as SetAsBox wants it, without the sign of a mirroring scale: -4 gives 2, and 0
// gives 0.005.
float Thick(float size) { return std::max(std::abs(size), thinnest) / 2; }

b2Vec2 ToBox2D(Vec2 v) { return {v.x, v.y}; }

b2CircleShape Circle(Vec2 middle, float radius) {
    b2CircleShape circle;
    circle.m_p = ToBox2D(middle);
    circle.m_radius = radius;
    return circle;
}

b2PolygonShape Box(Vec2 middle, Vec2 size, float turn) {
    b2PolygonShape box;
    box.SetAsBox(Thick(size.x), Thick(size.y), ToBox2D(middle), turn / degreesPerRadian);
    return box;
}

// Each round end has three sides: eight corners are the most that a Box2D polygon has.
b2PolygonShape Capsule(Vec2 middle, Vec2 size, float turn) {
    const bool upright = std::abs(size.y) > std::abs(size.x);
    const float length = Thick(upright ? size.y : size.x), radius = Thick(upright ? size.x : size.y);
    b2Vec2 corners[8];
    // For a size of 4 by 2, four corners lie around (1, 0) and four around (-1, 0), each at
    // distance 1.
    for (int i = 0; i < 8; ++i) {
        const float end = i < 4 ? 1 : -1;
        const Vec2 corner = Turned({radius, 0}, static_cast<float>(i % 4) * 60 - (i < 4 ? 90 : -90));
        corners[i] = ToBox2D(middle + Turned(corner + Vec2{end * (length - radius), 0}, upright ? turn + 90 : turn));
    }
    b2PolygonShape capsule;
    capsule.Set(corners, 8);
    return capsule;
}

}  // namespace

void ForEachPart(const Shape& shape, Vec2 position, float turn, Vec2 scale,
                 const std::function<void(const b2Shape&)>& part) {
    const auto place = [&](Vec2 point) { return position + Turned(point * scale, turn); };
    const Vec2 size = shape.size * scale, middle = place(shape.offset);
    const float widest = std::max(Thick(size.x), Thick(size.y));
    switch (shape.form) {
        case Shape::Form::Circle:
            return part(Circle(middle, widest));
        case Shape::Form::Box:
            return part(Box(middle, size, turn));
        case Shape::Form::Capsule:
            // With equal sides both ends share a centre and corners would coincide, so a circle
            // takes over.
            if (std::abs(std::abs(size.x) - std::abs(size.y)) < thinnest) return part(Circle(middle, widest));
            return part(Capsule(middle, size, turn));
        case Shape::Form::Chain:
            for (size_t i = 0; i < shape.points.size(); ++i) {
                const Vec2 from = place(shape.points[i] + shape.offset);
                // The circle fills the gap that two boxes leave on the outside of a bend.
                part(Circle(from, widest));
                if (i + 1 == shape.points.size()) return;
                const Vec2 way = place(shape.points[i + 1] + shape.offset) - from;
                part(Box(from + way / 2, {way.Length(), widest * 2}, TurnOf(way)));
            }
    }
}
