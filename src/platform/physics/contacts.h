#pragma once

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
    /// It is being destroyed: whoever touched it until now hears of the end.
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
    static void TellSide(const Side& mine, const Side& other, Handler handler);
    static void TellEnd(const Pair& pair);
};
