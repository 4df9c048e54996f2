#include "economy/till.h"

#include "interface/alerts.h"
#include "interface/menus.h"
#include "interface/press.h"
#include "interface/resource_display.h"
#include "persistence/save_data.h"
#include "platform/stage/layout.h"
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
            if (part.stock == stock && Puntos.*stock < part.amount) return reason;
        }
    }
    return Lang.notenough;
}

}  // namespace

Answer<bool> Till::Close(Deal deal) {
    if (!The()) return false;
    return The()->Serve(std::move(deal));
}

Answer<bool> Till::Serve(Deal deal) {
    const Press press(busy);
    if (!press) co_return false;
    if (!Puntos.guest || !deal.guests) {
        const bool online = co_await SaveData::TestNew3();
        if (!online) co_return false;
    }
    if (deal.possible && !deal.possible(deal)) co_return false;
    if (!Pay(deal.price)) {
        Alerts::ShowAlert(WhyNot(deal.price));
        co_return false;
    }
    deal.give();
    ResourceDisplay::FlyClaimed();
    if (!deal.price.empty()) SaveData::SaveResForced();
    Menus::UpdateResources();
    co_return true;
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
