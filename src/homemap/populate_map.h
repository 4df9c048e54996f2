#pragma once

#include "platform/stage/single.h"

/// Fills the home map when it opens: a guest's fresh one, or the colony as it was saved (see SavedMap).
class PopulateMap : public Single<PopulateMap> {
public:
    void Started() override;

    /// A map on which nobody has lived yet: three leaf sources, seeds, resin and water, and a spider.
    static void LayOutFreshMap();
};
