#pragma once

#include <string_view>

#include "platform/stage/vec.h"

class Object;

/// All that ants, soldiers and bosses see of the room that they fight in. They never touch its record: they tell the
/// room, and the room tells everybody. A test may put a stand-in here and fight without a server.
///
/// Once the player leaves, or the result is shown, nothing is told any more. Whoever only watches never tells anything.
class RoomLink {
public:
    /// Of the scene; null elsewhere.
    static RoomLink* The() { return the; }

    enum class Role {
        Leads,    ///< this player decides what the bosses do,
        Follows,  ///< and the others' games do the same
        Watches,  ///< without an ant of his own
    };
    virtual Role Plays() const = 0;
    bool Leads() const { return Plays() == Role::Leads; }
    bool Watches() const { return Plays() == Role::Watches; }

    // --- The own ant ---
    /// `code` is one of AntReport.
    virtual void SendPlayerPos(Vec2 /*place*/, int /*code*/) {}
    /// It has gone through the door to the boss. The leader's one begins the fight, also when it comes again.
    virtual void EnterTerKingNew() {}
    virtual void EnterTerQueenRoom() {}

    // --- Its soldiers ---
    /// All who live are sent at the first or the second boss, 1 or 2.
    virtual void SoldiersAtk(int /*boss*/) {}
    virtual void SoldiersCancelAtk() {}
    virtual void DieSelfSoldier(Object& /*soldier*/) {}

    // --- The bosses. What the leader's do, ---
    virtual void SendKingPos(Vec2 /*place*/) {}
    virtual void SendCrabPos(int /*waypoint*/) {}
    virtual void SendKingAtk(int /*attack*/, int /*variant*/) {}
    virtual void SendQueenAtk(int /*attack*/, int /*variant*/) {}
    // and all that this player has dealt to each of them so far.
    virtual void SendKingHp(int /*dealt*/) {}
    virtual void SendQueenHp(int /*dealt*/) {}
    /// The last boss lies there.
    virtual void Win() {}

    // --- The great frog's room: what the own ant does there, ---
    /// It holds a cannon, 1 to 8, or has let go of it.
    virtual void SendPlayerCannon(int /*cannon*/, bool /*holds*/) {}
    /// The leaf on which it stands, 1 to 8; 0: on none.
    virtual void SendPlayerM1leaf(int /*leaf*/) {}
    /// Its fly has met a small frog, 1 to 8, of its own shade or of the other one.
    virtual void SendPlayerM2color(int /*frog*/, bool /*matches*/) {}
    /// It has stopped a ball: ten times its launcher's number and what it is made of.
    virtual void SendPlayerM3poison(int /*ball*/) {}
    /// The tongue that came for it has caught a log instead.
    virtual void SendPlayerHitRock(bool /*hit*/) {}
    // what the leader's frog does, also here: see FrogAct for the variants,
    virtual void SendKingAtk(int /*attack*/, std::string_view /*variant*/) {}
    /// The shield, whenever a blow has reached it.
    virtual void SendKingShieldHpNoLead(int /*left*/) {}
    // and what all of them do.
    /// This player's blow at the shield, and all that he has dealt to it so far.
    virtual void SendKingShieldHp(int /*amount*/, int /*total*/) {}
    virtual void SendPuddlePos(Vec2 /*place*/, bool /*large*/) {}
    /// Nobody shoots while the frog asks for something else. On this screen only.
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
