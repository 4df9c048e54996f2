#include "clans/gifts.h"

#include "clans/clan_mirror.h"
#include "clans/clan_places.h"
#include "clans/clan_start.h"
#include "clans/pool.h"
#include "coop/framework/room_mates.h"
#include "economy/claims.h"
#include "economy/till.h"
#include "interface/alerts.h"
#include "interface/press.h"
#include "interface/storage_chamber.h"
#include "interface/today.h"
#include "persistence/online.h"
#include "persistence/outbox.h"
#include "persistence/save_data.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/widgets/button.h"
#include "platform/widgets/image.h"
#include "platform/widgets/label.h"
#include "platform/widgets/list.h"
#include "platform/widgets/text_field.h"
#include "state/account.h"
#include "state/chambers.h"
#include "state/clan.h"
#include "state/promise.h"
#include "state/stocks.h"
#include "texts/clans.h"
#include "texts/lang.h"
#include "texts/limits.h"
#include "texts/quests.h"
#include "texts/shops.h"
#include "texts/shortages.h"

static const Behaviour known("Gifts", Behaviour::Adds<Gifts>);
static const Behaviour listKnown("GiftList", Behaviour::Adds<GiftList>);

namespace {

struct Kind {
    Chamber::Number chamber;
    const char *picture, *askButton;

    const Chamber& Store() const { return chambers[chamber]; }
    /// The largest gift: a fifth of the chamber's capacity.
    int Most() const { return (*Store().capacity)[Puntos.chambers[chamber].level] * 20 / 100; }
};
constexpr Kind kinds[] = {{Chamber::Food, "icon/fungus", "askfood"},
                          {Chamber::Leaf, "icon/leaf", "askleaf"},
                          {Chamber::Seed, "icon/seed", "askseed"}};

/// Types are numbered from 1. `nullptr` if there is no such type.
const Kind* KindOf(int64_t type) { return type >= 1 && type <= std::ssize(kinds) ? &kinds[type - 1] : nullptr; }

const GiftRequest* RequestOf(const std::string& id) {
    const auto& askers = ClanMirror::The()->Askers();
    const auto found = std::ranges::find(askers, id, &ClanMirror::Asker::id);
    return found == askers.end() ? nullptr : &found->request;
}

DataNode PlaceOf(const std::string& id) { return ClanPlaces::Clan() / "Dons" / id; }

/// Adds to the gift that waits for the member; `taken` becomes the amount. Makes no changes if others have already
/// given everything, if the member has left, or if a gift of another type is waiting.
Database::Decide Gives(const std::string& id, int64_t type, int gift, const std::shared_ptr<int>& taken, int64_t bill) {
    const DataNode request = PlaceOf(id), waiting = ClanPlaces::Member(id) / "don",
                   points = ClanPlaces::Member() / "pts";
    return [=](const std::vector<Data>& now) -> std::vector<Put> {
        auto asks = GiftRequest::Read(now[0].Text());
        const WaitingGift had = WaitingGift::Read(now[1]).value_or(WaitingGift{});
        *taken = asks && asks->type == type ? static_cast<int>(std::min<int64_t>(gift, asks->asked - asks->given)) : 0;
        if (*taken < 1 || (had.type != 0 && had.type != type)) return {};
        asks->given += *taken;
        const Data left = asks->given < asks->asked ? Data(asks->Written()) : Data();
        return {{waiting, WaitingGift{type, had.total + *taken}.Written()},
                {request, left},
                {points, now[2].Whole().value_or(0) + *taken},
                Till::Bill(bill, {{KindOf(type)->Store().stock, *taken}})};
    };
}

/// The goods in a gift for the player, at most a fifth of the chamber's capacity. `stock` is null if their type is
/// unknown.
Goods Whole(const Data& waiting) {
    auto gift = WaitingGift::Read(waiting).value_or(WaitingGift{});
    const GiftRequest* mine = gift.type == 0 && ClanMirror::The() ? RequestOf(Puntos.account.fbid) : nullptr;
    const Kind* kind = KindOf(mine ? mine->type : gift.type);
    if (!kind) return {};
    return {kind->Store().stock, static_cast<int>(std::min<int64_t>(gift.total, kind->Most()))};
}

bool Fits(const Goods& gift) { return !gift.stock || Stocks::Room(gift.stock) >= gift.amount; }

}  // namespace

// --- Gifts for the player ---

void Gifts::Entered() {
    constexpr double settled = 5;
    Alone();
    given = (ClanPlaces::Member() / "don").OnValue(this, [this](const Data& gift) { waiting = gift; });
    After(settled, [this] { Start(CollectWhatFits()); });
}

void Gifts::Alone() {
    StopRoutines();
    given.Detach();
    waiting = {};
}

Routine Gifts::CollectWhatFits() {
    constexpr double refused = 10;  // until it asks again
    for (;; co_await RealSeconds(0.5)) {
        if (!waiting.Exists() || Online::Shown() != Online::Warning::None || !Fits(Whole(waiting))) continue;
        const Answer<bool> collected = Collect(false);
        const bool done = co_await collected;
        if (!done) co_await RealSeconds(refused);
    }
}

Answer<bool> Gifts::Collect(bool inPart) {
    const DataNode place = ClanPlaces::Member() / "don";
    const auto gift = std::make_shared<Goods>();
    const auto nothing = std::make_shared<bool>();
    const Till::Deal deal{
        .agree =
            [=](Till::Deal& asked) {
                const auto take = [=, bill = asked.number](const std::vector<Data>& now) -> std::vector<Put> {
                    *nothing = !now[0].Exists();
                    if (*nothing) return {};
                    *gift = Whole(now[0]);
                    if (!inPart && !Fits(*gift)) return {};
                    if (gift->stock) gift->amount = std::min(gift->amount, Stocks::Room(gift->stock));
                    return {{place, {}}, Till::Bill(bill, {{gift->stock, -gift->amount}})};
                };
                const Answer<Ended> agreed = Database::Agree({place}, take);
                agreed.Then([&asked, gift](const Ended& ended) {
                    if (ended && gift->stock) asked.price = {{gift->stock, -gift->amount}};
                });
                return agreed;
            },
        .give =
            [gift] {
                if (gift->stock == &Puntos.stock.fungusammount) FoodChamber::StoreFood();
                if (gift->amount) ClanStart::ShowMessage(Fill(Lang::receivedres, {{"$num", gift->amount}}));
            }};
    const Answer<bool> closed = Till::Close(deal);
    const bool collected = co_await closed;
    co_return collected || *nothing;
}

std::string Gifts::LostByLeaving() {
    const Goods gift = Whole(ClanMirror::The()->owner.Need<Gifts>("").waiting);
    if (Fits(gift)) return "";
    return Join({"+", gift.amount, ". ", Lang::fungusdisc});
}

Handler Gifts::AskDonation(int type) {
    const Press press;
    const Kind* kind = KindOf(type);
    if (!kind) co_return;
    if (Puntos.chambers[Chamber::Queen].level < 2) co_return Alerts::ShowAlert(Lang::q9);
    if (Puntos.clan.clask != 0) co_return TellLimit(Lang::limitreached);
    const bool online = co_await Online::Check();
    if (!online) co_return;
    const Answer<bool> made = MakeWayFor(kind->Store().stock);
    const bool clear = co_await made;
    if (!clear || !Puntos.clan.hasclan || Puntos.clan.clask != 0) co_return;
    const int amount = std::min(kind->Most(), Stocks::Room(kind->Store().stock));
    if (amount < 1) co_return Alerts::ShowAlert(Lang::maxreached);
    ++Puntos.clan.clask;
    const GiftRequest request{Puntos.account.nickname, type, 0, amount};
    const Answer<Ended> sent = PlaceOf(Puntos.account.fbid).SetAndWait(request.Written());
    const Ended ended = co_await sent;
    if (!ended) Puntos.clan.clask = 0;  // not decremented, since a new day may have reset it meanwhile
    Outbox::Save(Writer::ClanAsk);
}

/// A gift for an earlier request may still be waiting. Only one type can wait at a time, so it is collected before the
/// player asks for more of `stock`.
Answer<bool> Gifts::MakeWayFor(int* stock) {
    const Answer<bool> collected = Collect(false);
    const bool clear = co_await collected;
    if (clear || Online::Shown() != Online::Warning::None) co_return clear;
    const auto asked = (ClanPlaces::Member() / "don").Read();
    const Reading waits = co_await asked;
    const Goods gift = Whole(waits.value);
    if (!gift.stock) co_return waits && !waits.value.Exists();  // meanwhile it has fitted, and was collected
    // Nobody gives up a part of a gift for a request that would fail.
    if (gift.stock == stock || Stocks::Room(stock) < 1) {
        Alerts::ShowAlert(Lang::maxreached);
        co_return false;
    }
    const Answer<bool> taken = Claims::Ask(gift, [] { return Collect(true); });
    const bool done = co_await taken;
    co_return done;
}

// --- Gifts from the player ---

Answer<bool> Gifts::DonateMember(std::string id, int amount) {
    const GiftRequest* request = RequestOf(id);
    if (amount < 1) Alerts::ShowAlert(Lang::enterquantity);
    if (amount < 1 || !request) co_return false;
    const int64_t type = request->type, missing = request->asked - request->given;
    const auto stock = KindOf(type)->Store().stock;
    const int64_t own = *stock - Promise::Of(stock);
    const auto gift = static_cast<int>(std::min({int64_t{amount}, own, missing}));
    const auto taken = std::make_shared<int>(gift);
    if (gift > 0) {
        const Till::Deal deal{.price = {{stock, gift}},
                              .agree =
                                  [=](Till::Deal& asked) {
                                      const Answer<Ended> agreed = Database::Agree(
                                          {PlaceOf(id), ClanPlaces::Member(id) / "don", ClanPlaces::Member() / "pts"},
                                          Gives(id, type, gift, taken, asked.number));
                                      agreed.Then([&asked, taken](const Ended& ended) {
                                          if (!ended) return;
                                          asked.price.front().amount = *taken;
                                          RaiseDonationPoints(*taken);
                                      });
                                      return agreed;
                                  },
                              .give = [] {}};
        const Answer<bool> closed = Till::Close(deal);
        const bool given = co_await closed;
        if (given) co_return true;
    }
    if (*taken < 1) Alerts::ShowAlert(Lang::notenough);
    co_return false;
}

void Gifts::RaiseDonationPoints(int amount) {
    ClanPool::Earned(&ClanMember::pts, amount);
    Alerts::ShowAlert(Fill(Lang::donatedres, {{"$num", amount}}));
}

// --- The list ---

void GiftList::Created() {
    for (int type = 1; const Kind& kind : kinds) {
        owner.Parent()->Need<Button>(kind.askButton).pressed = [this, type] { Ask(type); };
        ++type;
    }
}

void GiftList::Show() {
    for (const auto& [id, request] : ClanMirror::The()->Askers()) {
        if (std::ranges::count(rows, id)) continue;
        const auto free = std::ranges::find(rows, "");
        free == rows.end() ? void(rows.push_back(id)) : void(*free = id);
    }
    owner.Need<List>("").Fill(static_cast<int>(rows.size()), [this](Object& row, int number) {
        std::string& id = rows[static_cast<size_t>(number)];
        const GiftRequest* request = RequestOf(id);
        auto& input = row.Need<TextField>("doninput");
        row.Need<Widget>("").StandFor(id);
        row.SetActive(request);
        if (!request) {
            id.clear();
            return input.SetText("");
        }
        const ClanMember* member = ClanMirror::Find(id);
        row.Need<Image>("coloricon").tint = RoomMates::Readable(member ? member->col : "");
        row.Need<Label>("name").SetText(request->nick);
        row.Need<Image>("res").Show(KindOf(request->type)->picture);
        row.Need<Label>("res/restx").SetText(Join({request->given, "/", request->asked}));
        input.owner.SetActive(id != Puntos.account.fbid);
        input.pressable = !locked.contains(id);
        input.alpha = input.pressable ? 1 : 0.5f;
        if (input.finished) return;
        input.finished = [this, number, &input](const std::string& typed) {
            const int amount = std::atoi(typed.c_str());  // at most four digits
            input.SetText("");
            Give(rows[static_cast<size_t>(number)], amount);
        };
    });
}

/// Asks, and then scrolls to the player's own request, which may be hidden below those of others.
Handler GiftList::Ask(int type) {
    constexpr float heard = 0.2f;
    const Handler asked = Gifts::AskDonation(type);
    co_await asked;
    const Handler waited = AfterRealSeconds(heard);
    co_await waited;
    const auto mine = std::ranges::find(rows, Puntos.account.fbid) - rows.begin();
    auto& list = owner.Need<List>("");
    if (mine < std::ssize(rows)) list.Reveal(*list.Entries()[static_cast<size_t>(mine)]);
}

/// The member's field is locked while the gift is sent, and for a while afterwards, so that others can give, too.
Handler GiftList::Give(std::string id, int amount) {
    constexpr float pause = 20;
    locked.insert(id);
    Show();
    const Answer<bool> giving = Gifts::DonateMember(id, amount);
    const bool given = co_await giving;
    if (given) {
        const Handler waited = AfterRealSeconds(pause);
        co_await waited;
    }
    locked.erase(id);
    Show();
}
