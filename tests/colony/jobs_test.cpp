/*
 * Sends workers out to gather and checks that goods pass from the source to the jaws and on to the
 * store, piece by piece. The chosen sources are kept in Puntos.map, and a worker's job decides
 * which of them it visits and which chamber it fills. A test therefore chooses a source, adds
 * workers with a job, and runs the map until a stock or a place changes. The later tests disturb
 * this round with an empty source, a new job, rain or death.
 */
#include "platform/physics/collider.h"
#include "platform/physics/physics.h"
#include "state/chambers.h"
#include "state/colony.h"
#include "state/garden.h"
#include "state/home_map.h"
#include "state/shops.h"
#include "state/statistics.h"
#include "state/stocks.h"
#include "tests/colony/home_map_fixture.h"

namespace {

class JobsTest : public HomeMapTest {
protected:
    // Builds a carcass that yields `parts` pieces. It is only put on the map: the caller still has
    // to choose it in Puntos.map.sourceinsect.
    static Source& AddCarcass(float parts, Vec2 place = {60, 50}) {
        Object& carcass = Stage::Add("carcass");
        carcass.SetTag("DeadSpider");
        carcass.SetPosition(place);
        carcass.Add<Collider>(Shape::Circle(1), true);
        Source& source = carcass.Add<Source>();
        source.currentammount = parts;
        return source;
    }
};

// One good and its way home. `chosen` points at the field in Puntos.map that directs the workers
// of this job; as Puntos is a global, its address may stand in a constexpr table.
struct Cycle {
    Job job;
    int chamber;
    Ref<Object>* chosen;
    const char* source;
    const char* piece;
    double seconds;  ///< for a whole round at the most, also in rain
};
constexpr Cycle cycles[] = {
    // clang-format off
    {LeavesToStore, 1, &Puntos.map.sourceleaf, "leaf1", "LeafPiece", 70},
    {LeavesToFungus, 2, &Puntos.map.sourceleaf, "leaf1", "LeafPiece", 70},
    {Seeds, 3, &Puntos.map.sourceseed, "seed1", "Seed", 90},
    {Resin, 8, &Puntos.map.sourceresine, "resin1", "Resine", 150},
    {Water, 9, &Puntos.map.sourcewater, "water1", "Water", 150},
    // clang-format on
};

// Out of the nest, to the source, and home with a piece that is stored; and then once more.
TEST_F(JobsTest, AWorkerBringsPieceAfterPiece) {
    for (const Cycle& row : cycles) {
        SCOPED_TRACE(row.piece);
        // Gives each row a fresh game, since the test framework calls SetUp only once for the
        // whole loop.
        SetUp();
        Open({{2, 1}, {row.chamber, 1}});
        LiveAlone();
        Source& source = SourceAt(row.source);
        *row.chosen = source.owner;
        // A reference, so that the conditions below see the stock grow while the map runs.
        const int& stock = *chambers[row.chamber].stock;
        const BlackWorker& worker = AddWorker(inTheShaft, row.job);

        RunUntil([&] { return Carried(worker) != nullptr; }, row.seconds);
        ASSERT_TRUE(Carried(worker));
        EXPECT_EQ(Carried(worker)->Tag(), row.piece);
        EXPECT_LT(Distance(worker.owner.Position(), source.owner.Position()), 3);
        // A piece counts as stock only when it is delivered, but the source is charged as soon as
        // the ant holds it. Water costs its source nothing.
        EXPECT_EQ(stock, 0);
        EXPECT_EQ(source.currentammount, source.totalammount - (row.job == Water ? 0 : 1));

        RunUntil([&] { return stock == 1; }, row.seconds);
        EXPECT_FALSE(Carried(worker));
        // No job is given anew: the worker has to set out again by itself.
        RunUntil([&] { return stock == 2; }, row.seconds * 2);
    }
}

// A fallen creature feeds the colony until nothing is left of it.
TEST_F(JobsTest, ACarcassIsCarriedHomePieceByPiece) {
    Open({{2, 1}, {5, 1}});
    Puntos.map.sourceinsect = AddCarcass(2).owner;
    // Three workers for two parts, so one gets nothing. The extra minute further down shows that
    // it does not bring a third piece from a carcass that is gone.
    for (int i = 0; i < 3; ++i) AddWorker(inTheShaft, BodyParts);

    RunUntil([] { return Puntos.stock.insectammount == 2; }, 90);
    EXPECT_FALSE(Puntos.map.sourceinsect);
    Run(60);
    EXPECT_EQ(Puntos.stock.insectammount, 2);
}

TEST_F(JobsTest, AnotherCarcassIsPreferredAtOnce) {
    Open({{2, 1}, {5, 1}});
    Source &first = AddCarcass(20, {54, 38}), &second = AddCarcass(20, {58, 38});
    Puntos.map.sourceinsect = first.owner;
    const BlackWorker& worker = AddWorker(entrance, BodyParts);
    Run(5);  // it has begun to cut
    Puntos.map.sourceinsect = second.owner;
    RunUntil([&] { return Carried(worker) != nullptr; }, 15);
    // Cutting that was broken off costs the first carcass nothing, because a part is taken off
    // only when the ant gets its piece.
    EXPECT_EQ(first.currentammount, 20);
    EXPECT_EQ(second.currentammount, 19);
}

// The circle is small enough to stand for a point: an ant whose body merely brushes a wall does
// not count.
bool InAWall(Vec2 place) {
    return std::ranges::any_of(Physics::InCircle(place, 0.01f),
                               [](const Collider* it) { return it->owner.Tag() == "ChamberWall"; });
}

// Workers in all jobs, for three minutes: none gets stuck or walks through a wall, wherever it was given its job.
TEST_F(JobsTest, ACrowdKeepsMoving) {
    Open({{1, 1}, {2, 12}, {3, 1}, {4, 1}, {5, 1}, {8, 1}, {9, 1}});
    LiveAlone();
    Stage::FindAlsoInactive("Frog")->SetActive(false);  // it eats some of those who fetch water
    Puntos.map.sourceinsect = AddCarcass(50).owner;
    Puntos.stock.fungusammount = 50;
    Puntos.map.sourceleaf = SourceAt("leaf1").owner;
    Puntos.map.sourceseed = SourceAt("seed1").owner;
    Puntos.map.sourceresine = SourceAt("resin1").owner;
    struct Ant {
        BlackWorker& worker;
        Vec2 place{};
        double still = 0;
    };
    std::vector<Ant> ants;
    // Six places with eight jobs each make 48 workers.
    for (const Vec2 place : {inTheShaft, Vec2{9, -125}, Vec2{-8, -106}, entrance, Vec2{-40, 70}, Vec2{-2, 180}}) {
        for (const Job job : {Idle, LeavesToStore, LeavesToFungus, Seeds, BodyParts, Resin, Water, FeedQueen}) {
            ants.push_back({AddWorker(place, job)});
            // Of the six places only (-2, 180) lies that high. AddWorker sets the position but not
            // the place, so these eight are told that they are in the tree.
            if (place.y > 160) ants.back().worker.owner.Get<Body>()->place = Place::Tree;
        }
    }
    for (int tick = 0; tick < 180 * 10; ++tick) {
        Run(0.1);
        for (Ant& ant : ants) {
            const Vec2 now = ant.worker.owner.Position();
            // The exchange stores the new position and hands back the old one, so this line
            // compares and updates at once. Any move sets the count back to 0; to fail, an ant
            // must stay on exactly the same spot for about 80 ticks in a row.
            ant.still = now == std::exchange(ant.place, now) ? ant.still + 0.1 : 0;
            ASSERT_FALSE(ant.still > 8 || InAWall(now))
                << "job " << ant.worker.changedstatus << " at " << now.x << ", " << now.y;
        }
    }
    // Moving about is not enough, the goods have to arrive as well.
    for (const int stock : {Puntos.stock.leafammount, Puntos.stock.seedammount, Puntos.stock.insectammount,
                            Puntos.stock.resineammount, Puntos.stock.waterammount}) {
        EXPECT_GE(stock, 5);
    }
}

TEST_F(JobsTest, AUsedUpSourceMovesAndTheWorkersWait) {
    Open({{2, 1}});
    Source& source = SourceAt("leaf1");
    const Vec2 before = source.owner.Position();
    // The first cut uses up the source. It then turns up at least 25 units away, filled to 300
    // again, and the player's choice is cleared, so the worker has nowhere to go until a new one
    // is made.
    source.currentammount = 1;
    Puntos.map.sourceleaf = source.owner;
    const BlackWorker& worker = AddWorker(inTheShaft, LeavesToFungus);

    RunUntil([] { return !Puntos.map.sourceleaf; }, 60);
    EXPECT_EQ(source.currentammount, 300);
    EXPECT_GE(Distance(source.owner.Position(), before), 25);
    EXPECT_TRUE(Stage::Find("window"));

    RunUntil([] { return Puntos.stock.fungusammount == 1; }, 60);  // the last leaf is still brought home
    RunUntil([&] { return PlaceOf(worker) == Place::Outside; }, 20);
    // Waiting workers may wander, but only up to 5 units sideways and 2 up or down around a point
    // near the entrance. One look a second for 20 s finds a worker that strays.
    for (int second = 0; second < 20; ++second) {
        Run(1);
        const Vec2 off = worker.owner.Position() - Vec2{50, 36};
        ASSERT_LE(std::abs(off.x), 5);
        ASSERT_LE(std::abs(off.y), 2);
    }
    Puntos.map.sourceleaf = SourceAt("leaf2").owner;
    RunUntil([] { return Puntos.stock.fungusammount == 2; }, 120);
}

TEST_F(JobsTest, ANewJobWaitsForTheCarriedPieceOnly) {
    Open({{1, 1}, {2, 1}, {3, 1}});
    Puntos.map.sourceleaf = SourceAt("leaf1").owner;
    Puntos.map.sourceseed = SourceAt("seed1").owner;
    BlackWorker& worker = AddWorker(entrance, Seeds);
    Run(3);
    worker.AssignJob(LeavesToStore);  // on the way, with empty jaws: at once
    RunUntil([&] { return Carried(worker) != nullptr; }, 30);
    EXPECT_EQ(Carried(worker)->Tag(), "LeafPiece");
    // The leaf in its jaws still has to reach the store, and the 30 s after that show that no
    // second one follows.
    worker.AssignJob(Idle);
    RunUntil([] { return Puntos.stock.leafammount == 1; }, 60);
    Run(30);
    EXPECT_EQ(PlaceOf(worker), Place::Nest);
    EXPECT_EQ(Puntos.stock.leafammount, 1);
}

TEST_F(JobsTest, WorkersLeftInTheTreeClimbDown) {
    Open({{2, 1}, {8, 1}});
    Puntos.map.sourceresine = SourceAt("resin1").owner;
    Puntos.map.sourceleaf = SourceAt("leaf1").owner;
    BlackWorker* workers[] = {&AddWorker({30, 80}, Resin), &AddWorker({30, 80}, Resin), &AddWorker({30, 80}, Resin)};
    const auto all = [&](Place place) {
        return std::ranges::all_of(workers, [place](auto* worker) { return PlaceOf(*worker) == place; });
    };
    RunUntil([&] { return all(Place::Tree); }, 30);
    // Each worker has another reason to come down: a new job, no job, and a job without a source.
    // The wait below ends only when all three are outside at the same moment.
    workers[0]->AssignJob(LeavesToFungus);
    workers[1]->AssignJob(Idle);
    Puntos.map.sourceresine = nullptr;  // the third keeps its job and waits at the nest
    RunUntil([&] { return all(Place::Outside); }, 60);
}

TEST_F(JobsTest, RainSlowsOnlyThoseOutside) {
    Open();
    const BlackWorker &inside = AddWorker(inTheShaft), &outside = AddWorker(entrance);
    Puntos.map.raining = true;
    EXPECT_FLOAT_EQ(inside.GetSpeed(3), 3);
    // Rain leaves a third of the speed.
    EXPECT_FLOAT_EQ(outside.GetSpeed(3), 1);
    Puntos.shops.hswspeedlv = 1;
    Puntos.garden.fbonus1 = std::make_shared<Flower>(Flower{.type = 14, .percent = 10});
    // The shop level gives 5 percent and the flower 10, which multiply: 2 * 1.05 * 1.1 = 2.31.
    // With the second flower the ant in the rain reaches the same speed.
    EXPECT_FLOAT_EQ(inside.GetSpeed(2), 2 * 1.05f * 1.1f);
    Puntos.garden.fbonus2 = std::make_shared<Flower>(Flower{.type = 15});
    EXPECT_FLOAT_EQ(outside.GetSpeed(2), 2 * 1.05f * 1.1f);
}

TEST_F(JobsTest, ADeadWorkerLeavesTheColonyAtOnceAndTheMapLater) {
    Open({{2, 1}, {1, 1}});
    Puntos.map.sourceleaf = SourceAt("leaf1").owner;
    BlackWorker& worker = AddWorker({34, 42}, LeavesToStore);
    RunUntil([&] { return Carried(worker) != nullptr; }, 20);
    const Ref<Object> piece = Carried(worker);
    worker.Die();
    // Dying again must neither count a second death nor take the population below 0.
    worker.Die();
    EXPECT_EQ(Puntos.colony.antworkerpop, 0);
    EXPECT_EQ(Puntos.statistics.workerdeaths, 1);
    EXPECT_EQ(worker.owner.Tag(), "Dead");
    EXPECT_FALSE(piece->Parent());
    // The body lies for about 10 s: it is still there after 9.8 s and gone after 10.2 s, together
    // with the piece it dropped.
    Run(9.8);
    EXPECT_TRUE(worker.owner.InScene());
    Run(0.4);
    EXPECT_FALSE(worker.owner.InScene());
    EXPECT_FALSE(piece->InScene());

    BlackWorker& next = AddWorker(inTheShaft);  // the same one, in a new life
    EXPECT_EQ(&next, &worker);
    // Whatever death changed has to be set back when the pool hands the object out again, or the
    // new worker would start out dead.
    EXPECT_FALSE(Fighter::Of(next.owner)->dead);
    EXPECT_EQ(next.owner.Tag(), "BlackWorker");
}

}  // namespace
