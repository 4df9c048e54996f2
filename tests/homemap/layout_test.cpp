/*
 * Checks the home map's geometry against what doors, workers, convoys and refills need. The tests
 * open the map, read landmarks, ways and portals, and probe the physics world with small circles
 * through IsThere, each with its own idea of what is in the way. Some go further: they walk from
 * door to door, flood the hive's maze, or refill sources a thousand times. If one fails after
 * something on the map was moved, the move broke a distance that the game relies on.
 */
#include "homemap/source_kinds.h"
#include "platform/physics/collider.h"
#include "platform/physics/physics.h"
#include "platform/picture/ground.h"
#include "state/chambers.h"
#include "tests/colony/home_map_fixture.h"
#include "tests/units/ways.h"
#include "units/landmarks.h"
#include "units/portals.h"

// The layout of the home map: distances on which doors, workers and refills depend.

namespace {

constexpr float antReach = 0.6f;

// True if at least one collider within reach satisfies the test. The helpers below serve as such
// tests.
bool IsThere(Vec2 place, float reach, const std::function<bool(const Collider&)>& what) {
    const auto found = Physics::InCircle(place, reach);
    return std::any_of(found.begin(), found.end(), [&](const Collider* collider) { return what(*collider); });
}

// A door is known by its object's name having a portal, not by a tag.
bool IsDoor(const Collider& collider) { return Portal::Of(collider.owner.Name()); }
bool IsWall(const Collider& collider) { return !collider.Trigger() && collider.owner.Tag() == "ChamberWall"; }
// Things that stop an ant in the open. Chamber walls aren't among them; IsWall is asked separately
// where they matter.
bool StopsAll(const Collider& collider) {
    const std::string& tag = collider.owner.Tag();
    return tag == "BouncerWall" || tag == "MapLimits" || tag == "WaterSource";
}

bool InSight(Vec2 from, Vec2 to) {
    // The added 1 keeps each step below 0.2, so that the circles of 0.1 leave no gap, and avoids a
    // division by zero when both places are the same. A distance of 3.3 gives 17 steps and 18
    // probes.
    const int steps = static_cast<int>(Distance(from, to) / 0.2f) + 1;
    for (int i = 0; i <= steps; ++i) {
        const Vec2 place = Lerp(from, to, static_cast<float>(i) / static_cast<float>(steps));
        if (IsThere(place, 0.1f, IsWall)) return false;
    }
    return true;
}

std::string Name(Vec2 place) { return std::to_string(place.x) + " " + std::to_string(place.y); }

}  // namespace

class LayoutTest : public HomeMapTest {
protected:
    /// All rooms are dug: their passages are free.
    static void OpenAllDug() {
        // Set before Open, so that the map is built with the passages already dug.
        for (ChamberProgress& chamber : Puntos.chambers.all) chamber.level = 1;
        Open();
    }
};

TEST_F(LayoutTest, NobodyWhoComesThroughADoorStandsInAnother) {
    Open();
    for (const char* name :
         {"INanthill", "OUTanthill", "INredanthill", "Outredanthill", "upTree", "downTree", "hiveEntry"}) {
        const Portal* door = Portal::Of(name);
        ASSERT_TRUE(door) << name;
        const auto self = [&](const Collider& collider) { return collider.owner.Name() == name; };
        // The marker named by the portal has to lie inside the door's own collider, or the two
        // have drifted apart.
        EXPECT_TRUE(IsThere(Landmark(door->here), 0.01f, self)) << name << " does not touch its marker";
        const Vec2 landed = Landmark(door->marker) + Vec2{0, door->player};
        // The ant's reach and a margin, 0.98 together. If the landing place touched a door, the
        // ant could be sent on at once.
        EXPECT_FALSE(IsThere(landed, antReach + 0.38f, IsDoor)) << name;
    }
}

TEST_F(LayoutTest, FromEachDoorItsWholePlaceCanBeWalkedTo) {
    OpenAllDug();
    constexpr float touches = 2.5f;
    // Each door is listed with what must be reachable on its far side. Other doors are among these
    // things, so the rows join up: from the tree, for example, the way leads down and back into
    // the nest.
    const struct {
        const char* door;
        std::vector<const char*> things;
    } places[] = {
        {"INanthill",
         {"OUTanthill", "queen", "leafgroup", "foodgroup", "seedgroup", "insectgroup", "honeygroup", "resinegroup",
          "watergroup", "eggPosGroup", "taming"}},
        {"OUTanthill",
         {"INredanthill", "upTree", "DungEntrance", "leaf1", "leaf2", "leaf3", "seed1", "strawberry", "pump1"}},
        {"INredanthill", {"Outredanthill", "redqueenplace", "redseedplace", "redleafplace"}},
        {"Outredanthill", {"INanthill"}},
        {"upTree", {"downTree", "resin1", "INteranthill", "hiveEntry"}},
        {"downTree", {"INanthill"}},
        {"hiveEntry", {"hiveExit", "CombItem", "DewItem", "ResiItem", "Geranium"}},
        {"hiveExit", {"downTree"}},
    };
    for (const auto& place : places) {
        const Portal* door = Portal::Of(place.door);
        // The walk starts where the door sets the player down, its marker shifted by the portal's
        // own offset in y, and not at the door itself.
        const Vec2 in = Landmark(door->marker) + Vec2{0, door->player};
        for (const char* thing : place.things) {
            // ComesAsNearAs gives the shortest distance that a walker gets to. The thing's middle
            // needn't be reached, only a point within 2.5 of it.
            EXPECT_LE(ComesAsNearAs(in, Stage::FindAlsoInactive(thing)->Position(), touches), touches)
                << thing << " from " << place.door;
        }
    }
    // The shrine is tested from a landmark, since no door in the table leads there.
    const Vec2 shrine = Stage::FindAlsoInactive("shrine")->Position();
    EXPECT_LE(ComesAsNearAs(Landmark("cavepos"), shrine, touches), touches);
}

TEST_F(LayoutTest, TheNextPointOfEachWayIsInSight) {
    OpenAllDug();
    // Tries 7 columns by 15 heights, 105 starting points. From each one the nearest point of the
    // way must be in sight, because a worker that joins there walks straight towards it.
    const auto joinedFromEverywhere = [](const char* way) {
        const auto& points = Way(way);
        for (const float x : {-11.0f, -9.0f, -7.0f, 0.0f, 7.0f, 9.0f, 11.0f}) {
            for (int room = 0; room < 15; ++room) {  // on five floors, at three heights each
                // Whole-number division picks the floor, the remainder the height on it: room 4 is
                // floor 1, height 1, so 10 - 1 = 9 and y = -115.5. The lowest start is -146.5.
                const Vec2 from{x, -106.5f - static_cast<float>(room / 3 * 10 - room % 3)};
                const auto nearest = *std::min_element(points.begin(), points.end(), [&](Vec2 a, Vec2 b) {
                    return SquaredDistance(a, from) < SquaredDistance(b, from);
                });
                EXPECT_TRUE(InSight(from, nearest)) << way << " from " << Name(from);
            }
        }
    };
    joinedFromEverywhere("waypoints_feedqueen_foodroom");
    for (const char* way : {"waypoints_nursery_anthill", "waypoints_resine_anthill", "waypoints_water_anthill"}) {
        joinedFromEverywhere(way);
        const auto& points = Way(way);
        const auto exit = [](const Collider& collider) { return collider.owner.Name() == "OUTanthill"; };
        // The last point has to lie inside the exit, or a worker that follows the way to its end
        // would stop short of the door.
        EXPECT_TRUE(IsThere(points.back(), 0.01f, exit)) << way;
    }
    // Covers the ways not named above as well: each object in the scene with this prefix is
    // checked from point to point.
    for (const Object* object : Stage::InScene()) {
        if (!object->NameHas("waypoints_")) continue;
        const auto& points = Way(object->Name());
        for (size_t i = 1; i < points.size(); ++i) {
            EXPECT_TRUE(InSight(points[i - 1], points[i])) << object->Name() << " at " << Name(points[i]);
        }
    }
}

TEST_F(LayoutTest, AnAntThatIsThrownBackLandsOnDryGround) {
    Open();
    for (const Vec2 point : Way("bouncingpoints")) {
        EXPECT_FALSE(IsThere(point, antReach, [](const Collider& collider) {
            // Water is left out here because the pond is measured just below, with a stricter
            // distance: its 7 and the ant's 0.6.
            return StopsAll(collider) && collider.owner.Tag() != "WaterSource";
        })) << Name(point);
        EXPECT_GT(Distance(point, Stage::Find("pond")->Position()), 7 + antReach) << Name(point);
        float nearest = 100;
        for (const Vec2 other : Way("bouncingpoints")) {
            // Compares places, so a point isn't its own nearest neighbour, which would make the
            // check below pass at once.
            if (other != point) nearest = std::min(nearest, Distance(point, other));
        }
        // Each point needs another within 3.1, so none of them may stand alone.
        EXPECT_LE(nearest, 3.1f) << Name(point);
    }
}

TEST_F(LayoutTest, TheOpenMeadowHasNeitherWallsNorWater) {
    Open();
    for (float x = -48; x <= 109; x += 3) {
        for (float y = -15; y <= 74; y += 3) {
            // The probes are 3 apart and reach 1.6, so neighbours in a row or column overlap.
            EXPECT_FALSE(IsThere({x, y}, 1.6f, StopsAll)) << Name({x, y});
            const Collider* ground = Physics::At({x, y});
            // There must be something under each point that a tap can hit.
            EXPECT_TRUE(ground) << Name({x, y});
        }
    }
}

// Workers aim up to 1 beside the middle of a source. Places are saved as whole numbers.
TEST_F(LayoutTest, EverySourceIsWideEnoughAndStandsWhereItIsFoundAgain) {
    Open();
    int sources = 0;
    for (const char* tag : {"Leaves", "SeedSource", "ResineSource", "WaterSource"}) {
        for (const Object* object : Stage::WithTag(tag)) {
            const Vec2 place = object->Position();
            // Both 1 beside the middle and the ant's own 0.6 fit well within 2.2.
            EXPECT_EQ(object->Get<Collider>()->Outline(), Shape::Circle(2.2f)) << object->Name();
            // A fraction would be lost in saving, and the source would come back beside its old
            // place.
            EXPECT_EQ(place, Vec2(std::round(place.x), std::round(place.y))) << object->Name();
            ++sources;
        }
    }
    // Without this count, a renamed tag would find no object and the loops would pass without
    // checking anything.
    EXPECT_EQ(sources, 6);
}

// Each refill moves a source, and there must be room even after years of play. The dig spot and the acorn move, too.
TEST_F(LayoutTest, ThereIsAlwaysRoomForTheNextSource) {
    Open({{2, 1}, {3, 1}});
    // Stands in for the dig spot, so that the test can move it about freely.
    Object& patch = Stage::Add("Patch");
    patch.Add<Collider>(Shape::Circle(1.5f), true);
    Object& acorn = *Stage::FindAlsoInactive("acorn");
    acorn.SetActive(true);
    // Random::Whole leaves out its upper bound, as the index into the four names below also needs,
    // so x ends at 109 and y at 74, like the meadow.
    const auto strew = [](Object& object) {
        object.SetPosition({static_cast<float>(Random::Whole(-48, 110)), static_cast<float>(Random::Whole(-15, 75))});
    };
    const char* names[] = {"leaf1", "leaf2", "leaf3", "seed1"};
    const Vec2 nest = Landmark("inanthill");
    for (int refill = 0; refill < 1000; ++refill) {
        strew(patch);
        // The acorn moves only at every third refill, so the sources also have to cope with it
        // lying still.
        if (refill % 3 == 0) strew(acorn);
        Source& source = SourceAt(names[Random::Whole(0, 4)]);
        const Vec2 before = source.owner.Position();
        // With one piece left, the next GetResource empties the source, which refills it and moves
        // it in the same call.
        source.currentammount = 1;
        source.GetResource();
        const Vec2 now = source.owner.Position();
        ASSERT_EQ(source.currentammount, source.totalammount);
        ASSERT_GE(Distance(now, nest), 25) << "refill " << refill;
        ASSERT_GE(Distance(now, before), 25) << "refill " << refill;
        for (const char* other : names) {
            // SourceAt returns a reference to the source itself, so equal addresses mean the one
            // that has just moved. Its distance to itself would be 0.
            if (&SourceAt(other) == &source) continue;
            ASSERT_GE(Distance(now, SourceAt(other).owner.Position()), 20) << "refill " << refill;
        }
        ASSERT_GE(Distance(now, patch.Position()), 20) << "refill " << refill;
        // The smaller distance of 20 holds towards other things; the nest and the source's own
        // last place need 25.
        ASSERT_GE(Distance(now, acorn.Position()), 20) << "refill " << refill;
    }
}

// A convoy walks straight home, and the ants that protect it walk beside it.
TEST_F(LayoutTest, FromEachFarmTheWayToTheNestIsFree) {
    Open();
    const Vec2 nest = Landmark("inanthill");
    ASSERT_EQ(Way("farmlocations").size(), 4);
    for (const Vec2 farm : Way("farmlocations")) {
        // The unit vector towards the nest and the one at a right angle to it: a way straight
        // down, {0, -1}, gives {1, 0} beside it.
        const Vec2 way = (nest - farm).Unit(), aside{-way.y, way.x};
        EXPECT_EQ(farm, Vec2(std::round(farm.x), std::round(farm.y))) << Name(farm);
        for (float along = 0; along < Distance(farm, nest); along += 2) {
            // Sweeps a strip from 10 left to 10 right of the way in steps of 2. Each probe reaches
            // 1, so along the lines they just touch, and the strip is 22 wide in all.
            for (float off = -10; off <= 10; off += 2) {
                const Vec2 place = farm + way * along + aside * off;
                ASSERT_FALSE(IsThere(place, 1, [](const Collider& it) { return StopsAll(it) || IsWall(it); }))
                    << "from " << Name(farm) << " at " << Name(place);
            }
        }
    }
}

// A careful player can reach everything in the maze without touching a wall, and there is no way out but the door.
TEST_F(LayoutTest, TheHivesWaysLeadToAllItsTreasures) {
    Open();
    // The hive is hidden until it is entered, and its walls must be switched on for the probes to
    // meet them.
    Stage::FindAlsoInactive("hiveobj")->SetActive(true);
    // A careful ant keeps 1.2 from the wax, twice its own reach of 0.6.
    constexpr float step = 0.1f, careful = 1.2f;
    const Vec2 door = Landmark("beehiveexit") - Vec2{0, 2}, queen = Landmark("queenbee");
    const auto blocked = [](const Collider& collider) {
        return !collider.Trigger() && collider.owner.Name() == "maze";
    };
    // Flood fill from the door over spots counted in whole steps. Whole numbers compare exactly in
    // the set, and computing each place from them keeps rounding errors from adding up.
    std::set<std::pair<int, int>> reached{{0, 0}};
    const auto at = [&](std::pair<int, int> spot) {
        return door + Vec2{static_cast<float>(spot.first), static_cast<float>(spot.second)} * step;
    };
    for (std::vector<std::pair<int, int>> open{{0, 0}}; !open.empty();) {
        const auto [x, y] = open.back();
        open.pop_back();
        for (const auto& next : {std::pair{x + 1, y}, {x - 1, y}, {x, y + 1}, {x, y - 1}}) {
            // A spot is noted as soon as it is pushed, so none is pushed twice and the loop comes
            // to an end.
            if (reached.contains(next) || IsThere(at(next), careful, blocked)) continue;
            // If the fill gets out through a gap, the test stops right here. Without this, it
            // would go on spreading over the map.
            ASSERT_EQ(PlaceAt(at(next)), Place::Hive);
            reached.insert(next);
            open.push_back(next);
        }
    }
    // No middle of a wax cell may have been reached; otherwise the picture shows wax where the
    // collider lets an ant through.
    for (const char* cells : {"flat", "walls", "comb", "upperwalls", "uppercomb"}) {
        for (const Vec2 cell : Stage::Find("hiveobj")->Need<Scatter>(cells).Places()) {
            // Turns a place back into steps from the door, the reverse of at: 1.5 to the right is
            // spot 15.
            const Vec2 spot = (cell - door) / step;
            EXPECT_FALSE(reached.contains({Round(spot.x), Round(spot.y)})) << "over the wax at " << Name(cell);
        }
    }
    // Three treasures lie close around the queen, between 3.5 and 4.4 from her, and the fourth is
    // kept far away.
    const struct {
        const char* name;
        float nearest, farthest;  // from the queen
    } items[] = {{"CombItem", 3.5f, 4.4f}, {"DewItem", 3.5f, 4.4f}, {"ResiItem", 3.5f, 4.4f}, {"Geranium", 25, 60}};
    for (const auto& item : items) {
        const Vec2 place = Landmark(item.name);
        EXPECT_GE(Distance(place, queen), item.nearest) << item.name;
        EXPECT_LE(Distance(place, queen), item.farthest) << item.name;
        // It is enough to come within 0.5 of the middle while still keeping the careful distance
        // from the walls.
        EXPECT_TRUE(std::ranges::any_of(reached, [&](auto spot) { return Distance(at(spot), place) < 0.5f; }))
            << item.name;
    }
}
