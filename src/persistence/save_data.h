#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "platform/stage/single.h"
#include "state/creatures.h"

/// How the rest of the game keeps the colony: call the operation that fits after something changed in `Puntos`. What
/// only has to be written as it stands goes by its occasion, `Outbox::Save(Writer::Garden)`.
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

    // --- Everything at once ---
    /// When a window opens (at most once per interval), or by force before the home map is left: from then on that
    /// stands still.
    static void SaveAll(bool force);
    /// By force, if there is a home map and all that belongs on it lies there.
    static void SaveBeforeLeaving();
    /// Saves, and ends the game once the world has it all, or after three seconds; until then it stands still. False
    /// when it cannot save now, and the game goes on.
    static bool SaveAfterQuit();
    /// The same in any scene, and whether or not it can. For QuitAsked: the window stays open until then.
    static void SaveAndQuit();
    /// When the account was made, as a long date.
    static std::string DateStart();

    // --- The nest ---
    /// The first chamber of an account begins: from now on the colony is kept. Does nothing to one that is already.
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
    static void SaveTermiteQuests();

    // --- What stands on the map ---
    static void SaveInsectKilled();
    static void SaveInsectAfterRespawn();
    static void SaveVineAfterSpawn(Vec2 pos);
    static void SaveVineAfterDead();
    static void SaveAphidFarm();
    static void SaveAphidsConquered();
    /// With the honeydew that it has brought, and the points of feasts.
    static void SaveConvoy();
    static void SaveFruitTimer(int type);
    static void SaveDayNight(int cycle);
    /// Schedules the notices of all that will come back to the map.
    static void AnnounceReturns();

    // --- Creatures ---
    static void SaveArmy();
    static void SaveTaming(int type, bool starting, int skin);
    static void SaveCreatureUpgrades(const Upgrades& c);

    // --- Garden ---
    static void SaveFCannons();

    // --- The seasonal event that runs ---
    /// The use of its map item begins or is over.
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
    /// The player is there: nobody raids him.
    static void MarkOnline();
    static void InitialSavePVPData();
    static void SaveShieldFromGemShop(int64_t secs, int shieldhours);
    static void SaveMemKickedRanking(const std::string& nick);
    /// The raids suffered were read and paid for.
    static void SavePendAttacks();

private:
    bool complete = false;  ///< all that belongs on the map lies there
    bool leaving = false;
};
