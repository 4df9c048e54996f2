#pragma once

#include "platform/stage/component.h"

/// The two buttons beside the touch menu that are always there: one calls the soldiers, the other places the defence
/// point. The second also shows how many soldiers guard the point, and how long until it can be placed again.
class ArmyButtons : public Component {
public:
    void Created() override;
    void Frame() override;

private:
    void ShowCall() const;
    void ShowDefence() const;
};
