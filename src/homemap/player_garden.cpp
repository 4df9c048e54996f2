#include "garden/digging.h"
#include "garden/flower_seeds.h"
#include "homemap/move_player.h"
#include "interface/alerts.h"
#include "interface/map_bar.h"
#include "interface/today.h"
#include "interface/touch_menu.h"
#include "platform/stage/object.h"
#include "state/chambers.h"
#include "state/garden.h"
#include "state/home_map.h"
#include "texts/common.h"
#include "texts/lang.h"
#include "texts/limits.h"
#include "texts/map.h"

// In the garden the ant digs and tends where it stands.

namespace {

using Plot = FlowerSeeds::Plot;

/// Higher levels of the water chamber add better spades. The simpler ones stay.
unsigned Spades() {
    constexpr int silver = 6, gold = 10;
    unsigned spades = TouchMenu::Dig;
    if (Puntos.chambers[Chamber::Water].level >= silver) spades |= TouchMenu::DigSilver;
    if (Puntos.chambers[Chamber::Water].level >= gold) spades |= TouchMenu::DigGold;
    return spades;
}

/// What the plot is ready for now; nothing while it grows.
unsigned Wishes(const GardenPatch& plot) {
    constexpr unsigned byStage[] = {TouchMenu::Plant, TouchMenu::Water, 0, TouchMenu::Water, 0, TouchMenu::Harvest};
    return plot.unlocked ? byStage[plot.status] : 0;
}

Plot PlotUnder(const Ref<Object>& selected) { return selected ? FlowerSeeds::PlotOf(*selected) : nullptr; }

}  // namespace

/// While the ant stands on a plot, the menu follows the plot's stage, so a player who waits for it to end can go on at
/// once.
void MovePlayer::Tend(Object& ground) {
    TouchMenu* menu = TouchMenu::The();
    if (!menu || errand != Errand::None) return;
    const Plot plot = FlowerSeeds::PlotOf(ground);
    const bool digs = ground.Name() == "Patch";
    if (!plot && !digs) return;
    const bool planting = plot && Puntos.map.menuopen;
    const unsigned actions = planting ? 0 : digs ? Spades() : Wishes(*plot);
    const bool about = selected == &ground;
    if (menu->Open() && (!about || menu->Offered() == actions)) return;
    if (!actions) {
        if (about) MoveBt();
        return;
    }
    selected = ground;
    menu->Show(digs ? Lang::patch : Lang::gardenplot, digs ? "icon/dig" : "icon/garden", actions);
    menu->StandFor(ground.Name());
    if (actions & TouchMenu::Water) menu->SetWaterCost(FlowerSeeds::Wateramm(plot->seedtype));
}

void MovePlayer::DigBt(int withSpade) {
    if (errand != Errand::None || !selected || selected->Name() != "Patch") return;
    if (Puntos.garden.dailydigs < 1) return TellLimit(Lang::limitreached);
    if (!Digging::HasChamber()) return;
    spade = withSpade;
    StopMoving();
    errand = Errand::Gathering;
    gatherbar->Show(Lang::digging);
    bar = Start(GatherBar());
}

void MovePlayer::PlantBT() {
    const Plot plot = PlotUnder(selected);
    if (!plot) return;
    if (Puntos.garden.seedinv.empty()) return Alerts::ShowAlert(Lang::noseeds);
    if (plot->status > 0) return Alerts::ShowAlert(Lang::alreadyplanted);
    FlowerSeeds::OpenPlantWin(plot);
}

void MovePlayer::WaterBT() {
    if (const Plot plot = PlotUnder(selected)) FlowerSeeds::WaterPatch(plot);
}

void MovePlayer::HarvestBT() {
    if (const Plot plot = PlotUnder(selected)) FlowerSeeds::HarvestPatch(plot);
}
