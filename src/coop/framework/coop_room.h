#pragma once

#include "coop/framework/shared_room.h"

/// The room that the player has joined: how they enter it, what they report to the others, and how they get home. All
/// three kinds of room use this class; RoomRules holds the differences.
///
/// Entering is a single message with the player's own entry under `Online`, which the server refuses when the room is
/// full. If it does, or doesn't answer within ten seconds, the player goes home. Everything else that the others see of
/// the player is written in one frame right after that.
class CoopRoom : public SharedRoom {
public:
    /// Null when the player only watches.
    static CoopRoom* The() { return dynamic_cast<CoopRoom*>(SharedRoom::The()); }

    void Created() override;
    void Started() override;
    void QuitAsked() override;

    /// The player's own entry under `Online`: the time of their last heartbeat.
    DataNode OwnEntry() const { return record / "Online" / key; }
    /// Removes a player's entry and all that they have told the others. If anything stayed, the game of a player who
    /// comes back would take them for a member of the room, and they would pay for a fight in which their blows don't
    /// count.
    void RemovePlayer(const std::string& entry) const;
    /// What the player has bought for this run.
    BoosterFlags Boosters() const;

    /// Before the fight, the leader's game keeps the room's entry in the list of lobbies up to date, and removes it
    /// while nobody can enter or the room is private.
    void UpdateLobby() const;
    /// A private room is listed for all from now on.
    void MakeItPublic();

    /// Tells the others in the chat, removes the player's data from the room and goes home.
    void Return();
    /// The same without a message, when the run is over or the player was dropped. The map opens after `seconds`.
    void GoHome(double seconds = 2);
    void End(int why) override;
    /// If this is a clan's room, lets the clan open the next one.
    void CloseClansRoom() const;

    // --- RoomLink: each call is passed on to the part that handles it ---
    Role Plays() const override;
    void EnterTerKingNew() override;
    void EnterTerQueenRoom() override;
    void SoldiersAtk(int boss) override;
    void SoldiersCancelAtk() override;
    void DieSelfSoldier(Object& soldier) override;
    void SendKingHp(int dealt) override;
    void SendQueenHp(int dealt) override;
    void Win() override;
    void SendPlayerCannon(int cannon, bool holds) override;
    void SendPlayerM2color(int frog, bool matches) override;
    void SendPlayerM3poison(int ball) override;
    void SendKingAtk(int attack, std::string_view variant) override;
    void SendKingShieldHp(int amount, int total) override;

private:
    void FindPlace();
    void TakeSpot(const Data& reports) const;
    Routine Arrive();
    Answer<Ended> TakePlace() const;
    void TurnBack();
    void ForgetEarlierRun(const Data& room) const;
    void Enter(const Data& reports);
    void TellAboutPlayer() const;
    void PlayersChanged() override;

    Routine WalkHome(double seconds);
    bool GivesUp() const;
    bool IsLast() const;
    void RemoveOwn() const;

    DataNode lobby;   ///< the room's entry in the list of lobbies; invalid for a clan's room
    std::string key;  ///< of the player's own entry
    bool entered = false, quits = false;
};
