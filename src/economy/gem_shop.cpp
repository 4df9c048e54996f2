#include "economy/gem_shop.h"

#include "interface/alerts.h"
#include "interface/question.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/widgets/image.h"
#include "platform/widgets/label.h"
#include "state/stocks.h"
#include "texts/lang.h"
#include "texts/shops.h"
#include "texts/shortages.h"
#include "texts/times.h"

static const Behaviour known("GemShop", Behaviour::Adds<GemShop>);

namespace {

struct OfferKind {
    GemShop::Type type;
    std::string_view picture;
    std::string_view goods;  ///< {keys} are replaced by their texts
    Text asks = Lang::confirmbuy;
    Text unit = {};  ///< of the amount
    Text warning = {};
    std::vector<int*> into = {};  ///< if given, only warns when one of these has no room for all of it
};
// clang-format off
const OfferKind kinds[] = {
    {GemShop::Shield,       "icon/shield",         "{shield}", Lang::confirmbuy, Lang::hs},
    {GemShop::BattleTokens, "icon/battle_token",   "{pherob}"},
    {GemShop::Fungus,       "icon/fungus",         "{fungus}", Lang::confirmbuy, {}, Lang::fungusdisc,
     {&Puntos.stock.fungusammount}},
    {GemShop::AntColour,    "icon/skin",           "{color}"},
    {GemShop::AphidFarm,    "icon/aphid",          "", Lang::attractaphid},
    {GemShop::Costume,      "icon/skin",           "{color}"},
    {GemShop::Vinegaroon,   "icon/vine",           "", Lang::attractvine},
    {GemShop::Soldiers,     "icon/soldier",        "{soldiers}"},
    {GemShop::FusionChance, "icon/fuse",           "{hs6}"},
    {GemShop::BeeEssence,   "icon/essence",        "{rs5}"},
    {GemShop::DungeonEntry, "icon/red_queen",      "{fireantnest}"},
    {GemShop::Dig,          "icon/spade",          "", Lang::increasedigs},
    {GemShop::ResourcePack, "icon/chamber_fungus", "{resources}, 15 {pherob}", Lang::confirmbuy, {},
     Lang::fungusdisc, {&Puntos.stock.fungusammount, &Puntos.stock.leafammount, &Puntos.stock.seedammount}},
    {GemShop::GardenPack,   "icon/seed_token",     "{seedtokens}, 1 {flowertokens}"},
    {GemShop::PetStats,     "icon/aphid",          "{rraphstats}", Lang::confirmbuy, {}, Lang::itsrandom},
    {GemShop::PetColour,    "icon/aphid",          "{rraphcolor}", Lang::confirmbuy, {}, Lang::itsrandom},
    {GemShop::RoomWin,      "icon/trophy",         "", Lang::resetdaily},
    {GemShop::Strawberry,   "icon/strawberry",     "{fruit1_24}", Lang::fruit1tip},
};
// clang-format on

const OfferKind& KindOf(const GemShop::Offer& offer) { return *std::ranges::find(kinds, offer.type, &OfferKind::type); }

std::string TextOf(const GemShop::Offer& offer) {
    const OfferKind& kind = KindOf(offer);
    const std::string amount = offer.ammount > 0 ? Join({offer.ammount, kind.unit}) : "";
    return Fill(kind.asks, {{"$q", amount}, {"$id", Label::Read(kind.goods)}, {"$am", offer.price}});
}

std::string WarningOf(const GemShop::Offer& offer) {
    const OfferKind& kind = KindOf(offer);
    const auto full = [&](int* stock) { return Stocks::Room(stock) < offer.ammount; };
    return kind.into.empty() || std::ranges::any_of(kind.into, full) ? std::string(kind.warning) : "";
}

/// The question about the strawberry is longer, so it gets its name as a heading, and more room for its text.
void Furnish(Object& panel, const OfferKind& kind) {
    constexpr float height = 300, lines = 60, heading = 36, moreLines = 44;
    const bool tells = kind.type == GemShop::Strawberry;
    panel.Need<Image>("picture").Show(kind.picture);
    panel.Need<Label>("name").SetText(tells ? Label::Read(kind.goods) : "");
    panel.Need<Widget>("").size.y = height + (tells ? heading + moreLines : 0);
    panel.Need<Label>("text").size.y = lines + (tells ? moreLines : 0);
}

bool CanPay(const GemShop::Offer& offer) {
    if (Puntos.stock.gems >= offer.price) return true;
    Alerts::ShowAlert(Lang::notenoughgems);
    return false;
}

}  // namespace

Answer<bool> GemShop::ConfirmationWindow(Offer offer) {
    if (!The() || Till::TurnsAwayGuest()) return false;
    if (offer.type != Strawberry && !CanPay(offer)) return false;
    Till::Deal deal{.price = offer.also, .possible = offer.possible, .give = offer.give};
    deal.price.push_back({&Puntos.stock.gems, offer.price});
    const auto confirm = [deal, offer] {
        return offer.type != Strawberry || CanPay(offer) ? Till::Close(deal) : Answer<bool>(false);
    };
    const auto warning = [offer] { return WarningOf(offer); };
    return The()->owner.Need<Question>("").Ask({.text = TextOf(offer),
                                                .warning = warning,
                                                .gems = offer.price,
                                                .furnish = [offer] { Furnish(The()->owner, KindOf(offer)); },
                                                .confirm = confirm});
}
