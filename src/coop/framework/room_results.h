#pragma once

#include <optional>

#include "coop/framework/room_part.h"
#include "coop/framework/room_prize.h"

/// How a run ends: the panel with the result, what a win pays, and the way home. During the run, it also revives fallen
/// ants for gems.
class RoomResults : public OnlyPart<RoomResults> {
public:
    enum Why {
        LeaderLeft = 1,
        TimeIsUp = 2,
        LeaderLost = 3,
        Won = 4,
        Failed = 5,    ///< all players are out of lives, or too many small frogs got no fly
        Poisoned = 6,  ///< by the frog's smoke
    };

    void Created() override;
    void Frame() override;
    void Leaving() override;

    /// The last boss is dead. The leader tells everybody three seconds later; a client that hears nothing shows the win
    /// after ten. Whatever else ends the run in the meantime, it is won.
    void Win();
    /// Stops everything and shows the result. Only the first call counts.
    void ShowResult(Why why);
    bool Shown() const { return shown.has_value(); }
    /// True as soon as the last boss is dead, also before the result is shown.
    bool IsWon() const { return won; }
    /// Pays the prize once the run is won and the player has paid for it, whichever comes last.
    void BookPrize();
    /// The player has read the result, and goes home.
    void ContinueBT();

    /// Offers to revive the whole squad once all of it has fallen, or the player's ant in rooms without soldiers.
    void ClickRevAll();

    /// Shows the panel with the result. If the frog's smoke has ended the run, its poison is seen to spread first. Game
    /// masters who only watch use this too.
    static Routine Tell(Object& panel, Why why);

private:
    Routine TellAll();
    void ShowPrize() const;
    bool CanRevive() const;

    std::optional<Why> shown;
    bool won = false;
    RoomPrize prize;
};
