#pragma once

#include "coop/framework/room_link.h"
#include "coop/framework/room_record.h"
#include "platform/services/database.h"
#include "platform/stage/single.h"

class RoomPart;
struct RoomEntry;
struct RoomMate;
struct RoomRules;

/// The room in which the player is: who comes in, who is there, and the way home. All three rooms are this class; what
/// differs is a row of RoomRules, and the rest of the work is shared among the parts beside it (see RoomPart).
///
/// Arriving is one write, the own entry under `Online`, which the world refuses when there is no place: then, or
/// without an answer for ten seconds, the player goes home. All else that others see of him follows in one frame.
class CoopRoom : public Single<CoopRoom>, public RoomLink {
public:
    using Single<CoopRoom>::The;

    void Created() override;
    void Started() override;

    const RoomRules& Rules() const;
    /// Where its players write. See RoomRecord.
    const DataNode& Record() const { return record; }
    /// The player's own entry among those who are in: when he was last heard.
    DataNode OwnEntry() const { return record / "Online" / key; }
    /// Its entry in the list of lobbies; no place for a clan's room.
    const DataNode& Lobby() const { return lobby; }
    bool OfClan() const;
    /// What the player has bought for this run.
    BoosterFlags Boosters() const;
    /// The player is in, and stays.
    bool IsIn() const { return entered && !returning; }

    /// Tells everybody in the list of lobbies how many are here, or takes the room off it when it is full or fights.
    void UpdateLobby() const;
    /// A private room is listed for all from now on.
    void MakeItPublic();

    /// Home, with a word to the others. Nothing of the player stays behind.
    void Return();
    /// Home without one: the run is over, or the player was dropped. `seconds` pass until the map opens.
    void GoHome(double seconds = 2);
    /// Nobody writes nor hears anything from here on.
    void FallSilent();
    /// A clan's room: the clan may open the next one.
    void CloseClansRoom() const;

    // --- RoomLink: each goes to the part whose affair it is ---
    bool Leads() const override;
    void SendPlayerPos(Vec2 place, int code) override;
    void EnterTerKingNew() override;
    void EnterTerQueenRoom() override;
    void SoldiersAtk(int boss) override;
    void SoldiersCancelAtk() override;
    void DieSelfSoldier(Object& soldier) override;
    void SendKingPos(Vec2 place) override;
    void SendCrabPos(int waypoint) override;
    void SendKingAtk(int attack, int variant) override;
    void SendQueenAtk(int attack, int variant) override;
    void SendKingHp(int dealt) override;
    void SendQueenHp(int dealt) override;
    void Win(bool counts) override;

private:
    void FindPlace();
    void TakeSpot() const;
    Routine Arrive();
    void TurnBack();
    void ForgetEarlierRun(const Data& room) const;
    void Enter();
    void TellAboutPlayer() const;

    void Came(const std::string& key);
    void Went(const std::string& key);
    Routine GetToKnow(std::string id);
    void Heard(std::string_view id, const Data& reports);
    void ShowPlayers() const;

    Routine WalkHome(double seconds);
    bool GivesUp() const;
    bool IsLast() const;
    void RemoveOwn() const;

    template <class Call>
    void ForEachPart(const Call& call) const;

    DataNode record, lobby;
    Data antsThen;    ///< where everybody was when the player came
    std::string key;  ///< of the own entry
    bool entered = false, returning = false;
};
