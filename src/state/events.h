#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "state/home_map.h"
#include "state/puntos.h"
#include "state/stocks.h"
#include "texts/text.h"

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

    // Halloween.
    int64_t hpumptimer = 0;
    int64_t hpumpday = 0;
    int hday = -1;
    int hdayclaimed = -1;
    int hdayimg = -1;
    int evt1activity = 0;
    int hdaily = 0;
    int totalhspawned = 0;

    // Christmas, and its crabs.
    int64_t canetimer = 0;
    int64_t caneday = 0;
    int xmasday = -1;
    int xmasdayclaimed = -1;
    int xmasdayimg = -1;
    int evt2activity = 0;
    int xdaily = 0;
    int totalxspawned = 0;
    int totalxcrabs = 0;
    int crabtokens = 0;
    int tokenbar = 0;
    int xcrabbar = 0;
    int xcrabtries = 0;
    bool xcrabcoop = false;
    bool returnfromxcrabwin = false;
    float xcrabmult = 1.5;

    // Valentine.
    int64_t caketimer = 0;
    int64_t cakeday = 0;
    int vday = -1;
    int vdayclaimed = -1;
    int vdayimg = -1;
    int evt3activity = 0;
    int vdaily = 0;
    int totalvspawned = 0;

    // Easter.
    int64_t eeggtimer = 0;
    int64_t eeggday = 0;
    int eday = -1;
    int edayclaimed = -1;
    int edayimg = -1;
    int evt4activity = 0;
    int edaily = 0;
    int totalespawned = 0;
    int eaeggs = 0;  // found today

    // Anniversary.
    int64_t acaketimer = 0;
    int64_t acakeday = 0;
    int aday = -1;
    int adayclaimed = -1;
    int adayimg = -1;
    int evt5activity = 0;
    int adaily = 0;
    int totalaspawned = 0;

    // Summer.
    int64_t pinetimer = 0;
    int64_t pineday = 0;
    int sday = -1;
    int sdayclaimed = -1;
    int sdayimg = -1;
    int evt11activity = 0;
    int sdaily = 0;
    int totalsspawned = 0;

    // The second summer.
    int64_t pine2timer = 0;
    int64_t pine2day = 0;
    int s2day = -1;
    int s2dayclaimed = -1;
    int s2dayimg = -1;
    int evt17activity = 0;
    int s2daily = 0;
    int totals2spawned = 0;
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

    int64_t* timer;  // server second at which the item was last called
    int64_t* day;    // 0 until then: the first one is free
    int* claimed;    // gifts, 11 on the day after the last; -1 until loaded
    int* unlocked;
    int* ticked;
    int* activity;  // 1000 attract the creature
    int* daily;     // creatures attracted today
    int* total;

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

    /// Each year it begins anew, in a record of its own: "Hal4" in 2026, "Hal5" a year later. The year is that of its
    /// first day, as `firsteventday` has it.
    std::string Record(int firstday) const;
};

extern const SeasonalEvent seasonalEvents[7];
