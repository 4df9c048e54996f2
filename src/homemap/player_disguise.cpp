#include "homemap/player_disguise.h"

#include "colony/queen_bee.h"
#include "economy/skin_manager.h"
#include "homemap/move_player.h"
#include "interface/sound_fxs.h"
#include "interface/timers.h"
#include "platform/picture/sprite.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "state/home_map.h"

static const Behaviour known("PlayerDisguise", Behaviour::Adds<PlayerDisguise>);

bool PlayerDisguise::MayBeBought() { return The() && !The()->beeinvi && !Puntos.map.beemode; }

void PlayerDisguise::Created() {
    ant = owner.Need<Sprite>("ant");
    beecostume = owner.Need<Sprite>("ant/costume");
    bloodhoney = Stage::FindAlsoInactive("bloodhoney");
}

/// The costume moves as the ant in it does.
void PlayerDisguise::LateFrame() {
    if (beecostume->owner.Active()) beecostume->Show(ant->Shown());
}

// --- On and off ---

void PlayerDisguise::StartBeeMode() {
    MovePlayer& player = *MovePlayer::The();
    if (player.CarryingComb()) player.DropComb();
    beeinvi = true;
    dressing = Start(BeeModeDelay());
}

Routine PlayerDisguise::BeeModeDelay() {
    co_await Seconds(0.6);
    ShowCostume(true);
    SoundFxs::Notice();
}

void PlayerDisguise::EndBeeMode() {
    dressing.Stop();
    beeinvi = false;
    ShowCostume(false);
    if (Puntos.map.beemode && QueenBee::The()) QueenBee::The()->TriggerAlert();
}

void PlayerDisguise::ShowCostume(bool shown) {
    beecostume->owner.SetActive(shown);
    SkinManager::Dress(owner);
}

// --- The hive's walls ---

void PlayerDisguise::ContactBegin(const Touch& touch) {
    if (!Puntos.map.beemode || !touch.other.NameHas("maze")) return;
    if (!touch.other.NameHas("static")) MovePlayer::The()->StopMoving();
    if (!bloodhoney || bloodhoney->Active()) return;
    LoseStealth();
    bloodhoney->SetActive(true);
}

void PlayerDisguise::LoseStealth() {
    constexpr float seconds = 10;
    if (Timers::The()) Timers::The()->LoseBeeTime(seconds);
    SoundFxs::Hit();
}
