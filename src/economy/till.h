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

/// Where things are bought, claimed and won. It belongs to its scene: who leaves in the middle has not paid.
///
/// One deal at a time: a press meanwhile does nothing, unless its deal `waits`. Price and goods are written in one
/// frame, so the saved colony has both or neither, whenever the game ends.
class Till : public Single<Till> {
public:
    struct Deal {
        std::vector<Goods> price;             ///< may be none
        std::function<bool(Deal&)> possible;  ///< looks after the wait, and tells the player why not
        /// What others have a say in: a Database::Agree. Meanwhile nothing else can take the price, and saves count it
        /// as the player's. When less is taken in the end, it lowers the deal's price; the rest was never gone. The
        /// answer may come when the scene is over, and is paid then too, so this holds values and no scene objects.
        /// With the changes it writes the `Bill`.
        std::function<Answer<Ended>(Deal&)> agree;
        int64_t number = 0;          ///< of that bill; the till gives it
        std::optional<Vec2> place;   ///< on the map: what is won flies from there, not from under the finger
        std::function<void()> give;  ///< goods, counters and quests, then what saves them
        bool guests = false;         ///< may buy too, without a server to ask: chambers
        bool waits = false;          ///< behind another deal: what is typed comes quickly, and is not pressed again
    };

    /// Asks the server, then looks again, pays, gives and redraws in one frame. True when that happened.
    /// Keep the deal in a variable: GCC 12 frees what is built behind `co_await` twice.
    static Answer<bool> Close(Deal deal);
    /// What others have taken, or given him (less than 0), left for the player among their changes. Should his game end
    /// before it hears of them, that is settled at the next start, so nothing is had for nothing, and no gift is lost.
    static Put Bill(int64_t number, const std::vector<Goods>& taken);
    /// Guests may look at everything. True, and it tells them, when this is one: before anything else is said.
    static bool TurnsAwayGuest();
    /// Takes the price, all or nothing, and counts spent gems. Part of a deal that has its own way to ask.
    static bool Pay(std::span<const Goods> price);
    /// The other way round: adds what there is room for, and answers how much that was.
    static int Credit(const Goods& reward) { return Stocks::Add(reward); }

    void Started() override;

private:
    Answer<bool> Serve(Deal asked);
    static Answer<Ended> Agree(const std::shared_ptr<Deal>& deal);
    static Handler PayOldBill();
    static void Charge(std::vector<Goods> price, int64_t number);
    bool busy = false;
};
