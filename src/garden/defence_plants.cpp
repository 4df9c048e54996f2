#include "garden/defence_plants.h"

#include "platform/stage/layout.h"
#include "platform/stage/stage.h"

static const Behaviour known("DefencePlants", Behaviour::Adds<DefencePlants>);

void DefencePlants::Show() { Unbuilt("garden: its defence plants"); }
