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
        const bool gems = std::ranges::any_of(
            deal.price, [](const Goods& part) { return part.stock == &StockState::gems && Puntos.gems < part.amount; });
        Alerts::ShowAlert(gems ? Lang.notenoughgems : Lang.notenough);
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
