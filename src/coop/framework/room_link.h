#pragma once

#include <string_view>

#include "platform/stage/vec.h"

class Object;

/// All that ants, soldiers and bosses see of the room that they fight in. They never touch its record: they report to
/// the room, and the room tells the other players. A test may use a stand-in for it and fight without a server.
///
/// Nothing is sent any more once the player leaves or the result is shown. A game master who only watches never sends
/// anything.
class RoomLink {
public:
    /// The room of the current scene; null if the scene has none.
    static RoomLink* The() { return the; }

    enum class Role {
        Leads,    ///< this player's game decides what the bosses do
        Follows,  ///< the bosses do here what the leader's do
        Watches,  ///< this player has no ant in the room
    };
    virtual Role Plays() const = 0;
    bool Leads() const { return Plays() == Role::Leads; }
    bool Watches() const { return Plays() == Role::Watches; }

    // --- The player's ant ---
    /// `code` is an AntReport::Code, or for a cannon shot `FiresCannon - 1` plus the cannon's number.
    virtual void SendPlayerPos(Vec2 /*place*/, int /*code*/) {}
    /// It has gone through the door to the boss. If the player leads, the fight begins. Calling this again is harmless.
    virtual void EnterTerKingNew() {}
    virtual void EnterTerQueenRoom() {}

    // --- The player's soldiers ---
    /// All living soldiers attack the first or the second boss, 1 or 2.
    virtual void SoldiersAtk(int /*boss*/) {}
    virtual void SoldiersCancelAtk() {}
    virtual void DieSelfSoldier(Object& /*soldier*/) {}

    // --- The bosses ---
    // What the leader's bosses do:
    virtual void SendKingPos(Vec2 /*place*/) {}
    virtual void SendCrabPos(int /*waypoint*/) {}
    virtual void SendKingAtk(int /*attack*/, int /*variant*/) {}
    virtual void SendQueenAtk(int /*attack*/, int /*variant*/) {}
    // The total damage that this player has dealt to each of them so far:
    virtual void SendKingHp(int /*dealt*/) {}
    virtual void SendQueenHp(int /*dealt*/) {}
    /// The last boss is dead.
    virtual void Win() {}

    // --- The great frog's room: what the player's ant does there ---
    /// It has taken hold of a cannon, 1 to 8, or let go of it.
    virtual void SendPlayerCannon(int /*cannon*/, bool /*holds*/) {}
    /// The leaf on which it stands, 1 to 8; 0: on none.
    virtual void SendPlayerM1leaf(int /*leaf*/) {}
    /// Its fly has met a small frog, 1 to 8, of its own shade or of the other one.
    virtual void SendPlayerM2color(int /*frog*/, bool /*matches*/) {}
    /// It has stopped a ball: 10 * launcher + kind (see SmokeBalls).
    virtual void SendPlayerM3poison(int /*ball*/) {}
    /// The frog's tongue, aimed at it, has caught a log instead; false once the log is back in its place.
    virtual void SendPlayerHitRock(bool /*hit*/) {}
    // What the leader's frog does:
    /// The frog's next move, on all screens, this one too. See FrogAct for the variants.
    virtual void SendKingAtk(int /*attack*/, std::string_view /*variant*/) {}
    /// What is left of its shield after a blow.
    virtual void SendKingShieldHpNoLead(int /*left*/) {}
    // What any player may report:
    /// The damage of this player's last blow to the shield, and of all their blows so far.
    virtual void SendKingShieldHp(int /*amount*/, int /*total*/) {}
    virtual void SendPuddlePos(Vec2 /*place*/, bool /*large*/) {}
    /// Hides the cannons on this screen while the frog makes the players do something else.
    virtual void HideShowCannons(bool /*shown*/) {}

protected:
    RoomLink() { the = this; }
    RoomLink(const RoomLink&) = delete;
    virtual ~RoomLink() {
        if (the == this) the = nullptr;
    }

private:
    inline static RoomLink* the = nullptr;
};
