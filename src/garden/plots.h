#pragma once

#include <array>
#include <string>

#include "platform/stage/single.h"
#include "state/garden.h"

/// The six plots on the map and what grows there. A seed waits for water, grows for a while, waits once more, grows
/// again and is ripe. Each plot shows it: overgrown, bare, thirsty, with a sprout, in bloom.
class Plots : public Single<Plots> {
public:
    using Plot = std::shared_ptr<GardenPatch>;

    /// Lays the garden out for a new player, and takes up what grew before: a stage that ended meanwhile ends a second
    /// later, and no other one.
    void Created() override;
    void Started() override;
    void Frame() override;

    /// Where the player's ant stands: paid in water.
    static Handler Water(Plot plot);
    /// Rain waters all that are thirsty, for nothing. Also after a stage has ended and a seed was planted.
    void ForceWaterAll();
    /// Ends the running stage for gems, one for each minute that was left.
    static Handler FinishwithGems(Plot plot);
    static int FinishPrice(const GardenPatch& plot);
    /// Buys overgrown ground, for good. False when it came to nothing.
    static Answer<bool> Unlock(Plot plot);
    static constexpr int groundPrice = 400;  // gems

    /// Seconds until the running stage ends; 0 when nothing grows.
    static double Left(const GardenPatch& plot);
    /// The picture of what has come up by now: seedlings in their rows, then leaves with the first buds. Empty before
    /// and after.
    static std::string Sprouts(const GardenPatch& plot);
    /// How a countdown of the garden reads: "02:05:00", "01:15", "09".
    static std::string Countdown(double seconds);

    /// All of them anew, and the mark on the garden's button when one wants something.
    void Show();

private:
    void Begin(GardenPatch& plot);
    void End(GardenPatch& plot);
    static void ShowGrowth(const GardenPatch& plot);
    static void ShowPlot(const GardenPatch& plot);

    std::array<double, 6> left{};  // by plot
};
