#include "garden/aphid_pet.h"

#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"

static const Behaviour known("AphidPet", Behaviour::Adds<AphidPet>);

void AphidPet::AssignPlayer(Object& ant, std::function<float()> speedOfAnt) {
    player = ant;
    speed = std::move(speedOfAnt);
}

void AphidPet::Frame() { Unbuilt("garden: a pet follows its ant"); }
