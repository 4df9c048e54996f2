#pragma once

#include "platform/stage/component.h"

class TextField;

/// The settings of this device, and the ways to leave the account.
class Options : public Component {
public:
    void Created() override;
    void Enabled() override;
    void Disabled() override;

    /// Applies the switches and keeps them.
    void Okbutton();

    void LogOut();

    /// Asks whether the player means it.
    void ResetPanelBT();
    Handler ClickConfirmReset();
    void CancelReset();

private:
    void LetLeave(bool possible);

    Ref<Object> confirmpanel;
    Ref<TextField> entrada;
};
