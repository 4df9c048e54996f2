#include "platform/picture/particles.h"

#include "platform/physics/collider.h"
#include "platform/physics/physics_body.h"
#include "tests/platform/picture/picture_fixture.h"

namespace {

struct Hears : Component, HearsParticles {
    std::vector<std::string> hit;
    void ParticleHit(Collider& met) override { hit.push_back(met.owner.Name()); }
    bool Has(const std::string& name) const { return std::ranges::find(hit, name) != hit.end(); }
};

/// One particle that flies to the right, 60 units a second.
class ParticlesTest : public PictureTest {
protected:
    Hears& Shoot(const char* kind) {
        Object& beetle = Stage::Add("beetle");
        beetle.Add<PhysicsBody>();
        AddTarget("beetle's own shell", 1, "Ants").Attach(&beetle);
        Object& cloud = beetle.AddChild("cloud");
        auto& hears = cloud.Add<Hears>();
        particles = &cloud.Add<Particles>(kind);
        return hears;
    }
    static Object& AddTarget(const char* name, float x, const char* layer, bool trigger = false) {
        Object& target = Stage::Add(name);
        target.SetPosition({x, 0});
        target.SetLayer(layer);
        target.Add<Collider>(Shape::Circle(0.1f), trigger);
        return target;
    }
    static ParticleKind Row(const char* name) {
        return {.name = name,
                .picture = "plain/red",
                .atOnce = 1,
                .speed = {60, 60},
                .direction = {0, 0},
                .radius = 0.2f,
                .meets = {"Ants"}};
    }

    Particles* particles = nullptr;
};

TEST_F(ParticlesTest, AFastParticleHitsEverythingOfItsLayersOnItsWay) {
    Particles::Teach({Row("shot")});
    AddTarget("near", 4.5f, "Ants");
    AddTarget("leaf", 5.5f, "Things");
    AddTarget("sensor", 6.5f, "Ants", true);
    AddTarget("aside", 7.5f, "Ants").SetPosition({7.5f, 0.4f});
    Hears& hears = Shoot("shot");
    RunFrames(30);
    EXPECT_TRUE(hears.Has("near") && hears.Has("sensor"));
    EXPECT_FALSE(hears.Has("leaf") || hears.Has("aside") || hears.Has("beetle's own shell"));
}

TEST_F(ParticlesTest, OneThatStopsHitsNobodyElse) {
    ParticleKind row = Row("dart");
    row.stops = true;
    Particles::Teach({row});
    AddTarget("near", 4.5f, "Ants");
    AddTarget("behind", 8.5f, "Ants");
    const Hears& hears = Shoot("dart");
    RunFrames(30);
    EXPECT_EQ(hears.hit, std::vector<std::string>{"near"});
}

TEST_F(ParticlesTest, AfterStopThoseInTheAirStillHitAndHidingRemovesThem) {
    Particles::Teach({Row("late")});
    for (const bool hidden : {false, true}) {
        Object& target = AddTarget("target", 10, "Ants");
        Hears& hears = Shoot("late");
        RunFrames(3);
        particles->Stop();
        if (hidden) hears.owner.SetActive(false);
        RunFrames(30);
        EXPECT_EQ(hears.Has("target"), !hidden);
        target.Destroy();
        RunFrames(1);
    }
}

}  // namespace
