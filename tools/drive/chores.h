#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "tools/drive/detour.h"

class Object;

/// What each of several friends has to do in the great frog's room, besides avoiding its attacks. They have agreed
/// beforehand that each takes the leaf, the cannon and the ball of venom with their own number, and where all bring
/// their poison. They also talk to each other, so everybody knows where the frog is.
class Chores {
public:
    explicit Chores(int number) : number(number) {}

    /// The player has come through a door. In the hall where the friends meet, there is nothing to do yet.
    void Enter() { entered = true; }
    /// Call this in every frame: some signs are only shown for a moment, and have to be remembered.
    void Watch();
    /// Where the great frog is, also when it is out of sight. Empty in other fights.
    std::optional<Vec2> Foe() const;
    /// Where the player has to be now; empty if nothing has to be done. `safe`: whether a place is safe to stand on.
    std::optional<Vec2> Place(const std::function<bool(Vec2)>& safe) const;
    /// The next point on the way there, which leads around everything that the player must not touch.
    Vec2 WayTo(Vec2 place) const;
    /// Whether the player would die there at once.
    bool Kills(Vec2 place) const;
    /// Whether the cannon is aimed well enough to shoot.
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
    /// The object of this kind that has the player's number; null if there is none nearby.
    const Object* Own(const char* kind) const;

    const int number;
    bool entered = false;

    const Object* small = nullptr;  // the small frog that should get the player's fly
    bool dark = false;              // the shade of this frog
    double turned = 0;              // when its shade last changed

    bool spits = false;               // at the frog's shield, instead of shooting
    std::vector<Disc> pools, poison;  // all puddles, and those that are deadly already
    double marked = 0;                // when the frog marked the player for a puddle; 0: it hasn't

    std::vector<Ball> venom;  // the balls of venom that the launchers have announced
    int told = 0, shot = 0;   // volleys that were announced, and that were shot
    bool tells = false, flies = false;

    std::vector<size_t> order;  // the rows, in the order in which they lit up
    size_t passed = 0;          // how many of them the tongue has swept where the player stands
    float tip = 0;              // x of the tongue's tip
};
