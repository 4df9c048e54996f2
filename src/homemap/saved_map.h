#pragma once

#include "platform/stage/single.h"

class ErrorPanel;

/// Restores a signed-in player's colony on the home map, and covers the map until that is done.
class SavedMap : public Single<SavedMap> {
public:
    void Created() override;
    void Disabled() override;

    /// Reads the saved tree and puts everything back in its place, or lays out a fresh map for a new player. If this
    /// fails, the player may try again, and the map opens anew.
    void Open();

private:
    Routine Populate();

    Ref<Object> loadingpanel;
    Ref<ErrorPanel> netwpanel;
};
