#pragma once

#include <functional>

#include "platform/physics/shape.h"

class b2Shape;

/// Calls `part` with each of the Box2D shapes that make up an outline, scaled, turned and moved within its body.
void ForEachPart(const Shape& shape, Vec2 position, float turn, Vec2 scale,
                 const std::function<void(const b2Shape&)>& part);
