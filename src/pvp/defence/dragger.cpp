#include "pvp/defence/dragger.h"

#include "platform/stage/layout.h"
#include "platform/stage/stage.h"

static const Behaviour known("Dragger", Behaviour::Adds<Dragger>);

void Dragger::AssignPos(int) { Unbuilt("raids: the defence tab"); }
void Dragger::AssignUnit() { Unbuilt("raids: the defence tab"); }
