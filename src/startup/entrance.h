#pragma once

#include "platform/services/accounts.h"
#include "platform/stage/component.h"

class ErrorPanel;

/// The controls of the title that lead into the game: the start button, the ways to sign in, and the guest's.
class Entrance : public Component {
public:
    void Created() override;
    void Started() override;

    /// Signs in the same way as last time on this device, or asks how. Meanwhile the start button shows that it waits.
    Handler PressStart();
    Handler SignInWith(Provider provider, bool quietly);
    void GuestBT();

private:
    /// Shows the season's title, then the start button. `StartAnyway` shows it even if the season stays unknown.
    Handler Open();
    Routine StartAnyway();
    void LetStart();

    void ShowNetError();
    void ShowStart(const std::string& error);

    Ref<Object> startbt, loginpanel;
    bool opened = false;  ///< the start button has been shown
    Ref<ErrorPanel> netwpanel;
    bool entering = false;  ///< a sign-in runs, or the next scene is about to open
};
