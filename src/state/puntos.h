#pragma once

#include "state/account.h"
#include "state/chambers.h"
#include "state/clan.h"
#include "state/colony.h"
#include "state/coop.h"
#include "state/creatures.h"
#include "state/dungeon.h"
#include "state/events.h"
#include "state/garden.h"
#include "state/home_map.h"
#include "state/leagues.h"
#include "state/quests.h"
#include "state/raid.h"
#include "state/settings.h"
#include "state/shops.h"
#include "state/skins.h"
#include "state/statistics.h"
#include "state/stocks.h"

/// All that the game knows about the player and the colony. `Puntos = {}` starts afresh.
struct GameState : AccountState,
                   SettingsState,
                   StockState,
                   ChamberState,
                   ColonyState,
                   HomeMapState,
                   CreatureState,
                   GardenState,
                   EventState,
                   QuestState,
                   SkinState,
                   ShopState,
                   RaidState,
                   LeagueState,
                   CoopState,
                   ClanState,
                   DungeonState,
                   StatisticsState {};

extern GameState Puntos;
