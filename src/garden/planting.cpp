#include "garden/planting.h"

#include "economy/till.h"
#include "garden/flower_seeds.h"
#include "interface/alerts.h"
#include "interface/game_window.h"
#include "interface/sound_fxs.h"
#include "persistence/outbox.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/widgets/button.h"
#include "platform/widgets/image.h"
#include "platform/widgets/label.h"
#include "platform/widgets/list.h"
#include "state/garden.h"
#include "state/garden_kinds.h"
#include "state/stocks.h"
#include "texts/garden.h"
#include "texts/garden_names.h"
#include "texts/lang.h"
#include "texts/shortages.h"
#include "units/bonuses.h"

static const Behaviour known("Planting", Behaviour::Adds<Planting>);

namespace {

Goods PriceOf(const GardenKind& kind) {
    return kind.PlantingPrice(static_cast<int>(PetLevelWith(PetStat::CheapSeeds)));
}

/// Takes one seed out of the bag. An empty stack is removed.
void TakeOne(const std::shared_ptr<Seed>& stack) {
    if (--stack->amount < 1) std::erase(Puntos.garden.seedinv, stack);
}

}  // namespace

void Planting::Created() {
    owner.Need<Button>("details/plant").pressed = [this] { ConfirmPlantBT(); };
}

void Planting::OpenFor(const std::shared_ptr<GardenPatch>& where) {
    plot = where;
    chosen.Clear();
    owner.Need<Widget>("").StandFor(std::to_string(plot->ix));
    owner.Need<GameWindow>("").Open();
    Show();
}

void Planting::Close() { owner.Need<GameWindow>("").Close(); }

void Planting::Show() {
    const auto& stacks = Puntos.garden.seedinv;
    if (std::ranges::count(stacks, chosen.At(0)) == 0) chosen.Clear();  // the last one was planted
    owner.Need<List>("seeds").Fill(static_cast<int>(stacks.size()), [&](Object& entry, int number) {
        const std::shared_ptr<Seed> stack = stacks[static_cast<size_t>(number)];
        entry.Need<Image>("picture").Show(FindGardenKind(stack->type)->SeedPicture());
        entry.Need<Label>("num").SetText(std::to_string(stack->amount));
        auto& card = entry.Need<Button>("");
        card.selected = chosen.Has(stack);
        card.StandFor(WhichOf(stack));
        card.pressed = [this, stack] { ClickPlant(stack); };
    });
    const std::shared_ptr<Seed> seed = chosen.At(0);
    owner.Need("details").SetActive(bool(seed));
    owner.Need("hint").SetActive(!seed);
    if (!seed) return;
    const GardenKind& kind = *FindGardenKind(seed->type);
    const Goods price = PriceOf(kind);
    owner.Need<Image>("details/picture").Show(kind.Icon());
    owner.Need<Label>("details/name").SetText(Lang::GetSeedName(*seed, false));
    owner.Need<Label>("details/text").SetText(Lang::GetSeedName(*seed, true));
    owner.Need<Image>("details/plant/paid").Show(kind.Defends() ? "icon/resin" : "icon/honeydew");
    owner.Need<Label>("details/plant/price").SetText(std::to_string(price.amount));
}

void Planting::ClickPlant(const std::shared_ptr<Seed>& seed) {
    SoundFxs::MenuClick();
    chosen.Press(seed);
    Show();
}

Handler Planting::ConfirmPlantBT() {
    const std::shared_ptr<Seed> seed = chosen.At(0);
    const std::shared_ptr<GardenPatch> bed = plot;
    if (!seed || !bed) co_return Alerts::ShowAlert(Lang::selectseed);
    const std::vector<Goods> price{PriceOf(*FindGardenKind(seed->type))};
    if (!Stocks::Cover(price)) {
        Alerts::ShowAlert(Lang::notenough);
        co_return Close();
    }
    const auto possible = [seed, bed](auto&) {
        return bed->status == 0 && bed->unlocked && std::ranges::count(Puntos.garden.seedinv, seed) > 0;
    };
    const Answer<bool> planted = Till::Close({.price = price, .possible = possible, .give = [seed, bed] {
                                                  bed->status = 1;
                                                  bed->seedtype = seed->type;
                                                  TakeOne(seed);
                                                  if (bed->obj) SoundFxs::From(bed->obj->Position(), "dig");
                                                  FlowerSeeds::UpdateGarden();
                                                  FlowerSeeds::ForceWaterAll();
                                                  FlowerSeeds::ShowInv();
                                                  Outbox::Save(Writer::Garden);
                                              }});
    const bool done = co_await planted;
    if (!done || !owner.InScene()) co_return;
    // If the ant has walked on to another plot meanwhile, the window now shows the seeds that are left.
    plot == bed ? Close() : Show();
}
