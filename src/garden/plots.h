#pragma once

#include <array>
#include <string>

#include "platform/stage/single.h"
#include "state/garden.h"

/// The six plots on the map and what grows there. A seed waits for water, grows for a while, waits once more, grows
/// again and is ripe. Each plot shows its state: overgrown, bare, thirsty, with a sprout, in bloom.
class Plots : public Single<Plots> {
public:
    using Plot = std::shared_ptr<GardenPatch>;

    /// Creates the plots for a new player; otherwise what was planted grows on. However long the game was closed, only
    /// the running stage ends, one second after the map has opened.
    void Created() override;
    void Started() override;
    void Frame() override;

    /// Waters a plot, for water from the player's stock.
    static Handler Water(Plot plot);
    /// If it rains, waters all thirsty plots for free. To be called when rain begins, when a stage has ended and when a
    /// seed was planted.
    void ForceWaterAll();
    /// Ends the running stage for gems, one for each minute that was left.
    static Handler FinishwithGems(Plot plot);
    static int FinishPrice(const GardenPatch& plot);
    /// Buys an overgrown plot for good. False if it wasn't bought.
    static Answer<bool> Unlock(Plot plot);
    static constexpr int groundPrice = 400;  // gems

    /// Seconds until the running stage ends; 0 when nothing grows.
    static double Left(const GardenPatch& plot);
    /// The picture of what has come up by now: seedlings in their rows, then leaves with the first buds. Empty before
    /// and after.
    static std::string Sprouts(const GardenPatch& plot);
    /// How a countdown of the garden reads: "02:05:00", "01:15", "09".
    static std::string Countdown(double seconds);

    /// Refreshes all plots, and the "!" on the garden's button if one needs water or is ripe.
    void Show();

private:
    void Begin(GardenPatch& plot);
    void End(GardenPatch& plot);
    static void ShowGrowth(const GardenPatch& plot);
    static void ShowPlot(const GardenPatch& plot);

    std::array<double, 6> left{};  // by plot
};
