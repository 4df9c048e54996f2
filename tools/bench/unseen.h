#pragma once

#include "platform/stage/random.h"
#include "platform/stage/stage.h"
#include "startup/game.h"
#include "startup/load_puntos.h"
#include "state/account.h"
#include "state/chambers.h"
#include "state/quests.h"
#include "tools/passing_folder.h"

/// Starts the game without drawing anything, and with the same random numbers each time.
inline void StartUnseen(const PassingFolder& folder) {
    Game::Start({.data = folder.path, .visible = false});
    Stage::hooks.draw = nullptr;
    Random::Seed(1);
}

/// Opens the home map of a guest who has completed the tutorial.
inline void OpenMeadow(int queenChamber) {
    Puntos.StartAfresh();
    Puntos.account.guest = true;
    Puntos.quests.tutorialcompleted = true;
    LoadPuntos::GenerateUpgrades();
    LoadPuntos::GenerateQuests();
    Puntos.chambers[Chamber::Queen].level = queenChamber;
    Stage::OpenScene("Scene01");
    Stage::RunFrame(1.0 / 60);
}
