#include "pvp/arena/pvp_army_handler.h"

#include "platform/stage/layout.h"
#include "platform/stage/stage.h"
#include "state/puntos.h"
#include "units/bonuses.h"

static const Behaviour known("PVPArmyHandler", Behaviour::Adds<PVPArmyHandler>);

void PVPArmyHandler::PopulateBar() { Unbuilt("raids: the army bar"); }
void PVPArmyHandler::PressingButton(int) { Unbuilt("raids: the army bar"); }
void PVPArmyHandler::PressingPlanBT() { Unbuilt("raids: the army bar"); }
void PVPArmyHandler::Deployed(Vec2) { Unbuilt("raids: the army bar"); }
void PVPArmyHandler::DeployAll() { Unbuilt("raids: the army bar"); }
void PVPArmyHandler::PlayerDieDeselectPlant() { Unbuilt("raids: the army bar"); }

float PVPArmyHandler::GetSpeed(float base) {
    const float speed = WithFlowers(base, FlowerBonus::ArmySpeed);
    return speed + speed * Percent(PetLevelWith(PetStat::ArmySpeed));
}

const Upgrades* PVPArmyHandler::GetCr(int species) { return Puntos.GetCr(species); }

const Upgrades* PVPArmyHandler::GetEneCr(int species) {
    const auto levels = std::ranges::find(Puntos.enemymejoras, species, [](const auto& each) { return each->cr; });
    return levels == Puntos.enemymejoras.end() ? nullptr : levels->get();
}
