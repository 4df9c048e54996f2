#pragma once

#include "platform/services/accounts.h"
#include "platform/stage/component.h"

class ErrorPanel;
class Label;

/// The controls of the title that lead into the game: the start button, the ways to sign in, and the guest's.
class Entrance : public Component {
public:
    void Created() override;

    /// The start button: signs in as the last time on this device, or asks how.
    Handler Buttonchecklogged();
    Handler SignInWith(Provider provider, bool quietly);
    void GuestBT();

private:
    void ShowNetError();
    void ShowStart(const std::string& error);

    Ref<Object> startbt, loginpanel;
    Ref<ErrorPanel> netwpanel;
    bool entering = false;  ///< a sign-in runs, or the next scene is about to open
};
