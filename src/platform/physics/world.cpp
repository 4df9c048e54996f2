/*
 * Keeps a Box2D world in line with the stage. Look copies objects' places in before each step and
 * query, and Fetch writes back where bodies ended up after a step. Colliders at or below an
 * entered PhysicsBody become fixtures of its dynamic body; others get a static body of their own.
 * Look compares each collider with what was last built and, through Lift and Fasten, rebuilds only
 * what can't simply be moved. The world is opened by the first collider or body to enter and
 * dropped when the last one leaves.
 */
#include "platform/physics/world.h"

#include <box2d/b2_circle_shape.h>
#include <box2d/b2_contact.h>
#include <box2d/b2_fixture.h>
#include <box2d/b2_world.h>

#include "platform/physics/contacts.h"
#include "platform/physics/layers.h"
#include "platform/physics/physics.h"
#include "platform/physics/shape_parts.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"

struct PhysicsWorld::Filter : b2ContactFilter, b2ContactListener {
    // Relies on Fasten, which stores the collider's address in each fixture it makes.
    static Collider& Of(b2Fixture* fixture) { return *reinterpret_cast<Collider*>(fixture->GetUserData().pointer); }

    bool ShouldCollide(b2Fixture* a, b2Fixture* b) override { return Layers::Meet(Of(a).row, Of(b).row); }
    void BeginContact(b2Contact* contact) override { Note(contact, 1); }
    void EndContact(b2Contact* contact) override { Note(contact, -1); }

private:
    // A chain has several fixtures, so two colliders can have several contacts at once. That is
    // why a change by one is passed on and not a plain yes or no.
    static void Note(b2Contact* contact, int change) {
        Contacts::Note(Of(contact->GetFixtureA()), Of(contact->GetFixtureB()), change);
    }
};

namespace {

constexpr float fall = 9.81f;
// After a stall, a walker's new position may lie beyond a wall: moves longer than `longStride` are checked for that.
// Those longer than `leap` are jumps on purpose.
constexpr float longStride = 0.25f, leap = 2;
constexpr int rounds = 8;  // Box2D's iterations in each step: the more, the better overlapping bodies are pushed apart

// Declared before `world` and therefore destroyed after it, since the world keeps a bare pointer
// to it.
PhysicsWorld::Filter filter;
std::unique_ptr<b2World> world;
std::vector<Collider*> colliders;
std::vector<PhysicsBody*> bodies;
// Ids start at 1, and 0 marks a collider without one. The count goes on when the world is
// replaced, so a higher id always means a younger collider.
uint32_t lastId = 0;

b2Vec2 ToBox2D(Vec2 v) { return {v.x, v.y}; }
Vec2 FromBox2D(b2Vec2 v) { return {v.x, v.y}; }

void Open() {
    if (world) return;
    // No gravity here: Push works out the falling of each body by itself.
    world = std::make_unique<b2World>(b2Vec2(0, 0));
    // SetTransform doesn't wake a sleeping body, and Box2D doesn't update contacts between bodies
    // that sleep.
    world->SetAllowSleeping(false);
    world->SetContactFilter(&filter);
    world->SetContactListener(&filter);
    if (!Stage::hooks.physicsStep) Stage::hooks.physicsStep = Physics::Step;
    if (!Stage::hooks.partings) Stage::hooks.partings = Contacts::PartFromDestroyed;
}

// Each scene gets a new Box2D world, so that nothing left over from the last one changes the order of its touches.
void CloseWhenEmpty() {
    if (colliders.empty() && bodies.empty()) world.reset();
}

b2Body* AddBody(b2BodyType type, Vec2 position, float turn) {
    b2BodyDef definition;
    definition.type = type;
    definition.position = ToBox2D(position);
    definition.angle = turn / degreesPerRadian;
    definition.fixedRotation = true;
    return world->CreateBody(&definition);
}

// Box2D computes a body's mass anew whenever one of its shapes is removed. Our shapes have no mass, but a body without
// mass walks through walls, and one whose centre of mass is off its origin doesn't stay exactly where it was put.
void SetMass(b2Body& body) {
    const b2MassData mass = {1, {0, 0}, 0};
    body.SetMassData(&mass);
}

// A hash of the object and everything above it, which changes when any of them gets another
// parent. It sees objects but not their components, so entering and leaving bodies must reset the
// stored value to 0 themselves.
size_t Lineage(const Object& object) {
    size_t lineage = 1;
    for (const Object* above = &object; above; above = above->Parent()) {
        lineage = lineage * 31 + reinterpret_cast<size_t>(above);
    }
    return lineage;
}

// An object counts as below itself, so colliders on the body's own object are included.
bool IsBelow(const Object* object, const Object& other) {
    while (object && object != &other) object = object->Parent();
    return object;
}

}  // namespace

// --- Entering and leaving ---

void PhysicsWorld::Enter(Collider& collider) {
    Open();
    collider.enteredWith = lastId + 1;
    // Its shapes are not built here but by the next Look.
    colliders.push_back(&collider);
}

void PhysicsWorld::Leave(Collider& collider) {
    // Lift comes first: it needs the old `body` to find the fixtures, and a world that
    // CloseWhenEmpty hasn't dropped yet.
    Lift(collider, true);
    collider.body = nullptr;
    collider.lineage = 0;
    std::erase(colliders, &collider);
    CloseWhenEmpty();
}

void PhysicsWorld::Enter(PhysicsBody& body) {
    Open();
    body.enteredWith = lastId + 1;
    // Starting from the present place keeps StopAtWalls from measuring a stride from where the
    // body stood before it was last disabled.
    body.placed = body.owner.Position();
    body.travels = false;
    body.falling = 0;
    body.body = AddBody(b2_dynamicBody, body.placed, body.owner.Turn());
    SetMass(*body.body);
    bodies.push_back(&body);
    // The colliders may hang on a body farther up or on none. Without a lineage they search again
    // in the next Look and find this one.
    for (Collider* collider : colliders) {
        if (IsBelow(&collider->owner, body.owner)) collider->lineage = 0;
    }
}

void PhysicsWorld::Leave(PhysicsBody& body) {
    for (Collider* collider : colliders) {
        if (collider->body != &body) continue;
        // DestroyBody frees the fixtures too, so each collider gives up its pointers first; a
        // later Lift would otherwise destroy them twice.
        Lift(*collider, true);
        collider->body = nullptr;
        collider->lineage = 0;
    }
    world->DestroyBody(body.body);
    body.body = nullptr;
    std::erase(bodies, &body);
    CloseWhenEmpty();
}

void PhysicsWorld::Lift(Collider& collider, bool afresh) {
    // A static body takes its fixtures along when it is destroyed. Those on a PhysicsBody have to
    // go one by one, because other colliders may share that body.
    if (collider.ground) {
        world->DestroyBody(collider.ground);
    } else if (!collider.fixtures.empty()) {
        for (b2Fixture* fixture : collider.fixtures) collider.body->body->DestroyFixture(fixture);
        SetMass(*collider.body->body);
    }
    collider.ground = nullptr;
    collider.fixtures.clear();
    // Cleared last, as Box2D calls EndContact from within the removal above and the collider still
    // has its old id then. Without `afresh` the id outlasts the rebuilding, and with it the
    // collider's age.
    if (afresh) collider.id = 0;
}

// --- Following the objects on the stage ---

void PhysicsWorld::Look() {
    for (PhysicsBody* body : bodies) Look(*body);
    for (Collider* collider : colliders) {
        if (collider->on) Look(*collider);
    }
}

void PhysicsWorld::Look(PhysicsBody& body) {
    const Vec2 position = body.owner.Position();
    const float angle = body.owner.Turn() / degreesPerRadian;
    // An exact comparison will do: at worst, a rounding difference sets the same place once more.
    if (FromBox2D(body.body->GetPosition()) == position && body.body->GetAngle() == angle) return;
    body.body->SetTransform(ToBox2D(position), angle);
}

Collider::Seat PhysicsWorld::SeatOf(const Collider& collider) {
    const Object* object = &collider.owner;
    if (!collider.body) return {object->Position(), object->Scale(), object->Turn()};
    // Computed from local places alone: world places would differ in their last digits whenever a unit has walked.
    const Object& carrier = collider.body->owner;
    Collider::Seat seat{{}, object->Scale(), 0};
    // Climbs from the collider to the body's object, applying each local scale, turn and place. A
    // collider at local (2, 0) below a body with scale 2 ends at (4, 0). The body's own turn is
    // left out, since Box2D adds it.
    for (; object != &carrier; object = object->Parent()) {
        seat.position = Turned(seat.position * object->LocalScale(), object->LocalTurn()) + object->LocalPosition();
        seat.turn += object->LocalTurn();
    }
    seat.position = seat.position * carrier.Scale();
    return seat;
}

void PhysicsWorld::Look(Collider& collider) {
    if (const size_t lineage = Lineage(collider.owner); lineage != collider.lineage) {
        PhysicsBody* body = collider.owner.Above<PhysicsBody>();
        if (body && !body->body) body = nullptr;  // a handler makes a query while the body enters or leaves
        // Another body means new touches, so the collider also loses its id; a mere change of
        // layer below keeps it.
        if (body != collider.body) Lift(collider, true);
        collider.body = body;
        collider.lineage = lineage;
    }
    if (const int layer = collider.owner.LayerNumber(); layer != collider.layer) {
        collider.layer = layer;
        collider.row = Layers::Row(collider.owner.Layer());
        Lift(collider, false);
    }
    const Collider::Seat seat = SeatOf(collider);
    // After a Lift above, `fixtures` and `ground` are empty, so neither shortcut applies and
    // Fasten builds anew.
    if (!collider.fixtures.empty() && seat == collider.seat) return;
    // Only a static body can be moved to a new seat. Scale is worked into the shapes themselves,
    // and on a PhysicsBody so are place and turn.
    if (collider.ground && seat.scale == collider.seat.scale) {
        collider.ground->SetTransform(ToBox2D(seat.position), seat.turn / degreesPerRadian);
        collider.seat = seat;
    } else {
        Fasten(collider, seat);
    }
}

void PhysicsWorld::Fasten(Collider& collider, const Collider::Seat& seat) {
    const PhysicsBody* body = collider.body;
    Lift(collider, false);
    collider.seat = seat;
    if (!collider.id) collider.id = ++lastId;
    if (!body) collider.ground = AddBody(b2_staticBody, seat.position, seat.turn);

    b2Body& carrier = body ? *body->body : *collider.ground;
    b2FixtureDef definition;
    // Without friction, bodies slide along walls instead of being slowed by them.
    definition.friction = 0;
    definition.isSensor = collider.trigger;
    definition.userData.pointer = reinterpret_cast<uintptr_t>(&collider);
    // A static body already has the seat's place and turn; giving them to the shapes too would
    // apply them twice.
    const Vec2 position = body ? seat.position : Vec2{};
    ForEachPart(collider.shape, position, body ? seat.turn : 0, seat.scale, [&](const b2Shape& part) {
        definition.shape = &part;
        // CreateFixture copies the shape, so `part` may be temporary. The density stays 0, which
        // leaves the mass from SetMass untouched.
        collider.fixtures.push_back(carrier.CreateFixture(&definition));
    });
}

// --- A step ---

void PhysicsWorld::Step(float seconds) {
    if (!world) return;
    // Has to come before Look, which hands the corrected positions to Box2D.
    for (PhysicsBody* body : bodies) StopAtWalls(*body);
    Look();
    bool travels = false;
    // `|=` doesn't stop at the first true, so each body gets its speed set.
    for (PhysicsBody* body : bodies) travels |= Push(*body, seconds);
    // Continuous physics keeps bodies with a speed from tunnelling through thin walls. Changes of
    // position have no speed and are left to StopAtWalls.
    world->SetContinuousPhysics(travels);
    world->Step(seconds, rounds, rounds);
    for (PhysicsBody* body : bodies) Fetch(*body);
}

void PhysicsWorld::StopAtWalls(PhysicsBody& body) {
    // `placed` is updated even if nothing is checked below, because Push and Fetch measure from
    // it.
    const Vec2 from = std::exchange(body.placed, body.owner.Position()), way = body.placed - from;
    if (way.Squared() < longStride * longStride || way.Squared() > leap * leap || body.kinematic) return;
    // The first solid fixture speaks for the whole body: its layer decides which walls count.
    b2Fixture* solid = body.body->GetFixtureList();
    while (solid && solid->IsSensor()) solid = solid->GetNext();
    if (!solid) return;

    struct Callback : b2RayCastCallback {
        int row;
        float nearest = 1;
        float ReportFixture(b2Fixture* wall, const b2Vec2&, const b2Vec2&, float share) override {
            // -1 makes Box2D ignore this fixture and go on. Returning the share cuts the ray off
            // at the hit, so later hits can only be nearer and the last one kept is the nearest.
            if (wall->IsSensor() || wall->GetBody()->GetType() != b2_staticBody) return -1;
            if (!Layers::Meet(row, Filter::Of(wall).row)) return -1;
            return nearest = share;
        }
    } callback;
    callback.row = Filter::Of(solid).row;
    world->RayCast(&callback, ToBox2D(from), ToBox2D(body.placed));
    if (callback.nearest == 1) return;
    // Stops a little short, so that the middle stays on the near side. On a way from (0, 0) to (1,
    // 0) with a wall at 0.5 it ends at 0.475.
    body.placed = from + way * callback.nearest * 0.95f;
    body.owner.SetPosition(body.placed);
}

bool PhysicsWorld::Push(PhysicsBody& body, float seconds) {
    body.falling = body.gravity == 0 ? 0 : body.falling + fall * body.gravity * seconds;
    Vec2 velocity = body.velocity - Vec2{0, body.falling};
    // The speed that covers the whole way in one step: 1 unit in 0.02 seconds needs 50.
    if (body.travels) velocity += (body.goal - body.placed) / seconds;
    body.body->SetLinearVelocity(ToBox2D(velocity));
    return velocity != Vec2{};
}

void PhysicsWorld::Fetch(PhysicsBody& body) {
    Vec2 now = FromBox2D(body.body->GetPosition());
    // Within 0.0001 units of the goal the body takes the exact goal, so rounding errors don't add
    // up. The exchange ends the journey whether or not it got there.
    if (std::exchange(body.travels, false) && SquaredDistance(now, body.goal) < 1e-8f) now = body.goal;
    // Box2D may have moved a kinematic body too, as its body is dynamic like the others. Its
    // object keeps its place, and the next Look sets the body back.
    if (body.kinematic || now == body.placed) return;
    body.placed = now;
    body.owner.SetPosition(now);
}

// --- Queries ---

namespace {

// Calls `found` with each fixture whose bounding box reaches into the square around `centre`.
template <class Found>
void ForEachNear(Vec2 centre, float reach, Found found) {
    struct Callback : b2QueryCallback {
        explicit Callback(Found& found) : found(found) {}
        bool ReportFixture(b2Fixture* fixture) override {
            found(*fixture);
            return true;
        }
        Found& found;
    } callback(found);
    const b2Vec2 corner(reach, reach);
    // Box2D's bounding boxes have a margin, so `found` gets candidates only and must test the real
    // shape.
    const b2AABB box = {ToBox2D(centre) - corner, ToBox2D(centre) + corner};
    world->QueryAABB(&callback, box);
}

}  // namespace

Collider* PhysicsWorld::At(Vec2 point) {
    if (!world) return nullptr;
    Look();
    Collider* best = nullptr;
    // Ground lies under everything else, large things under small ones, older ones under younger ones.
    const auto rank = [](const Collider& collider) {
        // A chain's size is its thickness: a wall 1 thick counts as 1 square unit, however long it
        // is.
        const Vec2 size = collider.shape.size * collider.seat.scale;
        // The lowest rank wins. This needs First to stand before Last in Layers::Finger, and ~id
        // makes the younger of two equals the lower.
        return std::make_tuple(Layers::FingerOf(collider.row), std::abs(size.x * size.y), ~collider.id);
    };
    ForEachNear(point, 0, [&](b2Fixture& fixture) {
        Collider& collider = Filter::Of(&fixture);
        if (!collider.findable || Layers::FingerOf(collider.row) == Layers::Finger::Never) return;
        if (!fixture.TestPoint(ToBox2D(point))) return;
        if (!best || rank(collider) < rank(*best)) best = &collider;
    });
    return best;
}

/// All colliders that a shape on the map touches. No part of the shape is farther than `reach` from `centre`.
std::vector<Collider*> PhysicsWorld::Reached(const Shape& shape, Vec2 centre, float reach) {
    std::vector<Collider*> found;
    // The parts are already in map units and need no transform, unlike the fixtures, which lie
    // relative to their bodies.
    const b2Transform here(b2Vec2(0, 0), b2Rot(0));
    ForEachPart(shape, {}, 0, {1, 1}, [&](const b2Shape& part) {
        ForEachNear(centre, reach, [&](b2Fixture& fixture) {
            const b2Transform& other = fixture.GetBody()->GetTransform();
            if (b2TestOverlap(&part, 0, fixture.GetShape(), 0, here, other)) found.push_back(&Filter::Of(&fixture));
        });
    });
    // Sorting by id gives the promised order and also brings repeats together, which std::unique
    // needs: a collider is found once for each pair of overlapping parts.
    std::sort(found.begin(), found.end(), [](const Collider* a, const Collider* b) { return a->id < b->id; });
    found.erase(std::unique(found.begin(), found.end()), found.end());
    return found;
}

std::vector<Collider*> PhysicsWorld::InCircle(Vec2 centre, float radius) {
    if (!world) return {};
    Look();
    return Reached(Shape::Circle(radius, centre), centre, radius);
}

std::vector<Physics::Meeting> PhysicsWorld::Along(std::span<const Physics::Flight> flights, float radius) {
    std::vector<Physics::Meeting> meetings;
    if (!world) return meetings;
    Look();
    for (size_t i = 0; i < flights.size(); ++i) {
        const auto [from, to] = flights[i];
        // Reaches from the middle of the flight past either end: from (0, 0) to (4, 0) with radius
        // 0.5 it is 2.5 around (2, 0).
        const float reach = Distance(from, to) / 2 + radius;
        for (Collider* met : Reached(Shape::Chain({from, to}, radius * 2), (from + to) / 2, reach)) {
            meetings.push_back({i, *met});
        }
    }
    return meetings;
}
