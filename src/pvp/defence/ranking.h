#pragma once

#include "platform/stage/single.h"

/// The leaderboards: one of all players and one for each league, a row each in one table. Each is read once as long as
/// the game runs.
class Ranking : public Single<Ranking> {
public:
    /// The board of all players.
    void ClickRanking();
};
