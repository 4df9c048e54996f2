#include "pvp/defence/venus_atk.h"

#include "platform/stage/layout.h"
#include "platform/stage/stage.h"
#include "units/fighter.h"

static const Behaviour known("VenusAtk", Behaviour::Adds<VenusAtk>);

void VenusAtk::Started() { Unbuilt("raids: the flytrap hunts"); }
void VenusAtk::Die() { closest = nullptr; }
