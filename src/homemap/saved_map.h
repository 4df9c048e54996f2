#pragma once

#include "platform/stage/single.h"

class ErrorPanel;

/// Covers the home map until a signed-in player's colony lives on it again.
class SavedMap : public Single<SavedMap> {
public:
    void Created() override;
    void Disabled() override;

    /// Reads the saved tree and puts everything back in its place, or lays out a fresh map for a new player. When it
    /// cannot go on, the player may try again, and the map opens anew.
    void Open();

private:
    Routine Populate();

    Ref<Object> loadingpanel;
    Ref<ErrorPanel> netwpanel;
};
