#include "economy/till.h"

#include "clans/clan_places.h"
#include "interface/alerts.h"
#include "interface/menus.h"
#include "interface/press.h"
#include "interface/resource_display.h"
#include "persistence/online.h"
#include "persistence/outbox.h"
#include "persistence/save_data.h"
#include "platform/stage/layout.h"
#include "state/account.h"
#include "state/clan.h"
#include "state/promise.h"
#include "state/saved_records.h"
#include "state/statistics.h"
#include "state/stocks.h"
#include "texts/lang.h"
#include "texts/news.h"
#include "texts/shops.h"
#include "texts/shortages.h"

static const Behaviour known("Till", Behaviour::Adds<Till>);

namespace {

/// The message about the first of the goods that the player doesn't have enough of.
Text WhyNot(std::span<const Goods> price) {
    static constexpr std::pair<int*, Text> reasons[] = {{&Puntos.stock.gems, Lang::notenoughgems},
                                                        {&Puntos.stock.waterammount, Lang::nowater},
                                                        {&Puntos.stock.seedtokens, Lang::notokens},
                                                        {&Puntos.stock.flowertokens, Lang::notokens},
                                                        {&Puntos.stock.pheroammount, Lang::notenoughphero},
                                                        {&Puntos.stock.pherogoldammount, Lang::notenoughphero},
                                                        {&Puntos.stock.pheroplatammount, Lang::notenoughphero}};
    for (const auto& [stock, reason] : reasons) {
        for (const Goods& part : price) {
            if (part.stock == stock && *stock - Promise::Of(stock) < part.amount) return reason;
        }
    }
    return Lang::notenough;
}

DataNode PlaceOfBill() { return ClanPlaces::Notices() / "bill"; }

}  // namespace

Answer<bool> Till::Close(Deal deal) {
    if (!The()) return false;
    const Answer<bool> closed = The()->Serve(std::move(deal));
    The()->deals.push_back(closed);
    return closed;
}

Answer<bool> Till::Serve(Deal asked) {
    const Press pressed;  // its button shows that it waits, also for its turn
    if (!Puntos.account.guest || !asked.guests) {
        const bool online = co_await WaitForTurn();
        if (!online) co_return false;
    }
    const auto deal = std::make_shared<Deal>(std::move(asked));  // the answer to `agree` may come after the scene
    if (deal->possible && !deal->possible(*deal)) co_return false;
    if (!Stocks::Cover(deal->price)) {
        Alerts::ShowAlert(WhyNot(deal->price));
        co_return false;
    }
    if (deal->agree) {
        const Answer<Ended> agreed = Agree(deal);
        const Ended ended = co_await agreed;
        if (!ended) co_return false;
    } else {
        Pay(deal->price);
    }
    deal->give();
    ResourceDisplay::FlyClaimed(deal->place);
    if (!deal->price.empty()) SaveData::SaveResForced();
    Menus::UpdateResources();
    co_return true;
}

/// Waits until all earlier deals have ended, then for the server. False while offline; the player is told so.
Answer<bool> Till::WaitForTurn() {
    // A connection that has become slow is taken for a broken one at first, so this goes on waiting for a while. Not
    // for ever, since a deal that others have to agree to can't end while offline.
    constexpr float pause = 0.1f, longest = 10;  // real seconds
    std::erase_if(deals, &Answer<bool>::Ready);
    const std::vector before = deals;
    for (float offline = 0; offline < longest && !std::ranges::all_of(before, &Answer<bool>::Ready);) {
        const Handler waited = AfterRealSeconds(pause);
        co_await waited;
        offline = Online::IsOffline() ? offline + pause : 0;
    }
    const bool online = co_await Online::Check();
    co_return online;
}

Answer<Ended> Till::Agree(const std::shared_ptr<Deal>& deal) {
    auto promise = std::make_shared<Promise>(deal->price);
    deal->number = Puntos.account.nettime;
    const Answer<Ended> agreed = deal->agree(*deal);
    agreed.Then([deal, promise = std::move(promise), player = Puntos.account.fbid](const Ended& ended) mutable {
        promise.reset();
        if (ended && Puntos.account.fbid == player) Charge(deal->price, deal->number);
    });
    return agreed;
}

// --- Bills ---

Put Till::Bill(int64_t number, const std::vector<Goods>& taken) {
    Data bill;
    bill.Put("number", number);
    for (const auto& [name, stock] : Resource) {
        for (const Goods& part : taken) {
            if (part.stock == stock) bill.Put(name, part.amount);
        }
    }
    return {PlaceOfBill(), bill};
}

void Till::Started() {
    if (!Outbox::Shut()) PayOldBill();
}

Handler Till::PayOldBill() {
    const auto asked = PlaceOfBill().Read();
    const Reading bill = co_await asked;
    const auto number = bill.value["number"].Whole();
    if (!number) co_return;
    if (number == Puntos.clan.clpaid) co_return PlaceOfBill().Remove();
    std::vector<Goods> price;
    for (const auto& [name, stock] : Resource) {
        const int64_t amount = bill.value[name].Whole().value_or(0);
        if (amount != 0) price.push_back({stock, static_cast<int>(std::clamp<int64_t>(amount, -INT32_MAX, INT32_MAX))});
    }
    Charge(std::move(price), *number);
    Menus::UpdateResources();
}

/// Saves the bill's number together with the stocks. The bill itself stays on the server until the next start, which
/// knows by that number whether it was paid. So it is paid exactly once, whenever the game ends.
void Till::Charge(std::vector<Goods> price, int64_t number) {
    for (Goods& part : price) {
        if (part.amount < 0) Credit({part.stock, -part.amount});
        const int64_t left = *part.stock - Promise::Of(part.stock);  // the ant's death may have cost some of it
        part.amount = static_cast<int>(std::max<int64_t>(std::min<int64_t>(left, part.amount), 0));
    }
    Pay(price);
    Puntos.clan.clpaid = number;
    SaveData::SaveResForced();
}

bool Till::TurnsAwayGuest() {
    if (Puntos.account.guest) Alerts::ShowAlert(Lang::guestmode);
    return Puntos.account.guest;
}

bool Till::Pay(std::span<const Goods> price) {
    if (!Stocks::Take(price)) return false;
    for (const Goods& part : price) {
        if (part.stock == &Puntos.stock.gems) Puntos.statistics.gemspent += part.amount;
    }
    return true;
}

void Till::GiveBack(std::span<const Goods> price) {
    for (const Goods& part : price) {
        Stocks::Add(part);
        if (part.stock == &Puntos.stock.gems) Puntos.statistics.gemspent -= part.amount;
    }
}
