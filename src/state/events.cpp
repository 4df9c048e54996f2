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
     "EvtHalloween", "icon/pumpkin", "PumpPiece", {&Puntos.stock.insectammount, 100, 100}, false, {{10, 10}, {11, 7}, 2},
     Lang::halevent, Lang::halgatherpump, Lang::hal24pump, Lang::haltiptx},
    {2, 32, &Puntos.map.cane, "Xmas4", "Xmas", "CaneTimer", "CaneDay", "XDaily",
     "EvtXmas", "icon/cane", "CanePiece", {&Puntos.stock.resineammount, 1000, 500, true}, false, {{12, 8}, {1, 5}, 1},
     Lang::xevent, Lang::xgathercane, Lang::x24cane, Lang::xtiptx},
    {3, 29, &Puntos.map.cake, "Val4", "Val", "CakeTimer", "CakeDay", "VDaily",
     "EvtValentine", "icon/cake", "CakePiece", {&Puntos.stock.insectammount, 100, 100}, false, {{1, 31}, {2, 28}},
     Lang::vevent, Lang::vgathercake, Lang::v24cake, Lang::vtiptx},
    {4, 35, &Puntos.map.eegg, "Easter4", "Easter", "EggTimer", "EggDay", "EDaily",
     "EvtEaster", "icon/easter_egg", "EasterPiece", {&Puntos.stock.honeyammount, 100, 100}, true, {{3, 21}, {4, 26}},
     Lang::eevent, Lang::vgathercake, Lang::e24egg, Lang::etiptx},
    {5, 36, &Puntos.map.acake, "Anniv4", "Anniv", "CakeTimer", "CakeDay", "ADaily",
     "EvtAnniv", "icon/birthday_cake", "AcakePiece", {&Puntos.stock.honeyammount, 100, 50, true}, true, {{5, 10}, {6, 7}, 3},
     Lang::aevent, Lang::vgathercake, Lang::v24cake, Lang::vtiptx},
    {11, 20, &Puntos.map.pine, "Summer", "Summer_", "PineTimer", "PineDay", "SDaily",
     "Summer", "icon/pineapple", "PinePiece", {&Puntos.stock.insectammount, 100, 100}, false, {{6, 21}, {7, 19}},
     Lang::summevent, Lang::summgather, Lang::summ24, Lang::summtiptx},
    {17, 34, &Puntos.map.pine, "Summer2", "Summer2_", "PineTimer", "PineDay", "SDaily",
     "Summer2", "icon/pineapple", "PinePiece", {&Puntos.stock.insectammount, 100, 100}, false, {{8, 1}, {8, 29}},
     Lang::summevent, Lang::summgather, Lang::summ24, Lang::summtiptx},
    // clang-format on
};
