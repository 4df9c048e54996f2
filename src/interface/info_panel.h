#pragma once

#include "platform/stage/component.h"

/// The operators' news, with a picture if there is one. Each is shown until the player has closed it on this device.
class InfoPanel : public Component {
public:
    void Started() override;
    void CloseWin();
    /// Whether this device has already shown the news with this world's current number.
    static bool WasClosed();

private:
    bool ShowPicture();

    Ref<Object> infopanel;
};
