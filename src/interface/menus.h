#pragma once

#include <string>
#include <string_view>

#include "platform/stage/single.h"

class Label;

/// The hub of the home map's interface: the numbers along the top and the windows, of which one is open at a time.
class Menus : public Single<Menus> {
public:
    void Created() override;
    void Started() override;

    // --- Numbers ---
    /// Writes all numbers anew from `Puntos`: call it after everything that changes one.
    static void UpdateResources();
    static void UpdateChamberStars();
    /// Writes into the status line until the next refresh.
    static void ShowStatus(const std::string& text);

    // --- Windows ---
    void PopulationBt();
    void ClickAnthill();
    void ClickBehaviour();
    /// The jobs were given: the panel closes.
    void ConfirmBehav();
    void ClickArmy();
    void ForceCloseArmy();
    void ClickOptions();
    void ClickGem();
    static void DisableOtherWindows();
    void OpenMap();
    void CloseMap();

    Handler ExitBT();

private:
    /// Opens or closes; true when it has opened.
    bool Toggle(std::string_view window);
    void Close(std::string_view window);
    void PlaceJoystick();
    Routine HandOverMusic();
};
