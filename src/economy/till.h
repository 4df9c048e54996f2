#pragma once

#include <functional>
#include <optional>
#include <span>
#include <vector>

#include "platform/services/database.h"
#include "platform/stage/answer.h"
#include "platform/stage/single.h"
#include "platform/stage/vec.h"
#include "state/stocks.h"

/// Handles everything that is bought, claimed or won. It belongs to its scene: a player who leaves the scene before a
/// deal is closed hasn't paid.
///
/// There is one deal at a time, and the next one waits for its turn: over a slow connection, players go on from plot to
/// plot before the first answer comes. Price and goods are saved in one frame, so the saved colony has both or neither,
/// whenever the game ends.
class Till : public Single<Till> {
public:
    struct Deal {
        std::vector<Goods> price;             ///< may be empty
        std::function<bool(Deal&)> possible;  ///< called once the server has answered; tells the player why not
        /// For deals that also depend on what others do: makes a Database::Agree that includes the `Bill`. Until it is
        /// answered, the price can't be spent elsewhere, but is still saved as the player's. If less is taken in the
        /// end, this function lowers the deal's price. The answer may come after the scene has ended, and the price is
        /// paid even then, so capture values, not scene objects.
        std::function<Answer<Ended>(Deal&)> agree;
        int64_t number = 0;          ///< of that bill; set by the till
        std::optional<Vec2> place;   ///< on the map, from where the goods fly to their counters; empty: from the finger
        std::function<void()> give;  ///< adds goods, updates counters and quests, then saves them
        bool guests = false;         ///< guests may buy it too, and no server is asked: for chambers
    };

    /// Asks the server, then checks again, takes the price, gives the goods and redraws in one frame. True if it did
    /// so. Keep the deal in a variable: GCC 12 frees a temporary object in a `co_await` expression twice.
    static Answer<bool> Close(Deal deal);
    /// For every press that leaves the map: closes all deals that were pressed before. False while offline; the player
    /// is told so. What the press depends on may be spent by then.
    static Answer<bool> Settle() {
        return Close({.give = [] {}});
    }
    /// Notes on the server what a Database::Agree takes from the player, or gives them (less than 0). It has to be one
    /// of the changes. If the game ends before it gets the answer, the bill is settled at the next start: otherwise the
    /// player would get things for free, or lose a gift.
    static Put Bill(int64_t number, const std::vector<Goods>& taken);
    /// True if the player is a guest, who may look at everything but not buy; they are told so. Call it before checks
    /// that would show other messages.
    static bool TurnsAwayGuest();
    /// Takes the price, all or nothing, and counts spent gems. Only called directly where a deal isn't closed by
    /// `Close`.
    static bool Pay(std::span<const Goods> price);
    /// Undoes such a payment.
    static void GiveBack(std::span<const Goods> price);
    /// Adds as much of the reward as there is room for, and returns that amount.
    static int Credit(const Goods& reward) { return Stocks::Add(reward); }

    void Started() override;

private:
    Answer<bool> Serve(Deal asked);
    Answer<bool> WaitForTurn();
    static Answer<Ended> Agree(const std::shared_ptr<Deal>& deal);
    static Handler PayOldBill();
    static void Charge(std::vector<Goods> price, int64_t number);
    std::vector<Answer<bool>> deals;  // that may still be open, as they were pressed
};
