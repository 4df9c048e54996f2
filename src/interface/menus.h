#pragma once

#include <string>

#include "platform/stage/single.h"

class Button;
class Widget;

/// The hub of the home map's interface: its numbers, and the windows that others open and close. See `GameWindow` for
/// how a window behaves.
class Menus : public Single<Menus> {
public:
    void Created() override;
    void Started() override;
    void Frame() override;

    // --- Numbers ---
    /// Writes all numbers anew from `Puntos`: call it after everything that changes one.
    static void UpdateResources();
    static void UpdateChamberStars();
    /// Writes into the status line until the next refresh.
    static void ShowStatus(const std::string& text);

    // --- Windows ---
    /// Closes the jobs panel, after the jobs have been assigned.
    void ConfirmBehav();
    void ClickOptions();
    /// Switches the small map between the meadow and the tree.
    void SwitchMapTree();
    /// Call it before another window opens. Now and then this also saves everything.
    static void DisableOtherWindows();

    // --- The display ---
    /// Hides the numbers and buttons along the edges for a free view, or shows them again. They also come back when a
    /// window opens.
    void ClickHud();

    Handler ExitBT();

private:
    Routine HandOverMusic();

    Ref<Widget> notices, countdowns;
    Ref<Button> hudbt;
    bool hid = false;
    double hudlocked = 0;  // until then (real seconds) the display stays as it is
};
