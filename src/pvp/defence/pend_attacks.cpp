#include "pvp/defence/pend_attacks.h"

#include "platform/stage/layout.h"
#include "platform/stage/stage.h"

static const Behaviour known("PendAttacks", Behaviour::Adds<PendAttacks>);

void PendAttacks::UpdateResources() { Unbuilt("raids: the report of those suffered"); }
void PendAttacks::CloseWin() { Unbuilt("raids: the report of those suffered"); }
