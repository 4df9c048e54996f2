#pragma once

#include "platform/stage/component.h"

/// Under a creature's hit points in a raid: how soon it can do again what only its kind can. It sits on a bar.
class CooldownBar : public Component {
public:
    /// From empty to full in so many game seconds, and full from then on. 0: there is nothing to wait for, nor to see.
    void Fill(float seconds);
    void Frame() override;

private:
    float seconds = 0, since = 0;
};
