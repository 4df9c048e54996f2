#pragma once

#include "interface/choice.h"
#include "platform/stage/single.h"
#include "state/garden.h"

/// The window in which a seed is chosen for a plot. It opens over the map and closes when the ant walks off. The plot
/// is the one for which it was opened, wherever the ant is when the answer comes.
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
