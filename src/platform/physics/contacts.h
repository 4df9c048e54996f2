#pragma once

#include <functional>
#include <vector>

class Collider;
class Component;
class PhysicsBody;
struct Touch;

/// Who touches whom. Gathers what a physics step finds, and tells the components after it.
class Contacts {
public:
    /// Parts of two colliders met (1) or came apart (-1).
    static void Note(const Collider& a, const Collider& b, int change);
    static void Tell();
    /// Whoever touched one of the destroyed hears of the end while it can still be read.
    static void PartFromDestroyed();
    static void Forget(const Collider& gone);
    static void Forget(const PhysicsBody& gone);

private:
    using Handler = void (Component::*)(const Touch&);
    struct Side;
    struct Pair;
    static std::vector<Pair> pairs;    // all that touch, in order
    static std::vector<Pair> changes;  // since they were told last

    /// Brings `pairs` up to date and answers with those that came apart.
    static std::vector<Pair> Settle();
    /// Drops pairs and answers with those that had begun.
    static std::vector<Pair> Drop(const std::function<bool(const Pair&)>& which);
    static void TellSide(const Side& mine, const Side& other, Handler handler);
    static void TellEnd(const Pair& pair);
};
