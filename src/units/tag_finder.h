#pragma once

#include <vector>

#include "platform/stage/single.h"

/// The ants that rivals hunt, looked up every 8 seconds: workers, the player, soldiers, the army, defenders.
class TagFinder : public Single<TagFinder> {
public:
    void Started() override;
    /// Those of the last look that are still there, in that order. Empty before the first one.
    static std::vector<Object*> GetObjs();

private:
    Routine Look();
    std::vector<Ref<Object>> gos;
};
