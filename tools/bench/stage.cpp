#include "platform/stage/stage.h"

#include <chrono>
#include <cstdio>

#include <box2d/box2d.h>

#include "platform/physics/collider.h"
#include "platform/physics/layers.h"
#include "platform/physics/physics.h"
#include "platform/physics/physics_body.h"
#include "platform/stage/clock.h"
#include "platform/stage/random.h"

namespace {

constexpr Vec2 reach{20, 11};
constexpr int frames = 600;
constexpr double frame = 1.0 / 60;

struct Kind {
    const char* name;
    int amount;
    float radius, senses;
    bool walks;
};
constexpr Kind kinds[] = {
    {"Ant", 400, 0.4f, 0.6f, true}, {"Creature", 40, 0.8f, 2, true}, {"Piece", 200, 0.3f, 0, false}};

/// Walks about, looks at what it touches, and thinks a few times a second.
struct Strolls : Component {
    Vec2 aim;
    int touched = 0, thoughts = 0;

    void Enabled() override {
        aim = Random::Around({}, reach);
        Start(Think());
    }
    void Frame() override {
        const Vec2 from = owner.Position();
        owner.SetTurn(LerpTurn(owner.Turn(), TurnOf(aim - from), 4 * Clock::Frame()));
        owner.SetPosition(StepToward(from, aim, 4 * Clock::Frame()));
        if (owner.Position() == aim) aim = Random::Around({}, reach);
    }
    void OverlapStay(const Touch& touch) override { touched += touch.other.Tag() == "Piece"; }
    Routine Think() {
        for (;; ++thoughts) co_await Seconds(0.2);
    }
};

void AddCrowd() {
    for (const Kind& kind : kinds) {
        for (int i = 0; i < kind.amount; ++i) {
            Object& object = Stage::Add(kind.name);
            object.SetTag(kind.name);
            object.SetLayer(kind.name);
            object.SetPosition(Random::Around({}, reach));
            object.Add<Collider>(Shape::Circle(kind.radius), !kind.walks);
            if (kind.senses > 0) object.Add<Collider>(Shape::Circle(kind.senses), true);
            if (!kind.walks) continue;
            object.Add<PhysicsBody>();
            object.Add<Strolls>();
        }
    }
}

using Time = std::chrono::steady_clock::time_point;

double Since(Time start) {
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count();
}

/// Its Frame handler is the last one called: after it, only the routines run.
struct LastHandler : Component {
    Time done;
    void Frame() override { done = std::chrono::steady_clock::now(); }
};

// For comparison: the same circles, moved in the same way, but no component is told what they touch.
double BareMilliseconds() {
    b2World world({0, 0});
    world.SetAllowSleeping(false);
    world.SetContinuousPhysics(false);  // like our own physics while no body uses MoveTo
    std::vector<std::pair<b2Body*, Vec2>> walkers;
    for (const Kind& kind : kinds) {
        for (int i = 0; i < kind.amount; ++i) {
            const Vec2 place = Random::Around({}, reach);
            b2BodyDef definition;
            definition.type = kind.walks ? b2_dynamicBody : b2_staticBody;
            definition.position = {place.x, place.y};
            b2Body* body = world.CreateBody(&definition);
            for (const float radius : {kind.radius, kind.senses}) {
                if (radius == 0) continue;
                b2CircleShape circle;
                circle.m_radius = radius;
                b2FixtureDef fixture;
                fixture.shape = &circle;
                fixture.isSensor = !kind.walks || radius == kind.senses;
                fixture.filter.groupIndex = static_cast<int16_t>(&kind == kinds ? -1 : 0);
                body->CreateFixture(&fixture);
            }
            if (!kind.walks) continue;
            const b2MassData mass = {1, {0, 0}, 0};
            body->SetMassData(&mass);
            walkers.emplace_back(body, Random::Around({}, reach));
        }
    }
    const auto start = std::chrono::steady_clock::now();
    const int steps = static_cast<int>(frames * frame / Clock::physicsStep);
    for (int i = 0; i < steps; ++i) {
        for (auto& [body, aim] : walkers) {
            const b2Vec2 from = body->GetPosition();
            const Vec2 to = StepToward({from.x, from.y}, aim, 4 * Clock::physicsStep);
            if (to == aim) aim = Random::Around({}, reach);
            body->SetTransform({to.x, to.y}, 0);
        }
        world.Step(Clock::physicsStep, 8, 8);
    }
    return Since(start) / frames;
}

}  // namespace

/// The logic of a crowd: 400 ants that walk, 40 creatures, 200 pieces.
void BenchStage() {
    Stage::Clear();
    Clock::Reset();
    Random::Seed(1);
    Layers::Pass("Ant", "Ant");
    AddCrowd();
    auto& last = Stage::Add("last").Add<LastHandler>();

    double physics = 0, handlers = 0, routines = 0;
    Time begun;
    const Stage::Hooks before = Stage::hooks;
    Stage::hooks.input = [&] { begun = std::chrono::steady_clock::now(); };
    Stage::hooks.physicsStep = [&] {
        const auto start = std::chrono::steady_clock::now();
        Physics::Step();
        physics += Since(start);
    };
    Stage::hooks.afterTweens = [&] {
        routines += Since(last.done);
        handlers += Since(begun) - Since(last.done);
    };
    for (int i = 0; i < frames; ++i) Stage::RunFrame(frame);
    Stage::hooks = before;
    Stage::Clear();

    std::printf("logic of a crowd: %.2f ms a frame\n", (handlers + routines) / frames);
    std::printf("  physics and touches %.2f, handlers %.2f, routines %.2f\n", physics / frames,
                (handlers - physics) / frames, routines / frames);
    std::printf("the same bodies in bare Box2D: %.2f ms a frame\n", BareMilliseconds());
}
