#pragma once

struct AccountState;
struct ChamberState;
struct ClanState;
struct ColonyState;
struct CoopState;
struct CreatureState;
struct DungeonState;
struct EventState;
struct GardenState;
struct HomeMapState;
struct LeagueState;
struct QuestState;
struct RaidState;
struct SettingsState;
struct ShopState;
struct SkinState;
struct StatisticsState;
struct StockState;

/// Everything the game knows about the player and the colony, by topic: `Puntos.stock.gems`. Each topic has its own
/// header, which includes this one. A file includes only the topics it uses, and is recompiled only when those change.
struct GameState {
    AccountState& account;
    ChamberState& chambers;
    ClanState& clan;
    ColonyState& colony;
    CoopState& coop;
    CreatureState& creatures;
    DungeonState& dungeon;
    EventState& events;
    GardenState& garden;
    HomeMapState& map;
    LeagueState& leagues;
    QuestState& quests;
    RaidState& raid;
    SettingsState& settings;
    ShopState& shops;
    SkinState& skins;
    StatisticsState& statistics;
    StockState& stock;

    /// Resets every topic to its defaults.
    void StartAfresh() const;
};

namespace topics {
extern AccountState account;
extern ChamberState chambers;
extern ClanState clan;
extern ColonyState colony;
extern CoopState coop;
extern CreatureState creatures;
extern DungeonState dungeon;
extern EventState events;
extern GardenState garden;
extern HomeMapState map;
extern LeagueState leagues;
extern QuestState quests;
extern RaidState raid;
extern SettingsState settings;
extern ShopState shops;
extern SkinState skins;
extern StatisticsState statistics;
extern StockState stock;
}  // namespace topics

inline constexpr GameState Puntos{
    topics::account, topics::chambers, topics::clan,   topics::colony, topics::coop,       topics::creatures,
    topics::dungeon, topics::events,   topics::garden, topics::map,    topics::leagues,    topics::quests,
    topics::raid,    topics::settings, topics::shops,  topics::skins,  topics::statistics, topics::stock};
