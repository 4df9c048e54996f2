#include "state/colony.h"

#include "persistence/home_map_calls.h"
#include "persistence/keys.h"
#include "persistence/outbox.h"
#include "persistence/snapshot.h"
#include "platform/services/device.h"
#include "platform/services/server_time.h"
#include "state/account.h"
#include "state/chambers.h"
#include "state/home_map.h"
#include "state/moments.h"
#include "state/saved_records.h"
#include "state/shops.h"
#include "state/statistics.h"
#include "state/stocks.h"

namespace {

/// How a record is loaded. Its members are demanded up to the first of `heads`. Each head begins a few members that
/// were added to the game later: they are demanded if the head exists, and skipped if it doesn't.
struct Members {
    std::span<const std::string_view> heads;
    std::string_view unread;  // this member is never read
    std::string_view again;   // from this member on all are demanded again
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
    for (const auto& member : record) written.Put(member.name, *member.field);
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
        *member.field = WholeOf(value);
    }
}

template <const auto& record, const Members& rules>
constexpr Field Record{WriteRecord<record>, ReadRecord<record, rules>};

Data StockRecord() {
    Data written;
    for (const auto& [name, stock] : ::Resource) {
        const int out = homeMap.amountOut ? homeMap.amountOut(stock) : 0;
        written.Put(name, *stock + std::min(out, Stocks::Room(stock)));
    }
    return written;
}

// Eggs on the map are saved as ants, along with the number of those that haven't hatched.
Data Ants() {
    Data population;
    population.Put("Workers", Puntos.colony.antworkerpop + Puntos.colony.eggsinmap);
    population.Put("Soldiers", Puntos.colony.antsoldierpop + Puntos.colony.eggssoldierinmap);
    population.Put("Eggs", Puntos.colony.eggsinmap);
    population.Put("SoldierEggs", Puntos.colony.eggssoldierinmap);
    return population;
}
void ReadAnts(const Data& stored) {
    // The map creates every single ant, so a damaged tree mustn't demand too many.
    const int workers = std::clamp(WholeOf(stored["Workers"]), 0, 1000);
    const int soldiers = std::clamp(WholeOf(stored["Soldiers"]), 0, 80);
    Puntos.colony.eggsinmap = std::clamp(WholeOr(0, stored["Eggs"]), 0, workers);
    Puntos.colony.eggssoldierinmap = std::clamp(WholeOr(0, stored["SoldierEggs"]), 0, soldiers);
    Puntos.colony.antworkerpop = workers - Puntos.colony.eggsinmap;
    Puntos.colony.antsoldierpop = soldiers - Puntos.colony.eggssoldierinmap;
}

Data RedWorkers() { return std::clamp(Puntos.map.redworkerpop, 0, 100); }
Data RedSoldiers() { return std::clamp(Puntos.map.redsoldierpop, 0, 100); }
void ReadRedWorkers(const Data& stored) { Puntos.map.redworkerpop = std::clamp(WholeOf(stored), 0, 100); }
void ReadRedSoldiers(const Data& stored) { Puntos.map.redsoldierpop = std::clamp(WholeOf(stored), 0, 100); }

Data One() { return 1; }
Data FirstRating() { return 1000; }
Data DeviceId() { return Device::Id(); }
Data Version() { return Device::Version(); }
Data Address() { return Puntos.account.ip == "nullo" ? Data() : Data(Puntos.account.ip); }

template <class Table>
Limits Levels(const Table& prices) {
    return {0, prices.Top()};
}

}  // namespace

std::vector<Key> ColonyKeys() {
    using enum Writer;
    constexpr Limits level{0, 12};
    ChamberState& nest = Puntos.chambers;
    return {
        // clang-format off
        // Sign-in reads these.
        {"pInfo/FirstTime",         One,                      ByItself, Stays, First},
        {"pInfo/FirstDay",          &Puntos.account.firstday,         ByItself, Stays, First},
        {"pInfo/DB",                &Puntos.account.userdb,           ByItself, Stays, First},
        {"pInfo/Rating",            FirstRating,              ByItself, Stays, First},
        {"pInfo/ID",                DeviceId,                 ByItself, Stays, First},
        {"pInfo/IP",                Address,                  ByItself, Stays, First | Stats},
        {"pInfo/Ver",               Version,                  ByItself, Stays, First},

        {"Chambers/Queen/level",   &nest[Chamber::Queen].level,      Required, Stays, First | ChamberLevels, {1, 12}},
        {"Chambers/Food/level",    &nest[Chamber::Food].level,       Required, Stays, First | ChamberLevels, level},
        {"Chambers/Leaf/level",    &nest[Chamber::Leaf].level,       Required, Stays, First | ChamberLevels, level},
        {"Chambers/Seed/level",    &nest[Chamber::Seed].level,       Required, Stays, First | ChamberLevels, level},
        {"Chambers/Nursery/level", &nest[Chamber::Nursery].level,    Required, Stays, First | ChamberLevels, level},
        {"Chambers/Insect/level",  &nest[Chamber::Parts].level,      Required, Stays, First | ChamberLevels, level},
        {"Chambers/Slave/level",   &nest[Chamber::Creatures].level,  Required, Stays, First | ChamberLevels, level},
        {"Chambers/Honey/level",   &nest[Chamber::Honeydew].level,   Optional, Stays, First | ChamberLevels, level},
        {"Chambers/Resine/level",  &nest[Chamber::Resin].level,      Optional, Stays, First | ChamberLevels, level},
        {"Chambers/Water/level",   &nest[Chamber::Water].level,      Optional, Stays, First | ChamberLevels, level},

        {"NewPhero/Gold",           &Puntos.stock.pherogoldammount, Optional, Stays, NewPheros | RaidOutcome},
        {"NewPhero/Plat",           &Puntos.stock.pheroplatammount, Optional, Stays, NewPheros | RaidOutcome},
        {"NewPhero/Dia",            &Puntos.stock.pherodiaammount,  Optional, Stays, NewPheros | RaidOutcome},

        {"Resources", {StockRecord, ReadRecord<::Resource, resourceMembers>}, Required, Stays, Stores | RaidOutcome},
        {"Resources/Gems",          &Puntos.stock.gems,             ByItself, Stays, Gems | Tertries | Crabtries},

        {"BlackAnts/Population",    {Ants, ReadAnts}, Required, Stays, Stores | First | RaidOutcome},
        {"BlackAnts/Behavs",        Record<::Behavs, jobMembers>, With("BlackAnts/Behavs"), Stays, Jobs},

        {"RedAnts/Workers",         {RedWorkers, ReadRedWorkers},   Required, Stays, First | RedAnts},
        {"RedAnts/Soldiers",        {RedSoldiers, ReadRedSoldiers}, Required, Stays, First | RedAnts},
        {"RedAnts/RedQueen",        &Puntos.map.redqueen,         Required, Stays, First | RedAnts, {0, 1}},
        {"RedAnts/LastTimeKilled",  &Puntos.map.redanttimelast,   Optional, Stays, {}},

        {"Bonus/hon",     &Puntos.shops.hshonlv,    Required,          Stays, Resources, Levels(ShopState::hshonprice)},
        {"Bonus/wspeed",  &Puntos.shops.hswspeedlv, Required,          Stays, Resources, Levels(ShopState::hswspeedprice)},
        {"Bonus/egg",     &Puntos.shops.hsegglv,    Required,          Stays, Resources, Levels(ShopState::hseggprice)},
        {"Bonus/sspeed",  &Puntos.shops.hssspeedlv, Required,          Stays, Resources, Levels(ShopState::hssspeedprice)},
        {"Bonus/shp",     &Puntos.shops.hsshplv,    Required,          Stays, Resources, Levels(ShopState::hsshpprice)},
        {"Bonus/fuse",    &Puntos.shops.hsfuselv,   Required,          Stays, Resources, Levels(ShopState::hsfuseprice)},
        {"Bonus/pp",      &Puntos.shops.hspplv,     Optional,          Stays, Resources, Levels(ShopState::hsppprice)},
        {"Bonus/ip",      &Puntos.shops.hsiplv,     Optional,          Stays, Resources, Levels(ShopState::hsipprice)},
        {"Bonus/ar",      &Puntos.shops.hsarlv,     With("Bonus/ip"),  Stays, Resources, Levels(ShopState::hsarprice)},

        {"BonusR/smax",   &Puntos.shops.rssmaxlv,   Required,              Stays, Resources, Levels(ShopState::rssmaxprice)},
        {"BonusR/def",    &Puntos.shops.rsdeflv,    Required,              Stays, Resources, Levels(ShopState::rsdefprice)},
        {"BonusR/pspeed", &Puntos.shops.rspspeedlv, Required,              Stays, Resources, Levels(ShopState::rspspeedprice)},
        {"BonusR/bee",    &Puntos.shops.rsbeelv,    Optional,              Stays, Resources, Levels(ShopState::rsbeeprice)},
        {"BonusR/platk",  &Puntos.shops.rsplatklv,  Optional,              Stays, Resources, Levels(ShopState::rsplatkprice)},
        {"BonusR/vhp",    &Puntos.shops.rsvhplv,    With("BonusR/platk"),  Stays, Resources, Levels(ShopState::rsvhpprice)},
        {"BonusR/vatk",   &Puntos.shops.rsvatklv,   With("BonusR/platk"),  Stays, Resources, Levels(ShopState::rsvatkprice)},
        {"BonusR/vrange", &Puntos.shops.rsvrangelv, With("BonusR/platk"),  Stays, Resources, Levels(ShopState::rsvrangeprice)},

        {"Stats",         Record<::Stats, statsMembers>, Required,   Stays, Stats},
        // clang-format on
    };
}

void TellRaidersTheName(Snapshot& snapshot) {
    if (Puntos.chambers[Chamber::Queen].level < 2 || !snapshot.tree["Chambers"].Exists()) return;
    snapshot.afterwards.push_back([] { Outbox::Write(Outbox::Raids() / "Nickname", Puntos.account.nickname); });
}

void SettleRedColony(Snapshot& snapshot) {
    if (!snapshot.tree["RedAnts"].Exists()) return;
    Puntos.colony.redenemies = Puntos.map.redworkerpop + Puntos.map.redsoldierpop;
    Puntos.map.redantpop = Puntos.colony.redenemies + Puntos.map.redqueen;

    const bool killed = snapshot.tree.At("RedAnts/LastTimeKilled").Exists() && Puntos.map.redanttimelast >= 1;
    if (!killed) {
        Puntos.map.respawnredants = Puntos.map.redqueen == 0;
    } else if (snapshot.now) {
        Puntos.map.respawnredants = SecondsSince(Puntos.map.redanttimelast) > Puntos.map.redanttimer;
    }
}

void CountFusions(Snapshot&) {
    Puntos.statistics.fuseattempts = Puntos.statistics.fusesuccess + Puntos.statistics.fusefails;
}
