/*
 * Moves a height between 0 and 1 toward what the fighter's state asks for, and derives the shadow,
 * layer, size and one animator flag from it. Enabled jumps straight to the goal, while Frame
 * approaches it in limited steps and redraws only after a change.
 */
#include "units/wings.h"

#include "platform/picture/animation.h"
#include "platform/picture/sprite.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "units/fighter.h"

static const Behaviour known("Wings", Behaviour::Adds<Wings>);

namespace {
constexpr float onFoot = 8, aloft = 50;  // how high its shadow is thrown from
constexpr float rises = 2;               // full heights a second
constexpr float nearer = 1.15f;          // its scale in the air
}  // namespace

void Wings::Created() {
    fighter = owner.Get<Fighter>();
    animator = owner.Below<Animator>();
    sprite = owner.Below<Sprite>();
}

bool Wings::Up() const { return fighter->How() == Fighter::State::Flying; }

void Wings::Enabled() {
    height = Up();
    Show();
}

void Wings::Frame() {
    // This comes before the early return because walking can start or end while the height stays
    // the same.
    animator->SetFlag("landed_walking", height == 0 && animator->Flag("walking"));
    const float goal = Up(), now = height + std::clamp(goal - height, -rises * Clock::Frame(), rises * Clock::Frame());
    if (now == height) return;
    height = now;
    Show();
}

void Wings::Show() const {
    animator->SetFlag("landed", height == 0);
    sprite->shadow.high = Lerp(onFoot, aloft, height);
    // It is drawn above the others until it has come down completely.
    sprite->layer = height > 0 ? DrawLayer::Above : DrawLayer::Units;
    const float size = Lerp(1, nearer, height);
    sprite->owner.SetLocalScale({size, size});
}
