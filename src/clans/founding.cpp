#include "clans/founding.h"

#include "clans/banner_editor.h"
#include "clans/clan_places.h"
#include "clans/clan_start.h"
#include "clans/join.h"
#include "economy/till.h"
#include "interface/alerts.h"
#include "interface/colours.h"
#include "interface/game_window.h"
#include "interface/name_entry.h"
#include "interface/press.h"
#include "persistence/online.h"
#include "persistence/raid_record.h"
#include "platform/services/server_time.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/widgets/label.h"
#include "server/clan_texts.h"
#include "state/chambers.h"
#include "state/clan.h"
#include "state/stocks.h"
#include "texts/clans.h"
#include "texts/lang.h"
#include "texts/limits.h"
#include "texts/names.h"
#include "texts/news.h"
#include "texts/shortages.h"
#include "texts/typed.h"

static const Behaviour known("Founding", Behaviour::Adds<Founding>);
static const Behaviour termsKnown("FoundingTerms", Behaviour::Adds<FoundingTerms>);

namespace {

constexpr int neededChamber = 5;  // level of the queen's chamber
const std::vector<Goods> price{{&Puntos.stock.gems, 50}, {&Puntos.stock.honeyammount, 250}};

/// Makes no changes if the name is taken by now. The name is written after the clan, since the server only gives it to
/// an existing one.
Database::Decide Founds(const std::string& name, const ClanBanner& banner, int64_t bill) {
    const ClanRecords::Founding founding{.queen = Joining::Newcomer(ClanRank::Queen, "5D5D5D"),
                                         .info = Fill(Lang::welcometo, {{"$name", name}}),
                                         .baseColour = banner.base,
                                         .iconColour = banner.icon,
                                         .emblem = banner.emblem,
                                         .day = ServerTime::Day()};
    const Data record = founding.Written();
    const std::vector<Put> puts{{ClanPlaces::Clan(name), record},
                                {ClanPlaces::Public(name), ClanRecords::PublicEntry(record)},
                                {ClanPlaces::Notices() / "hasclan", 1},
                                {ClanPlaces::Name(name), name},
                                Till::Bill(bill, price)};
    return [puts](const std::vector<Data>& now) { return now[0].Exists() ? std::vector<Put>() : puts; };
}

}  // namespace

void FoundingTerms::Frame() {
    const auto mark = [this](const char* label, bool met) {
        owner.Need<Label>(label).colour = met ? inkColour : alarmColour;
    };
    mark("chamber", Puntos.chambers[Chamber::Queen].level >= neededChamber);
    mark("gems", Stocks::Cover({&price[0], 1}));
    mark("honeydew", Stocks::Cover({&price[1], 1}));
}

void Founding::Created() {
    auto& entry = owner.Need<NameEntry>("entry");
    entry.check = Check;
    entry.take = [&colours = owner.Need<BannerEditor>("colours")](std::string name) {
        return Found(std::move(name), colours.Chosen());
    };
    entry.taken = [this] { owner.Get<GameWindow>()->Close(); };
    owner.Get<GameWindow>()->opened = [&entry] { entry.Clear(); };
}

void Founding::ClickCreate() {
    if (Till::TurnsAwayGuest()) return;
    if (Puntos.chambers[Chamber::Queen].level < neededChamber) return Alerts::ShowAlert(Lang::reqnotmet);
    if (!Stocks::Cover(price)) return Alerts::ShowAlert(Lang::notenough);
    owner.Need<GameWindow>("").Open();
}

Answer<Names::Verdict> Founding::Check(std::string name) {
    const Text refused = CheckName(name);
    if (refused != Text()) co_return Names::Verdict{false, refused};
    const auto asked = ClanPlaces::Name(name).Read();
    const Reading taken = co_await asked;
    if (!taken) co_return Names::Verdict{false, Lang::netstatus};
    co_return taken.value.Exists() ? Names::Verdict{false, Lang::nickinuse} : Names::Verdict{true, Lang::nickvalid};
}

Answer<Names::Verdict> Founding::Found(std::string name, ClanBanner banner) {
    // Only the deal owns `press`. So `underWay` stays set until the server answers, even if the player leaves the map.
    auto press = std::make_shared<Press>(Joining::underWay);
    if (!*press) {
        Online::Check();  // tells the player if offline: another attempt may be waiting for the connection
        co_return Names::Verdict{};
    }
    RaidRecord::Save();  // without a colony that others can raid, the server lets nobody found a clan
    const auto why = std::make_shared<Text>();
    auto enter = [=, press = std::move(press)](Till::Deal& deal) {
        const Joining::Place place{.clan = name, .rank = ClanRank::Queen, .colour = "5D5D5D"};
        const auto agreed = Joining::Enter(place, {ClanPlaces::Name(name)}, Founds(name, banner, deal.number));
        agreed.Then([why, asked = ServerTime::Seconds()](const Ended& ended) {
            constexpr int64_t outdated = 60;
            if (ended.how == Ended::Cancelled) *why = Lang::nickinuse;
            // All else that the server asks of a founder was checked here, but only it counts the clans founded today.
            // It also refuses what a broken connection has held up for a minute.
            if (ended.how == Ended::Refused)
                *why = ServerTime::Seconds() - asked < outdated ? Lang::limitreached : Lang::netstatus;
        });
        return agreed;
    };
    const Answer<bool> closed = Till::Close(
        {.price = price,
         .possible =
             [](auto&) { return !Puntos.clan.hasclan && Puntos.chambers[Chamber::Queen].level >= neededChamber; },
         .agree = std::move(enter),
         .give = [] { ClanStart::The()->Init(); }});
    const bool founded = co_await closed;
    if (founded) co_return Names::Verdict{true, Lang::nickvalid};
    co_return Names::Verdict{false, *why};
}
