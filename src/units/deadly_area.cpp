#include "units/deadly_area.h"

#include "platform/stage/layout.h"

static const Behaviour known("DeadlyArea", Behaviour::Adds<DeadlyArea>);
