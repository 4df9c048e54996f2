#pragma once

#include <cstdint>
#include <string_view>

#include "state/home_map.h"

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

/// A season's event: its item on the map, its calendar of ten gifts and its creature.
struct SeasonalEvent {
    int evento;
    int creature;  // species
    Ref<Object> HomeMapState::*item;

    // Where the saved colony keeps it.
    std::string_view node;
    std::string_view timerkey;
    std::string_view daykey;
    std::string_view dailykey;

    int64_t EventState::*timer;  // server second at which the item was last called
    int64_t EventState::*day;    // 0 until then: the first one is free
    int EventState::*claimed;    // gifts, 11 on the day after the last; -1 until loaded
    int EventState::*unlocked;
    int EventState::*ticked;
    int EventState::*activity;  // 1000 attract the creature
    int EventState::*daily;     // creatures attracted today
    int EventState::*total;
};

inline constexpr SeasonalEvent seasonalEvents[] = {
    // clang-format off
    {1, 28, &HomeMapState::pump1, "Hal4", "PumpTimer", "PumpDay", "HDaily",
     &EventState::hpumptimer, &EventState::hpumpday,
     &EventState::hday, &EventState::hdayclaimed, &EventState::hdayimg,
     &EventState::evt1activity, &EventState::hdaily, &EventState::totalhspawned},
    {2, 32, &HomeMapState::cane, "Xmas4", "CaneTimer", "CaneDay", "XDaily",
     &EventState::canetimer, &EventState::caneday,
     &EventState::xmasday, &EventState::xmasdayclaimed, &EventState::xmasdayimg,
     &EventState::evt2activity, &EventState::xdaily, &EventState::totalxspawned},
    {3, 29, &HomeMapState::cake, "Val4", "CakeTimer", "CakeDay", "VDaily",
     &EventState::caketimer, &EventState::cakeday,
     &EventState::vday, &EventState::vdayclaimed, &EventState::vdayimg,
     &EventState::evt3activity, &EventState::vdaily, &EventState::totalvspawned},
    {4, 35, &HomeMapState::eegg, "Easter4", "EggTimer", "EggDay", "EDaily",
     &EventState::eeggtimer, &EventState::eeggday,
     &EventState::eday, &EventState::edayclaimed, &EventState::edayimg,
     &EventState::evt4activity, &EventState::edaily, &EventState::totalespawned},
    {5, 36, &HomeMapState::acake, "Anniv4", "CakeTimer", "CakeDay", "ADaily",
     &EventState::acaketimer, &EventState::acakeday,
     &EventState::aday, &EventState::adayclaimed, &EventState::adayimg,
     &EventState::evt5activity, &EventState::adaily, &EventState::totalaspawned},
    {11, 20, &HomeMapState::pine, "Summer", "PineTimer", "PineDay", "SDaily",
     &EventState::pinetimer, &EventState::pineday,
     &EventState::sday, &EventState::sdayclaimed, &EventState::sdayimg,
     &EventState::evt11activity, &EventState::sdaily, &EventState::totalsspawned},
    {17, 34, &HomeMapState::pine, "Summer2", "PineTimer", "PineDay", "SDaily",
     &EventState::pine2timer, &EventState::pine2day,
     &EventState::s2day, &EventState::s2dayclaimed, &EventState::s2dayimg,
     &EventState::evt17activity, &EventState::s2daily, &EventState::totals2spawned},
    // clang-format on
};
