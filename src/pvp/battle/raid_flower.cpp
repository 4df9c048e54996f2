#include "pvp/battle/raid_flower.h"

#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/widgets/button.h"
#include "platform/widgets/image.h"
#include "pvp/combatants/move_player_pvp.h"
#include "pvp/combatants/pvp_soldier.h"
#include "state/garden.h"
#include "state/garden_kinds.h"
#include "units/fighter.h"

static const Behaviour known("RaidFlower", Behaviour::Adds<RaidFlower>);

/// If both bonus slots hold such a flower, the button is for the second one.
void RaidFlower::Created() {
    fbonusbt = owner.Get<Button>();
    fbonusbt->pressed = [this] { PressFbonus6(); };
    fbonusbt->pressable = false;
    for (const auto& flower : {Puntos.garden.fbonus1, Puntos.garden.fbonus2}) {
        const auto type = flower ? static_cast<FlowerBonus>(flower->type) : FlowerBonus{};
        if (type != FlowerBonus::ToughSoldiers && type != FlowerBonus::Spitting) continue;
        bonus = type;
        fbonusbt->pressable = true;
        fbonusbt->Icon().Show(FindGardenKind(flower->type)->Icon());
    }
}

void RaidFlower::PressFbonus6() {
    if (bonus == FlowerBonus::Spitting) return Spit();
    fbonusbt->pressable = false;
    for (const Fighter* fighter : Fighter::All()) {
        if (auto* soldier = fighter->owner.Get<PVPSoldier>()) soldier->BecomeInvincible();
    }
}

void RaidFlower::Spit() {
    const MovePlayerPVP* ant = MovePlayerPVP::The();
    if (!ant || ant->Dead()) return;
    fbonusbt->pressable = false;
    ant->owner.Need("shooting").SetActive(true);  // it ends by itself
    Start(SpitCD());
}

/// Until it can be pressed again, the flower on the button fills up clockwise.
Routine RaidFlower::SpitCD() {
    constexpr double step = 0.3, whole = 20;
    const Ref<Image> flower = fbonusbt->Icon();
    flower->clockwise = true;
    for (double grown = 0; grown < whole; grown += step) {
        flower->fill = static_cast<float>(grown / whole);
        co_await RealSeconds(step);
    }
    flower->fill = 1;
    fbonusbt->pressable = true;
}
