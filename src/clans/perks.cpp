#include "clans/perks.h"

#include <spdlog/fmt/fmt.h>

#include "clans/clan_change.h"
#include "clans/clan_chat.h"
#include "clans/clan_mirror.h"
#include "clans/clan_places.h"
#include "clans/pool.h"
#include "interface/alerts.h"
#include "interface/game_window.h"
#include "interface/press.h"
#include "persistence/online.h"
#include "persistence/outbox.h"
#include "platform/services/server_time.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "platform/widgets/button.h"
#include "platform/widgets/image.h"
#include "platform/widgets/label.h"
#include "platform/widgets/list.h"
#include "startup/remote_config.h"
#include "state/clan.h"
#include "state/moments.h"
#include "texts/clans.h"
#include "texts/lang.h"
#include "texts/shops.h"
#include "texts/shortages.h"
#include "texts/times.h"

static const Behaviour known("Perks", Behaviour::Adds<Perks>);
static const Behaviour listKnown("PerkList", Behaviour::Adds<PerkList>);
static const Behaviour panelKnown("PerkPanel", Behaviour::Adds<PerkPanel>);

std::span<const Perks::Row> Perks::All() {
    static constexpr Row rows[] = {
        {"clwspeed", &Puntos.clan.clwspeed, &Puntos.clan.clp1, &Puntos.clan.clperkpercent1, Lang::hs2, Lang::hst2,
         "icon/shop_workers_speed"},
        {"clpspeed", &Puntos.clan.clpspeed, &Puntos.clan.clp2, &Puntos.clan.clperkpercent1, Lang::rs3, Lang::rst3,
         "icon/shop_player_speed"},
        {"clsspeed", &Puntos.clan.clsspeed, &Puntos.clan.clp3, &Puntos.clan.clperkpercent1, Lang::hs4, Lang::hst4,
         "icon/shop_soldiers_speed"},
        {"clshp", &Puntos.clan.clshp, &Puntos.clan.clp4, &Puntos.clan.clperkpercent1, Lang::hs5, Lang::hst5,
         "icon/shop_soldiers_strength"},
        {"clfuse", &Puntos.clan.clfuse, &Puntos.clan.clp5, &Puntos.clan.clperkpercent2, Lang::hs6, Lang::hst6,
         "icon/shop_fusion"},
    };
    return rows;
}

int64_t Perks::Left(const Row& perk) { return *perk.since > 0 ? ClanLimits::perkLasts - SecondsSince(*perk.since) : 0; }

/// The server only takes the current price, which the operator may change at any time.
void Perks::Entered() {
    prices.Detach();
    prices = (Outbox::Shared() / "MyVars" / "Clan").OnValue(this, [](const Data& clan) {
        Data myVars;
        myVars.Put("Clan", clan);
        if (RemoteConfig::TakePerks(myVars)) ClanMirror::The()->Touch();
    });
}

void Perks::Changed() {
    for (const Row& perk : All()) *perk.since = ClanMirror::The()->Number(perk.key);
    Look();
}

void Perks::Frame() {
    if (Puntos.clan.hasclan) Look();
}

void Perks::Alone() {
    prices.Detach();
    for (const Row& perk : All()) *perk.since = 0;
    Look();
}

void Perks::Look() {
    for (const Row& perk : All()) *perk.works = Left(perk) > 1;
}

// --- Buying one ---

Answer<bool> Perks::ConfirmPerk(const Row& perk) {
    constexpr size_t costs = 3;  // the first three goods of the pool: the price is paid in each of them
    if (!ClanPool::IsChief()) {
        Alerts::ShowAlert(Lang::nopermission);
        co_return false;
    }
    const int price = Puntos.clan.clperksprice[Puntos.clan.perkindex];
    const auto poor = std::make_shared<bool>(false), works = std::make_shared<bool>(false);
    const DataNode news = ClanPlaces::Clan() / "Upds";
    std::vector<DataNode> places{news / perk.key};
    for (const std::string_view goods : std::span(ClanRecords::pool).first(costs)) places.push_back(news / goods);
    const Press press;
    // Another chief may have bought it meanwhile, or spent the goods on another perk.
    const Answer<bool> buying = ClanChange::Make(places, [=](const std::vector<Data>& now) {
        const int64_t today = ServerTime::Seconds();
        std::vector<Put> puts{{places[0], today}};
        *poor = false;
        for (size_t i = 1; i < places.size(); ++i) {
            const int64_t left = now[i].Whole().value_or(0) - price;
            *poor = *poor || left < 0;
            puts.push_back({places[i], left});
        }
        *works = ClanRecords::Works(now[0].Whole().value_or(0), today);
        if (*works || *poor) puts.clear();
        return puts;
    });
    const bool bought = co_await buying;
    if (bought) {
        ClanChat::Tell({.what = ClanNews::BonusActivated});
        Alerts::ShowAlert(Lang::bonusactivated);
    } else if (*poor && !*works) {
        Alerts::ShowAlert(Lang::notenough);
    }
    co_return bought || *works;
}

// --- The windows ---

namespace {

/// "+15%"
std::string Bonus(const Perks::Row& perk) { return Join({"+", (*perk.percent)[Puntos.clan.perkindex], "%"}); }

/// "6d 23h 59m"
std::string Time(int64_t seconds) {
    const int64_t minutes = seconds / 60;
    return fmt::format("{}{} {:02}{} {:02}{}", minutes / 60 / 24, Lang::d, minutes / 60 % 24, Lang::h, minutes % 60,
                       Lang::m);
}

}  // namespace

void PerkList::Frame() {
    ClanPage::Frame();
    const auto before = std::exchange(shown, ServerTime::Seconds());
    if (shown != before) Show();
}

void PerkList::Show() {
    owner.Need<List>("").Fill(static_cast<int>(Perks::All().size()), [](Object& row, int number) {
        const Perks::Row& perk = Perks::All()[static_cast<size_t>(number)];
        const bool works = *perk.works;
        auto& button = row.Need<Button>("");
        button.selected = works;
        row.Need<Image>("picture").Show(perk.picture);
        row.Need<Label>("title").SetText(perk.title);
        row.Need<Label>("bonus").SetText(Bonus(perk));
        row.Need("price").SetActive(!works);
        row.Need("runs").SetActive(works);
        row.Need<Label>("price/amount").SetText(std::to_string(Puntos.clan.clperksprice[Puntos.clan.perkindex]));
        row.Need<Label>("runs/timer").SetText(Time(Perks::Left(perk)));
        if (button.pressed) return;
        button.pressed = [&perk] { Stage::FindAlsoInactive("perkpanel")->Need<PerkPanel>("").OpenPerkPanel(perk); };
    });
}

void PerkPanel::Created() {
    owner.Need<Button>("buybt").pressed = [this] { Buy(); };
}

void PerkPanel::OpenPerkPanel(const Perks::Row& chosen) {
    if (ClanPool::IsChief()) Online::SaveSrvTime();  // a purchase needs the server's time
    perk = &chosen;
    owner.Need<GameWindow>("").Open();
}

Handler PerkPanel::Buy() {
    const GameWindow::Opening opening(owner.Need<GameWindow>(""));
    const Answer<bool> buying = Perks::ConfirmPerk(*perk);
    const bool bought = co_await buying;
    if (bought) opening.Close();
}

void PerkPanel::Show() {
    const std::string price = std::to_string(Puntos.clan.clperksprice[Puntos.clan.perkindex]);
    owner.Need<Widget>("").StandFor(Join({perk->key, " ", price}));  // it rises with the clan's level
    owner.Need<Image>("perkimg").Show(perk->picture);
    owner.Need<Label>("perktitle").SetText(Join({perk->title, " ", Bonus(*perk)}));
    owner.Need<Label>("perkinfo").SetText(perk->info);
    for (const char* part : {"priceua", "priceub", "priceuc"}) owner.Need<Label>(part).SetText(price);
    owner.Need<Button>("buybt").pressable = !(*perk->works);
}
