#include "pvp/battle/pvp_handler.h"

#include "platform/stage/layout.h"
#include "platform/stage/stage.h"
#include "pvp/arena/raid_arena.h"

static const Behaviour known("PVPHandler", Behaviour::Adds<PVPHandler>);

void PVPHandler::Frame() {
    if (initialized || !RaidArena::Begun()) return;
    initialized = true;
    score.Begin();
    UpdateNumbers();
}

void PVPHandler::CalculatefromScripts(int kill) {
    if (!isover && score.Add(kill)) UpdateNumbers();
}

void PVPHandler::UpdateNumbers() {
    score.Cut();
    Unbuilt("raids: the display");
}

void PVPHandler::Win() {
    if (std::exchange(isover, true)) return;
    score.TakeAll();
    UpdateNumbers();
    Unbuilt("raids: the results");
}

void PVPHandler::Lose() { Unbuilt("raids: an army is lost"); }
void PVPHandler::TimeUP() { Unbuilt("raids: time is up"); }
void PVPHandler::CancelAtk() { Unbuilt("raids: surrender"); }
void PVPHandler::Continue() { Unbuilt("raids: the way home"); }
