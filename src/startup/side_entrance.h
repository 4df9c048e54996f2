#pragma once

#include <string_view>

#include "platform/stage/component.h"

/// Opens scenes that can't be reached from within the game, for `--scene NAME`. No colony is loaded for them, so none
/// is taken over from another device. For the same reason there is no way home: leaving such a scene ends the game.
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
