#pragma once

#include <vector>

#include "economy/skin_manager.h"
#include "platform/stage/component.h"

/// The window of colours and costumes. A worker, a soldier and the queen try on what the player presses. The button
/// below them buys it, or dresses all ants in it if the colony has it already.
class SkinPanel : public Component {
public:
    void Created() override;

private:
    void Open();
    void MakeLists();
    /// An empty outfit shows the ants as they are: a costume is taken off when it is pressed again.
    void TryOn(const Outfit& outfit);
    void Refresh();
    Handler Confirm();

    Outfit chosen;
    std::vector<int> costumes;  ///< those listed, in order
};
