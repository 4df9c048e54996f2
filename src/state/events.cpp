#include "state/events.h"

#include <chrono>

#include "texts/feasts.h"

using namespace std::chrono;

std::string SeasonalEvent::Record(int firstday) const {
    constexpr int in2026 = 4;
    const year_month_day first(sys_days(1900y / January / 1) + std::chrono::days(firstday));
    const int edition = in2026 + static_cast<int>(first.year()) - 2026;
    return edition > in2026 ? std::string(editions) + std::to_string(edition) : std::string(node);
}

constexpr SeasonalEvent seasonalEvents[] = {
    // clang-format off
    {1, 28, &Puntos.map.pump1, "Hal4", "Hal", "PumpTimer", "PumpDay", "HDaily",
     &Puntos.events.hpumptimer, &Puntos.events.hpumpday,
     &Puntos.events.hday, &Puntos.events.hdayclaimed, &Puntos.events.hdayimg,
     &Puntos.events.evt1activity, &Puntos.events.hdaily, &Puntos.events.totalhspawned,
     "EvtHalloween", "icon/pumpkin", "PumpPiece", {&Puntos.stock.insectammount, 100, 100}, false, {{10, 10}, {11, 7}, 2},
     Lang::halevent, Lang::halgatherpump, Lang::hal24pump, Lang::haltiptx},
    {2, 32, &Puntos.map.cane, "Xmas4", "Xmas", "CaneTimer", "CaneDay", "XDaily",
     &Puntos.events.canetimer, &Puntos.events.caneday,
     &Puntos.events.xmasday, &Puntos.events.xmasdayclaimed, &Puntos.events.xmasdayimg,
     &Puntos.events.evt2activity, &Puntos.events.xdaily, &Puntos.events.totalxspawned,
     "EvtXmas", "icon/cane", "CanePiece", {&Puntos.stock.resineammount, 1000, 500, true}, false, {{12, 8}, {1, 5}, 1},
     Lang::xevent, Lang::xgathercane, Lang::x24cane, Lang::xtiptx},
    {3, 29, &Puntos.map.cake, "Val4", "Val", "CakeTimer", "CakeDay", "VDaily",
     &Puntos.events.caketimer, &Puntos.events.cakeday,
     &Puntos.events.vday, &Puntos.events.vdayclaimed, &Puntos.events.vdayimg,
     &Puntos.events.evt3activity, &Puntos.events.vdaily, &Puntos.events.totalvspawned,
     "EvtValentine", "icon/cake", "CakePiece", {&Puntos.stock.insectammount, 100, 100}, false, {{1, 31}, {2, 28}},
     Lang::vevent, Lang::vgathercake, Lang::v24cake, Lang::vtiptx},
    {4, 35, &Puntos.map.eegg, "Easter4", "Easter", "EggTimer", "EggDay", "EDaily",
     &Puntos.events.eeggtimer, &Puntos.events.eeggday,
     &Puntos.events.eday, &Puntos.events.edayclaimed, &Puntos.events.edayimg,
     &Puntos.events.evt4activity, &Puntos.events.edaily, &Puntos.events.totalespawned,
     "EvtEaster", "icon/easter_egg", "EasterPiece", {&Puntos.stock.honeyammount, 100, 100}, true, {{3, 21}, {4, 26}},
     Lang::eevent, Lang::vgathercake, Lang::e24egg, Lang::etiptx},
    {5, 36, &Puntos.map.acake, "Anniv4", "Anniv", "CakeTimer", "CakeDay", "ADaily",
     &Puntos.events.acaketimer, &Puntos.events.acakeday,
     &Puntos.events.aday, &Puntos.events.adayclaimed, &Puntos.events.adayimg,
     &Puntos.events.evt5activity, &Puntos.events.adaily, &Puntos.events.totalaspawned,
     "EvtAnniv", "icon/birthday_cake", "AcakePiece", {&Puntos.stock.honeyammount, 100, 50, true}, true, {{5, 10}, {6, 7}, 3},
     Lang::aevent, Lang::vgathercake, Lang::v24cake, Lang::vtiptx},
    {11, 20, &Puntos.map.pine, "Summer", "Summer_", "PineTimer", "PineDay", "SDaily",
     &Puntos.events.pinetimer, &Puntos.events.pineday,
     &Puntos.events.sday, &Puntos.events.sdayclaimed, &Puntos.events.sdayimg,
     &Puntos.events.evt11activity, &Puntos.events.sdaily, &Puntos.events.totalsspawned,
     "Summer", "icon/pineapple", "PinePiece", {&Puntos.stock.insectammount, 100, 100}, false, {{6, 21}, {7, 19}},
     Lang::summevent, Lang::summgather, Lang::summ24, Lang::summtiptx},
    {17, 34, &Puntos.map.pine, "Summer2", "Summer2_", "PineTimer", "PineDay", "SDaily",
     &Puntos.events.pine2timer, &Puntos.events.pine2day,
     &Puntos.events.s2day, &Puntos.events.s2dayclaimed, &Puntos.events.s2dayimg,
     &Puntos.events.evt17activity, &Puntos.events.s2daily, &Puntos.events.totals2spawned,
     "Summer2", "icon/pineapple", "PinePiece", {&Puntos.stock.insectammount, 100, 100}, false, {{8, 1}, {8, 29}},
     Lang::summevent, Lang::summgather, Lang::summ24, Lang::summtiptx},
    // clang-format on
};
