#pragma once

#include "platform/stage/single.h"

/// Fills the home map when it opens: a guest's fresh one, or the colony as it was saved.
class PopulateMap : public Single<PopulateMap> {
public:
    void Started() override;
};
