#include "units/fights/claws.h"

#include "platform/sound/sound.h"
#include "platform/stage/object.h"
#include "state/species.h"
#include "units/body.h"
#include "units/creature.h"
#include "units/deadly_area.h"
#include "units/warning.h"

Routine Claws::Attack() {
    constexpr float raises = 3.2f;  // seconds
    const bool ours = creature.fighter->Whose() == Side::Ours;
    creature.Charge();
    while (!Touches()) co_await NextFrame{};
    creature.Work();
    for (;;) {  // its prey's death ends it, see Frame
        creature.body->Bite(true);
        if (!ours) creature.owner.Need<Warning>("grasp").Show(raises);
        co_await Seconds(raises);
        Open(true);
        creature.ShowBlow();
        if (ours) Sound::From(creature.owner.Position(), "claw");
        co_await Seconds(creature.strength.stares);
        Open(false);
    }
}

void Claws::Stop() { Open(false); }

void Claws::Open(bool open) {
    creature.owner.Need<Warning>("grasp").Hide();
    for (const char* name : {"leftclaw", "rightclaw"}) {
        Object& claw = creature.owner.Need(name);
        auto& area = *claw.Get<DeadlyArea>();
        area.motive = creature.OwnSpecies().motive;
        area.damage = creature.strength.damage;
        claw.SetActive(open);
    }
}
