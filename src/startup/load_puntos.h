#pragma once

#include <string_view>

#include "platform/services/database.h"
#include "platform/stage/single.h"

class ErrorPanel;

/// The loading scene, which leads a signed-in player to the home map: to a fresh one or to the saved colony. A player
/// without a name chooses one first.
class LoadPuntos : public Single<LoadPuntos> {
public:
    /// Fill `Puntos` with the lab's upgrades and the story's quests as they are for a new player.
    static void GenerateUpgrades();
    static void GenerateQuests();

    void Created() override;
    void Started() override;
    void QuitAsked() override;

private:
    /// A step that can't go on never returns: the next ones don't happen, and the scene waits for the player.
    Handler Load();
    Handler CheckUpdates();
    /// Finishes a reset of the colony that was cut off.
    Handler FinishReset();
    Handler CheckUserDB();
    Handler LoadMainData();
    Handler LoadAttacksWhileOffline();

    Handler Ask(std::string_view panel);

    Ref<ErrorPanel> netwpanel;
};
