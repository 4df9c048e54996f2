#pragma once

#include "platform/stage/single.h"
#include "state/garden.h"

/// The garden's tab: the six plots as they lie, with buttons that finish a stage and buy ground.
class Beds : public Single<Beds> {
public:
    void Enabled() override { Show(); }
    void Frame() override;
    /// Writes it anew.
    void Show();

private:
    static void ShowBed(const Object& card, const std::shared_ptr<GardenPatch>& plot);
    static void ShowGrowth(const Object& card, const GardenPatch& plot);
};
