#pragma once

#include "platform/stage/vec.h"

class Object;

/// All that ants, soldiers and bosses see of the room that they fight in. They never touch its record: they tell the
/// room, and the room tells everybody. A test may put a stand-in here and fight without a server.
///
/// Once the player leaves, or the result is shown, nothing is told any more.
class RoomLink {
public:
    /// Of the scene; null elsewhere.
    static RoomLink* The() { return the; }

    /// This player decides what the bosses do; the others' games follow.
    virtual bool Leads() const = 0;

    // --- The own ant ---
    /// `code` is one of AntReport.
    virtual void SendPlayerPos(Vec2 place, int code) = 0;
    /// It has gone through the door to the boss. The leader's one begins the fight, also when it comes again.
    virtual void EnterTerKingNew() = 0;
    virtual void EnterTerQueenRoom() = 0;

    // --- Its soldiers ---
    /// All who live are sent at the first or the second boss, 1 or 2.
    virtual void SoldiersAtk(int boss) = 0;
    virtual void SoldiersCancelAtk() = 0;
    virtual void DieSelfSoldier(Object& soldier) = 0;

    // --- The bosses. What the leader's do, ---
    virtual void SendKingPos(Vec2 place) = 0;
    virtual void SendCrabPos(int waypoint) = 0;
    virtual void SendKingAtk(int attack, int variant) = 0;
    virtual void SendQueenAtk(int attack, int variant) = 0;
    // and all that this player has dealt to each of them so far.
    virtual void SendKingHp(int dealt) = 0;
    virtual void SendQueenHp(int dealt) = 0;
    /// The last boss lies there. `counts` is false for a crab that fell too fast.
    virtual void Win(bool counts = true) = 0;

protected:
    RoomLink() { the = this; }
    RoomLink(const RoomLink&) = delete;
    virtual ~RoomLink() {
        if (the == this) the = nullptr;
    }

private:
    inline static RoomLink* the = nullptr;
};
