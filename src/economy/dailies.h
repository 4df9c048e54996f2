#pragma once

#include "platform/stage/single.h"

/// Today's four quests, drawn out of seven when the colony is loaded on a new day.
class Dailies : public Single<Dailies> {
public:
    void Created() override;
    void Started() override;

    /// Draws four new ones and saves them; or goes on with those that were loaded.
    static void GenerateDailies(bool save);
};
