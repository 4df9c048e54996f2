#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "state/stocks.h"
#include "texts/text.h"

class Object;

/// Calls from saving and loading to the home map. The part of the map that is responsible for one sets it when the map
/// opens.
struct HomeMapCalls {
    // --- Questions to the map ---
    /// How much is left in a source or a carcass, including what ants are still carrying home from it. Not set where
    /// there is no home map, and until the saved amounts have been restored.
    std::function<float(const Object&)> amountLeft;
    /// How much of a stock ants are carrying around: it still counts as stored.
    std::function<int(int*)> amountOut;

    // --- What the map has to do ---
    std::function<void(int chamber, int64_t seconds)> startCountdown;  ///< an upgrade begins
    std::function<void(int notice, Text title, Text text, int64_t seconds)> scheduleNotice;
    std::function<void(int notice)> cancelNotice;
    std::function<void()> drawDailies;
    std::function<void()> refreshStocks;
    std::function<void()> putBack;  ///< the map is left: puts what ants carry out of the stores back into them
    std::function<void()> saveZoom;
    std::function<void()> cover;  ///< the next scene is about to open: shows the loading picture until then
    /// Pays the workers for the time away that nobody has been paid for yet. Also called when something ends that
    /// helped them. If it was an item from which they gathered leaves, its day began at this server second; else 0.
    std::function<void(int64_t itemSince)> gather;
    std::function<void()> clanStillOnline, clanLogout;  ///< also called in raids and rooms
    /// Shows the network warning, and also an alert if the player has just pressed something. Empty: hides it.
    std::function<void(Text)> showWarning;
};

extern HomeMapCalls homeMap;

/// Makes one of these calls, if it is set.
template <class... Arguments, class... Values>
void Tell(const std::function<void(Arguments...)>& call, Values&&... values) {
    if (call) call(std::forward<Values>(values)...);
}
