#include "garden/flower_bonuses.h"

#include "platform/stage/layout.h"
#include "platform/stage/stage.h"
#include "state/puntos.h"

static const Behaviour known("FlowerBonuses", Behaviour::Adds<FlowerBonuses>);

void FlowerBonuses::Started() {
    if (Puntos.fbonus1 || Puntos.fbonus2) Unbuilt("garden: flowers at work count down");
}
void FlowerBonuses::Activate(const std::shared_ptr<Flower>&) { Unbuilt("garden: a flower is started"); }
void FlowerBonuses::DisableFlowerBonus(int) { Unbuilt("garden: a flower at work ends"); }
