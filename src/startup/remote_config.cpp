#include "startup/remote_config.h"

#include <spdlog/spdlog.h>

#include "events/creature_event.h"
#include "persistence/keys.h"
#include "persistence/outbox.h"
#include "platform/services/device.h"
#include "startup/feast_of_the_day.h"
#include "state/feasts.h"
#include "texts/lang.h"
#include "texts/languages.h"
#include "texts/typed.h"

namespace {

bool Always() { return true; }
bool Termites() { return Puntos.coopon == 1; }
/// That of Christmas is always open.
bool Crab() { return Puntos.crabon == 1 || Puntos.evento == Feast::christmas; }
bool TermitesOrCrab() { return Termites() || Crab(); }
bool Frog() { return Puntos.frogon == 1; }
bool AnyRoom() { return TermitesOrCrab() || Frog(); }

float Version() { return DecimalOf(Device::Version()); }

void CloseFrogForOldGames(const Data& oldest) {
    if (Version() < DecimalOf(oldest)) Puntos.frogon = 0;
}

template <auto field>
void TakeDecimal(const Data& value) {
    Puntos.*field = DecimalOf(value);
}

/// What grows in the garden takes a while.
void TakePatchtimer(const Data& seconds) { Puntos.patchtimer = std::max(WholeOf(seconds), 1); }

/// There are so many databases for rooms that everybody may find.
void TakeShards(const Data& amount) { Puntos.coopshards = std::clamp(WholeOf(amount), 1, 9); }

template <auto table, int level>
void TakeLevel(const Data& value) {
    (Puntos.*table)[level] = WholeOf(value);
}

/// Each level in the hive lasts 20 seconds longer.
void TakeBeeTimes(const Data& shortest) {
    for (size_t i = 0; i < Puntos.rsbeebonustx.size(); ++i) {
        const int64_t seconds = WholeOf(shortest) + 20 * static_cast<int64_t>(i);
        Puntos.rsbeebonus[static_cast<int>(i)] = seconds;
        Puntos.rsbeebonustx[i] = fmt::format("{:02}:{:02}", seconds / 60, seconds % 60);
    }
}

/// No feast is named: a world of one's own may follow the calendar. -1 is none at all.
void TakeEvent(const Data& value) {
    const int named = WholeOf(value);
    Puntos.evento = std::max(named, 0);
    if (named == 0) FeastOfTheDay::Take();
}

void TakeCreature(const Data& value) {
    Puntos.eventcr = std::max(WholeOf(value), 0);
    if (Puntos.eventcr == 0 || CreatureEvent::Comes(Puntos.eventcr)) return;
    spdlog::error("There is no event of species {}: it never comes by itself", Puntos.eventcr);
    Puntos.eventcr = 0;
}

struct Row {
    std::string_view key;
    Field field;
    bool (*wanted)() = Always;  // by what the rows above have set
};

using State = GameState;

/// Rooms where friends fight together.
const Row rooms[] = {
    {"CoopEnable", &State::coopon},
    {"CrabEnable", &State::crabon},
    {"CoopFrogOn", &State::frogon},
    {"Coop/Frog/version", {nullptr, CloseFrogForOldGames}, Frog},
    {"Coop/xcrabmult", {nullptr, TakeDecimal<&State::xcrabmult>}},
    {"Coop/lobbylimit", &State::lobbylimit, TermitesOrCrab},
    {"Coop/dungsegs", &State::dungsegs, TermitesOrCrab},
    {"Coop/legswin", &State::cooplegswin, Crab},
    {"Coop/resinwin", &State::coopresinwin, Termites},
    {"Coop/shards", {nullptr, TakeShards}, AnyRoom},
    {"Coop/kinghp", &State::tkhp, Termites},
    {"Coop/queenhp", &State::tqhp, Termites},
    {"Coop/crabhp", &State::crabhp, Crab},
    {"Coop/hpmultforclan", {nullptr, TakeDecimal<&State::hpmultforclan>}, TermitesOrCrab},
    {"Coop/hpmultforclancrab", {nullptr, TakeDecimal<&State::hpmultforclancrab>}, TermitesOrCrab},
    {"Coop/Frog/testmode", &State::frogtestmode, Frog},
    {"Coop/Frog/practicemax", &State::frogpracticemax, Frog},
    {"Coop/Frog/penal", &State::frogpenal, Frog},
    {"Coop/Frog/dungsegs", &State::frogdungsegs, Frog},
    {"Coop/Frog/bpreq", &State::frogbpreq, Frog},
    {"Coop/Frog/resinreq", &State::frogresinreq, Frog},
    {"Coop/Frog/honwin", &State::honwin, Frog},
    {"Coop/Frog/mecha2", &State::frogmecha2canfail, Frog},
    {"Coop/Frog/hp", &State::froghpfinal, Frog},
    {"Coop/Frog/shield", &State::frogshieldhpfinal, Frog},
    {"Coop/Frog/logdmg", &State::froglogdmg, Frog},
    {"Coop/Frog/lives", &State::froglives, Frog},
    {"Coop/teroff", &State::tertimer},
};

const Row rows[] = {
    {"FirstEventDay2", &State::firsteventday},
    {"LastEventDay", &State::lasteventday},
    {"Event", {nullptr, TakeEvent}},
    {"CREvent", {nullptr, TakeCreature}},
    {"Patchtimer", {nullptr, TakePatchtimer}},
    {"Maxrank", &State::maxrank},
    {"rockoff", &State::rockoff},

    // Seconds until something is back.
    {"RedColonyRespawn", &State::redanttimer},
    {"CreatureRespawn", &State::creaturetimer},
    {"VineRespawn", &State::vinetimer},
    {"AphidRespawn", &State::aphidtimer},

    {"curDB", &State::currentdb},
    {"Maze2", {nullptr, TakeBeeTimes}},
    {"Essence2", &State::essprice},

    {"ClanEnable", &State::clanon},
    {"Clan/price1", {nullptr, TakeLevel<&State::clperksprice, 0>}},
    {"Clan/price2", {nullptr, TakeLevel<&State::clperksprice, 1>}},
    {"Clan/price3", {nullptr, TakeLevel<&State::clperksprice, 2>}},
    {"Clan/perc1a", {nullptr, TakeLevel<&State::clperkpercent1, 0>}},
    {"Clan/perc1b", {nullptr, TakeLevel<&State::clperkpercent1, 1>}},
    {"Clan/perc1c", {nullptr, TakeLevel<&State::clperkpercent1, 2>}},
    {"Clan/perc2a", {nullptr, TakeLevel<&State::clperkpercent2, 0>}},
    {"Clan/perc2b", {nullptr, TakeLevel<&State::clperkpercent2, 1>}},
    {"Clan/perc2c", {nullptr, TakeLevel<&State::clperkpercent2, 2>}},
};

void TakeRow(const Row& row, const Data& myVars) try {
    if (row.wanted()) row.field.Read(myVars.At(row.key));
} catch (const Unreadable& error) {
    throw Unreadable(std::string(row.key) + ": " + error.what());
}

RemoteConfig::Gate GateOf(const Data& myVars) {
    const float oldest = DecimalOf(myVars["ForceUpdate"]), blocked = DecimalOf(myVars["BlockVer"]);
    const int maintained = WholeOf(myVars["Maint"]);
    if (Version() < oldest || Version() == blocked) return RemoteConfig::UpdateNeeded;
    return maintained == 1 ? RemoteConfig::Maintained : RemoteConfig::Open;
}

/// A line break may stand there as "\n", written out.
std::string NewsText(const Data& value) {
    std::string text = PlainText(value);
    for (size_t at = 0; (at = text.find("\\n", at)) != text.npos;) text.replace(at, 2, 1, '\n');
    return Decoder(text);
}

/// News that this device has not shown yet.
void TakeNews(const Data& news) {
    constexpr size_t largestPicture = 2 << 20;
    constexpr std::string_view languages[] = {"en", "es", "ru", "pt", "fr", "tr", "en", "de", "it"};
    Puntos.infover = WholeOf(news["vers"]);
    if (Settings::Has("infover") && Settings::Whole("infover") >= Puntos.infover) return;
    ChooseLanguage();
    const std::string language(languages[Lang.lang]);
    Puntos.infotitle = NewsText(news[language]);
    Puntos.infotext = NewsText(news[language + "tx"]);
    Puntos.infoimg1 = PlainText(news["img1"]);
    if (Puntos.infoimg1.size() > largestPicture) Puntos.infoimg1.clear();
}

/// Everything or nothing.
template <class Call>
bool IsTaken(const Call& take) {
    const GameState before = Puntos;
    try {
        take();
        return true;
    } catch (const Unreadable& error) {
        spdlog::error("The configuration cannot be read: {}", error.what());
        Puntos = before;
        return false;
    }
}

}  // namespace

std::optional<RemoteConfig::Gate> RemoteConfig::Take(const Data& myVars) {
    Gate gate = Open;
    const bool taken = IsTaken([&] {
        gate = GateOf(myVars);
        for (const Row& row : rows) TakeRow(row, myVars);
        for (const Row& row : rooms) TakeRow(row, myVars);  // at Christmas one more is open
        if (gate == Open && WholeOf(myVars["Infor"]) == 1) TakeNews(myVars["Inftx"]);
    });
    return taken ? std::optional(gate) : std::nullopt;
}

bool RemoteConfig::TakeRooms(const Data& myVars) {
    return IsTaken([&] {
        for (const Row& row : rooms) TakeRow(row, myVars);
    });
}

Answer<RemoteConfig::Pub> RemoteConfig::ReadPub() {
    const Reading pub = co_await (Outbox::Shared() / "Pub").Read();
    try {
        if (!pub) throw Unreadable(pub.why);
        const int screen = WholeOf(pub.value["control"]);
        Puntos.customscreen = screen == 0 ? FeastOfTheDay::Title() : std::max(screen, 0);
        co_return Pub{true, WholeOr(0, pub.value["pbad"]) == 1 && Settings::Has("logmethod")};
    } catch (const Unreadable& error) {
        spdlog::warn("The look of the season cannot be read: {}", error.what());
        co_return Pub{};
    }
}
