#include "units/formation.h"

#include "platform/stage/object.h"
#include "units/body.h"
#include "units/walls.h"

namespace {

/// Places beside the leader: each number and the next one are the offsets (x, y) of one place.
constexpr float beside[] = {-1.4f, 1,     -1.2f, -1.5f, 1.3f,  1.2f, -0.7f, 1.4f,
                            -1.1f, -1.5f, 1.5f,  0.9f,  -1.3f, 0.5f, -1,    0.7f};
constexpr int places = std::size(beside) - 1;

/// In each place everybody has their own spot, so that those who meet there don't end up in one heap.
Vec2 Spot(Vec2 leader, int place, int number) {
    constexpr float room = 0.55f, golden = 137.5f;  // map units, degrees
    return leader + Vec2{beside[place], beside[place + 1]} + Turned({room, 0}, golden * static_cast<float>(number));
}

constexpr float leash = 5;  // map units: from there on it runs after the leader

/// Where to go first, so that nobody walks over the leader.
Vec2 Around(Vec2 leader, Vec2 from, Vec2 to) {
    constexpr float apart = 1.6f, step = 40;  // map units, degrees
    const float turn = TurnOf(from - leader), rest = TurnBetween(turn, TurnOf(to - leader));
    if (std::abs(rest) < step * 1.5f || from == leader) return to;
    return leader + Turned({apart, 0}, turn + std::copysign(step, rest));
}

}  // namespace

void Formation::Join(Object& ant, int ahead) {
    leader = ant;
    number = ahead;
    place = (number + places - 1) % places;  // each walk goes to the next one
    Resume();
}

void Formation::Step(Body& body) {
    if (!leader) return;
    if (!walking) {
        Choose();
        body.Walk(true);
    }
    const Vec2 ant = leader->Position();
    const bool left = Distance(body.owner.Position(), ant) > leash;
    if (left) target = Spot(ant, place, number);
    const Vec2 way = left ? target : Around(ant, body.owner.Position(), target);
    walking = !body.StepTo(way) || way != target;
}

/// Goes to the next place in the round that isn't behind a wall.
void Formation::Choose() {
    const Vec2 ant = leader->Position();
    target = ant;
    for (int tries = 0; tries < places && target == ant; ++tries) {
        place = (place + 1) % places;
        const Vec2 spot = Spot(ant, place, number);
        if (!WallBetween(ant, spot)) target = spot;
    }
    walking = true;
}
