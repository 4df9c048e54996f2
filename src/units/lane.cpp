/*
 * Lays a mark from one point to another. Lead stores both ends and sizes the parts, LateFrame
 * holds the mark in place, and Plough adds bursts of particles along the same line as the boss
 * advances.
 */
#include "units/lane.h"

#include "platform/picture/particles.h"
#include "platform/picture/sprite.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"

static const Behaviour known("Lane", Behaviour::Adds<Lane>);

namespace {

/// Earth that was turned over, and stays dark for a while.
const bool taught = [] {
    Particles::Teach({{.name = "ploughed",
                       .picture = "danger/turned",
                       .atOnce = 1,
                       .life = {5, 6.5f},
                       .size = {0.8f, 1.1f},
                       .spin = {0, 0.01f},
                       .to = Colour().Alpha(0),
                       .between = {Colour(), Colour()},
                       .layer = DrawLayer::Paths}});
    return true;
}();

}  // namespace

void Lane::Created() { LateFrame(); }

void Lane::Lead(Vec2 start, Vec2 end, float halfWidth) {
    from = start;
    to = end;
    ploughed = 0;
    // A way of 6 units with a half width of 1.5 gives 4: the goal lies at 4, and the middle of the
    // edge at 2.
    const float length = Distance(from, to) / halfWidth;  // in half widths, like all sizes below this object
    owner.SetLocalScale({halfWidth, halfWidth});
    for (const char* part : {"edge", "growing/fill"}) {
        owner.Need(part).SetLocalPosition({length / 2, 0});
        // The extra 2 leaves one half width beyond each end, for the round ends.
        owner.Need<Sprite>(part).size = {length + 2, 2};
    }
    owner.Need("goal").SetLocalPosition({length, 0});
    LateFrame();
}

void Lane::Plough(Vec2 place) {
    constexpr float apart = 0.7f;
    // Catches up in steps of 0.7, however far the boss came since the last call: at a distance of
    // 2 there are bursts at 0.7 and 1.4, and the next waits until 2.1.
    for (const float far = Distance(from, place); ploughed + apart <= far;) {
        ploughed += apart;
        Particles::Burst(furrow, StepToward(from, to, ploughed));
    }
}

void Lane::LateFrame() {
    owner.SetPosition(from);
    // Two equal points have no direction, so the turn is left as it is.
    if (from != to) owner.SetTurn(TurnOf(to - from));
}
