#pragma once

#include "platform/stage/single.h"
#include "state/garden.h"

/// The tab of the garden's window that shows the six plots, with buttons to finish a stage or buy a plot.
class Beds : public Single<Beds> {
public:
    void Enabled() override { Show(); }
    void Frame() override;
    /// Refreshes the tab.
    void Show();

private:
    static void ShowBed(const Object& card, const std::shared_ptr<GardenPatch>& plot);
    static void ShowGrowth(const Object& card, const GardenPatch& plot);
};
