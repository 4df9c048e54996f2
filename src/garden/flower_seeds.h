#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "platform/stage/single.h"
#include "state/garden.h"

/// The garden's interface for the rest of the game, such as the player's ant, the weather and adverts.
///
/// The work is done by `Plots` (what grows where), `Planting`, `Harvest` and `Digging`, by the tabs of the garden's
/// window (`Inventory`, `Beds`, `DefencePlants`, `Pets`, `GardenShop`), and by `FlowerBonuses`, for the two active
/// flowers. A guest's garden is overgrown, and none of this does anything there.
class FlowerSeeds : public Single<FlowerSeeds> {
public:
    using Plot = std::shared_ptr<GardenPatch>;

    void Created() override;
    void Started() override;

    // --- The ant on a plot ---
    /// The plot that this object shows; null for anything else on the map.
    static Plot PlotOf(const Object& bed);
    /// How much water one watering takes for this type of seed.
    static int Wateramm(int seedtype);
    static void OpenPlantWin(const Plot& plot);
    /// Does nothing if the window isn't open.
    static void ClosePlantWin();
    static void WaterPatch(const Plot& plot);
    static void HarvestPatch(const Plot& plot);

    // --- Where seeds come from ---
    /// Called when the ant has finished digging; `digmode` is how good its spade is, 1 to 3.
    static void Dug(int digmode);
    /// To be called when the number of today's digs has changed, as after an advert.
    static void UpdateGemOpt();
    /// Gives the player seeds of the red sage, whose flowers pets eat. With `winalert` a message tells the player; with
    /// `save` the seeds are saved at once.
    static void AddRedSageSeed(int cant, bool winalert, bool save);

    // --- What happens to the garden ---
    /// Called when it rains.
    static void ForceWaterAll();

    // --- What is seen ---
    /// Refreshes all plots, on the map and in the window.
    static void UpdateGarden();
    /// These refresh the lists of the window, if they are open.
    static void ShowInv();
    static void ShowDefPlantsInv();
    static void ShowAphidInv();
    /// Shows the garden's own toast. While one is shown, others are dropped.
    static void ShowAlert(const std::string& message, std::string_view picture);

private:
    Routine ShowMessage();

    Ref<Object> toast;
};
