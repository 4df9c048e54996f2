#pragma once

#include <optional>

#include "coop/framework/room_part.h"
#include "coop/framework/room_prize.h"

/// How a run ends: the panel that tells it, what a win pays, and the way home. Also what gems can bring back meanwhile.
class RoomResults : public OnlyPart<RoomResults> {
public:
    enum Why {
        LeaderLeft = 1,
        TimeIsUp = 2,
        LeaderLost = 3,
        Won = 4,
        Failed = 5,    ///< by nobody's being left, or by too few small frogs that were led home
        Poisoned = 6,  ///< by the frog's smoke
    };

    void Created() override;
    void Frame() override;
    void Leaving() override;

    /// The last boss lies there: the leader tells everybody three seconds later. Whatever else ends the run meanwhile,
    /// it is won, and so it is for whoever hears nothing.
    void Win();
    /// Once, whoever says it first: everything stands still.
    void ShowResult(Why why);
    bool Shown() const { return shown.has_value(); }
    /// Also before anybody reads it.
    bool IsWon() const { return prize.has_value(); }
    /// The player has read it.
    void ContinueBT();

    /// The whole squad, once none of it is left; where there are none, the player's ant.
    void ClickRevAll();

    /// Shows the panel that says it. Before that all see what the frog's smoke does. Also for those who only watch.
    static Routine Tell(Object& panel, Why why);

private:
    Routine TellAll();
    void ShowPrize() const;
    bool CanRevive() const;

    std::optional<Why> shown;
    std::optional<RoomPrize> prize;  ///< once it is won
};
