#include <numbers>

#include "coop/fighters/frog/frog_boss.h"
#include "coop/framework/room_link.h"
#include "homemap/follow_player.h"
#include "platform/picture/animation.h"
#include "platform/picture/particles.h"
#include "platform/picture/sprite.h"
#include "platform/sound/sound.h"
#include "platform/stage/clock.h"
#include "platform/stage/random.h"
#include "platform/stage/stage.h"
#include "units/landmarks.h"

// The great frog jumps out of sight of the second arena. Six times a row of the ground lights up; then its tongue
// sweeps these rows in the same order.

namespace {

constexpr size_t sweeps = 6;
constexpr char rows = '4';  // counted from '1'

/// The row with this number, '1' to '4'.
Object& Row(char sign) { return *Stage::Find("tonguetelepos")->Children()[static_cast<size_t>(sign - '1')]; }
Object& Tongue() { return *Stage::FindAlsoInactive("tonguetele"); }

/// It turns to a place, jumps, and lands there.
Routine Leap(FrogBoss& frog, Vec2 to, float turns, float flies) {
    constexpr float high = 0.3f;
    const Vec2 from = frog.owner.Position();
    const float before = frog.owner.Turn(), heading = TurnOf(to - from);
    for (float since = 0; since < turns; since += Clock::RealFrame()) {
        frog.owner.SetTurn(LerpTurn(before, heading, since / turns));
        co_await NextFrame();
    }
    frog.anim->Trigger("jump");
    Sound::From(from, "leap");
    Particles::Burst("frog_splash", from);
    for (float since = 0; since < flies; since += Clock::RealFrame()) {
        const float arc = std::sin(std::numbers::pi_v<float> * since / flies), way = since / flies;
        frog.owner.SetPosition(Lerp(from, to, way * way * (3 - 2 * way)));
        frog.picture->SetLocalScale(Vec2{1, 1} * (1 + high * arc));
        co_await NextFrame();
    }
    frog.owner.SetPosition(to);
    frog.picture->SetLocalScale({1, 1});
    Particles::Burst("frog_splash", to);
}

void Light(char row) {
    constexpr float fades = 0.5f, stays = 0.5f;  // seconds
    auto* band = Row(row).Get<Sprite>();
    band->Fade(1, fades).RealTime().Then([band] { band->Fade(0, fades).Delay(stays).RealTime(); });
    Sound::From(band->owner.Position(), "warning");
}

/// The tongue shoots out of its mouth to the far edge, and back.
Routine Lick(FrogBoss& frog, char row) {
    constexpr float far = 42;                                // map units
    constexpr float out = 0.6f, stays = 0.2f, lasts = 1.6f;  // seconds
    const float wide = Row(row).Get<Sprite>()->size.y;
    Object& tongue = Tongue();
    Object& lick = tongue.Need("lick");
    auto& head = tongue.Need<Animator>("froghead");
    tongue.SetPosition({tongue.Position().x, Row(row).Position().y});
    tongue.SetActive(true);
    const Vec2 mouth = tongue.Position(), tail = mouth - Vec2{5, 0};
    Particles::Burst("frog_splash", tail);
    Sound::From(mouth, "tongue_frog");
    for (float since = 0; since < lasts; since += Clock::RealFrame()) {
        const float back = since - out - stays;
        const float length = far * std::clamp(back > 0 ? 1 - back / out : since / out, 0.0f, 1.0f);
        lick.SetActive(length > wide / 2);
        head.SetFlag("spray", length > wide / 2);
        lick.SetLocalPosition({length / 2, 0});
        lick.Get<Sprite>()->size = {length, wide};
        frog.Strike([&](Vec2 place) {
            return std::abs(place.y - mouth.y) <= wide / 2 && place.x > mouth.x && place.x < mouth.x + length;
        });
        co_await NextFrame();
    }
}

Routine SweepRows(FrogBoss& frog, std::string order) {
    constexpr double next = 1.2, remember = 1.8, rests = 2.5;  // real seconds
    RoomLink::The()->HideShowCannons(false);
    FollowPlayer::LookFarther(Stage::Find("secondarena"));
    ShowScenery("rings", false);
    co_await Leap(frog, Landmark("outofsight"), 0.5f, 1.5f);
    for (const char row : order) {
        Light(row);
        co_await RealSeconds(next);
    }
    co_await RealSeconds(remember);
    for (const char row : order) co_await Lick(frog, row);
    Tongue().SetActive(false);
    co_await RealSeconds(rests);
    FollowPlayer::LookFarther(nullptr);
    co_await Leap(frog, Landmark("phase2spawnpoint"), 0.1f, 1);
    ShowScenery("rings", true);
    RoomLink::The()->HideShowCannons(true);
    co_await frog.Rest(4);
}

/// Whatever cut the act short, the frog is back where players can shoot at it.
void Return(FrogBoss& frog) {
    frog.owner.SetPosition(Landmark("phase2spawnpoint"));
    frog.picture->SetLocalScale({1, 1});
    ShowScenery("rings", true);
    Tongue().SetActive(false);
    for (char row = '1'; row <= rows; ++row) Row(row).Get<Sprite>()->Fade(0, 0.2f);
    FollowPlayer::LookFarther(nullptr);
    RoomLink::The()->HideShowCannons(true);
}

/// Numbers of six rows, never the same one twice in succession: "341213".
std::string RandomizeNumberSequence() {
    std::string all = "12341234";
    Random::Shuffle(std::span(all));
    all.resize(sweeps);
    for (size_t i = 1; i < all.size(); ++i) {
        if (all[i] == all[i - 1]) all[i] = all[i] == rows ? '1' : static_cast<char>(all[i] + 1);
    }
    return all;
}

bool IsOrder(std::string_view text) {
    const bool known = std::ranges::all_of(text, [](char row) { return row >= '1' && row <= rows; });
    return known && text.size() == sweeps && std::ranges::adjacent_find(text) == text.end();
}

}  // namespace

constinit const FrogAct FrogAct::sweep{.code = Sweep,
                                       .play = SweepRows,
                                       .clear = Return,
                                       .draw = RandomizeNumberSequence,
                                       .knows = IsOrder,
                                       .inSecondArena = true};
