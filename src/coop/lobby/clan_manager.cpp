#include "coop/lobby/clan_manager.h"

#include "clans/clan_start.h"
#include "clans/pool.h"
#include "coop/lobby/entry_panel.h"
#include "state/clan.h"
#include "state/coop.h"
#include "state/garden.h"
#include "state/shops.h"
#include "units/bonuses.h"

namespace {

/// Two flowers of a kind count once in rooms of friends: the second one.
float PercentOf(FlowerBonus bonus) {
    float percent = 0;
    for (const auto& slot : {Puntos.garden.fbonus1, Puntos.garden.fbonus2}) {
        if (slot && slot->type == static_cast<int>(bonus)) percent = slot->percent;
    }
    return percent;
}

float PerkPercent(bool on) { return Puntos.clan.hasclan && on ? Puntos.clan.clperkpercent1[Puntos.clan.perkindex] : 0; }

/// They multiply.
float Together(std::initializer_list<float> percents) {
    float factor = 1;
    for (const float percent : percents) factor *= 1 + Percent(percent);
    return (factor - 1) * 100;
}

}  // namespace

void ClanManager::CloseCoopPanels() {
    if (EntryPanel::The()) EntryPanel::The()->CloseCards();
}
void ClanManager::UpdateVars() {
    if (EntryPanel::The()) EntryPanel::The()->ReadPrices();
}

void ClanManager::Init() { ClanStart::The()->Init(); }
void ClanManager::RaisePoints(int amount, bool self) { ClanPool::RaisePoints(amount, self); }
void ClanManager::Delay() { ClanPool::RaiseAdDelay(); }
void ClanManager::SaveClanDungDay() { ClanPool::WinRoom(1); }
void ClanManager::SaveClanCrabDay() { ClanPool::WinRoom(2); }

void ClanManager::CalculateExtraSpeeds() {
    Puntos.coop.coopextrasspeed =
        Together({Puntos.shops.hssspeedbonus[Puntos.shops.hssspeedlv], PerkPercent(Puntos.clan.clp3),
                  PercentOf(FlowerBonus::SoldierSpeed), PetLevelWith(PetStat::SoldierSpeed)});
    const float pet = PetLevelWith(PetStat::PlayerSpeed) * (Puntos.coop.boostaphid ? 2 : 1);
    Puntos.coop.coopextrapspeed = Together({Puntos.shops.rspspeedbonus[Puntos.shops.rspspeedlv],
                                            PerkPercent(Puntos.clan.clp2), pet, PercentOf(FlowerBonus::PlayerSpeed)});
}
