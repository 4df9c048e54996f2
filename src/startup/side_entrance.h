#pragma once

#include <string_view>

#include "platform/stage/component.h"

/// Opens scenes that no door of the game leads to, as `--scene NAME` asks for at the start. No colony is loaded there,
/// so none is taken over from another device; nor is there a way home, and whoever takes it leaves the game.
class SideEntrance : public Component {
public:
    /// Whether there is one with this name; some can only be opened in a world of one's own.
    static bool Knows(std::string_view scene, bool ownWorld);
    /// As soon as it has what it needs.
    static void Open(std::string_view scene);

    void Started() override { Start(Enter()); }

private:
    Routine Enter();
};
