#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "tools/drive/detour.h"

class Object;

/// What a place asks of each of several friends, and offers him, beside the fight itself. They have agreed beforehand
/// who takes which, the leaf, the cannon and the ball of venom with his number, and where all bring their poison. And
/// they talk: what one of them sees of their common enemy, all know.
class Chores {
public:
    explicit Chores(int number) : number(number) {}

    /// He has come through a door. Where all meet, nobody has anything to do yet.
    void Enter() { entered = true; }
    /// Once a frame: some signs are only shown for a moment, and he has to remember them.
    void Watch();
    /// Whom they all fight, also when he is out of sight.
    std::optional<Vec2> Foe() const;
    /// Where he ought to be now; none when the place wants nothing of him. Some ground is not safe to stand on.
    std::optional<Vec2> Place(const std::function<bool(Vec2)>& safe) const;
    /// Where he goes first on his way there, around what he must not touch.
    Vec2 WayTo(Vec2 place) const;
    /// Not even for a moment: he would be dead.
    bool Kills(Vec2 place) const;
    /// Shoots when he aims well enough.
    bool Aims() const;

private:
    struct Ball {
        int volley, launcher;
    };
    void WatchFrog();
    void WatchShield();
    void WatchPoison();
    void WatchBalls();
    void WatchRows();
    std::optional<Vec2> BesideFly() const;
    std::optional<Vec2> InTheWay(const std::function<bool(Vec2)>& safe) const;
    float OffTheWays(Vec2 place, int own) const;
    std::optional<Vec2> OffTheRows(const std::function<bool(Vec2)>& safe) const;
    /// Null when it is not there.
    const Object* Own(const char* kind) const;

    const int number;
    bool entered = false;

    const Object* small = nullptr;  // the frog for his fly
    bool dark = false;              // it is,
    double turned = 0;              // since then

    bool spits = false;               // at its shield, rather than to shoot
    std::vector<Disc> pools, poison;  // some of them will kill in a moment, the others do
    double marked = 0;                // since then he is to get one

    std::vector<Ball> venom;  // as the launchers have told
    int told = 0, shot = 0;   // volleys
    bool tells = false, flies = false;

    std::vector<size_t> order;  // of the rows that lit up
    size_t passed = 0;          // so many of them have been swept where he stands
    float tip = 0;              // of the tongue, from the left
};
