#pragma once

#include <tuple>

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

/// A copy of everything in `Puntos`, to be put back later.
class WholeState {
public:
    static auto All() {
        return std::tie(Puntos.account, Puntos.chambers, Puntos.clan, Puntos.colony, Puntos.coop, Puntos.creatures,
                        Puntos.dungeon, Puntos.events, Puntos.garden, Puntos.map, Puntos.leagues, Puntos.quests,
                        Puntos.raid, Puntos.settings, Puntos.shops, Puntos.skins, Puntos.statistics, Puntos.stock);
    }

    WholeState() : kept(All()) {}
    void PutBack() const { All() = kept; }

private:
    std::tuple<AccountState, ChamberState, ClanState, ColonyState, CoopState, CreatureState, DungeonState, EventState,
               GardenState, HomeMapState, LeagueState, QuestState, RaidState, SettingsState, ShopState, SkinState,
               StatisticsState, StockState>
        kept;
};
