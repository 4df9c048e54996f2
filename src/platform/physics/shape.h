#pragma once

#include <cstdint>
#include <vector>

#include "platform/stage/vec.h"

/// The outline of a collider, in map units around its object; it grows with the object's scale.
struct Shape {
    enum class Form : uint8_t { Circle, Box, Capsule, Chain };

    Form form = Form::Circle;
    Vec2 size{1, 1};  ///< whole width and height; a chain's thickness
    Vec2 offset;
    std::vector<Vec2> points;  ///< of a chain

    static Shape Circle(float radius, Vec2 offset = {}) { return {Form::Circle, {radius * 2, radius * 2}, offset, {}}; }
    static Shape Box(Vec2 size, Vec2 offset = {}) { return {Form::Box, size, offset, {}}; }
    /// Rounded at both ends of its longer side.
    static Shape Capsule(Vec2 size, Vec2 offset = {}) { return {Form::Capsule, size, offset, {}}; }
    /// A wall along points, half of its thickness on either side; closed when the last point is the first.
    /// A thickness of 0.4 stops units that walk at speed 8, a thickness of 1 even those at 14.
    static Shape Chain(std::vector<Vec2> points, float thickness = 1) {
        return {Form::Chain, {thickness, thickness}, {}, std::move(points)};
    }

    bool operator==(const Shape&) const = default;
};
