#include "pvp/combatants/pvp_soldier.h"

#include "platform/picture/sprite.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"

static const Behaviour known("PVPSoldier", Behaviour::Adds<PVPSoldier>);

void PVPSoldier::Created() {
    BlackSoldier::Created();
    ant = owner.Need<Sprite>("ant");
    skin2 = owner.Need<Sprite>("ant/skin2");
}

void PVPSoldier::Enabled() {
    BlackSoldier::Enabled();
    invtimer = 10;
    skin2->owner.SetActive(false);
}

/// The white light on it has its shape.
void PVPSoldier::LateFrame() {
    if (skin2->owner.Active()) skin2->Show(ant->Shown());
}

void PVPSoldier::Invinci() {
    if (!fighter->dead && invtimer > 0 && fighter->How() == Fighter::State::Ground) Start(Invinc());
}

Routine PVPSoldier::Invinc() {
    fighter->Enter(Fighter::State::Invincible);
    skin2->owner.SetActive(true);
    co_await Seconds(std::exchange(invtimer, 0));
    skin2->owner.SetActive(false);
    fighter->Enter(Fighter::State::Ground);
}
