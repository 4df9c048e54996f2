#include "economy/gem_goods.h"

#include "economy/gem_shop.h"
#include "economy/skin_manager.h"
#include "garden/aphid_farm.h"
#include "homemap/creature_spawning.h"
#include "interface/alerts.h"
#include "interface/game_window.h"
#include "interface/sound_fxs.h"
#include "interface/today.h"
#include "persistence/outbox.h"
#include "persistence/save_data.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "platform/widgets/button.h"
#include "platform/widgets/image.h"
#include "platform/widgets/label.h"
#include "platform/widgets/list.h"
#include "platform/widgets/panel.h"
#include "pvp/matching/find_opponent.h"
#include "state/account.h"
#include "state/chambers.h"
#include "state/dungeon.h"
#include "state/home_map.h"
#include "state/moments.h"
#include "state/raid.h"
#include "state/statistics.h"
#include "state/stocks.h"
#include "texts/feasts.h"
#include "texts/lang.h"
#include "texts/limits.h"
#include "texts/quests.h"
#include "texts/shops.h"
#include "texts/shortages.h"
#include "texts/times.h"

static const Behaviour known("GemGoods", Behaviour::Adds<GemGoods>);

namespace {

struct Portion {
    int amount;
    int price;  ///< gems
};

}  // namespace

/// A card. Goods without `give` are sold by a class of their own, which handles the press on the card. A card whose
/// press nothing handles stays hidden.
struct GemGood {
    std::string_view card, picture;
    std::string_view says;               ///< {keys} are replaced by their texts
    std::vector<Portion> portions = {};  ///< if there are several, the player chooses one
    GemShop::Type type = {};
    void (*give)(int amount) = nullptr;
    bool (*possible)() = [] { return true; };  ///< tells the player why not
    std::string_view sign = {};                ///< on its button, in place of a price
    Text unit = {};                            ///< of its amounts
};

namespace {

constexpr int tokensInPack = 15;
constexpr auto inPack = {&Puntos.stock.fungusammount, &Puntos.stock.leafammount, &Puntos.stock.seedammount};

bool Refuse(const std::string& why) {
    Alerts::ShowAlert(why);
    return false;
}

void GiveTokens(int amount) {
    Puntos.raid.pherobdaily += amount;
    Outbox::Save(Writer::PheroDailies);
}

bool HasRoom(std::initializer_list<int*> stocks) {
    return std::ranges::any_of(stocks, [](int* stock) { return Stocks::Room(stock) > 0; }) || Refuse(Lang::maxreached);
}

void GiveFungus(int amount) { Till::Credit({&Puntos.stock.fungusammount, amount}); }

void GivePack(int amount) {
    for (const auto stock : inPack) Till::Credit({stock, amount});
    GiveTokens(tokensInPack);
}

/// Comes on top of what is left of the current shield. Only whole hours can be saved, so a shield that has begun one is
/// saved as if it had been bought a little earlier.
void GiveShield(int hours) {
    constexpr int64_t hour = 3600;
    const int64_t left = FindOpponent::The()->ShieldLeft(), begun = (left + hour - 1) / hour;
    SaveData::SaveShieldFromGemShop(ServerSecond() + left - begun * hour, hours + static_cast<int>(begun));
    FindOpponent::The()->BeginShield(left + hours * hour);
}

bool HasQueensChamber() { return Puntos.chambers[Chamber::Queen].level > 1 || Refuse(Lang::cantbuyshield); }

bool CallsVinegaroon() {
    constexpr int chamberLevel = 6;  // of the chamber for body parts; the quest's text, which is used below, says 2
    if (!Puntos.map.weekend) return Refuse(Lang::onlyweekends);
    if (Stage::Find("vine")) return Refuse(Lang::vinealreadyinmap);
    if (Puntos.map.vinegemprice > HomeMapState().vinegemprice && !LoadedToday()) return false;
    if (Puntos.chambers[Chamber::Parts].level < chamberLevel) {
        std::string text = Lang::q37;
        std::ranges::replace(text, '2', static_cast<char>('0' + chamberLevel));
        return Refuse(text);
    }
    return !Puntos.dungeon.dungeon;
}

/// Each further one on the same day costs twice as much as the one before.
void GiveVinegaroon(int) {
    Puntos.map.vinegemprice *= 2;
    ++Puntos.statistics.vinegemmed;
    SpawnVine();
}

bool CallsAphids() {
    if (Puntos.map.aphidfarminmap || Puntos.map.aphidworkers > 0) {
        return Refuse(Lang::aphidalreadynear);
    }
    const bool due = Puntos.map.aphidtimelast > 0 && SecondsSince(Puntos.map.aphidtimelast) > Puntos.map.aphidtimer;
    if (due) return LoadedToday() && Refuse(Lang::restart2);  // a new one is there then, for nothing
    return Puntos.chambers[Chamber::Honeydew].level > 0 ? !Puntos.dungeon.dungeon : Refuse(Lang::buildhoney);
}

void CallAphids(int) {
    ++Puntos.statistics.aphidsgem;
    AphidFarmHandler::The()->ReSpawn();
}

bool NoStrawberryLies() { return !Puntos.map.strawberry || !Puntos.map.strawberry->Active(); }

void GiveStrawberry(int) {
    constexpr int strawberry = 1;
    Puntos.map.strawberry->SetActive(true);
    Puntos.map.fruittimer = ServerSecond();
    SaveData::SaveFruitTimer(strawberry);
}

// clang-format off
const GemGood goods[] = {
    {"shields", "icon/shield", "{shields}", {{12, 200}, {24, 300}, {72, 750}}, GemShop::Shield, GiveShield, HasQueensChamber,
     {}, Lang::h},
    {"tokens", "icon/battle_token", "{pherobattles2}", {{30, 100}, {100, 300}, {250, 700}}, GemShop::BattleTokens, GiveTokens},
    {.card = "advert", .picture = "icon/battle_token", .says = "{rewardtext2}", .sign = "icon/eye"},
    {"skins", "icon/skin", "{antcolor}"},
    {"fungus", "icon/fungus", "{fungus}", {{300, 100}}, GemShop::Fungus, GiveFungus,
     [] { return HasRoom({&Puntos.stock.fungusammount}); }},
    {"pack", "icon/chamber_fungus", "{resources}, 15 {pherob}", {{3000, 550}}, GemShop::ResourcePack, GivePack,
     [] { return HasRoom(inPack); }},
    {"vinegaroon", "icon/vine", "{vine}", {{1, 50}}, GemShop::Vinegaroon, GiveVinegaroon, CallsVinegaroon},
    {"aphids", "icon/aphid", "{newaphidtitle}", {{1, 200}}, GemShop::AphidFarm, CallAphids, CallsAphids},
    {"strawberry", "icon/strawberry", "{fruit1_24}", {{1, 250}}, GemShop::Strawberry, GiveStrawberry, NoStrawberryLies},
    {"namechange", "icon/account", "{namechange}"},
};
// clang-format on

int PriceOf(const GemGood& good, size_t portion) {
    return good.type == GemShop::Vinegaroon ? Puntos.map.vinegemprice : good.portions[portion].price;
}

void Write(Object& card, const GemGood& good) {
    card.Need<Image>("picture").Show(good.picture);
    card.Need<Label>("label").Say(good.says);
    if (good.sign.empty()) return;
    auto& sign = card.Need<Image>("price/icon");
    sign.Show(good.sign);
    sign.owner.SetLocalPosition({0, sign.owner.LocalPosition().y});
}

void WritePortion(Object& card, const GemGood& good, size_t portion) {
    const int amount = good.portions[portion].amount;
    card.Need<Label>("amount").SetText(amount > 1 ? Join({amount, good.unit}) : "");
    card.Need<Label>("price/gems").SetText(std::to_string(PriceOf(good, portion)));
}

}  // namespace

// The cards are made when the map opens: other classes need theirs before the window is opened for the first time.
void GemGoods::Created() {
    constexpr int packLevel = 10;
    packs = std::min({Puntos.chambers[Chamber::Food].level, Puntos.chambers[Chamber::Leaf].level,
                      Puntos.chambers[Chamber::Seed].level}) >= packLevel;
    panel = owner.Need("gempanel");
    panel->Need<GameWindow>("").opened = [this] { Refresh(); };
    panel->Need<List>("goods").Fill(std::size(goods), [this](Object& card, int number) {
        const GemGood& good = goods[number];
        card.SetName(std::string(good.card));
        Write(card, good);
        if (good.give) card.Need<Button>("").pressed = [this, &good] { Press(good); };
    });
    panel->Need<Button>("goods/skins").pressed = [this] { panel->Need<GameWindow>("skinpanel").Toggle(); };
    panel->Need<Label>("goods/skins/price/gems").SetText(std::to_string(SkinManager::PriceOf({.colour = 1})) + "+");
}

void GemGoods::Refresh() {
    auto& list = panel->Need<List>("goods");
    for (const GemGood& good : goods) {
        Object& card = list.owner.Need(good.card);
        card.SetActive(static_cast<bool>(card.Need<Button>("").pressed));
        if (good.portions.size() == 1) WritePortion(card, good, 0);
        // The lowest price
        if (good.portions.size() > 1) card.Need<Label>("price/gems").SetText(std::to_string(PriceOf(good, 0)) + "+");
    }
    list.owner.Need("fungus").SetActive(!packs && Puntos.chambers[Chamber::Food].level > 0);
    list.owner.Need("pack").SetActive(packs);
    list.columns = static_cast<int>(std::ranges::count_if(list.Entries(), &Object::Active) + 1) / 2;
    const float card = list.Entries().front()->Need<Widget>("").size.x + list.gap.x, frame = 50;
    panel->Need<Panel>("").size.x = static_cast<float>(list.columns) * card + frame;
}

/// The strawberry is sold again as soon as the last one is gone.
void GemGoods::Frame() {
    if (!panel->Active()) return;
    auto& strawberry = panel->Need<Button>("goods/strawberry");
    strawberry.pressable = NoStrawberryLies();
    strawberry.owner.Need("price").SetActive(!strawberry.owner.Need("lasts").Active());
}

void GemGoods::Press(const GemGood& good) {
    if (good.portions.size() == 1) return void(Buy(good, 0));
    SoundFxs::MenuClick();
    if (good.possible()) OpenAmounts(good);
}

void GemGoods::OpenAmounts(const GemGood& good) {
    const Object& amounts = panel->Need("amounts");
    amounts.Need<Label>("title").Say(good.says);
    amounts.Need<List>("cards").Fill(static_cast<int>(good.portions.size()), [&](Object& card, int number) {
        const auto portion = static_cast<size_t>(number);
        Write(card, good);
        WritePortion(card, good, portion);
        card.Need<Button>("").pressed = [this, &good, portion] { Buy(good, portion); };
    });
    amounts.Need<GameWindow>("").Open();
}

Handler GemGoods::Buy(const GemGood& good, size_t portion) {
    SoundFxs::MenuClick();
    if (!good.possible()) co_return;
    const int amount = good.portions[portion].amount;
    const GemShop::Offer offer{.type = good.type,
                               .ammount = amount,
                               .price = PriceOf(good, portion),
                               .possible = [&good](auto&) { return good.possible(); },
                               .give = [&good, amount] { good.give(amount); }};
    const Answer<bool> asked = GemShop::ConfirmationWindow(offer);
    co_await asked;
    Refresh();
}
