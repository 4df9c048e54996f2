#pragma once

#include "platform/stage/component.h"

/// The panel on which a player without a name chooses one; then the game begins.
class NickName : public Component {
public:
    void Created() override;
};
