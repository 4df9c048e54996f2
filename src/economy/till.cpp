#include "economy/till.h"

#include "interface/alerts.h"
#include "interface/menus.h"
#include "interface/press.h"
#include "interface/resource_display.h"
#include "persistence/save_data.h"
#include "platform/stage/layout.h"
#include "state/promise.h"
#include "state/puntos.h"
#include "texts/lang.h"

static const Behaviour known("Till", Behaviour::Adds<Till>);

namespace {

/// What the player reads of the first thing that is short.
Text WhyNot(std::span<const Goods> price) {
    static constexpr std::pair<int StockState::*, Text> reasons[] = {{&StockState::gems, Lang.notenoughgems},
                                                                     {&StockState::waterammount, Lang.nowater},
                                                                     {&StockState::seedtokens, Lang.notokens},
                                                                     {&StockState::flowertokens, Lang.notokens}};
    for (const auto& [stock, reason] : reasons) {
        for (const Goods& part : price) {
            if (part.stock == stock && Puntos.*stock - Promise::Of(stock) < part.amount) return reason;
        }
    }
    return Lang.notenough;
}

}  // namespace

Answer<bool> Till::Close(Deal deal) {
    if (!The()) return false;
    return The()->Serve(std::move(deal));
}

Answer<bool> Till::Serve(Deal asked) {
    while (asked.waits && busy) {
        const Handler waited = AfterRealSeconds(0.1f);
        co_await waited;
    }
    const Press press(busy);
    if (!press) co_return false;
    if (!Puntos.guest || !asked.guests) {
        const bool online = co_await SaveData::TestNew3();
        if (!online) co_return false;
    }
    const auto deal = std::make_shared<Deal>(std::move(asked));  // others may still decide when the scene is over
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

Answer<Ended> Till::Agree(const std::shared_ptr<Deal>& deal) {
    auto promise = std::make_shared<Promise>(deal->price);
    const Answer<Ended> agreed = deal->agree(*deal);
    agreed.Then([deal, promise = std::move(promise), player = Puntos.fbid](const Ended& ended) mutable {
        promise.reset();
        if (!ended || Puntos.fbid != player) return;
        // A fall may have cost some of it meanwhile.
        for (Goods& part : deal->price) part.amount = std::min(part.amount, Puntos.*part.stock);
        Pay(deal->price);
        SaveData::SaveResForced();
    });
    return agreed;
}

bool Till::TurnsAwayGuest() {
    if (Puntos.guest) Alerts::ShowAlert(Lang.guestmode);
    return Puntos.guest;
}

bool Till::Pay(std::span<const Goods> price) {
    if (!Stocks::Take(price)) return false;
    for (const Goods& part : price) {
        if (part.stock == &StockState::gems) Puntos.gemspent += part.amount;
    }
    return true;
}
