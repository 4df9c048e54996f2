#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "platform/stage/single.h"
#include "state/garden.h"

/// The garden, as everybody else sees it: the ant that stands on a plot, the weather, adverts, rooms of friends.
///
/// Behind it stand `Plots` (what grows where), `Planting`, `Harvest`, `Digging`; in the window `Inventory`, `Beds`,
/// `DefencePlants`, `Pets`, `GardenShop`; and `FlowerBonuses`, the two flowers at work. A guest's garden is overgrown:
/// all of this does nothing there.
class FlowerSeeds : public Single<FlowerSeeds> {
public:
    using Plot = std::shared_ptr<GardenPatch>;

    void Created() override;
    void Started() override;

    // --- The ant on a plot ---
    /// Null for anything else on the map.
    static Plot PlotOf(const Object& bed);
    /// What one watering takes of a seed's kind.
    static int Wateramm(int seedtype);
    static void OpenPlantWin(const Plot& plot);
    /// Harmless when it is not open.
    static void ClosePlantWin();
    static void WaterPatch(const Plot& plot);
    static void HarvestPatch(const Plot& plot);

    // --- Where seeds come from ---
    /// The ant has dug to the end; 1 to 3 is how good its spade is.
    static void GetEggRew(int digmode);
    /// The day's digs have changed: after an advert.
    static void UpdateGemOpt();
    /// Seeds that feed pets. With `winalert` the player reads of it; with `save` they are kept at once.
    static void AddRedSageSeed(int cant, bool winalert, bool save);

    // --- What happens to the garden ---
    /// It rains.
    static void ForceWaterAll();

    // --- What is seen ---
    /// All plots anew, on the map and in the window.
    static void UpdateGarden();
    /// Lists of the window, if they are open.
    static void ShowInv();
    static void ShowDefPlantsInv();
    static void ShowAphidInv();
    /// The garden's own toast. While one is shown, others are lost.
    static void ShowAlert(const std::string& message, std::string_view picture);

private:
    Routine ShowMessage();

    Ref<Object> toast;
};
