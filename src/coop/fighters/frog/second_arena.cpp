#include "coop/fighters/frog/frog_boss.h"
#include "coop/fighters/frog/leaves.h"
#include "coop/framework/room_link.h"
#include "platform/picture/particles.h"
#include "platform/sound/sound.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "platform/stage/tween.h"
#include "units/landmarks.h"

// The great frog sinks, and comes up in the second arena. Players have to follow it there to go on fighting.

namespace {

constexpr double dives = 2, comesUp = 3, ends = 5;  // seconds
constexpr float sinks = 0.9f;

void Surface(FrogBoss& frog) {
    Tweens::CancelAll(*frog.picture);
    frog.picture->SetLocalScale({1, 1});
    ShowScenery("sinks", false);
    RoomLink::The()->HideShowCannons(true);
}

/// Makes the frog look as if it sank into the water, or came out of it.
void Sink(FrogBoss& frog, bool down) {
    const float size = down ? 0 : 1;
    Tweens::Scale(*frog.picture, {size, size}, sinks).Curve(down ? Ease::In : Ease::Back).RealTime();
}

/// The first arena stays dark from then on.
Routine Move(FrogBoss& frog, std::string) {
    RoomLink::The()->HideShowCannons(false);
    ShowScenery("sinks", true);
    Sound::From(frog.owner.Position(), "warning_frog");
    DarkenGround();
    co_await frog.Until(dives);
    Sink(frog, true);
    Sound::From(frog.owner.Position(), "splash");
    co_await frog.Until(comesUp);
    Stage::Find("sinks")->Get<Particles>()->Stop();
    Particles::Burst("rock_burst", Stage::FindAlsoInactive("rockbarrier")->Position());
    frog.EnterSecondArena();
    RoomLink::The()->HideShowCannons(true);
    Sink(frog, false);
    Particles::Burst("frog_splash", frog.owner.Position());
    Sound::From(frog.owner.Position(), "splash");
    co_await frog.Until(ends);
    Surface(frog);
    co_await frog.Rest(4);
}

}  // namespace

constinit const FrogAct FrogAct::change{.code = Moves, .play = Move, .clear = Surface};
