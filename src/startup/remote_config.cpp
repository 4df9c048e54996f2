/*
 * Copies the operators' settings from the database into Puntos, all of them or none. Tables of
 * rows pair each key with a field or a function that converts the value, and TakeRow reads them in
 * order, so a row's condition can depend on rows above it. IsTaken keeps a copy of the state and
 * puts it back when a value can't be read. Take also decides whether this version may be played
 * and fetches the news; TakeRooms and TakePerks read single tables again. ReadPub works apart from
 * these and sets only the look of the season.
 */
#include "startup/remote_config.h"

#include <spdlog/spdlog.h>

#include "events/creature_event.h"
#include "interface/info_panel.h"
#include "persistence/keys.h"
#include "persistence/outbox.h"
#include "platform/services/device.h"
#include "startup/feast_of_the_day.h"
#include "state/account.h"
#include "state/clan.h"
#include "state/coop.h"
#include "state/events.h"
#include "state/feasts.h"
#include "state/garden.h"
#include "state/home_map.h"
#include "state/leagues.h"
#include "state/settings.h"
#include "state/shops.h"
#include "state/whole_state.h"
#include "texts/lang.h"
#include "texts/languages.h"
#include "texts/typed.h"

namespace {

bool Always() { return true; }
bool Termites() { return Puntos.coop.coopon == 1; }
/// At Christmas the crab's room is always open.
bool Crab() { return Puntos.coop.crabon == 1 || Puntos.events.evento == Feast::christmas; }
// These conditions look at Puntos at the moment when their row is reached, so the switches must be
// read before the rows that depend on them.
bool TermitesOrCrab() { return Termites() || Crab(); }
bool Frog() { return Puntos.coop.frogon == 1; }
bool AnyRoom() { return TermitesOrCrab() || Frog(); }

float Version() { return DecimalOf(Device::Version()); }

void CloseFrogForOldGames(const Data& oldest) {
    // Clearing the switch also makes the later frog rows unwanted, so an old game doesn't read
    // them at all.
    if (Version() < DecimalOf(oldest)) Puntos.coop.frogon = 0;
}

/// Seconds for each stage of a plant: at least one, since the garden divides by it.
void TakePatchtimer(const Data& seconds) { Puntos.garden.patchtimer = std::max(WholeOf(seconds), 1); }

/// The number of databases for public rooms.
void TakeShards(const Data& amount) { Puntos.coop.coopshards = std::clamp(WholeOf(amount), 1, 9); }

// The table and the level are template arguments, so that each instance is a plain function that
// fits into a row.
template <auto& topic, auto table, int level>
void TakeLevel(const Data& value) {
    (topic.*table)[level] = WholeOf(value);
}

/// With each level, the bee disguise lasts 20 seconds longer.
void TakeBeeTimes(const Data& shortest) {
    for (size_t i = 0; i < Puntos.shops.rsbeebonustx.size(); ++i) {
        // If the shortest time is 60, level 0 gets 60 seconds, shown as "01:00", and level 3 gets
        // 120, shown as "02:00". Minutes aren't carried into hours: 3600 becomes "60:00".
        const int64_t seconds = WholeOf(shortest) + 20 * static_cast<int64_t>(i);
        Puntos.shops.rsbeebonus[static_cast<int>(i)] = seconds;
        Puntos.shops.rsbeebonustx[i] = fmt::format("{:02}:{:02}", seconds / 60, seconds % 60);
    }
}

/// 0 means that no event was chosen: the player's own world may then follow the calendar. -1 means no event at all.
void TakeEvent(const Data& value) {
    const int named = WholeOf(value);
    // Both -1 and 0 are stored as 0, so the choice below must look at the number as it was sent:
    // only 0 hands over to the calendar.
    Puntos.events.evento = std::max(named, 0);
    if (named == 0) FeastOfTheDay::Take();
}

void TakeCreature(const Data& value) {
    Puntos.events.eventcr = std::max(WholeOf(value), 0);
    // A negative number counts as no event. A species that can't have one is logged and cleared
    // rather than thrown as Unreadable, so that the rest of the configuration still counts.
    if (Puntos.events.eventcr == 0 || CreatureEvent::Comes(Puntos.events.eventcr)) return;
    spdlog::error("Species {} cannot have an event of its own", Puntos.events.eventcr);
    Puntos.events.eventcr = 0;
}

struct Row {
    std::string_view key;
    Field field;
    // The key of an unwanted row isn't even looked up, so it may be missing without spoiling the
    // whole configuration.
    bool (*wanted)() = Always;  // whether to read it, by what the rows above have set
};

/// Rooms where friends fight together.
const Row rooms[] = {
    {"CoopEnable", &Puntos.coop.coopon},
    {"CrabEnable", &Puntos.coop.crabon},
    {"CoopFrogOn", &Puntos.coop.frogon},
    {"Coop/Frog/version", {nullptr, CloseFrogForOldGames}, Frog},
    {"Coop/xcrabmult", &Puntos.events.xcrabmult},
    {"Coop/lobbylimit", &Puntos.coop.lobbylimit, TermitesOrCrab},
    {"Coop/dungsegs", &Puntos.coop.dungsegs, TermitesOrCrab},
    {"Coop/legswin", &Puntos.coop.cooplegswin, Crab},
    {"Coop/resinwin", &Puntos.coop.coopresinwin, Termites},
    {"Coop/shards", {nullptr, TakeShards}, AnyRoom},
    {"Coop/kinghp", &Puntos.coop.tkhp, Termites},
    {"Coop/queenhp", &Puntos.coop.tqhp, Termites},
    {"Coop/crabhp", &Puntos.coop.crabhp, Crab},
    {"Coop/hpmultforclan", &Puntos.coop.hpmultforclan, TermitesOrCrab},
    {"Coop/hpmultforclancrab", &Puntos.coop.hpmultforclancrab, TermitesOrCrab},
    {"Coop/Frog/testmode", &Puntos.coop.frogtestmode, Frog},
    {"Coop/Frog/practicemax", &Puntos.coop.frogpracticemax, Frog},
    {"Coop/Frog/dungsegs", &Puntos.coop.frogdungsegs, Frog},
    {"Coop/Frog/bpreq", &Puntos.coop.frogbpreq, Frog},
    {"Coop/Frog/resinreq", &Puntos.coop.frogresinreq, Frog},
    {"Coop/Frog/honwin", &Puntos.coop.honwin, Frog},
    {"Coop/Frog/mecha2", &Puntos.coop.frogmecha2canfail, Frog},
    {"Coop/Frog/hp", &Puntos.coop.froghpfinal, Frog},
    {"Coop/Frog/shield", &Puntos.coop.frogshieldhpfinal, Frog},
    {"Coop/Frog/logdmg", &Puntos.coop.froglogdmg, Frog},
    {"Coop/Frog/lives", &Puntos.coop.froglives, Frog},
    {"Coop/teroff", &Puntos.map.tertimer},
};

const Row rows[] = {
    {"FirstEventDay2", &Puntos.events.firsteventday},
    {"LastEventDay", &Puntos.events.lasteventday},
    {"Event", {nullptr, TakeEvent}},
    {"CREvent", {nullptr, TakeCreature}},
    {"Patchtimer", {nullptr, TakePatchtimer}},
    {"Maxrank", &Puntos.leagues.maxrank},
    {"rockoff", &Puntos.map.rockoff},

    // Seconds until something is back.
    {"RedColonyRespawn", &Puntos.map.redanttimer},
    {"CreatureRespawn", &Puntos.map.creaturetimer},
    {"VineRespawn", &Puntos.map.vinetimer},
    {"AphidRespawn", &Puntos.map.aphidtimer},

    {"curDB", &Puntos.account.currentdb},
    {"Maze2", {nullptr, TakeBeeTimes}},
    {"Essence2", &Puntos.shops.essprice},

    {"ClanEnable", &Puntos.clan.clanon},
};

/// What clans pay for their perks, and how strong these are.
const Row perks[] = {
    {"Clan/price1", {nullptr, TakeLevel<Puntos.clan, &ClanState::clperksprice, 0>}},
    {"Clan/price2", {nullptr, TakeLevel<Puntos.clan, &ClanState::clperksprice, 1>}},
    {"Clan/price3", {nullptr, TakeLevel<Puntos.clan, &ClanState::clperksprice, 2>}},
    {"Clan/perc1a", {nullptr, TakeLevel<Puntos.clan, &ClanState::clperkpercent1, 0>}},
    {"Clan/perc1b", {nullptr, TakeLevel<Puntos.clan, &ClanState::clperkpercent1, 1>}},
    {"Clan/perc1c", {nullptr, TakeLevel<Puntos.clan, &ClanState::clperkpercent1, 2>}},
    {"Clan/perc2a", {nullptr, TakeLevel<Puntos.clan, &ClanState::clperkpercent2, 0>}},
    {"Clan/perc2b", {nullptr, TakeLevel<Puntos.clan, &ClanState::clperkpercent2, 1>}},
    {"Clan/perc2c", {nullptr, TakeLevel<Puntos.clan, &ClanState::clperkpercent2, 2>}},
};

// Puts the key in front of the message, so that the log names the setting. The type stays
// Unreadable, since that is what IsTaken catches.
void TakeRow(const Row& row, const Data& myVars) try {
    if (row.wanted()) row.field.Read(myVars.At(row.key));
} catch (const Unreadable& error) {
    throw Unreadable(std::string(row.key) + ": " + error.what());
}

RemoteConfig::Gate GateOf(const Data& myVars) {
    // All three values are read before anything is decided, so a malformed one is noticed
    // whichever way the decision goes.
    const float oldest = DecimalOf(myVars["ForceUpdate"]), blocked = DecimalOf(myVars["BlockVer"]);
    const int maintained = WholeOf(myVars["Maint"]);
    // An update comes before maintenance: version 2.5 with an oldest of 2.6 gets UpdateNeeded even
    // while Maint is 1. The blocked version is a single one; those above and below it may play.
    if (Version() < oldest || Version() == blocked) return RemoteConfig::UpdateNeeded;
    return maintained == 1 ? RemoteConfig::Maintained : RemoteConfig::Open;
}

/// A line break may be written out as "\n".
std::string NewsText(const Data& value) {
    std::string text = PlainText(value);
    // Two characters become one, and the search goes on from the new line break, which can't match
    // again.
    for (size_t at = 0; (at = text.find("\\n", at)) != text.npos;) text.replace(at, 2, 1, '\n');
    return Decoder(text);
}

/// News that this device has not shown yet.
void TakeNews(const Data& news) {
    constexpr size_t largestPicture = 2 << 20;
    // Lang::lang is the index, so the order must follow its numbering, from 0 to 8. With 2, the
    // title comes from "ru" and the text from "rutx"; 6 gets the English news.
    constexpr std::string_view languages[] = {"en", "es", "ru", "pt", "fr", "tr", "en", "de", "it"};
    // Kept even if the panel was closed and the rest is skipped.
    Puntos.settings.infover = WholeOf(news["vers"]);
    if (InfoPanel::WasClosed()) return;
    ChooseLanguage();
    const std::string language(languages[Lang::lang]);
    Puntos.settings.infotitle = NewsText(news[language]);
    Puntos.settings.infotext = NewsText(news[language + "tx"]);
    // News may come without a picture. One of more than 2097152 characters is dropped, while the
    // title and text stay.
    Puntos.settings.infoimg1 = news["img1"].Exists() ? PlainText(news["img1"]) : "";
    if (Puntos.settings.infoimg1.size() > largestPicture) Puntos.settings.infoimg1.clear();
}

/// Takes everything or, if anything can't be read, nothing.
template <class Call>
bool IsTaken(const Call& take) {
    // The copy must be made before take runs, because the rows write straight into Puntos.
    const WholeState before;
    try {
        take();
        return true;
    } catch (const Unreadable& error) {
        spdlog::error("The configuration cannot be read: {}", error.what());
        before.PutBack();
        return false;
    }
}

}  // namespace

std::optional<RemoteConfig::Gate> RemoteConfig::Take(const Data& myVars) {
    Gate gate = Open;
    // The news have an IsTaken of their own inside this one. Its copy is made after the rows were
    // read, so unreadable news undo only themselves and the settings stay.
    const bool taken = IsTaken([&] {
        gate = GateOf(myVars);
        for (const Row& row : rows) TakeRow(row, myVars);
        for (const Row& row : perks) TakeRow(row, myVars);
        for (const Row& row : rooms) TakeRow(row, myVars);  // needs the event: at Christmas one more room is open
        // News that aren't there in the player's language are left out. They keep nobody out of the game.
        if (gate == Open && WholeOf(myVars["Infor"]) == 1) IsTaken([&] { TakeNews(myVars["Inftx"]); });
    });
    // The gate may have been set before a later row failed, so it counts only if everything was
    // taken.
    return taken ? std::optional(gate) : std::nullopt;
}

bool RemoteConfig::TakeRooms(const Data& myVars) {
    return IsTaken([&] {
        // The event isn't read again here: whether the crab's rows are wanted depends on the
        // evento that Puntos already holds.
        for (const Row& row : rooms) TakeRow(row, myVars);
    });
}

bool RemoteConfig::TakePerks(const Data& myVars) {
    return IsTaken([&] {
        for (const Row& row : perks) TakeRow(row, myVars);
    });
}

Answer<RemoteConfig::Pub> RemoteConfig::ReadPub() {
    const Reading pub = co_await (Outbox::Shared() / "Pub").Read();
    try {
        // A failed read takes the same path as a malformed value: a warning, a Pub with known
        // false, and customscreen left as it was.
        if (!pub) throw Unreadable(pub.why);
        const int screen = WholeOf(pub.value["control"]);
        // 0 leaves the choice to the calendar, a positive number names a screen, and a negative
        // one becomes 0, for which the ordinary pictures are shown.
        Puntos.account.customscreen = screen == 0 ? FeastOfTheDay::Title() : std::max(screen, 0);
        // SignIn stores "logmethod" when a player enters, so pbad can be true only on a device
        // where that has been kept.
        co_return Pub{true, WholeOr(0, pub.value["pbad"]) == 1 && Settings::Has("logmethod")};
    } catch (const Unreadable& error) {
        spdlog::warn("The look of the season cannot be read: {}", error.what());
        co_return Pub{};
    }
}
