#pragma once

#include "platform/stage/single.h"

/// The leaderboards: one of all players and one for each league, a row each in one table. Each is read once for as long
/// as the tab is open.
class Ranking : public Single<Ranking> {
public:
    struct Board;

    void Created() override;
    void Enabled() override;

private:
    void Click(const Board& board);
    void Show(const Board& board);
    Handler LoadData(const Board& board);
    Routine DropRows();
    void ShowRanking() const;

    const Board* shown = nullptr;
};
