/*
 * Draws what changes on the great frog apart from its poses, and teaches the particle system the
 * kinds used in its fight. Frame reads the shield's share anew each time to set the film of slime,
 * then Look moves the pupils, so nobody has to report a change of the shield. Ring and GoAfloat
 * are called from outside, when something strikes the shield and when the frog moves into deep
 * water. The shield sits on the parent object, so this component must be on a direct child of the
 * frog.
 */
#include "coop/fighters/frog/frog_looks.h"

#include <cmath>

#include "coop/fighters/frog/frog_shield.h"
#include "platform/picture/animation.h"
#include "platform/picture/particles.h"
#include "platform/picture/sprite.h"
#include "platform/sound/sound.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/tween.h"
#include "units/landmarks.h"
#include "units/steering.h"

static const Behaviour known("FrogLooks", Behaviour::Adds<FrogLooks>);

namespace {

constexpr Colour white, clear{1, 1, 1, 0};

/// Pieces that fly up and stay where they fall.
ParticleKind Burst(std::string_view name, std::string_view picture, int amount, float size) {
    // The size given is the largest piece and the smallest is half of it: 1.2 gives pieces from
    // 0.6 to 1.2.
    return {.name = name,
            .picture = picture,
            .atOnce = amount,
            .life = {0.5f, 1.1f},
            .speed = {1, 3.6f},
            .size = {0.5f * size, size},
            .spin = {-400, 400},
            .leap = {2, 4},
            .to = clear,
            .between = {white, white}};
}

/// Bubbles that come up here and there, and burst.
ParticleKind Bubbles(std::string_view name, Vec2 spread, float perSecond, float size) {
    // Here too the size is the upper limit, with the smallest bubble at 0.3 of it: 2.2 gives
    // bubbles from 0.66 to 2.2.
    return {.name = name,
            .picture = "frogfight/pop",
            .perSecond = perSecond,
            .life = {0.4f, 1},
            .speed = {0, 0.3f},
            .size = {0.3f * size, size},
            .grows = 1.7f,
            .spread = spread,
            .from = white.Alpha(0.9f),
            .to = white.Alpha(0.2f),
            .between = {white},
            .layer = DrawLayer::Things};
}

// Initialising this constant runs the lambda once, which teaches the kinds without anyone having
// to call it. The value itself is not read; the lambda returns one just so that there is something
// to initialise.
const bool taught = [] {
    const Colour venom = Colour::Hex(0xb8e83a, 0.7f);
    Particles::Teach({Bubbles("frog_bubbles", {30, 19}, 90, 1.4f),
                      Bubbles("frog_sinks", {5.5f, 5}, 70, 2.2f),
                      Bubbles("frog_foam", {1, 2}, 34, 1),
                      Bubbles("frog_fumes", {2.6f, 2.6f}, 5, 1),
                      Burst("rock_burst", "frogfight/shard", 16, 1.2f),
                      Burst("seed_burst", "frogfight/husk", 12, 1),
                      {.name = "frog_rain",
                       .picture = "effect/rain",
                       .perSecond = 5,
                       .life = {0.4f, 0.6f},
                       .speed = {19, 23},
                       .direction = {256, 256},
                       .size = {1, 1.6f},
                       .turn = -14,
                       .from = white.Alpha(0.7f),
                       .to = white.Alpha(0.5f),
                       .layer = DrawLayer::Weather,
                       .overView = true},
                      {.name = "frog_splash",
                       .picture = "effect/splash",
                       .atOnce = 46,
                       .life = {0.5f, 1},
                       .speed = {2, 6},
                       .size = {1, 2.6f},
                       .leap = {2, 5},
                       .spread = {4, 3.4f},
                       .to = clear,
                       .between = {white}},
                      {.name = "venom_burst",
                       .picture = "effect/puff",
                       .atOnce = 26,
                       .life = {0.5f, 1.1f},
                       .speed = {0.6f, 3},
                       .size = {0.5f, 1.3f},
                       .grows = 1.6f,
                       .from = venom,
                       .to = venom.Alpha(0),
                       .outlined = 0.04f}});
    return true;
}();

}  // namespace

void FrogLooks::Created() {
    pupils = {owner.Need("lefteye/pupil"), owner.Need("righteye/pupil")};
    film = owner.Need<Sprite>("film");
    ring = owner.Need<Sprite>("ring");
    shield = owner.Parent()->Need<FrogShield>("");
}

void FrogLooks::Frame() {
    constexpr float thickest = 0.7f;
    // A full shield gives an alpha of 0.7 and half a shield 0.35, so the frog stays visible
    // beneath the slime.
    film->alpha = thickest * shield->Share();
    Look();
}

/// Each eye moves by itself, so the frog squints at an ant right in front of it.
void FrogLooks::Look() {
    constexpr Vec2 reach{0.1f, 0.06f};  // along the frog, and across
    constexpr float agility = 6;
    const Steering* player = Steering::The();
    for (const Ref<Object>& pupil : pupils) {
        // Without an ant of the player, the pupils drift back to looking straight ahead.
        Vec2 aside{reach.x, 0};
        if (player) {
            // Measured from the eye, the pupil's parent, and not from the pupil, whose own
            // movement would otherwise change the angle.
            const Vec2 way = player->owner.Position() - pupil->Parent()->Position();
            // The pupil's position is local to the frog, so the frog's own turn is taken off. If
            // the frog faces the ant exactly, the angle is 0 and the pupil goes to (0.1, 0),
            // straight ahead.
            const float turn = (TurnOf(way) - owner.Turn()) / degreesPerRadian;
            // Cosine and sine with different reaches keep the goal on a flat ellipse inside the
            // eye.
            aside = {reach.x * std::cos(turn), reach.y * std::sin(turn)};
        }
        // At 60 frames a second the pupil covers a tenth of the remaining way each frame. The
        // limit of 1 matters in slow frames: after 0.25 seconds the factor would be 1.5 and the
        // pupil would shoot past its goal.
        pupil->SetLocalPosition(Lerp(pupil->LocalPosition(), aside, std::min(1.0f, agility * Clock::Frame())));
    }
}

void FrogLooks::Ring() {
    constexpr float lasts = 0.5f, widens = 1.25f;
    Sound::From(owner.Position(), "ring");
    // The last ring left the picture widened to 1.25 and invisible, so both are reset before it
    // can play again.
    ring->owner.SetLocalScale({1, 1});
    ring->alpha = 1;
    Tweens::Scale(ring->owner, {widens, widens}, lasts).Curve(Ease::Out);
    // It fades in the same half second in which it widens, so it is gone when it reaches full
    // width.
    ring->Fade(0, lasts);
}

void FrogLooks::GoAfloat() {
    owner.Get<Animator>()->SetKind("great_frog_afloat");
    ShowScenery("rings", true);
}
