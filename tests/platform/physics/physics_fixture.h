#pragma once

#include "platform/physics/collider.h"
#include "platform/physics/layers.h"
#include "platform/physics/physics.h"
#include "platform/physics/physics_body.h"
#include "tests/platform/stage/stage_fixture.h"

/// Records the touches that are reported to it, as "overlap begin pond".
struct Witness : Component {
    std::vector<std::string> heard;
    std::function<void(const Touch&)> atBegin;

    void ContactBegin(const Touch& touch) override { Hear("contact begin ", touch, true); }
    void ContactStay(const Touch& touch) override { Hear("contact stay ", touch); }
    void ContactEnd(const Touch& touch) override { Hear("contact end ", touch); }
    void OverlapBegin(const Touch& touch) override { Hear("overlap begin ", touch, true); }
    void OverlapStay(const Touch& touch) override { Hear("overlap stay ", touch); }
    void OverlapEnd(const Touch& touch) override { Hear("overlap end ", touch); }

    int Count(const std::string& what) const { return static_cast<int>(std::count(heard.begin(), heard.end(), what)); }
    std::vector<std::string> Take() { return std::exchange(heard, {}); }

private:
    void Hear(const char* what, const Touch& touch, bool begin = false) {
        heard.push_back(what + touch.other.Name());
        if (begin && atBegin) atBegin(touch);
    }
};

/// An empty stage on which a frame is one physics step.
class PhysicsTest : public StageTest {
protected:
    using Heard = std::vector<std::string>;

    void SetUp() override {
        StageTest::SetUp();
        Layers::Clear();
    }

    static void Steps(int amount) { RunFrames(amount, 0.02); }

    /// Adds an object with a collider, but without a body.
    static Object& Thing(const char* name, Vec2 place, Shape shape, bool trigger = false) {
        Object& object = Stage::Add(name);
        object.SetPosition(place);
        object.Add<Collider>(std::move(shape), trigger);
        object.Add<Witness>();
        return object;
    }
    /// The same with a body, so that it can move.
    static Object& Walker(const char* name, Vec2 place, bool trigger = false) {
        Object& object = Thing(name, place, Shape::Circle(0.5f), trigger);
        object.Add<PhysicsBody>();
        return object;
    }
    static Witness& Of(Object& object) { return *object.Get<Witness>(); }
};
