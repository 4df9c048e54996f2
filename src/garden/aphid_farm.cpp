#include "garden/aphid_farm.h"

#include "platform/stage/layout.h"
#include "platform/stage/stage.h"
#include "state/puntos.h"

static const Behaviour known("AphidFarmHandler", Behaviour::Adds<AphidFarmHandler>);

void AphidFarmHandler::Started() {
    if (Puntos.guest) return;
    if (Puntos.aphidfarmrespawn || Puntos.aphidfarminmap) Unbuilt("aphids: a farm on the map");
}
void AphidFarmHandler::FirstSpawn() { Unbuilt("aphids: the first farm"); }
void AphidFarmHandler::ReSpawn() { Unbuilt("aphids: a farm comes back"); }
void AphidFarmHandler::GuardFallen() { Unbuilt("aphids: a farm is conquered"); }
void AphidFarmHandler::TriggerConvoy() { Unbuilt("aphids: the convoy"); }
