#pragma once

#include <functional>
#include <vector>

class Collider;
class Component;
class PhysicsBody;
struct Touch;

/// Which colliders touch each other. Collects the changes during a physics step and tells the components after it.
class Contacts {
public:
    /// Parts of two colliders met (1) or came apart (-1).
    static void Note(const Collider& a, const Collider& b, int change);
    static void Tell();
    /// Ends the touches of destroyed objects. The others are told while the destroyed ones can still be read.
    static void PartFromDestroyed();
    static void Forget(const Collider& gone);
    static void Forget(const PhysicsBody& gone);

private:
    using Handler = void (Component::*)(const Touch&);
    struct Side;
    struct Pair;
    static std::vector<Pair> pairs;    // all that touch, in order
    static std::vector<Pair> changes;  // since the last Tell

    /// Brings `pairs` up to date and answers with those that came apart.
    static std::vector<Pair> Settle();
    /// Drops pairs and answers with those that the components were already told about.
    static std::vector<Pair> Drop(const std::function<bool(const Pair&)>& which);
    static void TellSide(const Side& mine, const Side& other, Handler handler);
    static void TellEnd(const Pair& pair);
};
