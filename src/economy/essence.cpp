#include "economy/essence.h"

#include "economy/gem_shop.h"
#include "homemap/move_player.h"
#include "homemap/player_disguise.h"
#include "interface/alerts.h"
#include "interface/press.h"
#include "interface/sound_fxs.h"
#include "interface/timers.h"
#include "interface/today.h"
#include "persistence/save_data.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/widgets/image.h"
#include "platform/widgets/label.h"
#include "platform/widgets/list.h"
#include "state/dungeon.h"
#include "state/shops.h"
#include "state/stocks.h"
#include "texts/common.h"
#include "texts/lang.h"
#include "texts/limits.h"
#include "texts/shops.h"
#include "texts/shortages.h"

static const Behaviour known("Essence", Behaviour::Adds<Essence>);

namespace {

constexpr int gemPrice = 150, rewardsADay = 5;
constexpr int place = 5;  // in the list, where place 0 is the template
constexpr std::string_view picture = "icon/essence";

/// Whether there are rewards left in the hive today, a chamber for them, and an ant that can put the essence on.
bool Useful() {
    if (!Stocks::HasPlace(&Puntos.stock.honeyammount) && !Stocks::HasPlace(&Puntos.stock.resineammount)) {
        Alerts::ShowAlert(Lang::cantstore);
        return false;
    }
    if (Puntos.shops.beetries >= rewardsADay) {
        TellLimit(Lang::maxrewards);
        return false;
    }
    return PlayerDisguise::MayBeBought() && !MovePlayer::The()->Dead();
}

bool CanPay() {
    const Goods price{&Puntos.stock.resineammount, Puntos.shops.essprice};
    if (Stocks::Cover({&price, 1})) return true;
    Alerts::ShowAlert(Lang::notenoughresine);
    return false;
}

void PutOn() {
    Timers::The()->StartBeeTimer();
    SaveData::SaveResources();
}

}  // namespace

void Essence::Created() {
    card = owner.Need<List>("cards").AddEntry();
    card->SetName("essence");
    card->SetSiblingIndex(place);
    card->Need<Image>("ground").tint = Colour::Hex(0xA47658);
    card->Need<Image>("picture").Show(picture);
    card->Need<Image>("currency").Show("icon/resin");
    card->Get<Button>()->pressed = [this] {
        SoundFxs::MenuClick();
        if (Puntos.dungeon.dungeon) return;
        owner.Need<GoodsPanel>("confirmpanel").Open([this] { return Describe(); });
    };
}

void Essence::Enabled() {
    card->Need<Label>("name").SetText(Lang::rs5);
    card->Need<Label>("price").SetText(std::to_string(Puntos.shops.essprice));
}

GoodsPanel::Shown Essence::Describe() {
    Puntos.shops.beetries = std::clamp(Puntos.shops.beetries, 0, rewardsADay);
    return {.heading = Lang::oneuse,
            .title = Join({Lang::dailyrewards, ": ", Puntos.shops.beetries, "/", rewardsADay}),
            .info = Lang::rst5,
            .picture = picture,
            .brings = std::string(Lang::rs5),
            .price = std::to_string(Puntos.shops.essprice),
            .currency = "icon/resin",
            .buy = [this] { return BuyForResin(); },
            .gems = gemPrice,
            .buyForGems = [this] { return BuyForGems(); },
            .sold = PlayerDisguise::MayBeBought(),
            .closesShop = true};
}

Answer<bool> Essence::BuyForResin() {
    return Till::Close({.price = {{&Puntos.stock.resineammount, Puntos.shops.essprice}},
                        .possible = [](auto&) { return Useful() && CanPay(); },
                        .give = PutOn});
}

Answer<bool> Essence::BuyForGems() {
    if (Till::TurnsAwayGuest() || !Useful()) co_return false;
    const Press press;
    const GemShop::Offer offer{
        .type = GemShop::BeeEssence, .price = gemPrice, .possible = [](auto&) { return Useful(); }, .give = PutOn};
    const Answer<bool> asked = GemShop::ConfirmationWindow(offer);
    const bool bought = co_await asked;
    co_return bought;
}
