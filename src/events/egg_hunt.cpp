#include "events/egg_hunt.h"

#include "platform/stage/answer.h"
#include "platform/stage/layout.h"
#include "platform/stage/stage.h"
#include "state/puntos.h"

static const Behaviour known("EggHunt", Behaviour::Adds<EggHunt>);

void EggHunt::Started() {
    constexpr int easter = 4;
    if (Puntos.evento == easter) Unbuilt("events: the egg hunt");
}

Handler EggHunt::GetEggRew() {
    Unbuilt("events: what an egg holds");
    co_return;
}
