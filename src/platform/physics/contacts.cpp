/*
 * Turns the meetings and partings noted during a physics step into Begin, Stay and End calls. Note
 * only queues a change; Tell lets Settle merge the queue into the sorted list of touching pairs,
 * reports those that came apart, and then goes through those that still touch. The other methods
 * take destroyed or vanishing colliders and bodies out of both lists, so that no pair keeps a
 * pointer to them.
 */
#include "platform/physics/contacts.h"

#include "platform/physics/collider.h"
#include "platform/physics/physics_body.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"

// One collider of a pair, as it was when they met.
struct Contacts::Side {
    Collider* collider;
    PhysicsBody* body;
    uint32_t id;

    explicit Side(const Collider& collider)
        : collider(const_cast<Collider*>(&collider)), body(collider.body), id(collider.id) {}
    /// Neither switched off nor out of the scene since then.
    bool Current() const { return collider->id == id; }
};

struct Contacts::Pair {
    Side a, b;     // the older one first
    int parts;     // how many touch: a wall is made of several
    bool overlap;  // else a contact
    bool told = false;

    bool operator<(const Pair& other) const { return a.id != other.a.id ? a.id < other.a.id : b.id < other.b.id; }
};

std::vector<Contacts::Pair> Contacts::pairs, Contacts::changes;

void Contacts::Note(const Collider& a, const Collider& b, int change) {
    // Sorting the two by id gives a pair the same key whichever way round it is reported, so
    // Settle can add its changes up.
    const bool ordered = a.id < b.id;
    changes.push_back({Side(ordered ? a : b), Side(ordered ? b : a), change, a.trigger || b.trigger});
}

std::vector<Contacts::Pair> Contacts::Settle() {
    std::vector<Pair> apart;
    if (changes.empty()) return apart;
    std::stable_sort(changes.begin(), changes.end());
    std::vector<Pair> all;
    all.reserve(pairs.size() + changes.size());
    // For equal pairs, merge puts the one from `pairs` first, so the sum below starts from the
    // entry that carries `told`.
    std::merge(pairs.begin(), pairs.end(), changes.begin(), changes.end(), std::back_inserter(all));
    changes.clear();
    pairs.clear();
    for (size_t i = 0; i < all.size();) {
        // Adds up all entries of one pair. With 2 parts touching and changes of +1 and -1, it
        // stays at 2; with two changes of -1 it reaches 0 and has ended. A pair that met and
        // parted before it was told about vanishes silently.
        Pair pair = all[i];
        while (++i < all.size() && !(pair < all[i])) pair.parts += all[i].parts;
        if (pair.parts > 0) {
            pairs.push_back(pair);
        } else if (pair.told) {
            apart.push_back(pair);
        }
    }
    return apart;
}

void Contacts::Tell() {
    static constexpr Handler handlers[2][2] = {{&Component::ContactBegin, &Component::ContactStay},
                                               {&Component::OverlapBegin, &Component::OverlapStay}};
    for (const Pair& pair : Settle()) TellEnd(pair);
    for (size_t i = 0; i < pairs.size(); ++i) {
        // A copy, because a handler may destroy a collider and thereby erase from `pairs`. Its
        // `told` keeps the old value, which picks Begin the first time and Stay later, although
        // the stored pair is marked before the calls.
        const Pair pair = pairs[i];
        // A handler before this one may have switched one of them off.
        if (!pair.a.Current() || !pair.b.Current()) continue;
        pairs[i].told = true;
        const Handler handler = handlers[pair.overlap][pair.told];
        TellSide(pair.a, pair.b, handler);
        if (pair.a.Current() && pair.b.Current()) TellSide(pair.b, pair.a, handler);
    }
}

void Contacts::TellEnd(const Pair& pair) {
    const Handler handler = pair.overlap ? &Component::OverlapEnd : &Component::ContactEnd;
    TellSide(pair.a, pair.b, handler);
    TellSide(pair.b, pair.a, handler);
}

void Contacts::TellSide(const Side& mine, const Side& other, Handler handler) {
    const Touch touch{other.collider->owner, *other.collider, *mine.collider};
    // An object that has left the scene and come back since the touch began isn't told about it any more.
    const auto call = [&](const Object& object, uint32_t enteredWith) {
        const auto& components = object.Components();
        for (size_t i = 0; i < components.size() && object.InScene() && enteredWith <= mine.id; ++i) {
            Stage::Guard(*components[i], "a touch", [&] { (components[i]->*handler)(touch); });
        }
    };
    call(mine.collider->owner, mine.collider->enteredWith);
    // The body's object hears of it too, unless it is the collider's own object, which would be
    // told twice.
    if (mine.body && &mine.body->owner != &mine.collider->owner) call(mine.body->owner, mine.body->enteredWith);
}

std::vector<Contacts::Pair> Contacts::Drop(const std::function<bool(const Pair&)>& which) {
    std::vector<Pair> begun;
    std::copy_if(pairs.begin(), pairs.end(), std::back_inserter(begun),
                 [&](const Pair& pair) { return pair.told && which(pair); });
    // Erased before the caller tells anyone, so handlers already find the lists without these
    // pairs.
    std::erase_if(pairs, which);
    std::erase_if(changes, which);
    return begun;
}

void Contacts::PartFromDestroyed() {
    const auto parts = [](const Pair& pair) {
        return pair.a.collider->owner.Destroyed() || pair.b.collider->owner.Destroyed();
    };
    for (const Pair& pair : Drop(parts)) TellEnd(pair);
}

void Contacts::Forget(const Collider& gone) {
    if (!gone.enteredWith) return;
    // The answer is ignored: no End is told from here.
    Drop([&](const Pair& pair) { return pair.a.collider == &gone || pair.b.collider == &gone; });
}

void Contacts::Forget(const PhysicsBody& gone) {
    if (!gone.enteredWith) return;
    for (auto* list : {&pairs, &changes}) {
        for (Pair& pair : *list) {
            for (Side* side : {&pair.a, &pair.b}) {
                // The pair itself stays, since its collider may live on; TellSide then skips the
                // body.
                if (side->body == &gone) side->body = nullptr;
            }
        }
    }
}
