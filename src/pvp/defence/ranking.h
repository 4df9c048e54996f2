#pragma once

#include "platform/stage/single.h"

/// The leaderboards: one of all players and one for each league. While the tab is open, each is read only once.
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
