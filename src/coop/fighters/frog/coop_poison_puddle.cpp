/*
 * Takes one puddle from a stain that fades in, through its deadly time, to being switched off. Lie
 * picks the mirroring and starts Live, which does the rest in timed steps.
 */
#include "coop/fighters/frog/coop_poison_puddle.h"

#include "platform/picture/sprite.h"
#include "platform/sound/sound.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/random.h"

static const Behaviour known("CoopPoisonPuddle", Behaviour::Adds<CoopPoisonPuddle>);

void CoopPoisonPuddle::Lie(double warns, double kills) {
    // Drawn once for both pictures, so that the stain and the deadly one are mirrored alike.
    const bool flipX = Random::Chance(0.5f), flipY = Random::Chance(0.5f);
    for (const char* part : {"stain", "live"}) {
        auto& sprite = *owner.Need(part).Get<Sprite>();
        sprite.flipX = flipX;
        sprite.flipY = flipY;
    }
    Start(Live(warns, kills));
}

Routine CoopPoisonPuddle::Live(double warns, double kills) {
    constexpr float fades = 0.5f;  // seconds
    Object& live = owner.Need("live");
    auto& stain = *owner.Need("stain").Get<Sprite>();
    live.SetActive(false);
    stain.alpha = 0;
    stain.Fade(1, fades);
    co_await RealSeconds(warns);
    live.SetActive(true);
    owner.SetName("Poison");
    Sound::From(owner.Position(), "splash");
    co_await RealSeconds(kills);
    live.SetActive(false);
    owner.SetName("");
    stain.Fade(0, fades);
    // The object stays active until the fade is over, or the stain would vanish at once.
    co_await Seconds(fades);
    owner.SetActive(false);
}
