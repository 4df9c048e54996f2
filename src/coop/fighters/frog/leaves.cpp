#include "coop/fighters/frog/leaves.h"

#include "coop/fighters/frog/frog_boss.h"
#include "coop/fighters/frog/mecha_banner.h"
#include "coop/fighters/frog_devices.h"
#include "coop/framework/room_link.h"
#include "coop/rooms/coop3_manager.h"
#include "platform/picture/particles.h"
#include "platform/picture/sprite.h"
#include "platform/sound/sound.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "units/landmarks.h"

// A flood comes, and each ant needs a leaf of its own.

/// Fades in a part of the arena that is hidden until it is needed.
static void Appear(const char* name, float seconds) {
    ShowScenery(name, true);
    auto& picture = *Stage::Find(name)->Get<Sprite>();
    picture.alpha = 0;
    picture.Fade(1, seconds);
}

void DarkenGround() { Appear("tile1mecha1", 1.5f); }

static const Behaviour known("BearingLeaf", Behaviour::Adds<BearingLeaf>);

void BearingLeaf::Created() { number = owner.SiblingIndex() + 1; }

/// It gives way under one ant, and trembles under two.
void BearingLeaf::Frame() {
    constexpr float pressed = 0.93f, sinking = 0.84f, follows = 8, trembles = 0.03f, quickly = 40;
    const FrogDevices* own = FrogDevices::The();
    const auto others = std::ranges::count(Coop3Manager::The()->Hunters(), number, &FrogHunter::result);
    const auto ants = others + (own && own->Leaf() == number);
    auto& picture = *owner.Get<Sprite>();
    picture.tint = ants > 1 ? Colour::Hex(0xffa088) : Colour();
    const float shakes = ants > 1 ? trembles * std::sin(quickly * static_cast<float>(Clock::Game())) : 0;
    const float size = (ants > 1 ? sinking : ants ? pressed : 1) + shakes;
    owner.SetLocalScale(Lerp(owner.LocalScale(), Vec2{size, size}, follows * Clock::Frame()));
}

namespace {

constexpr double leavesCome = 3, floodComes = 9, ebbs = 11, isDry = 13, ends = 14;  // seconds

void StopRain() {
    if (const Object* rain = Stage::Find("rain")) rain->Get<Particles>()->Stop();
}

void EndFlood(FrogBoss&) {
    for (const char* part : {"rain", "mecha1leavesgroup", "prebubblemecha1", "tile1mecha1", "tile2mecha1"}) {
        ShowScenery(part, false);
    }
    RoomLink::The()->HideShowCannons(true);
}

Routine Flood(FrogBoss& frog, std::string) {
    constexpr float rises = 0.5f, sinks = 1.5f;
    ShowScenery("rain", true);
    RoomLink::The()->HideShowCannons(false);
    MechaBanner::ShowMechaCue(MechaBanner::Leaves);
    co_await frog.Until(leavesCome);
    ShowScenery("mecha1leavesgroup", true);
    ShowScenery("prebubblemecha1", true);
    DarkenGround();
    Sound::Play("warning_frog");
    co_await frog.Until(floodComes);
    ShowScenery("prebubblemecha1", false);
    Appear("tile2mecha1", rises);
    Sound::Play("flood");
    if (FrogDevices* ant = frog.Late() ? nullptr : FrogDevices::The()) ant->Mecha1Finish();
    co_await frog.Until(ebbs);
    for (const char* water : {"tile2mecha1", "tile1mecha1"}) Stage::Find(water)->Get<Sprite>()->Fade(0, sinks);
    StopRain();
    co_await frog.Until(isDry);
    ShowScenery("tile2mecha1", false);
    co_await frog.Until(ends);
    EndFlood(frog);
    co_await frog.Rest(4);
}

}  // namespace

constinit const FrogAct FrogAct::leaves{.code = Leaves, .play = Flood, .clear = EndFlood};
