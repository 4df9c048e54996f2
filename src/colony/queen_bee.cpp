#include "colony/queen_bee.h"

#include "colony/bee.h"
#include "homemap/move_player.h"
#include "platform/picture/animation.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/pool.h"
#include "platform/stage/stage.h"
#include "platform/widgets/image.h"

static const Behaviour known("QueenBee", Behaviour::Adds<QueenBee>);

namespace {
// Squared distances from her.
constexpr float near = 20, escapes = 40, scent = 5;
constexpr float farthestRight = -40, farthestLeft = 50;  // how far her head turns, in degrees
}  // namespace

void QueenBee::Created() {
    qbee = owner.Need<Animator>("qbee");
    head = owner.Need<Animator>("qbee/head");
    chatbubble = owner.Need("chatbubble");
    posts = owner.Need("posts");
    gera = Stage::FindAlsoInactive("Geranium");
}

void QueenBee::Enabled() {
    playernear = alerted = false;
    SetSleeping(false);
    ShowMood();
    Start(Watch());
}

/// The player has left the hive: her guards vanish.
void QueenBee::Disabled() {
    for (Ref<Bee>& guard : guards) {
        if (guard.SameLife()) guard->owner.SetActive(false);
        guard = nullptr;
    }
}

void QueenBee::Frame() {
    if (playernear && !sleeping) TurnHead();
    ShowMood();
}

Routine QueenBee::Watch() {
    while (true) {
        const Vec2 here = owner.Position();
        const float dist = SquaredDistance(here, MovePlayer::The()->owner.Position());
        playernear = dist < near;
        if (dist > escapes && alerted && !sleeping) TriggerAlert();
        SetSleeping(gera && gera->InScene() && SquaredDistance(here, gera->Position()) < scent);
        co_await RealSeconds(2);
    }
}

void QueenBee::SetSleeping(bool asleep) {
    sleeping = asleep;
    qbee->SetFlag("sleep", asleep);
    head->SetFlag("sleep", asleep);
}

void QueenBee::TurnHead() {
    const float ahead = owner.Turn();
    const float toPlayer = TurnBetween(ahead, TurnOf(MovePlayer::The()->owner.Position() - owner.Position()));
    const float wanted = ahead + std::clamp(toPlayer, farthestRight, farthestLeft);
    head->owner.SetTurn(LerpTurn(head->owner.Turn(), wanted, Clock::Frame()));
}

void QueenBee::ShowMood() {
    const bool shown = sleeping || alerted;
    if (chatbubble->Active() != shown) chatbubble->SetActive(shown);
    if (shown) chatbubble->Need<Image>("sign").Show(sleeping ? "effect/zzz" : "effect/exclaim");
}

void QueenBee::PlayerPickup(bool carried) { alerted = carried && !sleeping; }

void QueenBee::TriggerAlert() {
    alerted = false;
    for (size_t i = 0; i < guards.size(); ++i) {
        Ref<Bee>& guard = guards[i];
        if (!guard.SameLife() || !guard->owner.InScene()) {
            Object* bee = Pool::TakeByTag("Bee");
            if (!bee) return;
            bee->SetPosition(posts->Children()[i]->Position());
            bee->SetActive(true);
            guard = bee->Get<Bee>();
        }
        guard->RushPlayer();
    }
}
