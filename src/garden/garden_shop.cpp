#include "garden/garden_shop.h"

#include "platform/stage/layout.h"
#include "platform/stage/stage.h"

static const Behaviour known("GardenShop", Behaviour::Adds<GardenShop>);

void GardenShop::Show() { Unbuilt("garden: its shop"); }
