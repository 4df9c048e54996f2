#include "garden/inventory.h"

#include "platform/stage/layout.h"
#include "platform/stage/stage.h"

static const Behaviour known("Inventory", Behaviour::Adds<Inventory>);

void Inventory::Show() { Unbuilt("garden: the inventory"); }
