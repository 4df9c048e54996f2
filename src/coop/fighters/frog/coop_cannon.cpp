#include "coop/fighters/frog/coop_cannon.h"

#include "coop/fighters/frog/frog_boss.h"
#include "coop/fighters/frog/frog_shield.h"
#include "platform/picture/animation.h"
#include "platform/picture/particles.h"
#include "platform/picture/sprite.h"
#include "platform/sound/sound.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "state/chambers.h"
#include "units/bonuses.h"

static const Behaviour known("CoopCannon", Behaviour::Adds<CoopCannon>);

namespace {

constexpr float flies = 0.8f;  // seconds to the frog's middle, wherever it is by then
constexpr float skin = 2.2f;   // map units from there, where the ball bursts
constexpr float spins = 1440;  // degrees a second
constexpr int perfect = 6, perPoint = 5;

}  // namespace

CoopCannon& CoopCannon::Of(int number) {
    return Stage::FindAlsoInactive("Cannon" + std::to_string(number))->Need<CoopCannon>("");
}

void CoopCannon::Created() {
    number = owner.SiblingIndex() + 1;
    gun = owner.Need("gun");
    ball = owner.Need("ball");
}

void CoopCannon::Frame() { owner.SetTurn(TurnOf(FrogBoss::The()->owner.Position() - owner.Position())); }

void CoopCannon::Charge(bool on) { gun->Need<Animator>("").SetFlag("charge", on); }
void CoopCannon::Show(bool shown) { gun->SetActive(shown); }

void CoopCannon::Fire(int quality) {
    ball->Get<Sprite>()->tint = quality == perfect ? Colour::Hex(0xffbdbd) : Colour();
    gun->Get<Animator>()->Trigger("shot");
    Sound::From(owner.Position(), "cannon");
    StopRoutines();
    Start(Fly(WithPet((quality + Puntos.chambers[Chamber::Queen].level) * perPoint)));
}

void CoopCannon::FireOthers() {
    gun->Get<Animator>()->Trigger("shot");
    // Two players may hold the same cannon. This player's own ball flies on, as only that one costs hit points here.
    if (!ball->Active()) Start(Fly(0));
}

/// It follows the frog, and bursts on its skin.
Routine CoopCannon::Fly(int damage) {
    const Vec2 from = owner.Position();
    FrogBoss& frog = *FrogBoss::The();
    ball->SetPosition(from);
    ball->SetActive(true);
    for (float flown = 0; Distance(ball->Position(), frog.owner.Position()) > skin; flown += Clock::Frame()) {
        ball->SetPosition(Lerp(from, frog.owner.Position(), std::min(flown / flies, 1.0f)));
        ball->SetTurn(ball->Turn() + spins * Clock::Frame());
        co_await NextFrame();
    }
    ball->SetActive(false);
    ball->Get<Sprite>()->tint = {};
    Particles::Burst("seed_burst", ball->Position());
    if (damage) frog.GettingHit(frog.shield->Weaken(damage));
    frog.GettingBall();
}
