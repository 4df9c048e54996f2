#include "economy/gem_goods.h"

#include "economy/gem_shop.h"
#include "homemap/creature_spawning.h"
#include "interface/alerts.h"
#include "interface/sound_fxs.h"
#include "persistence/save_data.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "platform/widgets/button.h"
#include "platform/widgets/label.h"
#include "platform/widgets/list.h"
#include "state/puntos.h"
#include "texts/lang.h"

static const Behaviour known("GemGoods", Behaviour::Adds<GemGoods>);

struct GemGood {
    std::string_view card;
    GemShop::Type type;
    int amount;
    int (*price)();
    bool (*possible)();  // tells the player why not
    void (*give)();
};

namespace {

constexpr int fungus = 300, pack = 3000, tokensInPack = 15;

void GiveFungus() { Till::Credit({&StockState::fungusammount, fungus}); }

void GivePack() {
    for (const auto stock : {&StockState::fungusammount, &StockState::leafammount, &StockState::seedammount}) {
        Till::Credit({stock, pack});
    }
    Puntos.pherobdaily += tokensInPack;
    SaveData::SavePheroDailies();
}

bool CallsVinegaroon() {
    constexpr int chamberLevel = 6;  // of body parts; the quest's text names another one
    const auto refuse = [](const std::string& why) {
        Alerts::ShowAlert(why);
        return false;
    };
    if (!Puntos.weekend) return refuse(Lang.onlyweekends);
    if (Stage::Find("vine")) return refuse(Lang.vinealreadyinmap);
    if (Puntos.insectchamberlv < chamberLevel) {
        std::string text = Lang.q37;
        std::ranges::replace(text, '2', static_cast<char>('0' + chamberLevel));
        return refuse(text);
    }
    return !Puntos.dungeon;
}

/// Each one of a day costs twice as much as the one before.
void GiveVinegaroon() {
    Puntos.vinegemprice *= 2;
    ++Puntos.vinegemmed;
    SpawnVine();
}

constexpr auto always = [] { return true; };
constexpr GemGood goods[] = {
    {"fungus", GemShop::Fungus, fungus, [] { return 100; }, always, GiveFungus},
    {"pack", GemShop::ResourcePack, pack, [] { return 550; }, always, GivePack},
    {"vinegaroon", GemShop::Vinegaroon, 1, [] { return Puntos.vinegemprice; }, CallsVinegaroon, GiveVinegaroon},
};

}  // namespace

void GemGoods::Created() {
    constexpr int packLevel = 10;
    packs = std::min({Puntos.foodchamberlv, Puntos.leafchamberlv, Puntos.seedchamberlv}) >= packLevel;
    for (const GemGood& good : goods) {
        owner.Need("goods").Need<Button>(good.card).pressed = [this, &good] { Buy(good); };
    }
}

void GemGoods::Enabled() {
    auto& list = owner.Need<List>("goods");
    for (const GemGood& good : goods) {
        list.owner.Need(good.card).Need<Label>("price/gems").SetText(std::to_string(good.price()));
    }
    list.owner.Need("fungus").SetActive(!packs && Puntos.foodchamberlv > 0);
    list.owner.Need("pack").SetActive(packs);
    list.owner.Need<Label>("advert/pherobdailyamm").SetText(std::to_string(Puntos.pherobdaily));
    list.columns = static_cast<int>(std::ranges::count_if(list.Entries(), &Object::Active));
}

Handler GemGoods::Buy(const GemGood& good) {
    SoundFxs::MenuClick();
    if (!good.possible()) co_return;
    const GemShop::Offer offer{.type = good.type,
                               .ammount = good.amount,
                               .price = good.price(),
                               .possible = [&good](auto&) { return good.possible(); },
                               .give = good.give};
    const Answer<bool> asked = GemShop::ConfirmationWindow(offer);
    co_await asked;
    if (owner.InScene()) Enabled();
}
