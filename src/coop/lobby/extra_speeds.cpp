#include "coop/lobby/extra_speeds.h"

#include "state/clan.h"
#include "state/coop.h"
#include "state/garden.h"
#include "state/shops.h"
#include "units/bonuses.h"

namespace {

/// In rooms of friends, only the second of two flowers of the same kind counts.
float PercentOf(FlowerBonus bonus) {
    float percent = 0;
    for (const auto& slot : {Puntos.garden.fbonus1, Puntos.garden.fbonus2}) {
        if (slot && slot->type == static_cast<int>(bonus)) percent = slot->percent;
    }
    return percent;
}

float PerkPercent(bool on) { return Puntos.clan.hasclan && on ? Puntos.clan.clperkpercent1[Puntos.clan.perkindex] : 0; }

/// The bonuses multiply.
float Together(std::initializer_list<float> percents) {
    float factor = 1;
    for (const float percent : percents) factor *= 1 + Percent(percent);
    return (factor - 1) * 100;
}

}  // namespace

void CalculateExtraSpeeds() {
    Puntos.coop.coopextrasspeed =
        Together({Puntos.shops.hssspeedbonus[Puntos.shops.hssspeedlv], PerkPercent(Puntos.clan.clp3),
                  PercentOf(FlowerBonus::SoldierSpeed), PetLevelWith(PetStat::SoldierSpeed)});
    Puntos.coop.coopextrapspeed =
        Together({Puntos.shops.rspspeedbonus[Puntos.shops.rspspeedlv], PerkPercent(Puntos.clan.clp2),
                  PetLevelInRoom(PetStat::PlayerSpeed), PercentOf(FlowerBonus::PlayerSpeed)});
}
