#pragma once

#include <functional>
#include <map>
#include <optional>
#include <utility>
#include <vector>

#include "platform/picture/camera.h"
#include "platform/stage/object.h"

/// Where somebody goes who sees no enemy: after the one who has just left, where an arrow points, to places that he has
/// not seen lately, and through doors.
class Search {
public:
    /// No wall stands between the two, nor any other door than this one.
    static bool Open(Vec2 from, Vec2 to, const Object* door);

    /// All of it is on the screen.
    void See(const Area& view);
    void Found(Vec2 enemy);
    /// The enemy is alive and somewhere else: where nobody was before, he may be now.
    void Lost();
    /// He has come through a door, to here; maybe for those who are left.
    void Enter(Vec2 here, bool someAreLeft);
    /// Nobody has been there since then. Some may be left on the other side of the door that he came through.
    void Go(Vec2 here, const Area& view, double met, bool someAreLeft);
    void Stop();

    /// The one to go through; null as long as there is something else to do.
    const Object* Door() const { return door; }
    /// Where to walk first, straight on.
    std::optional<Vec2> Corner() const { return corner; }

private:
    struct Way {
        Vec2 end, corner;
    };
    using Holds = std::function<bool(Vec2)>;
    /// To the nearest place on foot for which this holds.
    static std::optional<Way> Find(Vec2 here, const Object* door, const Holds& holds);
    bool Knows(Vec2 place) const;
    void FindDoor(Vec2 here, const Area& view, bool someAreLeft);
    void Seek(Vec2 here, bool someAreLeft);

    std::map<std::pair<int, int>, double> seen;  // when, of each square
    Vec2 there, came;                            // the enemy was, and he himself came in
    std::vector<const Object*> others;           // arrows that don't point to him: they showed when he was near
    double looked = 0;
    const Object* door = nullptr;
    std::optional<Vec2> sought, corner;  // a place that he doesn't know, and the way
    bool gone = false;                   // the enemy has left, and is not far
    bool leaves = false;                 // nothing is left to see: by whatever door
    bool missed = false;                 // he has come back for somebody
};
