#pragma once

#include "platform/stage/component.h"

/// The queen's window: what is asked of newcomers, and the banner.
class ClanSettings : public Component {
public:
    void Created() override;

private:
    void ClickEdit();
    Handler ConfirmEdit();
};
