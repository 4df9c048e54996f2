#pragma once

#include <string_view>
#include <vector>

#include "platform/stage/vec.h"

/// The marked points of the map ("inanthill", "climbtree"), looked up once a scene.
Vec2 Landmark(std::string_view name);

/// The points of a way through the nest: the children of the scene object with this name, in order.
const std::vector<Vec2>& Way(std::string_view name);

/// Switches a part of the map or of the display that comes and goes ("cave", "rainicon"). A scene may lack it.
void ShowScenery(std::string_view name, bool shown);
