#include "platform/physics/collider.h"
#include "platform/physics/physics.h"
#include "platform/picture/animation.h"
#include "platform/stage/clock.h"
#include "platform/stage/component.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/random.h"

namespace {

constexpr int bees = 170;
constexpr Vec2 halfWidths{26, 27};   // of the comb around its middle
constexpr float besideWalls = 1.1f;  // how far they stay away from the maze's ways, where the player walks
constexpr float pace = 0.9f, stride = 2.2f;

/// The place lies between the walls if there is an odd number of them to its left.
bool Inside(const std::vector<Vec2>& wall, Vec2 place) {
    bool inside = false;
    for (size_t i = 1; i < wall.size(); ++i) {
        const Vec2 a = wall[i - 1], b = wall[i];
        if ((a.y > place.y) == (b.y > place.y)) continue;
        if (a.x + (place.y - a.y) / (b.y - a.y) * (b.x - a.x) < place.x) inside = !inside;
    }
    return inside;
}

/// The hive's workers: copies of the child "bee" that walk from cell to cell and look in. They ignore the player.
class CombBees : public Component {
public:
    void Started() override {
        maze = owner.Parent()->Need("maze").Get<Collider>();
        Object& first = owner.Need("bee");
        for (int i = 0; i < bees; ++i) {
            const Vec2 place = Random::Around(owner.Position(), halfWidths);
            if (!OnComb(place)) continue;
            Object& bee = first.CopyInactive();
            bee.Attach(&owner);
            bee.SetPosition(place);
            bee.SetTurn(Random::Between(0, 360));
            bee.SetActive(true);
            workers.push_back({bee, place, Random::Between(0, 4)});
        }
    }

    void Frame() override {
        for (Worker& worker : workers) Work(worker);
    }

private:
    struct Worker {
        Ref<Object> bee;
        Vec2 goal;
        float rest;
    };

    bool OnComb(Vec2 place) const {
        if (Inside(maze->Outline().points, place)) return false;
        const auto near = Physics::InCircle(place, besideWalls);
        return std::ranges::none_of(near, [this](const Collider* other) { return maze == other; });
    }

    void Work(Worker& worker) const {
        Object& bee = *worker.bee;
        worker.rest -= Clock::Frame();
        bee.Get<Animator>()->speed = worker.rest > 0 ? 0 : 1;  // their wings rest, too
        if (worker.rest > 0) return;
        const Vec2 here = bee.Position();
        if (here != worker.goal) {
            bee.SetTurn(LerpTurn(bee.Turn(), TurnOf(worker.goal - here), 5 * Clock::Frame()));
            bee.SetPosition(StepToward(here, worker.goal, pace * Clock::Frame()));
            return;
        }
        const Vec2 next = Random::Around(here, {stride, stride});
        if (OnComb(next)) worker.goal = next;
        worker.rest = Random::Between(0.3f, 4);
    }

    Ref<Collider> maze;
    std::vector<Worker> workers;
};
const Behaviour known("CombBees", Behaviour::Adds<CombBees>);

}  // namespace
