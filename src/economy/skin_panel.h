#pragma once

#include <vector>

#include "economy/skin_manager.h"
#include "platform/stage/component.h"

/// The window of colours and costumes. Whatever is pressed there is tried on by a worker, a soldier and the queen; the
/// button below them buys it, or has all ants change.
class SkinPanel : public Component {
public:
    void Created() override;

private:
    void Open();
    void MakeLists();
    /// Once more is nothing: the ants as they are.
    void TryOn(const Outfit& outfit);
    void Refresh();
    Handler Confirm();

    Outfit chosen;
    std::vector<int> costumes;  ///< those listed, in order
};
