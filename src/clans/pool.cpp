#include "clans/pool.h"

#include "clans/clan_change.h"
#include "clans/clan_chat.h"
#include "clans/clan_mirror.h"
#include "clans/clan_places.h"
#include "clans/clan_window.h"
#include "clans/gifts.h"
#include "economy/till.h"
#include "interface/alerts.h"
#include "interface/press.h"
#include "interface/today.h"
#include "persistence/online.h"
#include "persistence/outbox.h"
#include "platform/services/server_time.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/widgets/button.h"
#include "platform/widgets/image.h"
#include "platform/widgets/label.h"
#include "platform/widgets/list.h"
#include "platform/widgets/text_field.h"
#include "state/account.h"
#include "state/clan.h"
#include "state/coop.h"
#include "state/stocks.h"
#include "texts/clans.h"
#include "texts/common.h"
#include "texts/lang.h"
#include "texts/limits.h"

static const Behaviour known("ClanPool", Behaviour::Adds<ClanPool>);
static const Behaviour pageKnown("PoolPage", Behaviour::Adds<PoolPage>);

namespace {

constexpr int topLevel = ClanState::topLevel;

// --- What is won in raids, with adverts and in rooms ---

struct Won {
    std::string clan;
    int points = 0;
    bool self = false;
    int room = 0;  ///< 1 or 2: this room was won, which has a reward of its own; 0: the points above were won
};
std::vector<Won> owed;  // not sent yet; outlives the scene

/// The clan's current level, and how many points are missing until it is full: none at the top level.
std::pair<int, int> RoomIn(const Data& level, const Data& points) {
    const auto now = static_cast<int>(std::clamp<int64_t>(level.Whole().value_or(1), 1, topLevel));
    const int64_t room = ClanState::clmaxpoints[now] - points.Whole().value_or(0);
    return {now, now == topLevel ? 0 : static_cast<int>(std::max<int64_t>(room, 0))};
}

/// Adds a change that raises the number stored at `at` by `amount`, up to `most`. If it is that high already, adds
/// none.
void Add(std::vector<Put>& puts, const DataNode& at, const Data& now, int amount, int most) {
    const int64_t before = now.Whole().value_or(0), after = std::min<int64_t>(before + amount, most);
    if (after > before) puts.push_back({at, after});
}

// Agreements only get the values that they need: they come late whenever another member changes one of them.

Answer<Ended> BringPoints(const Won& won) {
    const DataNode news = ClanPlaces::Clan() / "Upds", level = news / "Lv", points = news / "Points",
                   experience = ClanPlaces::Member() / "xp";
    const auto earned = std::make_shared<int>(0);
    const auto agreed = Database::Agree({level, points, experience}, [=](const std::vector<Data>& now) {
        std::vector<Put> puts;
        *earned = std::min(won.points, RoomIn(now[0], now[1]).second);
        Add(puts, points, now[1], *earned, INT32_MAX);
        if (!puts.empty() && won.self) Add(puts, experience, now[2], *earned, INT32_MAX);
        return puts;
    });
    agreed.Then([earned, self = won.self](const Ended& ended) {
        if (ended && self) ClanPool::Earned(&ClanMember::xp, *earned);
    });
    return agreed;
}

/// The day of the win is written first, since the server only allows the reward after it. If the clan has already won
/// this room today, there is no reward.
Answer<Ended> BringRoom(const Won& won) {
    enum { Day, Leader, Wins, Level, Points, Pool };
    const DataNode news = ClanPlaces::Clan() / "Upds";
    std::vector<DataNode> places{news / (won.room == 1 ? "DungDay" : "CrabDay"), news / "Cooplead", news / "DClear",
                                 news / "Lv", news / "Points"};
    for (const std::string_view key : std::span(ClanRecords::pool).first(3)) places.push_back(news / key);
    return Database::Agree(places, [=, today = ServerTime::Day(), player = Puntos.account.fbid,
                                    goods = Puntos.coop.coopclan12res](const std::vector<Data>& now) {
        std::vector<Put> puts;
        const auto add = [&](size_t place, int amount, int most) {
            Add(puts, places[place], now[place], amount, most);
        };
        if (!ClanRecords::IsWon(now[Day].Whole().value_or(0), today)) {
            const auto [level, room] = RoomIn(now[Level], now[Points]);
            puts.push_back({places[Day], today});
            add(Points, std::min(ClanState::coclanxp[level], room), INT32_MAX);
            for (size_t good = Pool; level == topLevel && good < places.size(); ++good) {
                add(good, goods, ClanLimits::mostInPool);
            }
            add(Wins, 1, INT32_MAX);
        }
        // Closes the player's room, but not one that another member may have opened meanwhile.
        if (now[Leader].Text() == player) puts.push_back({news / "Dung", 0});
        return puts;
    });
}

void Bring() {
    for (const Won& won : std::exchange(owed, {})) {
        if (won.clan != Puntos.clan.clanname) continue;
        const Answer<Ended> brought = won.room ? BringRoom(won) : BringPoints(won);
        brought.Then([won](const Ended& ended) {
            if (ended.how != Ended::Failed) return;
            owed.push_back(won);  // the connection broke before it was sent
            if (!ClanMirror::The()) Online::WhenAnswered(Bring);
        });
    }
}

/// In a raid or room it is sent at once, since the player may quit before coming home.
void Owe(Won won) {
    if (!Puntos.clan.hasclan) return;
    won.clan = Puntos.clan.clanname;
    owed.push_back(std::move(won));
    if (!ClanMirror::The()) Bring();
}

// --- What the pool holds ---

/// In the order of ClanRecords::pool.
struct Store {
    int* stock;
    const char* picture;
};
constexpr Store stores[] = {
    {&Puntos.stock.fungusammount, "icon/fungus"},  {&Puntos.stock.leafammount, "icon/leaf"},
    {&Puntos.stock.seedammount, "icon/seed"},      {&Puntos.stock.insectammount, "icon/parts"},
    {&Puntos.stock.honeyammount, "icon/honeydew"}, {&Puntos.stock.resineammount, "icon/resin"},
};
static_assert(std::size(stores) == std::size(ClanRecords::pool));

DataNode PlaceOf(int* stock) {
    const auto store = std::ranges::find(stores, stock, &Store::stock);
    return ClanPlaces::Clan() / "Upds" / ClanRecords::pool[store - stores];
}

int Total(const std::vector<Goods>& goods) {
    int total = 0;
    for (const Goods& part : goods) total += part.amount;
    return total;
}

/// Lowers the deal's price to what the pool has taken, since the pool may be full.
Answer<Ended> GiveToPool(Till::Deal& deal) {
    const DataNode points = ClanPlaces::Member() / "pts";
    std::vector<DataNode> places{points};
    for (const Goods& part : deal.price) places.push_back(PlaceOf(part.stock));
    const auto taken = std::make_shared<std::vector<Goods>>();
    const int64_t bill = deal.number;
    const auto agreed = Database::Agree(places, [=, gift = deal.price](const std::vector<Data>& now) {
        std::vector<Put> puts;
        *taken = gift;
        for (size_t i = 0; i < gift.size(); ++i) {
            const int64_t stands = now[i + 1].Whole().value_or(0), room = ClanLimits::mostInPool - stands;
            int& amount = (*taken)[i].amount;
            amount = static_cast<int>(std::clamp<int64_t>(amount, 0, std::max<int64_t>(room, 0)));
            if (amount > 0) puts.push_back({places[i + 1], stands + amount});
        }
        if (puts.empty()) return puts;
        puts.push_back({points, now[0].Whole().value_or(0) + Total(*taken)});
        puts.push_back(Till::Bill(bill, *taken));
        return puts;
    });
    agreed.Then([&deal, taken](const Ended& ended) {
        if (ended.how == Ended::Cancelled) Alerts::ShowAlert(Lang::maxreached);
        if (!ended) return;
        deal.price = *taken;
        ++Puntos.clan.cldons;
        Outbox::Save(Writer::ClanDons);
        Gifts::RaiseDonationPoints(Total(*taken));
        ClanChat::Tell({ClanNews::Donated, Puntos.account.nickname, Total(*taken)});
    });
    return agreed;
}

}  // namespace

// --- Points ---

void ClanPool::RaisePoints(int amount, bool self) { Owe({.points = amount, .self = self}); }
void ClanPool::WinRoom(int room) { Owe({.room = room}); }

void ClanPool::Frame() {
    if (!owed.empty() && ClanMirror::The()->Loaded() && !Online::IsOffline()) Bring();
}

/// Saves, for the server's operators, how many points the clan should have according to its members' experience.
void ClanPool::Entered() {
    constexpr double settled = 5;  // the members are known by then
    StopRoutines();
    After(settled, [] {
        const int level = ClanMirror::The()->Level();
        int64_t points = -2;
        for (const auto& member : Puntos.clan.clmembers) points += member->xp;
        for (int below = 0; below < level; ++below) points -= ClanState::clmaxpoints[below];
        (ClanPlaces::Clan() / "CalcXp").Set(std::clamp<int64_t>(points, 0, ClanState::clmaxpoints[level]));
    });
}

void ClanPool::Alone() {
    StopRoutines();
    Changed();
}

void ClanPool::Changed() {
    const bool can = CanRise();
    if (std::exchange(marked, can) != can) ClanWindow::Mark({"ptsexclam", "icoexclamblue"}, can);
}

bool ClanPool::CanRise() {
    const int level = ClanMirror::The()->Level();
    return ClanMirror::The()->Loaded() && IsChief() && level < topLevel &&
           Puntos.clan.tempoints >= ClanState::clmaxpoints[level];
}

bool ClanPool::IsChief() {
    const ClanRank* rank = ClanRank::Find(Puntos.clan.clanrank);
    return rank && rank->chief;
}

void ClanPool::Earned(int ClanMember::*what, int amount) {
    ClanMember* me = ClanMirror::Find(Puntos.account.fbid);
    if (!me || !ClanMirror::The()) return;
    me->*what += amount;
    ClanMirror::The()->Touch();
}

// --- The page ---

void PoolPage::Created() {
    owner.Need<Button>("donate").pressed = [this] { ClickDonate(); };
    owner.Need<Button>("level/lvupbt").pressed = [this] { LvlUp(); };
    owner.Need<List>("stores").Fill(static_cast<int>(std::size(stores)), [](Object& row, int number) {
        const Store& store = stores[number];
        auto& input = row.Need<TextField>("input");
        row.Need<Image>("picture").Show(store.picture);
        input.finished = [&input, stock = store.stock](const std::string& typed) {
            if (std::atoi(typed.c_str()) > *stock) input.SetText(std::to_string(*stock));
        };
    });
}

void PoolPage::Show() {
    const ClanMirror& clan = *ClanMirror::The();
    const bool top = clan.Level() == topLevel;
    const int full = ClanState::clmaxpoints[clan.Level()];
    Object& level = owner.Need("level");
    level.Need<Label>("updlvtx").SetText(Join({Lang::level, clan.Level()}));
    auto& bar = level.Need<Image>("pbar");
    bar.fill = top ? 1 : static_cast<float>(Puntos.clan.tempoints) / static_cast<float>(full);
    bar.owner.Need<Label>("bartx").SetText(top ? std::string(Lang::max) : Join({Puntos.clan.tempoints, "/", full}));
    level.Need("ways").SetActive(!top);
    // Without the ways to fill it below, the bar stands in the middle.
    bar.owner.SetLocalPosition({bar.owner.LocalPosition().x, top ? 1.0f : 12.0f});
    level.Need<Label>("lvupbt/lvupbttx").Say(top ? "max" : "levelup");
    level.Need<Button>("lvupbt").pressable = ClanPool::CanRise();
    owner.Need<Label>("donlimittx").SetText(Join({Puntos.clan.cldons, "/", Puntos.clan.perkindex + 1}));
    owner.Need<List>("stores").Fill(static_cast<int>(std::size(stores)), [&](Object& row, int number) {
        row.Need<Label>("amount").SetText(std::to_string(clan.Number(ClanRecords::pool[number])));
    });
}

std::vector<TextField*> PoolPage::Inputs() const {
    std::vector<TextField*> inputs;
    for (const Object* row : owner.Need<List>("stores").Entries()) inputs.push_back(&row->Need<TextField>("input"));
    return inputs;
}

std::vector<Goods> PoolPage::Typed() const {
    std::vector<Goods> goods;
    for (const TextField* input : Inputs()) {
        const auto stock = stores[goods.size()].stock;
        const int amount = std::atoi(input->Text().c_str());  // at most eight digits
        goods.push_back({stock, std::min(amount, std::max(*stock, 0))});
    }
    return goods;
}

Handler PoolPage::ClickDonate() {
    constexpr int mostFood = 29'999;  // in total, of the three goods that perks cost
    std::vector<Goods> goods = Typed();
    const auto today = [] { return Puntos.clan.cldons <= Puntos.clan.perkindex; };
    if (Total(goods) == 0) co_return Alerts::ShowAlert(Lang::enterquantity);
    const Press press(donating);
    if (!press || !today()) co_return TellLimit(Lang::limitreached);
    const int food = Total({goods.begin(), goods.begin() + 3});
    if (food < 1 || food > mostFood) co_return Alerts::ShowAlert(Lang::enterquantity);
    std::erase_if(goods, [](const Goods& part) { return part.amount == 0; });
    const Till::Deal deal{.price = goods,
                          .possible = [=](auto&) { return Puntos.clan.hasclan && today(); },
                          .agree = GiveToPool,
                          .give = [] {}};
    std::vector<std::string> texts;
    for (const TextField* input : Inputs()) texts.push_back(input->Text());
    const Answer<bool> closed = Till::Close(deal);
    const bool given = co_await closed;
    if (!given) co_return;
    const std::vector<TextField*> inputs = Inputs();
    for (size_t i = 0; i < inputs.size(); ++i) {
        if (inputs[i]->Text() == texts[i]) inputs[i]->SetText("");  // otherwise it is meant for the next gift
    }
    Show();
}

/// If another chief is quicker, nothing happens. Points above the maximum are lost.
Handler PoolPage::LvlUp() {
    if (!ClanPool::IsChief()) co_return Alerts::ShowAlert(Lang::nopermission);
    if (!ClanPool::CanRise()) co_return;
    const Press press;
    const int level = ClanMirror::The()->Level();
    const DataNode reached = ClanPlaces::Clan() / "Upds" / "Lv", points = ClanPlaces::Clan() / "Upds" / "Points",
                   shown = ClanPlaces::Public() / "Lv";
    const Answer<bool> raising =
        ClanChange::Make({reached, points}, [=](const std::vector<Data>& now) -> std::vector<Put> {
            const bool full = now[1].Whole().value_or(0) >= ClanState::clmaxpoints[level];
            if (now[0].Whole() != level || !full) return {};
            return {{reached, level + 1}, {points, 0}, {shown, level + 1}};
        });
    const bool raised = co_await raising;
    if (raised) ClanChat::Tell({.what = ClanNews::LevelUp, .number = level + 1});
}
