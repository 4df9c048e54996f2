#pragma once

#include <functional>
#include <vector>

#include "server/data.h"

/// The player's saved tree while it is being loaded.
struct Snapshot {
    Data tree;
    int64_t now = 0;  ///< server seconds; 0 while unknown
    int today = 0;    ///< server day
    /// Writes that loading asks for. They are only made after loading without errors.
    std::vector<std::function<void()>> afterwards;
};

// Loading steps that need several keys, or the time. Each is implemented in the file of its topic.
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

// Data from earlier versions of the game: it is converted, and removed later.
void LoadOldDefenders(Snapshot&);
void LoadOldSkins(Snapshot&);
void LoadOldQuests(Snapshot&);
void ForgetBattleLog(Snapshot&);
void LoadOldCollection(Snapshot&);
