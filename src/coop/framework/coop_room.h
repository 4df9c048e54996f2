#pragma once

#include "coop/framework/shared_room.h"

/// The room in which the player himself is: how he comes in, what he tells, and the way home. All three rooms are this
/// class; what differs is a row of RoomRules.
///
/// Arriving is one write, the own entry under `Online`, which the world refuses when there is no place: then, or
/// without an answer for ten seconds, the player goes home. All else that others see of him follows in one frame.
class CoopRoom : public SharedRoom {
public:
    /// Null where he only watches.
    static CoopRoom* The() { return dynamic_cast<CoopRoom*>(SharedRoom::The()); }

    void Created() override;
    void Started() override;
    void QuitAsked() override;

    /// The player's own entry among those who are in: when he was last heard.
    DataNode OwnEntry() const { return record / "Online" / key; }
    /// Its entry in the list of lobbies; no place for a clan's room.
    const DataNode& Lobby() const { return lobby; }
    /// What the player has bought for this run.
    BoosterFlags Boosters() const;

    /// Tells everybody in the list of lobbies how many are here, or takes the room off it when it is full or fights.
    void UpdateLobby() const;
    /// A private room is listed for all from now on.
    void MakeItPublic();

    /// Home, with a word to the others. Nothing of the player stays behind.
    void Return();
    /// Home without one: the run is over, or the player was dropped. `seconds` pass until the map opens.
    void GoHome(double seconds = 2);
    void End(int why) override;
    /// A clan's room: the clan may open the next one.
    void CloseClansRoom() const;

    // --- RoomLink: each goes to the part whose affair it is ---
    Role Plays() const override;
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
    void Win() override;
    void SendPlayerCannon(int cannon, bool holds) override;
    void SendPlayerM1leaf(int leaf) override;
    void SendPlayerM2color(int frog, bool matches) override;
    void SendPlayerM3poison(int ball) override;
    void SendPlayerHitRock(bool hit) override;
    void SendKingAtk(int attack, std::string_view variant) override;
    void SendKingShieldHpNoLead(int left) override;
    void SendKingShieldHp(int amount, int total) override;
    void SendPuddlePos(Vec2 place, bool large) override;

private:
    void FindPlace();
    void TakeSpot(const Data& reports) const;
    Routine Arrive();
    void TurnBack();
    void ForgetEarlierRun(const Data& room) const;
    void Enter(const Data& reports);
    void TellAboutPlayer() const;
    void PlayersChanged() override;

    Routine WalkHome(double seconds);
    bool GivesUp() const;
    bool IsLast() const;
    void RemoveOwn() const;

    DataNode lobby;
    std::string key;  ///< of the own entry
    bool entered = false, quits = false;
};
