#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "platform/stage/single.h"
#include "state/creatures.h"

struct Upgrades;

/// How the rest of the game keeps the colony: call the operation that fits after something changed in `Puntos`.
///
/// Nobody waits for a write, and none is lost while the link is down. For a guest nothing is written. All operations
/// may be called in any scene; the component itself belongs to the home map and leads its network warning and saving
/// rhythm: once the map is complete, everything is saved at every interval and whenever the player may be gone for
/// good.
class SaveData : public Single<SaveData> {
public:
    void Started() override;
    void Frame() override;
    void FocusLost() override;
    void QuitAsked() override;

    /// The player is on the home map, and all that belongs there lies there.
    static bool AtHome();

    // --- Is the game online? Ask before anything that pays, rewards or cannot be undone ---
    /// Within three seconds. Shows the network warning when the answer is no; a guest is never online.
    static Answer<bool> TestNew3();
    /// Runs the action if and when the server answers.
    static void TestC2(std::function<void()> action);
    /// The summer events' way to ask: a guest counts as online.
    static Answer<bool> Connected();
    /// Shows raiders that the player is there.
    static void ForceOnline();
    /// Corrects `Puntos.account.nettime` in the background.
    static void SaveSrvTime();

    // --- Everything at once ---
    /// When a window opens (at most once per interval), or by force before the home map is left: from then on that
    /// stands still.
    static void SaveAll(bool force);
    /// By force, if there is a home map and all that belongs on it lies there.
    static void SaveBeforeLeaving();
    /// Saves, and ends the game once the world has it all, or after three seconds; until then it stands still. False
    /// when it cannot save now, and the game goes on.
    static bool SaveAfterQuit();
    /// Saves, forgets who was signed in and ends the game after three seconds.
    static void LogOut();
    /// When the account was made, as a long date.
    static std::string DateStart();

    // --- The nest ---
    /// The first chamber of an account begins: from now on the colony is kept. Does nothing to one that is already.
    static void InitialWrite();
    static void SaveChambers();
    /// An upgrade begins or is complete.
    static void SaveTimes(int chamber, bool starting);
    static void SaveResources();
    static void SaveResForced();
    static void SaveGems();
    static void SaveStats();
    static void SaveBlackAntsPop();
    static void SaveBlackAnts();
    static void SaveNewPheros();
    static void SaveRedAnts();
    static void SaveColonyKilled();
    static void SaveRedColonyAfterRespawn();

    // --- Days, quests and looks ---
    static void SavePheroDailies();
    static void SaveDailyBonus();
    static void SaveBeetries();
    static void SaveDailies();
    static void SaveSkins(bool newunlocked);
    static void SaveSkins2(bool newunlocked);
    static void SaveQuests(int i);
    static void SaveTermiteQuests();
    static void SaveTutorial();

    // --- What stands on the map ---
    static void SaveInMapInsect();
    static void SaveInsectKilled();
    static void SaveInsectAfterRespawn();
    static void SaveInMapSources();
    static void SaveDeadResInsectsNew();
    static void SaveVineAfterSpawn(Vec2 pos);
    static void SaveVineAfterDead();
    static void SaveAphidFarm();
    static void SaveAphidsConquered();
    static void SaveFruitTimer(int type);
    static void SaveDayNight(int cycle);
    /// Whether the vine would be back on a Saturday or Sunday if it fell now.
    static bool WillBeWeekend();
    /// Schedules the notices of all that will come back to the map.
    static void AnnounceReturns();

    // --- Creatures ---
    static void SaveArmy();
    static void SaveStorePlaces();
    static void SaveEnslaving(int type, bool starting, int skin);
    static void SaveCreatureUpgrades(const Upgrades& c);

    // --- Garden ---
    static void SaveGarden();
    static void SaveSeeds();
    static void SaveGardenPatches();
    static void SaveDigs();
    static void SaveFCannons();

    // --- The seasonal event that runs ---
    static void SaveEventOthers();
    /// The use of its map item begins or is over.
    static void SaveEventTimer(bool start);
    /// A reward of its calendar was claimed.
    static void SaveEventDaily();

    // --- Co-op rooms and the pond ---
    static void SaveFrog();
    static void SaveFrogDay();
    static void SaveTertries();
    static void SaveCrabtries();
    static void SaveCrabPts();
    static void SaveTerOff(bool enable);

    // --- Clan ---
    static void SaveClanInfo(bool entra, const std::string& name = "", int rank = 0, const std::string& color = "");
    static void SaveDayJoinedClan();
    static void SaveClanAsk();
    static void SaveClanDons();

    // --- What other players see ---
    static void SavePVPData();
    static void InitialSavePVPData();
    static void SaveShieldFromGemShop(int64_t secs, int shieldhours);
    static void SaveMemKickedRanking(const std::string& nick);
    /// The raids suffered were read and paid for.
    static void SavePendAttacks();

private:
    static void SaveAndQuit();

    bool complete = false;  ///< all that belongs on the map lies there
    bool leaving = false;
};
