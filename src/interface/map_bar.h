#pragma once

#include <string>

#include "platform/stage/component.h"

/// A labelled progress bar over a place on the map, always upright: an ant gathers, the queen lays, a chamber stores.
/// Its object holds a bar "bar" and a label "text", and is hidden while nothing runs.
class MapBar : public Component {
public:
    /// Shows it empty.
    void Show(const std::string& text);
    void Fill(float share);
    /// Fills the bar within this many game seconds, however slow the machine is.
    Routine FillIn(float seconds);
    void Hide();
};
