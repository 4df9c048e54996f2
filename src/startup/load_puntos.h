#pragma once

#include <string_view>

#include "platform/services/database.h"
#include "platform/stage/single.h"

class ErrorPanel;

/// The loading scene, which leads a signed-in player to the home map: to a fresh one, to the colony as it was saved, or
/// first to the choice of a name. Also fills `Puntos` before any of this.
class LoadPuntos : public Single<LoadPuntos> {
public:
    /// The lab and the story as they are before anything is reached. Their texts stay in the language of this moment.
    static void GenerateUpgrades();
    static void GenerateQuests();

    void Created() override;
    void Started() override;

private:
    /// A step that cannot go on never comes back: what follows it does not happen, and the scene waits for the player.
    Handler Load();
    Handler CheckUpdates();
    /// A reset of the colony was cut off.
    Handler FinishReset();
    Handler CheckUserDB();
    Handler LoadMainData();
    Handler LoadAttacksWhileOffline();

    Handler Ask(std::string_view panel);

    Ref<ErrorPanel> netwpanel;
};
