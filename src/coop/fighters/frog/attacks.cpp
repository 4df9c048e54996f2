#include <charconv>

#include "coop/fighters/frog/frog_boss.h"
#include "platform/picture/animation.h"
#include "platform/picture/jolt.h"
#include "platform/picture/particles.h"
#include "platform/picture/sprite.h"
#include "platform/services/device.h"
#include "platform/sound/sound.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/random.h"
#include "platform/stage/tween.h"
#include "units/warning.h"

// The great frog's plain attacks: drops in all directions, a spray while it turns, and a croak that kills the ants in
// front of it.

namespace {

constexpr double warns = 3;             // real seconds; the croak is quicker
constexpr Vec2 swollen{1, 1}, slack{};  // its throat
constexpr float mouth = 2.4f;           // map units, from its middle
constexpr float farther = 2.06f;        // its drops fly so many times as far in the second arena, up to the other edge

// --- What flies ---

/// One drop flies along each spoke of the mark on the ground, from end to end.
ParticleKind Drops(std::string_view name, float speed, float times) {
    constexpr float reach = 17;
    const float flies = (reach - mouth) * times / speed;
    return {.name = name,
            .picture = "frogfight/drop",
            .life = {flies, flies},
            .speed = {speed, speed},
            .direction = {0, 0},
            .size = {1, 1},
            .ahead = true,
            .layer = DrawLayer::Units,
            .radius = 0.5f};
}

/// 20 degrees wide.
ParticleKind Spray(std::string_view name, float reach) {
    constexpr float speed = 11, half = 9, radius = 0.3f;
    const float flies = (reach - radius - mouth) / speed;
    return {.name = name,
            .picture = "frogfight/drop",
            .perSecond = 110,
            .life = {flies, flies},
            .speed = {speed, speed},
            .direction = {-half, half},
            .size = {0.3f, 0.55f},
            .grows = 2.2f,
            .ahead = true,
            .to = Colour().Alpha(0.5f),
            .between = {Colour(), Colour()},
            .layer = DrawLayer::Units,
            .radius = radius};
}

const bool taught = [] {
    Particles::Teach({Drops("frogdrops", 12, 1), Drops("farfrogdrops", 14, farther), Spray("frogspray", 9),
                      Spray("farfrogspray", 14)});
    return true;
}();

bool Later(const FrogBoss& frog) { return frog.Reached() >= FrogBoss::Progress::SecondArena; }

/// Shows a mark on the ground, `times` as large as in its layout, even though the frog to which it belongs is smaller
/// in the second arena.
void Mark(FrogBoss& frog, const char* mark, double seconds, float times = 1) {
    Warning& warning = frog.owner.Need<Warning>(mark);
    times /= frog.owner.Scale().x;
    warning.owner.SetLocalScale({times, times});
    warning.Show(static_cast<float>(seconds));
}

void Hide(FrogBoss& frog) {
    for (const char* part : {"preshot", "bend", "croakspr", "foam", "chatbubble", "spreadshot", "shoot", "croakfx"}) {
        frog.owner.Need(part).SetActive(false);
    }
    for (const char* pose : {"spray", "croak"}) frog.anim->SetFlag(pose, false);
    Tweens::Scale(frog.owner.Need("croakglobe"), slack, 0.3f).RealTime();
}

// --- The attacks ---

/// Foam runs out of its mouth, and then twelve drops fly off, with room for ants between them.
Routine Spread(FrogBoss& frog, std::string) {
    constexpr int drops = 12;
    const bool later = Later(frog);
    const float times = later ? farther : 1;
    Mark(frog, "preshot", warns, times);
    frog.owner.Need("foam").SetActive(true);
    frog.anim->SetFlag("croak", true);
    Sound::From(frog.owner.Position(), "warning_frog");
    co_await RealSeconds(warns);
    Hide(frog);
    Object& spreadshot = frog.owner.Need("spreadshot");
    auto& flying = *spreadshot.Get<Particles>();
    flying.SetKind(later ? "farfrogdrops" : "frogdrops");
    spreadshot.SetActive(true);
    for (int drop = 0; drop < drops; ++drop) {
        spreadshot.SetLocalTurn(360.0f / drops * static_cast<float>(drop));
        flying.EmitAt(frog.owner.Position() + spreadshot.Forward() * mouth * times);
    }
    Particles::Burst("frog_splash", frog.owner.Position());
    Sound::From(frog.owner.Position(), "strike_frog");
    co_await frog.Rest(9);
}

/// It sprays while it makes nearly a full turn on the spot.
Routine Spin(FrogBoss& frog, std::string variant) {
    constexpr float round = 354, pace = 45, quicker = 1.2f;  // degrees a second
    constexpr float reach = 9, reachLater = 14;              // map units
    constexpr double longest = 9;                            // real seconds
    const bool later = Later(frog);
    const float way = variant == "1" ? 1 : -1;  // to its left, or to its right
    frog.owner.Need<Sprite>("bend/way").flipY = way < 0;
    Mark(frog, "bend", warns, later ? reachLater / reach : 1);
    frog.owner.Need("chatbubble").SetActive(true);
    Sound::From(frog.owner.Position(), "warning_frog");
    co_await RealSeconds(warns);
    Hide(frog);
    frog.anim->SetFlag("spray", true);
    Object& shoot = frog.owner.Need("shoot");
    shoot.Get<Particles>()->SetKind(later ? "farfrogspray" : "frogspray");
    shoot.SetActive(true);
    Sound::From(frog.owner.Position(), "jet");
    const double end = Clock::Real() + longest;
    for (float turned = 0; turned < round && Clock::Real() < end;) {
        co_await NextFrame();
        const float step = pace * (later ? quicker : 1) * Clock::Frame();
        frog.owner.SetTurn(frog.owner.Turn() + way * step);
        turned += step;
    }
    frog.anim->SetFlag("spray", false);
    shoot.Get<Particles>()->Stop();
    co_await frog.Rest(4);
}

/// Whole degrees.
std::optional<float> HeadingOf(std::string_view text) {
    int degrees = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), degrees);
    if (error != std::errc() || end != text.data() + text.size() || degrees < 0 || degrees > 360) return {};
    return static_cast<float>(degrees);
}

/// It turns, and its throat swells. From the start the ground shows in which direction it will croak.
Routine Croak(FrogBoss& frog, std::string variant) {
    constexpr double gathers = 1.5, lasts = 3;                                    // seconds
    constexpr float turns = 1, half = 15;                                         // seconds, degrees
    constexpr float reach = 20, pace = 17, deep = 2.5f, drawnAt = 10, fades = 3;  // map units
    const float before = frog.owner.Turn(), heading = *HeadingOf(variant);
    Mark(frog, "croakspr", gathers);
    frog.anim->SetFlag("croak", true);
    Tweens::Scale(frog.owner.Need("croakglobe"), swollen, turns).RealTime();
    for (double since = 0; since < gathers; since += Clock::RealFrame()) {
        frog.owner.SetTurn(LerpTurn(before, heading, static_cast<float>(since) / turns));
        frog.owner.Need("croakspr").SetTurn(heading);
        co_await NextFrame();
    }
    frog.owner.SetTurn(heading);  // also after a long frame
    Hide(frog);
    Sound::From(frog.owner.Position(), "croak_frog");
    Device::Vibrate();
    Jolt::Shake(11, 0.25f);
    Object& wave = frog.owner.Need("croakfx");
    wave.SetActive(true);
    const Vec2 from = frog.owner.Position();
    for (float far = mouth; far < reach; far += pace * Clock::Frame()) {
        const float size = far / drawnAt / frog.owner.Scale().x;
        wave.SetLocalScale({size, size});
        wave.Get<Sprite>()->alpha = (reach - far) / fades;
        frog.Strike([&](Vec2 place) {
            const float away = Distance(from, place);
            return away < far && away > far - deep && std::abs(TurnBetween(heading, TurnOf(place - from))) < half;
        });
        co_await NextFrame();
    }
    wave.SetActive(false);
    co_await Seconds(lasts - reach / pace);
    co_await frog.Rest(5);
}

}  // namespace

constinit const FrogAct FrogAct::spread{.code = Spreads, .play = Spread, .clear = Hide};
constinit const FrogAct FrogAct::spin{
    .code = Spins, .play = Spin, .clear = Hide, .draw = [] { return std::to_string(Random::Whole(0, 2)); }};
constinit const FrogAct FrogAct::croak{.code = Croaks,
                                       .play = Croak,
                                       .clear = Hide,
                                       .draw = [] { return std::to_string(Random::Whole(0, 361)); },
                                       .knows = [](std::string_view variant) { return HeadingOf(variant).has_value(); },
                                       .inSecondArena = true};
