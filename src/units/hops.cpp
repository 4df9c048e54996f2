#include "units/hops.h"

#include <cmath>
#include <numbers>

#include "platform/picture/animation.h"
#include "platform/picture/sprite.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "state/species.h"
#include "units/body.h"
#include "units/creature.h"

static const Behaviour known("Hops", Behaviour::Adds<Hops>);

namespace {
constexpr float sits = 0.4f, leaps = 0.4f;  // seconds
constexpr float hurry = 3;                  // times its own speed, in a leap
constexpr float seated = 8, aloft = 34;     // how high its shadow is thrown from
constexpr float nearer = 1.1f;              // its scale at the top of a leap
constexpr float drops = 8;                  // how fast it comes down when it stops short: full heights a second
}  // namespace

void Hops::Created() {
    creature = owner.Get<Creature>();
    animator = owner.Below<Animator>();
    throat = animator->owner.Need("throat");
}

void Hops::Enabled() {
    frog = creature->OwnSpecies().family == Family::Frog;
    throat->SetActive(frog);
    if (!frog) return;
    throat->Get<Sprite>()->SetSkin(owner.Below<Sprite>()->Skin());
    since = height = 0;
    Show();
}

void Hops::Frame() {
    if (!frog) return;
    const bool goes = animator->Flag("walking");
    since = goes ? std::fmod(since + Clock::Frame(), sits + leaps) : 0;
    const bool up = since > sits;
    creature->body->speed = up ? creature->strength.speed * hurry : 0;
    const float now = up ? std::sin(std::numbers::pi_v<float> * (since - sits) / leaps) : 0;
    animator->SetFlag("leap", up);
    animator->speed = 1;
    if (now == height) return;
    height = std::max(now, height - drops * Clock::Frame());
    Show();
}

void Hops::Show() const {
    auto& sprite = *animator->owner.Get<Sprite>();
    sprite.shadow.high = Lerp(seated, aloft, height);
    const float size = Lerp(1, nearer, height);
    sprite.owner.SetLocalScale({size, size});
}
