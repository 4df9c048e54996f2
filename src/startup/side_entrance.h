#pragma once

#include <string_view>

#include "platform/stage/component.h"

/// Opens scenes that can't be reached from within the game, for `--scene NAME`. No colony is loaded for them. So a
/// game that the player has open on another device isn't closed, and there is no home map to return to: leaving such a
/// scene ends the game.
class SideEntrance : public Component {
public:
    /// Whether there is one with this name; some can only be opened in the player's own world.
    static bool Knows(std::string_view scene, bool ownWorld);
    /// Opens the scene as soon as everything that it needs is there.
    static void Open(std::string_view scene);

    void Started() override { Start(Enter()); }

private:
    Routine Enter();
};
