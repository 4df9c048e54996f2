#include "garden/harvest.h"

#include "platform/stage/stage.h"

void Harvest::Reap(const std::shared_ptr<GardenPatch>&) { Unbuilt("garden: a plot is harvested"); }
