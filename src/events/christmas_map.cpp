#include "events/christmas_map.h"

#include "platform/stage/layout.h"
#include "platform/stage/stage.h"
#include "state/puntos.h"

static const Behaviour known("ChristmasMap", Behaviour::Adds<ChristmasMap>);

void ChristmasMap::Started() {
    constexpr int christmas = 2;
    if (Puntos.evento == christmas) Unbuilt("events: snow, ice and lights");
}
