#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "state/stocks.h"
#include "texts/text.h"

class Object;

/// What saving and loading set off on the home map, or need to know from it. Whoever owns a thing puts its call here
/// when the map opens.
struct HomeMapCalls {
    // --- Asked ---
    /// How much is left in a source or a carcass, with what is on its way home. None while they are not as they were
    /// saved, and where there is no home map.
    std::function<float(const Object&)> amountLeft;
    /// How much of a stock ants carry about that belongs to it all the same.
    std::function<int(int*)> amountOut;

    // --- Told ---
    std::function<void(int chamber, int64_t seconds)> startCountdown;  ///< an upgrade begins
    std::function<void(int notice, Text title, Text text, int64_t seconds)> scheduleNotice;
    std::function<void(int notice)> cancelNotice;
    std::function<void()> drawDailies;
    std::function<void()> refreshStocks;
    std::function<void()> putBack;  ///< the map is left: nobody carries anything out of a store any more
    std::function<void()> saveZoom;
    std::function<void()> clanStillOnline, clanLogout;
    /// The network warning, also where the player looks if he has just asked for something. No text: it goes.
    std::function<void(Text, bool asked)> showWarning;
};

extern HomeMapCalls homeMap;

/// Makes a call of the home map, if there is one.
template <class... Arguments, class... Values>
void Tell(const std::function<void(Arguments...)>& call, Values&&... values) {
    if (call) call(std::forward<Values>(values)...);
}
