#pragma once

#include "platform/stage/component.h"

/// The window in which the queen changes the requirements for new members and the banner.
class ClanSettings : public Component {
public:
    void Created() override;

private:
    void ClickEdit();
    Handler ConfirmEdit();

    bool saving = false;
};
