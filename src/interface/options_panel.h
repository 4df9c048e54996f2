#pragma once

#include "platform/stage/component.h"

class DropDown;
class GameWindow;
class TextField;

/// The settings of this device, a link to the community's page, and the buttons to log out or to reset the colony.
class Options : public Component {
public:
    void Created() override;
    void Enabled() override;

    /// Applies what was chosen and keeps it.
    void Okbutton();
    /// Opens the community's page, for which the device's setting "community" has the address.
    void DiscBT();

    Handler LogOut();

    /// Asks whether the player means it.
    void ResetPanelBT();
    Handler ClickConfirmReset();
    void CancelReset();

private:
    void ChooseLanguage();
    void LetLeave(bool possible);

    Ref<GameWindow> confirmpanel;
    Ref<TextField> entrada;
    Ref<DropDown> dropdown;
};
