#pragma once

#include "platform/stage/vec.h"

enum class Place;

/// The way round water, bark or earth, from one marked point of a place to the next.
class Detour {
public:
    /// Where to go first: to the goal itself if nothing stands between, else close to one of the points. Looks again
    /// every now and then, as the goal may walk, too.
    Vec2 Toward(Vec2 goal, Vec2 here, Place place);
    /// True if an ant can get there.
    static bool Exists(Vec2 from, Vec2 to, Place place);

private:
    Vec2 sought, corner;
    bool around = false;
    double looksAgain = 0;
};
