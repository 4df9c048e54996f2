#pragma once

#include <string>

#include "platform/stage/single.h"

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
    void ClickBehaviour();
    /// The jobs were given: the panel closes.
    void ConfirmBehav();
    void ClickArmy();
    void ForceCloseArmy();
    void ClickOptions();
    /// Before another one opens. Now and then this also saves everything.
    static void DisableOtherWindows();

    Handler ExitBT();

private:
    Routine HandOverMusic();

    Ref<Widget> notices;
};
