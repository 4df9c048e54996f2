#include "garden/flower_seeds.h"

#include "garden/beds.h"
#include "garden/defence_plants.h"
#include "garden/digging.h"
#include "garden/harvest.h"
#include "garden/inventory.h"
#include "garden/pets.h"
#include "garden/planting.h"
#include "garden/plots.h"
#include "interface/game_window.h"
#include "interface/tabs.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/widgets/image.h"
#include "platform/widgets/label.h"
#include "state/account.h"
#include "state/garden.h"
#include "state/garden_kinds.h"

static const Behaviour known("FlowerSeeds", Behaviour::Adds<FlowerSeeds>);

namespace {

/// Refreshes a page of the window if it is visible. If not, it refreshes when it opens.
template <class Page>
void Rewrite() {
    if (Page* page = Page::The(); page && page->owner.InScene()) page->Show();
}

}  // namespace

void FlowerSeeds::Created() {
    toast = owner.Need("gardentoast");
    Object& window = owner.Need("seedspanel");
    window.Need<GameWindow>("").opened = [&window] { window.Need<Tabs>("").Show("inv"); };
}

void FlowerSeeds::Started() {
    if (Puntos.account.guest) return;
    Digging::The()->owner.SetActive(true);
    Digging::The()->RespawnPatch();
    Pets::ShowFollower();
}

FlowerSeeds::Plot FlowerSeeds::PlotOf(const Object& bed) {
    const auto plot =
        std::ranges::find_if(Puntos.garden.gardenpatch, [&](const Plot& each) { return each->obj == &bed; });
    return plot == Puntos.garden.gardenpatch.end() ? nullptr : *plot;
}

int FlowerSeeds::Wateramm(int seedtype) {
    const GardenKind* kind = FindGardenKind(seedtype);
    return kind ? kind->Water() : 0;
}

void FlowerSeeds::OpenPlantWin(const Plot& plot) {
    if (Planting* window = Planting::The()) window->OpenFor(plot);
}

void FlowerSeeds::ClosePlantWin() {
    if (Planting* window = Planting::The()) window->Close();
}

void FlowerSeeds::WaterPatch(const Plot& plot) {
    if (Plots* plots = Plots::The()) plots->Water(plot);
}

void FlowerSeeds::HarvestPatch(const Plot& plot) { Harvest::Reap(plot); }

void FlowerSeeds::Dug(int digmode) {
    if (Digging* spot = Digging::The()) spot->Dug(digmode);
}

void FlowerSeeds::UpdateGemOpt() { Rewrite<Inventory>(); }

void FlowerSeeds::AddRedSageSeed(int cant, bool winalert, bool save) { Digging::AddRedSageSeed(cant, winalert, save); }

void FlowerSeeds::ForceWaterAll() {
    if (Plots* plots = Plots::The()) plots->ForceWaterAll();
}

void FlowerSeeds::UpdateGarden() {
    if (Plots* plots = Plots::The()) plots->Show();
    Rewrite<Beds>();
}

void FlowerSeeds::ShowInv() { Rewrite<Inventory>(); }
void FlowerSeeds::ShowDefPlantsInv() { Rewrite<DefencePlants>(); }
void FlowerSeeds::ShowAphidInv() { Rewrite<Pets>(); }

// --- The toast ---

void FlowerSeeds::ShowAlert(const std::string& message, std::string_view picture) {
    if (!The() || The()->toast->Active()) return;
    Object& toast = *The()->toast;
    toast.Need<Label>("text").SetText(message);
    toast.Need<Image>("picture").Show(picture);
    The()->Start(The()->ShowMessage());
}

Routine FlowerSeeds::ShowMessage() {
    constexpr float seconds = 4, abovePlanting = 176;
    const float low = toast->LocalPosition().y;
    toast->SetActive(true);
    for (float shown = 0; shown < seconds; shown += Clock::Frame()) {
        toast->SetLocalPosition({0, low + (Planting::The()->owner.Active() ? abovePlanting : 0)});
        toast->Get<Widget>()->alpha = std::min({shown, 1.0f, seconds - shown});
        co_await NextFrame();
    }
    toast->SetLocalPosition({0, low});
    toast->SetActive(false);
}
