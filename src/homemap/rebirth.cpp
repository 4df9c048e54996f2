#include "homemap/rebirth.h"

#include "homemap/death_motives.h"
#include "homemap/move_player.h"
#include "interface/alerts.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "state/puntos.h"
#include "texts/lang.h"
#include "units/body.h"

static const Behaviour known("Rebirth", Behaviour::Adds<Rebirth>);

namespace {
constexpr int letters = 10, graveIcon = 8;
}

void Rebirth::Created() {
    player = owner.Get<MovePlayer>();
    body = owner.Get<Body>();
}

void Rebirth::Stop() {
    player->MoveBt();
    player->StopMoving();
}

void Rebirth::Fall(int motive) {
    if (player->Carried()) player->DropBt();
    ++Puntos.playerdeaths;
    body->Die();
    Start(LieDead(motive));
}

// It spins for three seconds, and then the player reads who did it.
Routine Rebirth::LieDead(int motive) {
    co_await Seconds(3);
    if (const Text text = DeathText(motive)) Alerts::ShowAlertWindow(text, letters, graveIcon);
}
