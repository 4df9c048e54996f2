#include "tools/drive/search.h"

#include <algorithm>
#include <cmath>
#include <deque>

#include "platform/physics/collider.h"
#include "platform/physics/physics.h"
#include "platform/stage/clock.h"
#include "platform/stage/stage.h"
#include "units/steering.h"
#include "units/walls.h"

namespace {

constexpr float wide = 0.5f;    // the ant, map units to each side
constexpr float square = 2;     // side of the squares in which the map is remembered
constexpr double forgets = 60;  // seconds, as enemies walk about

std::pair<int, int> SquareOf(Vec2 place) {
    return {static_cast<int>(std::floor(place.x / square)), static_cast<int>(std::floor(place.y / square))};
}

/// Whether it is a door to the next hall of a boss, or into an enemy's nest.
bool LeadsOn(const Object& area) { return area.Name().starts_with("doornext") || area.Name() == "INredanthill"; }

bool IsDoor(const Object& area) {
    const auto& door = Steering::The()->rules.door;
    return LeadsOn(area) || (door && door(area));
}

/// The arrows beside the player's ant, which point to things that are far away.
std::vector<const Object*> Arrows() {
    std::vector<const Object*> shown;
    for (const Object* part : Steering::The()->owner.Children()) {
        if (part->NameHas("antarrow") && part->Active()) shown.push_back(part);
    }
    return shown;
}

/// In a raid, there is only one arrow, which points to the nest.
bool LeadsToNest(const Object* arrow) { return arrow->Name() == "antarrow"; }

}  // namespace

bool Search::Open(Vec2 from, Vec2 to, const Object* door) {
    for (Vec2 place = to; place != from; place = StepToward(place, from, wide)) {
        if (Distance(BesideWalls(place, wide), place) > 0.01f) return false;
        const auto leadsAway = [&](const Collider* met) { return &met->owner != door && IsDoor(met->owner); };
        if (std::ranges::any_of(Physics::InCircle(place, wide), leadsAway)) return false;
    }
    return true;
}

// --- What the player remembers ---

void Search::See(const Area& view) {
    const Vec2 half = (view.size - Vec2{square, square}) / 2;
    const auto [left, bottom] = SquareOf(view.middle - half);
    const auto [right, top] = SquareOf(view.middle + half);
    for (int x = left; x <= right; ++x) {
        for (int y = bottom; y <= top; ++y) seen[{x, y}] = Clock::Real();
    }
}

bool Search::Knows(Vec2 place) const {
    const auto when = seen.find(SquareOf(place));
    return when != seen.end() && Clock::Real() < when->second + forgets;
}

void Search::Found(Vec2 enemy) {
    there = enemy;
    gone = false;
    others = Arrows();
    Stop();
}

void Search::Lost() {
    seen.clear();
    gone = true;
}

void Search::Enter(Vec2 here, bool someAreLeft) {
    came = there = here;
    missed = someAreLeft;
    leaves = false;
}

void Search::Stop() {
    corner.reset();
    sought.reset();
    leaves = false;
}

// --- Where the player goes ---

void Search::Go(Vec2 here, const Area& view, double met, bool someAreLeft) {
    constexpr double remembers = 10;  // seconds
    constexpr float ahead = 20;
    FindDoor(here, view, someAreLeft);
    const auto leads = [&](const Object* arrow) {
        return LeadsToNest(arrow) || (std::ranges::count(others, arrow) == 0 && Clock::Real() > met + remembers);
    };
    const auto arrows = Arrows();
    const auto arrow = std::ranges::find_if(arrows, leads);
    if (arrow != arrows.end()) {
        Lost();
        corner = there = here + Turned({ahead, 0}, (*arrow)->Turn());
        sought.reset();
    } else if (!corner || Distance(*corner, here) <= 1 || Clock::Real() >= looked + 1) {
        looked = Clock::Real();
        Seek(here, someAreLeft);
    }
}

void Search::FindDoor(Vec2 here, const Area& view, bool someAreLeft) {
    constexpr float around = 11;
    door = nullptr;
    for (const Object* area : Stage::InScene()) {
        if (!view.Has(area->Position())) continue;
        const bool serves = !door && (someAreLeft || leaves) && IsDoor(*area);
        if (serves || LeadsOn(*area)) door = area;
    }
    if (!door || !missed) return;
    if (!sought || Knows(*sought)) {
        const auto way = Find(
            here, nullptr, [this](Vec2 place) { return !Knows(place) && Distance(place, door->Position()) < around; });
        missed = way.has_value();
        if (way) sought = way->end;
    }
    if (missed) door = nullptr;
}

void Search::Seek(Vec2 here, bool someAreLeft) {
    const auto unknown = [this](Vec2 place) { return !Knows(place); };
    if (sought && Knows(*sought)) sought.reset();
    if (someAreLeft) sought = came;
    if (!sought) {
        auto place = Find(gone ? there : here, door, unknown);
        if (!place) place = Find(here, door, unknown);
        if (place)
            sought = place->end;
        else
            leaves = true;
    }
    if (!sought) return seen.clear();
    const auto way = Find(here, door, [this](Vec2 place) { return Distance(place, *sought) < 1.1f; });
    if (way)
        corner = way->corner;
    else
        See({*sought, {2, 2}});  // it can't be reached, so it isn't sought again
}

std::optional<Search::Way> Search::Find(Vec2 here, const Object* door, const Holds& holds) {
    constexpr float step = 1.5f;
    constexpr int farthest = 50;  // steps
    using Place = std::pair<int, int>;
    const auto at = [=](Place place) {
        return here + Vec2{static_cast<float>(place.first), static_cast<float>(place.second)} * step;
    };
    std::map<Place, Place> from{{{0, 0}, {0, 0}}};
    for (std::deque<Place> next{{0, 0}}; !next.empty(); next.pop_front()) {
        const auto [x, y] = next.front();
        if (holds(at({x, y}))) {
            Place corner{x, y};
            while (corner != Place{0, 0} && !Open(here, at(corner), door)) corner = from[corner];
            return Way{at({x, y}), at(corner)};
        }
        for (const auto& [right, up] : {Place{1, 0}, {0, 1}, {-1, 0}, {0, -1}, {1, 1}, {-1, 1}, {-1, -1}, {1, -1}}) {
            const Place to{x + right, y + up};
            const bool near = std::max(std::abs(to.first), std::abs(to.second)) <= farthest;
            if (!near || from.contains(to) || !Open(at({x, y}), at(to), door)) continue;
            from[to] = {x, y};
            next.push_back(to);
        }
    }
    return {};
}
