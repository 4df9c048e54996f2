#pragma once

#include <string>

#include "platform/stage/single.h"

class Button;
class Joystick;
class Widget;

/// The hub of the home map's interface: its numbers, and the windows that others open and close. How a window behaves
/// is told in `GameWindow`.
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
    /// The jobs were given: the panel closes.
    void ConfirmBehav();
    void ClickOptions();
    /// The small map turns to the tree, and back.
    void SwitchMapTree();
    /// Before another one opens. Now and then this also saves everything.
    static void DisableOtherWindows();

    // --- The display ---
    /// Numbers and buttons along the edges go away for a free view, or come back, as they do when a window opens.
    void ClickHud();

    /// Locked, the joystick stays where it is; else it comes to each finger on the map. The device remembers it.
    void LockJoystick();

    Handler ExitBT();

private:
    Routine HandOverMusic();
    void ShowJoystickLock(bool locked);

    Ref<Widget> notices, countdowns;
    Ref<Joystick> joystick;
    Ref<Button> hudbt;
    bool hid = false;
    double hudlocked = 0;  // until then (real seconds) the display stays as it is
};
