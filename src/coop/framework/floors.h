#pragma once

#include "platform/stage/vec.h"

class Object;

/// The floor under a place of the room, or null. The place where friends gather and come back to life has one, and each
/// boss has another.
const Object* FloorAt(Vec2 place);
/// Whether a place is in a boss's hall.
bool IsInHall(Vec2 place);
