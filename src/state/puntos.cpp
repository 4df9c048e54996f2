/*
 * Defines the topics that Puntos refers to, resets them together and finds a species' upgrades.
 */
#include "state/whole_state.h"

namespace topics {
AccountState account;
ChamberState chambers;
ClanState clan;
ColonyState colony;
CoopState coop;
CreatureState creatures;
DungeonState dungeon;
EventState events;
GardenState garden;
HomeMapState map;
LeagueState leagues;
QuestState quests;
RaidState raid;
SettingsState settings;
ShopState shops;
SkinState skins;
StatisticsState statistics;
StockState stock;
}  // namespace topics

void GameState::StartAfresh() const {
    // Assigning in place keeps the addresses of the topics' fields, which tables such as
    // `questGoods` point to.
    std::apply([](auto&... topic) { ((topic = {}), ...); }, WholeState::All());
}

// Null if no record has this species; otherwise the record still belongs to `mejoras`.
Upgrades* CreatureState::GetCr(int species) const {
    const auto found = std::ranges::find(mejoras, species, [](const auto& record) { return record->cr; });
    return found == mejoras.end() ? nullptr : found->get();
}
