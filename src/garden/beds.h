#pragma once

#include "platform/stage/single.h"

/// The garden's tab: the six plots as they lie, with buttons that finish a stage and buy ground.
class Beds : public Single<Beds> {
public:
    void Enabled() override { Show(); }
    /// Writes it anew.
    void Show();
};
