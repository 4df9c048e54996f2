#pragma once

#include <functional>
#include <map>
#include <optional>
#include <utility>
#include <vector>

#include "platform/picture/camera.h"
#include "platform/stage/object.h"

/// Where the player goes while no enemy is on the screen: after the one that has just left it, where an arrow points,
/// to places that haven't been seen lately, and through doors.
class Search {
public:
    /// Whether there is no wall between two places, and no door except `door`.
    static bool Open(Vec2 from, Vec2 to, const Object* door);

    /// Remembers that all of this area is on the screen.
    void See(const Area& view);
    void Found(Vec2 enemy);
    /// The enemy is alive, but somewhere else. It may be in places where nobody was before, so these are forgotten.
    void Lost();
    /// The player has come through a door. `someAreLeft`: to find enemies that are still alive on this side.
    void Enter(Vec2 here, bool someAreLeft);
    /// Decides where to go. There has been no enemy since `met`. `someAreLeft`: there are still some behind the door
    /// through which the player came.
    void Go(Vec2 here, const Area& view, double met, bool someAreLeft);
    void Stop();

    /// The door to go through; null as long as there is something else to do.
    const Object* Door() const { return door; }
    /// The first place to walk to, in a straight line.
    std::optional<Vec2> Corner() const { return corner; }

private:
    struct Way {
        Vec2 end, corner;
    };
    using Holds = std::function<bool(Vec2)>;
    /// The way to the nearest place for which `holds` is true.
    static std::optional<Way> Find(Vec2 here, const Object* door, const Holds& holds);
    bool Knows(Vec2 place) const;
    void FindDoor(Vec2 here, const Area& view, bool someAreLeft);
    void Seek(Vec2 here, bool someAreLeft);

    std::map<std::pair<int, int>, double> seen;  // when each square was last seen
    Vec2 there, came;                            // where the enemy was, and where the player came in
    std::vector<const Object*> others;           // arrows to other things: they showed while the enemy was near
    double looked = 0;
    const Object* door = nullptr;
    std::optional<Vec2> sought, corner;  // a place to look at, and the first part of the way there
    bool gone = false;                   // the enemy has left the screen, and isn't far
    bool leaves = false;                 // everything has been seen: take any door
    bool missed = false;                 // the player has come back for enemies that are still alive
};
