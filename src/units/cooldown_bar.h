#pragma once

#include "platform/stage/component.h"

/// The bar under a creature's hit points in a raid: it shows how soon the creature can use its special ability again.
/// It sits on the bar's Image.
class CooldownBar : public Component {
public:
    /// Fills up within so many game seconds, and stays full. 0 hides it: there is nothing to wait for.
    void Fill(float seconds);
    void Frame() override;

private:
    float seconds = 0, since = 0;
};
