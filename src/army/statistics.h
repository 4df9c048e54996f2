#pragma once

#include "platform/stage/component.h"

/// All that the player has done so far, in numbers. They are read when the panel opens.
class Statistics : public Component {
public:
    void Created() override;

private:
    void Show();
};
