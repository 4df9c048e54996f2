#pragma once

#include <functional>
#include <vector>

#include "server/data.h"

/// The saved tree as it was read once, while it is being loaded.
struct Snapshot {
    Data tree;
    int64_t now = 0;  ///< server seconds; 0 while unknown
    int today = 0;    ///< server day
    /// What loading itself has to write. It happens only after a load without a failure.
    std::vector<std::function<void()>> afterwards;
};

// Steps of loading that look at several keys, or at the clock; each stands with its branch.
void TellRaidersTheName(Snapshot&);
void SettleRedColony(Snapshot&);
void SettleArmy(Snapshot&);
void SettleTaming(Snapshot&);
void CountFusions(Snapshot&);
void FindChosenSources(Snapshot&);
void RememberTheMap(Snapshot&);
void SettleAphidFarm(Snapshot&);
void CountDigs(Snapshot&);
void SettleFrog(Snapshot&);
void SettleTermites(Snapshot&);
void TakeDay(Snapshot&);
void TakeTutorialStep(Snapshot&);
void SettleCreatureEvent(Snapshot&);

// Trees from earlier versions of the game: what they hold is taken over, then goes.
void LoadOldDefenders(Snapshot&);
void LoadOldSkins(Snapshot&);
void LoadOldQuests(Snapshot&);
void ForgetBattleLog(Snapshot&);
void LoadOldCollection(Snapshot&);
