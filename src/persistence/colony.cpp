#include "persistence/home_map_calls.h"
#include "persistence/keys.h"
#include "persistence/outbox.h"
#include "persistence/snapshot.h"
#include "platform/services/device.h"
#include "platform/services/server_time.h"
#include "state/moments.h"
#include "state/saved_records.h"

namespace {

/// How a record is loaded. Its members are demanded up to the first of `heads`; from there on each head begins a few
/// that came later: without the head none of them is there, with it all are.
struct Members {
    std::span<const std::string_view> heads;
    std::string_view unread;
    std::string_view again;  // from here on all are demanded once more
};

constexpr std::string_view laterResources[] = {"Honeydew", "Resine", "Water"};
constexpr std::string_view laterJobs[] = {"ResinResin", "WaterWater"};
constexpr std::string_view laterStats[] = {"AphidConq", "DungAttempts", "TermitesKilled", "CoopRewards", "DRewarded",
                                           "BotWins",   "VineKilled",   "CrabRewards",    "Day7Rew"};
constexpr Members resourceMembers{laterResources, {}, "Pheromones"}, jobMembers{laterJobs},
    statsMembers{laterStats, "FuseAttempts"};

template <const auto& record>
Data WriteRecord() {
    Data written;
    for (const auto& member : record) written.Put(member.name, Puntos.*member.field);
    return written;
}

template <const auto& record, const Members& rules>
void ReadRecord(const Data& stored) {
    if (!stored.HasChildren()) throw Unreadable("no record");
    bool demanded = true;
    for (const auto& member : record) {
        const Data& value = stored[member.name];
        if (std::ranges::count(rules.heads, member.name)) demanded = value.Exists();
        if (member.name == rules.again) demanded = true;
        if (!demanded || member.name == rules.unread) continue;
        if (!value.Exists()) throw Unreadable(std::string(member.name) + " is missing");
        Puntos.*member.field = WholeOf(value);
    }
}

template <const auto& record, const Members& rules>
constexpr Field Record{WriteRecord<record>, ReadRecord<record, rules>};

Data StockRecord() {
    Data written;
    for (const auto& [name, stock] : ::Resource) {
        const int out = homeMap.amountOut ? homeMap.amountOut(stock) : 0;
        written.Put(name, Puntos.*stock + std::min(out, Stocks::Room(stock)));
    }
    return written;
}

// Eggs that lie on the map are kept as ants.
Data Ants() {
    Data population;
    population.Put("Workers", Puntos.antworkerpop + Puntos.eggsinmap);
    population.Put("Soldiers", Puntos.antsoldierpop + Puntos.eggssoldierinmap);
    return population;
}
void ReadAnts(const Data& stored) {
    // The map places every single one, whatever a damaged tree says.
    Puntos.antworkerpop = std::clamp(WholeOf(stored["Workers"]), 0, 1000);
    Puntos.antsoldierpop = std::clamp(WholeOf(stored["Soldiers"]), 0, 80);
    Puntos.eggsinmap = Puntos.eggssoldierinmap = 0;
}

Data RedWorkers() { return std::clamp(Puntos.redworkerpop, 0, 100); }
Data RedSoldiers() { return std::clamp(Puntos.redsoldierpop, 0, 100); }
void ReadRedWorkers(const Data& stored) { Puntos.redworkerpop = std::clamp(WholeOf(stored), 0, 100); }
void ReadRedSoldiers(const Data& stored) { Puntos.redsoldierpop = std::clamp(WholeOf(stored), 0, 100); }

Data One() { return 1; }
Data FirstRating() { return 1000; }
Data DeviceId() { return Device::Id(); }
Data Version() { return Device::Version(); }
Data Address() { return Puntos.ip == "nullo" ? Data() : Data(Puntos.ip); }

template <class Table>
Limits Levels(const Table& prices) {
    return {0, prices.Top()};
}

}  // namespace

std::vector<Key> ColonyKeys() {
    using enum Writer;
    using State = GameState;
    constexpr Limits level{0, 12};
    return {
        // clang-format off
        // Sign-in reads these.
        {"pInfo/FirstTime",         One,                      ByItself, Stays, First},
        {"pInfo/FirstDay",          &State::firstday,         ByItself, Stays, First},
        {"pInfo/DB",                &State::userdb,           ByItself, Stays, First},
        {"pInfo/Rating",            FirstRating,              ByItself, Stays, First},
        {"pInfo/ID",                DeviceId,                 ByItself, Stays, First},
        {"pInfo/IP",                Address,                  ByItself, Stays, First | Stats},
        {"pInfo/Ver",               Version,                  ByItself, Stays, First},

        {"Chambers/Queen/level",    &State::queenchamberlv,   Required, Stays, First | ChamberLevels, {1, 12}},
        {"Chambers/Food/level",     &State::foodchamberlv,    Required, Stays, First | ChamberLevels, level},
        {"Chambers/Leaf/level",     &State::leafchamberlv,    Required, Stays, First | ChamberLevels, level},
        {"Chambers/Seed/level",     &State::seedchamberlv,    Required, Stays, First | ChamberLevels, level},
        {"Chambers/Nursery/level",  &State::eggchamberlv,     Required, Stays, First | ChamberLevels, level},
        {"Chambers/Insect/level",   &State::insectchamberlv,  Required, Stays, First | ChamberLevels, level},
        {"Chambers/Slave/level",    &State::slavechamberlv,   Required, Stays, First | ChamberLevels, level},
        {"Chambers/Honey/level",    &State::honeychamberlv,   Optional, Stays, First | ChamberLevels, level},
        {"Chambers/Resine/level",   &State::resinechamberlv,  Optional, Stays, First | ChamberLevels, level},
        {"Chambers/Water/level",    &State::waterchamberlv,   Optional, Stays, First | ChamberLevels, level},

        {"NewPhero/Gold",           &State::pherogoldammount, Optional, Stays, NewPheros | RaidOutcome},
        {"NewPhero/Plat",           &State::pheroplatammount, Optional, Stays, NewPheros | RaidOutcome},
        {"NewPhero/Dia",            &State::pherodiaammount,  Optional, Stays, NewPheros | RaidOutcome},

        {"Resources", {StockRecord, ReadRecord<::Resource, resourceMembers>}, Required, Stays, Stores | RaidOutcome},
        {"Resources/Gems",          &State::gems,             ByItself, Stays, Gems | Tertries | Crabtries},

        {"BlackAnts/Population",    {Ants, ReadAnts}, Required, Stays, Stores | First | RaidOutcome},
        {"BlackAnts/Behavs",        Record<::Behavs, jobMembers>, With("BlackAnts/Behavs"), Stays, Jobs},

        {"RedAnts/Workers",         {RedWorkers, ReadRedWorkers},   Required, Stays, First | RedAnts},
        {"RedAnts/Soldiers",        {RedSoldiers, ReadRedSoldiers}, Required, Stays, First | RedAnts},
        {"RedAnts/RedQueen",        &State::redqueen,         Required, Stays, First | RedAnts, {0, 1}},
        {"RedAnts/LastTimeKilled",  &State::redanttimelast,   Optional, Stays, {}},

        {"Bonus/hon",     &State::hshonlv,    Required,          Stays, Resources, Levels(State::hshonprice)},
        {"Bonus/wspeed",  &State::hswspeedlv, Required,          Stays, Resources, Levels(State::hswspeedprice)},
        {"Bonus/egg",     &State::hsegglv,    Required,          Stays, Resources, Levels(State::hseggprice)},
        {"Bonus/sspeed",  &State::hssspeedlv, Required,          Stays, Resources, Levels(State::hssspeedprice)},
        {"Bonus/shp",     &State::hsshplv,    Required,          Stays, Resources, Levels(State::hsshpprice)},
        {"Bonus/fuse",    &State::hsfuselv,   Required,          Stays, Resources, Levels(State::hsfuseprice)},
        {"Bonus/pp",      &State::hspplv,     Optional,          Stays, Resources, Levels(State::hsppprice)},
        {"Bonus/ip",      &State::hsiplv,     Optional,          Stays, Resources, Levels(State::hsipprice)},
        {"Bonus/ar",      &State::hsarlv,     With("Bonus/ip"),  Stays, Resources, Levels(State::hsarprice)},

        {"BonusR/smax",   &State::rssmaxlv,   Required,              Stays, Resources, Levels(State::rssmaxprice)},
        {"BonusR/def",    &State::rsdeflv,    Required,              Stays, Resources, Levels(State::rsdefprice)},
        {"BonusR/pspeed", &State::rspspeedlv, Required,              Stays, Resources, Levels(State::rspspeedprice)},
        {"BonusR/bee",    &State::rsbeelv,    Optional,              Stays, Resources, Levels(State::rsbeeprice)},
        {"BonusR/platk",  &State::rsplatklv,  Optional,              Stays, Resources, Levels(State::rsplatkprice)},
        {"BonusR/vhp",    &State::rsvhplv,    With("BonusR/platk"),  Stays, Resources, Levels(State::rsvhpprice)},
        {"BonusR/vatk",   &State::rsvatklv,   With("BonusR/platk"),  Stays, Resources, Levels(State::rsvatkprice)},
        {"BonusR/vrange", &State::rsvrangelv, With("BonusR/platk"),  Stays, Resources, Levels(State::rsvrangeprice)},

        {"Stats",         Record<::Stats, statsMembers>, Required,   Stays, Stats},
        // clang-format on
    };
}

void TellRaidersTheName(Snapshot& snapshot) {
    if (Puntos.queenchamberlv < 2 || !snapshot.tree["Chambers"].Exists()) return;
    snapshot.afterwards.push_back([] { Outbox::Write(Outbox::Raids() / "Nickname", Puntos.nickname); });
}

void SettleRedColony(Snapshot& snapshot) {
    if (!snapshot.tree["RedAnts"].Exists()) return;
    Puntos.redenemies = Puntos.redworkerpop + Puntos.redsoldierpop;
    Puntos.redantpop = Puntos.redenemies + Puntos.redqueen;

    const bool killed = snapshot.tree.At("RedAnts/LastTimeKilled").Exists() && Puntos.redanttimelast >= 1;
    if (!killed) {
        Puntos.respawnredants = Puntos.redqueen == 0;
    } else if (snapshot.now) {
        Puntos.respawnredants = SecondsSince(Puntos.redanttimelast) > Puntos.redanttimer;
    }
}

void CountFusions(Snapshot&) { Puntos.fuseattempts = Puntos.fusesuccess + Puntos.fusefails; }
