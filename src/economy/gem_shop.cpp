#include "economy/gem_shop.h"

#include "interface/alerts.h"
#include "interface/question.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/widgets/label.h"
#include "state/puntos.h"
#include "texts/lang.h"

static const Behaviour known("GemShop", Behaviour::Adds<GemShop>);

namespace {

struct OfferKind {
    GemShop::Type type;
    std::string_view goods;  ///< with keys in braces
    Text asks = Lang.confirmbuy;
    std::string_view unit = {};  ///< of the amount
    Text warning = {};
    std::vector<int StockState::*> into = {};  ///< the warning only counts while one of these has no room for it all
};
// clang-format off
const OfferKind kinds[] = {
    {GemShop::Shield,       "{shield}", Lang.confirmbuy, "hs."},
    {GemShop::BattleTokens, "{pherob}"},
    {GemShop::Fungus,       "{fungus}", Lang.confirmbuy, "", Lang.fungusdisc, {&StockState::fungusammount}},
    {GemShop::AntColour,    "{color}"},
    {GemShop::AphidFarm,    "", Lang.attractaphid},
    {GemShop::Costume,      "{color}"},
    {GemShop::Vinegaroon,   "", Lang.attractvine},
    {GemShop::Soldiers,     "{soldiers}"},
    {GemShop::FusionChance, "{hs6}"},
    {GemShop::BeeEssence,   "{rs5}"},
    {GemShop::DungeonEntry, "{fireantnest}"},
    {GemShop::Dig,          "", Lang.increasedigs},
    {GemShop::ResourcePack, "{resources}, 15 {pherobattles2}", Lang.confirmbuy, "", Lang.fungusdisc,
     {&StockState::fungusammount, &StockState::leafammount, &StockState::seedammount}},
    {GemShop::GardenPack,   "{seedtokens}, 1 {flowertokens}"},
    {GemShop::PetStats,     "{rraphstats}", Lang.confirmbuy, "", Lang.itsrandom},
    {GemShop::PetColour,    "{rraphcolor}", Lang.confirmbuy, "", Lang.itsrandom},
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
    const auto full = [&](int StockState::*stock) { return Stocks::Room(stock) < offer.ammount; };
    return kind.into.empty() || std::ranges::any_of(kind.into, full) ? std::string(kind.warning) : "";
}

}  // namespace

Answer<bool> GemShop::ConfirmationWindow(Offer offer) {
    if (!The() || Till::TurnsAwayGuest()) return false;
    if (Puntos.gems < offer.price) {
        Alerts::ShowAlert(Lang.notenoughgems);
        return false;
    }
    Till::Deal deal{.price = offer.also, .possible = offer.possible, .give = offer.give};
    deal.price.push_back({&StockState::gems, offer.price});
    return The()->owner.Need<Question>("").Ask(
        {.text = TextOf(offer), .warning = WarningOf(offer), .gems = offer.price, .confirm = [deal] {
             return Till::Close(deal);
         }});
}
