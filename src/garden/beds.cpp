#include "garden/beds.h"

#include "platform/stage/layout.h"
#include "platform/stage/stage.h"

static const Behaviour known("Beds", Behaviour::Adds<Beds>);

void Beds::Show() { Unbuilt("garden: its plots in the window"); }
