#pragma once

#include "platform/stage/single.h"

/// Ten workers carry the farm's aphids home. A curtain falls and rises, a counter tells who is still alive, and fire
/// ants come after whoever is outside, until all have arrived or died. It ends with its scene.
class Convoy : public Single<Convoy> {
public:
    /// The counters of one that was left in the middle are cleared.
    void Created() override;
    void Begin();
};
