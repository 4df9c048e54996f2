#include "texts/languages.h"

#include "platform/services/device.h"
#include "texts/lang.h"
#include "texts/times.h"

namespace {

struct Language {
    std::string_view culture;  ///< begins with the language code that devices use
    std::string_view date;
    std::array<std::string_view, 12> months;
    bool percentFirst = false;
};

constexpr std::array<std::string_view, 12> englishMonths = {"January",   "February", "March",    "April",
                                                            "May",       "June",     "July",     "August",
                                                            "September", "October",  "November", "December"};

constexpr Language languages[] = {
    {"en-US", "$m $d, $y", englishMonths},
    {"es-ES",
     "$d de $m de $y",
     {"enero", "febrero", "marzo", "abril", "mayo", "junio", "julio", "agosto", "septiembre", "octubre", "noviembre",
      "diciembre"}},
    {"ru-RU",
     "$d $m $y г.",
     {"января", "февраля", "марта", "апреля", "мая", "июня", "июля", "августа", "сентября", "октября", "ноября",
      "декабря"}},
    {"pt-BR",
     "$d de $m de $y",
     {"janeiro", "fevereiro", "março", "abril", "maio", "junho", "julho", "agosto", "setembro", "outubro", "novembro",
      "dezembro"}},
    {"fr-FR",
     "$d $m $y",
     {"janvier", "février", "mars", "avril", "mai", "juin", "juillet", "août", "septembre", "octobre", "novembre",
      "décembre"}},
    {"tr-TR",
     "$d $m $y",
     {"Ocak", "Şubat", "Mart", "Nisan", "Mayıs", "Haziran", "Temmuz", "Ağustos", "Eylül", "Ekim", "Kasım", "Aralık"},
     true},
    {"fil-PH", "$m $d, $y", englishMonths},
    {"de-DE",
     "$d. $m $y",
     {"Januar", "Februar", "März", "April", "Mai", "Juni", "Juli", "August", "September", "Oktober", "November",
      "Dezember"}},
    {"it-IT",
     "$d $m $y",
     {"gennaio", "febbraio", "marzo", "aprile", "maggio", "giugno", "luglio", "agosto", "settembre", "ottobre",
      "novembre", "dicembre"}},
};

/// Filipino has a number, but no texts.
bool Speaks(int language) { return language >= 0 && language < std::ssize(languages) && language != 6; }

const Language& Spoken() { return languages[Speaks(Lang::lang) ? Lang::lang : 0]; }

/// The game's language for a device's language code.
int LanguageOf(std::string_view system) {
    if (system == "eu" || system == "ca") return 1;  // Basques and Catalans read Spanish
    for (int i = 0; i < std::ssize(languages); ++i) {
        if (Speaks(i) && languages[i].culture.starts_with(system)) return i;
    }
    return 0;
}

}  // namespace

void ChooseLanguage() {
    if (!Settings::Has("lang")) {
        Lang::lang = LanguageOf(Device::Language());
        return;
    }
    const int kept = Settings::Whole("lang");
    Lang::lang = Speaks(kept) ? kept : 0;
    if (Lang::lang != kept) Settings::Set("lang", Lang::lang);
}

std::string LongDate(int64_t serverSeconds) {
    using namespace std::chrono;
    constexpr int64_t furthest = int64_t{8000} * 366 * 86400;
    const seconds moment(std::clamp<int64_t>(serverSeconds, 0, furthest));
    const year_month_day day(sys_days(year(1900) / January / 1) + floor<days>(moment));

    const Language& language = Spoken();
    return Fill(
        language.date,
        {{"$d", unsigned(day.day())}, {"$m", language.months[unsigned(day.month()) - 1]}, {"$y", int(day.year())}});
}

std::string Duration(double seconds, TimeUnit first, TimeUnit last) {
    constexpr std::pair<Text, int64_t> units[] = {{Lang::d, 86400}, {Lang::h, 3600}, {Lang::m, 60}, {Lang::s, 1}};
    int64_t left = std::max<int64_t>(0, static_cast<int64_t>(seconds));
    std::string text;
    for (int unit = 0; unit <= static_cast<int>(last); ++unit) {
        const auto& [letter, length] = units[unit];
        const int64_t amount = left / length;
        left %= length;
        if (text.empty() && amount == 0 && unit < static_cast<int>(first)) continue;
        const bool padded = unit > 0 && amount < 10;
        text += Join({text.empty() ? "" : " ", padded ? "0" : "", amount, letter});
    }
    return text;
}

std::string WithPercent(Piece number) { return Spoken().percentFirst ? Join({"%", number}) : Join({number, "%"}); }
