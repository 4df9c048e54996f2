#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "state/home_map.h"
#include "state/puntos.h"
#include "state/stocks.h"
#include "texts/text.h"

/// How far the player has come in one season's event.
struct FeastProgress {
    int64_t timer = 0;  ///< server second at which the item was last called
    int64_t day = 0;    ///< of the item, 0 until it was called: the first one is free
    int claimed = -1;   ///< gifts, 11 on the day after the last; -1 until loaded
    int unlocked = -1;  ///< gifts
    int ticked = -1;    ///< those whose doors are shown open
    int activity = 0;   ///< 1000 attract the creature
    int daily = 0;      ///< creatures attracted today
    int total = 0;      ///< of all days
};

/// Seasonal events, and those of a single creature.
struct EventState {
    int evento = 0;  // the one that runs: 1 to 5, 11 or 17, 0 for none
    int firsteventday = 44786;
    int lasteventday = 44815;
    int lastday = 0;   // on which the colony was loaded
    int bonusday = 0;  // of the daily gift that waits, 1 to 7

    // The event of a single creature.
    int eventcr = 0;  // its species
    int evtcractivity = 0;
    int totalcrspawned = 0;

    FeastProgress feasts[18];  // by the number of the event

    // The crabs of Christmas.
    int totalxcrabs = 0;
    int crabtokens = 0;
    int tokenbar = 0;
    int xcrabbar = 0;
    int xcrabtries = 0;
    bool xcrabcoop = false;
    float xcrabmult = 1.5;

    int eaeggs = 0;  // found today, at Easter
};

/// What a calendar gives, more with each day.
struct CalendarGifts {
    static constexpr int amount = 10;
    int* stock;
    int first, more;
    bool gemsAtLast = false;  ///< in place of the tenth

    constexpr Goods Of(int day) const {  ///< from 0 on
        if (gemsAtLast && day == amount - 1) return {&Puntos.stock.gems, 200};
        return {stock, first + more * day};
    }
};

/// When a feast comes where nobody else says it, both days included, and how the title then looks.
struct FeastDays {
    struct {
        unsigned month, day;
    } first, last;
    int title = 0;
};

/// A season's event: its item on the map, its calendar of ten gifts and its creature.
struct SeasonalEvent {
    int evento;
    int creature;  // species
    Ref<Object>* item;

    // Where the saved colony keeps it.
    std::string_view node;      // in 2026
    std::string_view editions;  // from then on, with the number of the year's own
    std::string_view timerkey;
    std::string_view daykey;
    std::string_view dailykey;

    std::string_view name;   // of all that decorates it, in its window and on the map
    std::string_view icon;   // of the item; with "_piece" behind it, of what an ant carries away
    std::string_view piece;  // of it, as an ant carries it
    CalendarGifts gifts;
    bool secret;  // nobody knows how the creature looks before there has been one
    FeastDays days;

    Text title;
    Text gathers;
    Text itemname;
    Text itemtip;

    FeastProgress& Progress() const { return Puntos.events.feasts[evento]; }

    /// Each year it begins anew, in a record of its own: "Hal4" in 2026, "Hal5" a year later. The year is that of its
    /// first day, as `firsteventday` has it.
    std::string Record(int firstday) const;
};

extern const SeasonalEvent seasonalEvents[7];
