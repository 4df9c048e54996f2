#pragma once

#include "interface/choice.h"
#include "platform/stage/single.h"
#include "state/garden.h"

/// The window in which the player chooses a seed for a plot. It opens over the map and closes when the ant walks off.
/// The seed goes into the plot for which the window was opened, even if the ant has left it before the server answers.
class Planting : public Single<Planting> {
public:
    void Created() override;

    void OpenFor(const std::shared_ptr<GardenPatch>& plot);
    void Close();

private:
    void Show();
    void ClickPlant(const std::shared_ptr<Seed>& seed);
    Handler ConfirmPlantBT();

    Choice<Seed> chosen{1, Choice<Seed>::Replaces};
    std::shared_ptr<GardenPatch> plot;
};
