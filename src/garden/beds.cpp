#include "garden/beds.h"

#include "economy/till.h"
#include "garden/garden_question.h"
#include "garden/plots.h"
#include "interface/alerts.h"
#include "interface/sound_fxs.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/widgets/button.h"
#include "platform/widgets/image.h"
#include "platform/widgets/label.h"
#include "platform/widgets/list.h"
#include "state/account.h"
#include "state/garden.h"
#include "state/garden_kinds.h"
#include "state/stocks.h"
#include "texts/common.h"
#include "texts/garden.h"
#include "texts/garden_names.h"
#include "texts/lang.h"
#include "texts/shortages.h"

static const Behaviour known("Beds", Behaviour::Adds<Beds>);

namespace {

constexpr int amount = 6;

/// What each stage looks like in the window, and what the plot waits for.
struct Look {
    std::string_view ground = "garden/plot", sign = {};
    Text says = {};
    bool grows = false;
};
constexpr Look looks[] = {
    {},
    {.ground = "garden/plot_dry", .sign = "icon/water", .says = Lang::towater},
    {.grows = true},
    {.ground = "garden/plot_dry", .sign = "icon/water", .says = Lang::towater},
    {.grows = true},
    {.sign = "ui/check", .says = Lang::rdy},
};

/// The picture of the weeds on a plot that the player hasn't bought yet, the same as on the map.
std::string Weeds(int plot) {
    constexpr int kinds[amount] = {1, 3, 2, 3, 2, 1};
    return "garden/plot_locked" + std::to_string(kinds[plot - 1]);
}

void Unlock(const Plots::Plot& plot) {
    if (Puntos.stock.gems < Plots::groundPrice) return Alerts::ShowAlert(Lang::notenoughgems);
    GardenQuestion::Ask({.text = Fill(Lang::plotpurchaseunlock, {{"$num", Plots::groundPrice}}),
                         .picture = Weeds(plot->ix),
                         .gems = Plots::groundPrice,
                         .confirm = [plot](int) { return Plots::Unlock(plot); }});
}

}  // namespace

void Beds::Show() {
    owner.Need<List>("beds").Fill(amount, [](Object& card, int number) {
        const auto place = static_cast<size_t>(number);
        // A guest has no plots, and sees them all overgrown.
        if (place < Puntos.garden.gardenpatch.size()) return ShowBed(card, Puntos.garden.gardenpatch[place]);
        ShowBed(card, std::make_shared<GardenPatch>(GardenPatch{.ix = number + 1}));
    });
}

void Beds::ShowBed(const Object& card, const std::shared_ptr<GardenPatch>& plot) {
    const Look& look = looks[static_cast<size_t>(plot->unlocked ? plot->status : 0)];
    const GardenKind* kind = plot->unlocked && plot->status > 0 ? FindGardenKind(plot->seedtype) : nullptr;
    const bool ripe = kind && !look.grows && look.sign == "ui/check";

    card.Need<Image>("ground").Show(plot->unlocked ? look.ground : Weeds(plot->ix));
    card.Need<Image>("grown").Show(ripe ? kind->PlotPicture() : kind ? Plots::Sprouts(*plot) : "");
    card.Need<Image>("seed").Show(kind && !ripe ? kind->SeedPicture() : "");
    card.Need<Label>("name").SetText(kind ? Lang::GetSeedName({.type = plot->seedtype}, false) : Lang::gardenplot);
    card.Need<Image>("sign").Show(plot->unlocked ? look.sign : "ui/lock");
    card.Need<Label>("state").SetText(look.says);
    card.Need("growth").SetActive(look.grows);
    auto& pay = card.Need<Button>("pay");
    pay.owner.SetActive(look.grows || (!plot->unlocked && !Puntos.account.guest));
    pay.pressed = [plot] {
        if (plot->unlocked) {
            SoundFxs::MenuClick();
            Plots::FinishwithGems(plot);
        } else {
            Unlock(plot);
        }
    };
    card.Need<Label>("pay/gems").SetText(std::to_string(Plots::groundPrice));
    if (look.grows) ShowGrowth(card, *plot);
}

void Beds::ShowGrowth(const Object& card, const GardenPatch& plot) {
    const double left = Plots::Left(plot);
    card.Need<Image>("grown").Show(Plots::Sprouts(plot));
    card.Need<Image>("growth/progress").fill = static_cast<float>(1 - left / Puntos.garden.patchtimer);
    card.Need<Label>("growth/time").SetText(Plots::Countdown(left));
    card.Need<Label>("pay/gems").SetText(std::to_string(Plots::FinishPrice(plot)));
}

void Beds::Frame() {
    const auto cards = owner.Need<List>("beds").Entries();
    for (size_t i = 0; i < std::min(cards.size(), Puntos.garden.gardenpatch.size()); ++i) {
        const GardenPatch& plot = *Puntos.garden.gardenpatch[i];
        if (plot.unlocked && looks[static_cast<size_t>(plot.status)].grows) ShowGrowth(*cards[i], plot);
    }
}
