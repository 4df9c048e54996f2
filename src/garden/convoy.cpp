#include "garden/convoy.h"

#include "platform/stage/layout.h"
#include "platform/stage/stage.h"
#include "state/puntos.h"

static const Behaviour known("Convoy", Behaviour::Adds<Convoy>);

void Convoy::Created() {
    Puntos.aphidworkers = Puntos.aphidworkersinsidenest = Puntos.aphidworkersarrived = 0;
    Puntos.aphidsconquered = false;
}
void Convoy::Begin() { Unbuilt("aphids: the convoy"); }
