#include "garden/garden_shop.h"

#include "economy/gem_shop.h"
#include "garden/digging.h"
#include "garden/flower_seeds.h"
#include "garden/garden_question.h"
#include "interface/alerts.h"
#include "interface/sound_fxs.h"
#include "interface/today.h"
#include "persistence/outbox.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/random.h"
#include "platform/widgets/button.h"
#include "platform/widgets/image.h"
#include "platform/widgets/label.h"
#include "platform/widgets/list.h"
#include "state/chambers.h"
#include "state/garden.h"
#include "state/garden_kinds.h"
#include "state/stocks.h"
#include "texts/common.h"
#include "texts/garden.h"
#include "texts/lang.h"
#include "texts/limits.h"
#include "texts/quests.h"
#include "texts/shortages.h"

static const Behaviour known("GardenShop", Behaviour::Adds<GardenShop>);

namespace {

struct Offer {
    std::string_view picture, says;
    Goods price;
    int most;  ///< in a day
    int* bought;
    void (*give)();
};

constexpr int redSage = 5;
constexpr Goods pack[] = {{&Puntos.stock.seedtokens, 50}, {&Puntos.stock.flowertokens, 1}};

void GiveRedSage() { Digging::AddRedSageSeed(1, true, false); }

void GivePlantSeed() {
    const int type = Random::Whole(GardenKind::firstPlant, gardenKinds.back().type + 1);
    FlowerSeeds::ShowAlert(Lang::obtainedseed, FindGardenKind(type)->SeedPicture());
    Digging::Add(type, 1);
}

void GivePack() {
    ++Puntos.garden.shoppacksbought;
    for (const Goods& tokens : pack) Till::Credit(tokens);
}

// clang-format off
const Offer offers[] = {
    {"seed/sage", "seed5name", {&Puntos.stock.seedtokens, 15}, 2, &Puntos.garden.shoplimitredsage, GiveRedSage},
    {"seed/firecracker", "defensef", {&Puntos.stock.seedtokens, 20}, 1, &Puntos.garden.shoplimitfcseed, GivePlantSeed},
    {"icon/seed_token", "", {&Puntos.stock.gems, 250}, 1, &Puntos.garden.shoplimitgempack, GivePack},
};
// clang-format on

bool ForGems(const Offer& offer) { return offer.price.stock == &Puntos.stock.gems; }

/// Why the offer can't be bought now; empty if it can.
Text WhyNot(const Offer& offer) {
    if (*offer.bought >= offer.most) return Lang::limitreached;
    if (!Stocks::Cover({&offer.price, 1})) return ForGems(offer) ? Lang::notenoughgems : Lang::notokens;
    return {};
}

bool HasWell() {
    constexpr int level = 10;
    if (Puntos.chambers[Chamber::Water].level >= level) return true;
    Alerts::ShowAlert(Fill(Lang::q105, {{"$chamber", Lang::waterchamber}, {"$num", level}}));
    return false;
}

bool HasRoomForSage() {
    const auto sage = std::ranges::find(Puntos.garden.seedinv, redSage, [](const auto& stack) { return stack->type; });
    if (sage == Puntos.garden.seedinv.end() || (*sage)->amount < Digging::mostOfAKind) return true;
    Alerts::ShowAlert(Lang::invfull);
    return false;
}

bool Possible(const Offer& offer) {
    if (*offer.bought >= offer.most && !LoadedToday()) return false;
    const Text reason = WhyNot(offer);
    if (reason) Alerts::ShowAlert(reason);
    return !reason;
}

void Give(const Offer& offer) {
    ++(*offer.bought);
    offer.give();
    SoundFxs::Notice();
    FlowerSeeds::ShowInv();
    GardenShop::The()->Show();
    Outbox::Save(Writer::Garden);
}

void Buy(const Offer& offer) {
    SoundFxs::MenuClick();
    if (Till::TurnsAwayGuest() || (!ForGems(offer) && !HasWell()) || !Possible(offer)) return;
    const auto possible = [&offer](auto&) {
        return Possible(offer) && (offer.give != GiveRedSage || HasRoomForSage());
    };
    const auto give = [&offer] { Give(offer); };
    if (ForGems(offer)) {
        GemShop::ConfirmationWindow({.type = GemShop::GardenPack,
                                     .ammount = pack[0].amount,
                                     .price = offer.price.amount,
                                     .possible = possible,
                                     .give = give});
        return;
    }
    const Till::Deal deal{.price = {offer.price}, .possible = possible, .give = give};
    GardenQuestion::Ask({.text = Lang::purchaseconfirmation,
                         .picture = std::string(offer.picture),
                         .below = offer.give == GiveRedSage ? "1" : "?",
                         .price = {offer.price},
                         .confirm = [deal](int) { return Till::Close(deal); }});
}

}  // namespace

void GardenShop::Show() {
    owner.Need<Label>("purse/seedtokens").SetText(std::to_string(Puntos.stock.seedtokens));
    owner.Need<Label>("purse/flowertokens").SetText(std::to_string(Puntos.stock.flowertokens));
    owner.Need<List>("offers").Fill(static_cast<int>(std::size(offers)), [](Object& card, int number) {
        const Offer& offer = offers[number];
        card.Need<Image>("picture").Show(offer.picture);
        card.Need<Label>("name").SetText(Label::Read(offer.says));
        card.Need("pack").SetActive(ForGems(offer));
        card.Need<Label>("pack/seedtokens").SetText(std::to_string(pack[0].amount));
        card.Need<Label>("pack/flowertokens").SetText(std::to_string(pack[1].amount));
        card.Need<Label>("today").SetText(Join({*offer.bought, "/", offer.most}));
        card.Need<Image>("buy/paid").Show(ForGems(offer) ? "icon/gem" : "icon/seed_token");
        card.Need<Label>("buy/price").SetText(std::to_string(offer.price.amount));
        card.Need<Button>("buy").pressed = [&offer] { Buy(offer); };
    });
}
