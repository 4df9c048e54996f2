#include "economy/level_shop.h"

#include "economy/till.h"
#include "homemap/day_night.h"
#include "interface/alerts.h"
#include "interface/sound_fxs.h"
#include "persistence/save_data.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/widgets/button.h"
#include "platform/widgets/image.h"
#include "platform/widgets/label.h"
#include "platform/widgets/list.h"
#include "state/level_table.h"
#include "state/shops.h"
#include "state/stocks.h"
#include "texts/common.h"
#include "texts/lang.h"
#include "texts/limits.h"
#include "texts/shops.h"

struct LevelShop::Kind {
    std::span<const ShopBonus> bonuses;
    std::string_view currency;
    Text tooDear;
    LevelTable<Colour> colours;  // of a card, by the bonus's level
};

namespace {

const LevelShop::Kind honeydew{
    honeyShop,
    "icon/honeydew",
    Lang::notenoughhoney,
    {Colour::Hex(0xFFFFFF), Colour::Hex(0xF6FFDD), Colour::Hex(0xEBFBBF), Colour::Hex(0xC9DD91), Colour::Hex(0xACC172),
     Colour::Hex(0x91A458), Colour::Hex(0x72853B)}};
const LevelShop::Kind resin{resinShop,
                            "icon/resin",
                            Lang::notenoughresine,
                            {Colour::Hex(0xFFFFFF), Colour::Hex(0xFFE9DD), Colour::Hex(0xFBD3BF), Colour::Hex(0xDDA191),
                             Colour::Hex(0xC18672), Colour::Hex(0xA47658), Colour::Hex(0x8C5D3F)}};

const Behaviour honeyKnown("HoneyShop", [](Object& object) { object.Add<LevelShop>(honeydew); });
const Behaviour resinKnown("ResinShop", [](Object& object) { object.Add<LevelShop>(resin); });

int LevelOf(const ShopBonus& bonus) { return std::clamp(*bonus.level, 0, bonus.price->Top()); }
bool AtTop(const ShopBonus& bonus) { return LevelOf(bonus) == bonus.price->Top(); }
int PriceOf(const ShopBonus& bonus) { return (*bonus.price)[LevelOf(bonus) + 1]; }

std::string PriceText(const ShopBonus& bonus) {
    return AtTop(bonus) ? std::string(Lang::max) : std::to_string(PriceOf(bonus));
}

/// What the bonus adds at a level: "+10%".
std::string ValueAt(const ShopBonus& bonus, int level) {
    if (bonus.reads.empty()) return Join({Lang::level, level});
    const bool hive = bonus.values.Empty();
    const Piece value =
        hive ? Piece(Puntos.shops.rsbeebonustx[static_cast<size_t>(level)]) : Piece(bonus.values[level]);
    return Fill(Label::Read(bonus.reads), {{"$b", value}});
}

}  // namespace

void LevelShop::Created() {
    auto& list = owner.Need<List>("cards");
    for (const ShopBonus& bonus : kind->bonuses) {
        Object& card = list.AddEntry();
        card.Get<Button>()->pressed = [this, &bonus] {
            SoundFxs::MenuClick();
            owner.Need<GoodsPanel>("confirmpanel").Open([this, &bonus] { return Describe(bonus); });
        };
        cards.emplace_back(card);
    }
}

void LevelShop::ShowBonuses() {
    for (size_t i = 0; i < cards.size(); ++i) ShowBonus(*cards[i], kind->bonuses[i]);
}

void LevelShop::ShowBonus(Object& card, const ShopBonus& bonus) const {
    const int level = LevelOf(bonus);
    card.Get<Button>()->pressable = !bonus.opener || *bonus.opener >= 1;
    card.Need<Image>("ground").tint = kind->colours[level];
    card.Need<Image>("picture").Show(bonus.picture);
    card.Need<Label>("name").SetText(bonus.name);
    const std::string reached = level > 0 ? Join({Lang::level, level}) : "";
    card.Need<Label>("level").SetText(AtTop(bonus) ? Join({reached, " ", Lang::max}) : reached);
    const bool helps = !bonus.reads.empty() && (level > 0 || bonus.helpsUnbought);
    card.Need<Label>("bonus").SetText(helps ? ValueAt(bonus, level) : "");
    card.Need<Label>("price").SetText(PriceText(bonus));
    card.Need<Image>("currency").Show(AtTop(bonus) ? "" : kind->currency);
}

GoodsPanel::Shown LevelShop::Describe(const ShopBonus& bonus) {
    const int level = LevelOf(bonus);
    const std::string next = Join({Lang::nextlv, ":  ", ValueAt(bonus, level + !AtTop(bonus))});
    return {.heading = Lang::upgrade,
            .title = bonus.name,
            .info = bonus.info,
            .picture = bonus.picture,
            .brings = AtTop(bonus) ? std::string(Lang::max) : next,
            .price = PriceText(bonus),
            .currency = AtTop(bonus) ? "" : kind->currency,
            .buy = [this, &bonus, level] { return BuyBonus(bonus, level); }};
}

/// `level` is the one for which the panel showed the price.
Answer<bool> LevelShop::BuyBonus(const ShopBonus& bonus, int level) {
    const auto possible = [this, &bonus, level](const Till::Deal& deal) {
        if (LevelOf(bonus) != level) return false;
        if (!AtTop(bonus) && Stocks::Cover(deal.price)) return true;
        Alerts::ShowAlert(AtTop(bonus) ? Lang::alreadymax : kind->tooDear);
        return false;
    };
    const auto raise = [&bonus] {
        *bonus.level = LevelOf(bonus) + 1;
        DayNight::UpdateWorkersSoldiersSpeed();
        SaveData::SaveResources();
    };
    const Till::Deal deal{.price = {{bonus.currency, PriceOf(bonus)}}, .possible = possible, .give = raise};
    const Answer<bool> closed = Till::Close(deal);
    const bool bought = co_await closed;
    if (bought) {
        ShowBonuses();
        Alerts::ShowAlert(Lang::upgradesuccesful);
    }
    co_return bought;
}
