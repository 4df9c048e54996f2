#pragma once

#include <optional>

#include "coop/framework/room_part.h"

/// How a run ends: the panel that tells it, what a win pays, and the way home. Also what gems can bring back meanwhile.
class RoomResults : public OnlyPart<RoomResults> {
public:
    enum Why { LeaderLeft = 1, TimeIsUp = 2, LeaderLost = 3, Won = 4 };

    void Created() override;
    void Frame() override;
    void Leaving() override;

    /// The last boss lies there: the leader tells everybody three seconds later, if it counts.
    void Win(bool counts);
    /// Once, whoever says it first: everything stands still.
    void ShowResult(Why why);
    bool Shown() const { return shown.has_value(); }
    /// The player has read it.
    void ContinueBT();

    /// The whole squad, once none of it is left.
    void ClickRevAll();

private:
    Routine TellAll();
    void TakePrize() const;
    bool CanRevive() const;

    std::optional<Why> shown;
};
