#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "state/home_map.h"
#include "state/puntos.h"
#include "state/stocks.h"
#include "texts/text.h"

/// The player's progress in one seasonal event.
struct FeastProgress {
    int64_t timer = 0;  ///< server second at which the event item's day last began or ended; 0 before its first use
    int64_t day = 0;    ///< number of that day, 0 before the first one, which is free
    int claimed = 0;    ///< calendar gifts claimed, 11 on the day after the last; old colonies may have saved -1
    int unlocked = 1;   ///< calendar gifts that can be claimed by now
    int ticked = 0;     ///< calendar doors shown open
    int activity = 0;   ///< points; 1000 attract the creature
    int daily = 0;      ///< creatures attracted today
    int total = 0;      ///< creatures attracted during the whole event
};

/// Seasonal events, and those of a single creature.
struct EventState {
    int evento = 0;  // number of the seasonal event that runs: 1 to 5, 11 or 17; 0 for none
    int firsteventday = 44786;
    int lasteventday = 44815;
    int lastday = 0;   // server day on which the colony was loaded
    int bonusday = 0;  // day of the waiting daily gift, 1 to 7; 0 for none

    // The event of a single creature.
    int eventcr = 0;         // its species; 0 for none
    int evtcractivity = 0;   // points; 1000 attract it
    int totalcrspawned = 0;  // attracted so far

    FeastProgress feasts[18];  // indexed by `evento`

    // The crabs of Christmas.
    int totalxcrabs = 0;     // joined the army
    int crabtokens = 0;      // each crab costs one
    int tokenbar = 0;        // creatures attracted towards the next token
    int xcrabbar = 0;        // wins towards the next crab
    int xcrabtries = 0;      // 1 once today's win has paid
    bool xcrabcoop = false;  // the player is in the Christmas crab's room
    float xcrabmult = 1.5;   // its hit points are multiplied by this

    int eaeggs = 0;  // Easter eggs found today
};

/// The gifts of an event's calendar. Each day gives more than the day before.
struct CalendarGifts {
    static constexpr int amount = 10;
    int* stock;
    int first, more;          ///< amount on the first day, and how much each later day adds
    bool gemsAtLast = false;  ///< the last gift is gems instead

    constexpr Goods Of(int day) const {  ///< the first day is 0
        if (gemsAtLast && day == amount - 1) return {&Puntos.stock.gems, 200};
        return {stock, first + more * day};
    }
};

/// The default dates of a seasonal event, for games whose server names none: its first and last day, both included, and
/// the title picture of that time.
struct FeastDays {
    struct {
        unsigned month, day;
    } first, last;
    int title = 0;
};

/// A seasonal event: its item on the map, its calendar of ten gifts and its creature.
struct SeasonalEvent {
    int evento;
    int creature;  // species
    Ref<Object>* item;

    // Names in the saved colony.
    std::string_view node;      // the event's record in 2026
    std::string_view editions;  // its records in later years begin with this: see `Record`
    std::string_view timerkey;
    std::string_view daykey;
    std::string_view dailykey;

    std::string_view name;   // of its decorations in the event's window and on the map
    std::string_view icon;   // of the item; with "_piece" appended, of the pieces that ants carry away
    std::string_view piece;  // tag of such a piece
    CalendarGifts gifts;
    bool secret;  // the creature is shown as a shadow until the player has owned one
    FeastDays days;

    Text title;
    Text gathers;
    Text itemname;
    Text itemtip;

    FeastProgress& Progress() const { return Puntos.events.feasts[evento]; }

    /// The name of the event's saved record. Each year has a new one: "Hal4" in 2026, "Hal5" a year later. The year is
    /// that of the event's first day, given as in `firsteventday`.
    std::string Record(int firstday) const;
};

extern const SeasonalEvent seasonalEvents[7];
