#pragma once

#include <string>

#include "platform/stage/single.h"

/// Tells the player something: a toast that fades by itself, a window with an icon, a window for a used-up source. A
/// toast takes the place of the one before; an open window keeps its message, and the new one is lost.
class Alerts : public Single<Alerts> {
public:
    bool showfull = false;

    void Created() override;
    static void ShowAlert(const std::string& message);
    /// Once, until a creature was captured or harvested.
    static void ShowAlertFull();
    /// `icon` is a picture's name.
    static void ShowAlertWindow(const std::string& message, int fontsize, std::string_view icon);
    static void ShowAlertWindowResDep(const std::string& message, std::string_view icon);
    void CloseWin();
    void CloseResWin();

private:
    void Say(const std::string& message);
    Routine ShowToast();
    Ref<Object> toast, guide, window, resWindow;
    float shown = 0;  // seconds, of the toast
};
