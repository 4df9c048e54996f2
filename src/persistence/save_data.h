#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "platform/stage/single.h"
#include "state/creatures.h"

/// How the rest of the game saves the colony: after changing something in `Puntos`, call the operation that fits. Where
/// the values only have to be written as they are, call `Outbox::Save(Writer::Garden)` with their occasion instead.
///
/// No operation waits for the server. What is saved while offline is sent later, unless the game is closed first. For a
/// guest nothing is written. All operations may be called in any scene. The component itself belongs to the home map:
/// it starts the watch over the connection and, once the map is complete, saves everything at regular intervals and
/// whenever the player may leave for good.
class SaveData : public Single<SaveData> {
public:
    void Started() override;
    void Frame() override;
    void FocusLost() override;
    void QuitAsked() override;

    /// The player is on the home map, and everything on it has been placed.
    static bool AtHome();

    // --- Everything at once ---
    /// When a window opens (at most once per interval), or by force before the home map is left: from then on the map
    /// stands still.
    static void SaveAll(bool force);
    /// Saves, and ends the game once the server has confirmed it, or after three seconds; until then the game stands
    /// still. False if it can't save now: then the game goes on.
    static bool SaveAfterQuit();
    /// The same in any scene, and even if it can't save. For `QuitAsked`: the window stays open until the game ends.
    static void SaveAndQuit();
    /// When the account was made, as a long date.
    static std::string DateStart();

    // --- The map closes ---
    /// The player goes to a raid or a room, or the colony is loaded again: saves everything, ends what goes on here and
    /// covers it. The caller opens the next scene. False if the player has to stay: in the fire ants' nest, where the
    /// run is paid, or because the map is closing already.
    static bool CloseMap();
    /// The next scene is about to open, or the game to end. Whatever is paid or begun now would be lost, so
    /// `Online::Check` says no.
    static bool MapCloses();
    /// From now on nothing moves here, and nothing is paid. For those who save and leave in a way of their own.
    static void EndScene();

    // --- The nest ---
    /// An account's first chamber is begun: from now on the colony is saved. Does nothing if it already is.
    static void InitialWrite();
    /// An upgrade begins or is complete.
    static void SaveTimes(int chamber, bool starting);
    static void SaveResources();
    static void SaveResForced();
    static void SaveStats();
    static void SaveColonyKilled();
    static void SaveRedColonyAfterRespawn();

    // --- Days, quests and looks ---
    static void SaveDailyBonus();
    static void SaveSkins(bool newunlocked);
    static void SaveSkins2(bool newunlocked);
    static void SaveQuests(int i);

    // --- What is on the map ---
    static void SaveInsectKilled();
    static void SaveInsectAfterRespawn();
    static void SaveVineAfterSpawn(Vec2 pos);
    static void SaveVineAfterDead();
    static void SaveAphidFarm();
    static void SaveAphidsConquered();
    /// Also saves the honeydew that it has brought, and the points of events.
    static void SaveConvoy();
    static void SaveFruitTimer(int type);
    static void SaveDayNight(int cycle);
    /// Schedules the notifications for everything that will come back to the map.
    static void AnnounceReturns();

    // --- Creatures ---
    static void SaveArmy();
    static void SaveTaming(int type, bool starting, int skin);
    static void SaveCreatureUpgrades(const Upgrades& c);

    // --- Garden ---
    static void SaveFCannons();

    // --- The seasonal event that runs ---
    /// The day of its item on the map begins or is over.
    static void SaveEventTimer(bool start);
    /// A reward of its calendar was claimed.
    static void SaveEventDaily();

    // --- Co-op rooms and the pond ---
    static void SaveTertries();
    static void SaveCrabtries();
    static void SaveTerOff(bool enable);

    // --- Clan ---
    static void SaveClanInfo(bool member, const std::string& name = "", int rank = 0, const std::string& color = "");
    static void SaveDayJoinedClan();

    // --- What other players see ---
    /// Marks the player as online, for raiders, who leave those alone, and for the player's clan.
    static void MarkOnline();
    static void InitialSavePVPData();
    static void SaveShieldFromGemShop(int64_t secs, int shieldhours);
    static void SaveMemKickedRanking(const std::string& nick);
    /// The player has seen the raids suffered, and their losses are paid.
    static void SavePendAttacks();

private:
    void WelcomeBack();
    bool complete = false;  ///< everything on the map has been placed
    bool leaving = false;
};
