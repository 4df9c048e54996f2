#include "coop/lobby/clan_manager.h"

#include "clans/clan_start.h"
#include "clans/pool.h"
#include "coop/lobby/entry_panel.h"
#include "state/puntos.h"
#include "units/bonuses.h"

namespace {

/// Two flowers of a kind count once in rooms of friends: the second one.
float PercentOf(FlowerBonus bonus) {
    float percent = 0;
    for (const auto& slot : {Puntos.fbonus1, Puntos.fbonus2}) {
        if (slot && slot->type == static_cast<int>(bonus)) percent = slot->percent;
    }
    return percent;
}

float PerkPercent(bool on) { return Puntos.hasclan && on ? Puntos.clperkpercent1[Puntos.perkindex] : 0; }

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
    Puntos.coopextrasspeed = Together({Puntos.hssspeedbonus[Puntos.hssspeedlv], PerkPercent(Puntos.clp3),
                                       PercentOf(FlowerBonus::SoldierSpeed), PetLevelWith(PetStat::SoldierSpeed)});
    const float pet = PetLevelWith(PetStat::PlayerSpeed) * (Puntos.boostaphid ? 2 : 1);
    Puntos.coopextrapspeed = Together(
        {Puntos.rspspeedbonus[Puntos.rspspeedlv], PerkPercent(Puntos.clp2), pet, PercentOf(FlowerBonus::PlayerSpeed)});
}
