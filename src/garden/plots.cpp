#include "garden/plots.h"

#include <cmath>
#include <fmt/format.h>

#include "economy/till.h"
#include "garden/flower_seeds.h"
#include "interface/alerts.h"
#include "interface/sound_fxs.h"
#include "persistence/outbox.h"
#include "platform/picture/particles.h"
#include "platform/picture/sprite.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "platform/widgets/image.h"
#include "platform/widgets/label.h"
#include "state/account.h"
#include "state/garden.h"
#include "state/garden_kinds.h"
#include "state/home_map.h"
#include "state/moments.h"
#include "state/stocks.h"
#include "texts/garden.h"
#include "texts/lang.h"
#include "texts/shortages.h"

static const Behaviour known("Plots", Behaviour::Adds<Plots>);

namespace {

constexpr int amount = 6, freeAtFirst = 2;

// The stages of a plot, as numbered in its record.
constexpr int ripe = 5;
bool Thirsty(const GardenPatch& plot) { return plot.status == 1 || plot.status == 3; }
bool Grows(const GardenPatch& plot) { return plot.status == 2 || plot.status == 4; }
bool HasSprouts(const GardenPatch& plot) { return plot.status > 1 && plot.status < ripe; }

/// The most seconds that can be left of the running stage, by the server's clock. At least 1, so that the player sees
/// the end of a stage that ran out while the game was closed.
double Rest(GardenPatch& plot) {
    const double whole = Puntos.garden.patchtimer;
    return std::clamp(whole + 1 - static_cast<double>(SecondsSince(plot.starttime)), 1.0, whole);
}

/// The share of the running stage that is over, from 0 to 1.
float Grown(const GardenPatch& plot) {
    return Grows(plot) ? static_cast<float>(1 - Plots::Left(plot) / Puntos.garden.patchtimer) : 0;
}

/// The condition of a deal: the plot is still in the same stage as when the button was pressed. Meanwhile rain may have
/// watered it, or its stage may have ended.
std::function<bool(Till::Deal&)> Unchanged(const Plots::Plot& plot) {
    return [plot, status = plot->status](auto&) { return plot->status == status; };
}

}  // namespace

// --- Life ---

void Plots::Created() {
    if (Puntos.account.guest) return;
    for (int i = 1; Puntos.garden.gardenpatch.size() < amount; ++i) {
        Puntos.garden.gardenpatch.push_back(
            std::make_shared<GardenPatch>(GardenPatch{.ix = i, .unlocked = i <= freeAtFirst}));
    }
    for (const Plot& plot : Puntos.garden.gardenpatch) {
        plot->obj = owner.Need("GPatch" + std::to_string(plot->ix));
        if (Grows(*plot)) left.at(static_cast<size_t>(plot->ix - 1)) = Rest(*plot);
    }
}

void Plots::Started() { Show(); }

void Plots::Frame() {
    for (const Plot& plot : Puntos.garden.gardenpatch) {
        if (!Grows(*plot)) continue;
        double& rest = left.at(static_cast<size_t>(plot->ix - 1));
        rest = std::min(rest, Rest(*plot)) - Clock::Frame();  // the machine may have slept
        rest > 0 ? ShowGrowth(*plot) : End(*plot);
    }
}

double Plots::Left(const GardenPatch& plot) {
    return The() && Grows(plot) ? std::max(The()->left.at(static_cast<size_t>(plot.ix - 1)), 0.0) : 0;
}

std::string Plots::Sprouts(const GardenPatch& plot) {
    if (!HasSprouts(plot)) return "";
    if (plot.status == 4) return FindGardenKind(plot.seedtype)->YoungPicture();
    constexpr int steps = 4;
    const int step = plot.status == 3 ? steps : 1 + static_cast<int>(Grown(plot) * steps);
    return "garden/seedlings" + std::to_string(std::min(step, steps));
}

std::string Plots::Countdown(double seconds) {
    const int whole = static_cast<int>(std::max(seconds, 0.0));
    if (whole >= 3600) return fmt::format("{:02}:{:02}:{:02}", whole / 3600 % 24, whole / 60 % 60, whole % 60);
    if (whole >= 60) return fmt::format("{:02}:{:02}", whole / 60, whole % 60);
    return fmt::format("{:02}", whole);
}

// --- From stage to stage ---

void Plots::Begin(GardenPatch& plot) {
    ++plot.status;
    plot.starttime = ServerSecond();
    left.at(static_cast<size_t>(plot.ix - 1)) = Puntos.garden.patchtimer;
    if (plot.obj) Particles::Burst("splash", plot.obj->Position());
}

void Plots::End(GardenPatch& plot) {
    ++plot.status;
    plot.starttime = 0;
    Outbox::Save(Writer::Garden);
    FlowerSeeds::UpdateGarden();
    ForceWaterAll();
}

void Plots::ForceWaterAll() {
    if (!Puntos.map.raining) return;
    bool any = false;
    for (const Plot& plot : Puntos.garden.gardenpatch) {
        if (!Thirsty(*plot)) continue;
        Begin(*plot);
        any = true;
    }
    if (!any) return;
    FlowerSeeds::UpdateGarden();
    Outbox::Save(Writer::Garden);
}

// --- What is paid for ---

Handler Plots::Water(Plot plot) {
    if (!Thirsty(*plot)) co_return;
    const std::vector<Goods> price{{&Puntos.stock.waterammount, FlowerSeeds::Wateramm(plot->seedtype)}};
    if (!Stocks::Cover(price)) co_return Alerts::ShowAlert(Lang::nowater);
    const Answer<bool> watered = Till::Close({.price = price, .possible = Unchanged(plot), .give = [plot] {
                                                  The()->Begin(*plot);
                                                  SoundFxs::From(plot->obj->Position(), "splash");
                                                  FlowerSeeds::UpdateGarden();
                                                  Outbox::Save(Writer::Garden);
                                              }});
    co_await watered;
}

int Plots::FinishPrice(const GardenPatch& plot) {
    constexpr int most = 15000;
    return std::clamp(static_cast<int>(std::ceil(Left(plot) / 60)), 1, most);
}

Handler Plots::FinishwithGems(Plot plot) {
    if (!Grows(*plot)) co_return;
    const std::vector<Goods> price{{&Puntos.stock.gems, FinishPrice(*plot)}};
    if (!Stocks::Cover(price)) co_return Alerts::ShowAlert(Lang::notenoughgems);
    const Answer<bool> finished =
        Till::Close({.price = price, .possible = Unchanged(plot), .give = [plot] { The()->End(*plot); }});
    co_await finished;
}

Answer<bool> Plots::Unlock(Plot plot) {
    return Till::Close({.price = {{&Puntos.stock.gems, groundPrice}},
                        .possible = [plot](auto&) { return !plot->unlocked; },
                        .give =
                            [plot] {
                                plot->unlocked = true;
                                FlowerSeeds::UpdateGarden();
                                Outbox::Save(Writer::Garden);
                                Alerts::ShowAlert(Lang::gardenplotunlocked);
                            }});
}

// --- What is seen ---

void Plots::Show() {
    bool wants = false;
    for (const Plot& plot : Puntos.garden.gardenpatch) {
        if (plot->obj) ShowPlot(*plot);
        wants |= plot->unlocked && (Thirsty(*plot) || plot->status == ripe);
    }
    if (const Object* button = Stage::FindAlsoInactive("gardenbt")) {
        button->Need<Label>("exclam").SetText(wants ? "!" : "");
    }
}

void Plots::ShowPlot(const GardenPatch& plot) {
    const Object& bed = *plot.obj;
    const bool grows = plot.unlocked && plot.status > 0;
    bed.Need("lockico").SetActive(!plot.unlocked);
    bed.Need<Sprite>("").Show(grows && Thirsty(plot) ? "garden/plot_dry" : "garden/plot");
    bed.Need("chat").SetActive(grows && Thirsty(plot));
    bed.Need("Canvas").SetActive(grows && Grows(plot));
    bed.Need("ico").SetActive(grows && plot.status < ripe);
    bed.Need("icosprout").SetActive(grows && HasSprouts(plot));
    bed.Need("icoflower").SetActive(grows && plot.status == ripe);
    const GardenKind* kind = FindGardenKind(plot.seedtype);
    if (!grows || !kind) return;
    bed.Need<Sprite>("ico").Show(kind->SeedPicture());
    bed.Need<Sprite>("icoflower").Show(kind->PlotPicture());
    if (HasSprouts(plot)) ShowGrowth(plot);
}

/// The progress bar with the time that is left, and the sprout.
void Plots::ShowGrowth(const GardenPatch& plot) {
    const Object& bed = *plot.obj;
    const float grown = Grown(plot);
    bed.Need<Image>("Canvas/progress").fill = grown;
    bed.Need<Label>("Canvas/time").SetText(Countdown(Left(plot)));
    auto& sprout = bed.Need<Sprite>("icosprout");
    sprout.Show(Sprouts(plot));
    const float size = plot.status == 4 ? 0.85f + 0.35f * grown : 1;
    sprout.owner.SetLocalScale({size, size});
}
