#pragma once

#include "platform/stage/component.h"

class GameWindow;
class TextField;

/// The settings of this device, and the ways to leave the account.
class Options : public Component {
public:
    void Created() override;
    void Enabled() override;

    /// Applies the switches and keeps them.
    void Okbutton();

    void LogOut();

    /// Asks whether the player means it.
    void ResetPanelBT();
    Handler ClickConfirmReset();
    void CancelReset();

private:
    void LetLeave(bool possible);

    Ref<GameWindow> confirmpanel;
    Ref<TextField> entrada;
};
