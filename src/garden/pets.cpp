#include "garden/pets.h"

#include "platform/stage/layout.h"
#include "platform/stage/stage.h"

static const Behaviour known("Pets", Behaviour::Adds<Pets>);

void Pets::Show() { Unbuilt("garden: its pets"); }
