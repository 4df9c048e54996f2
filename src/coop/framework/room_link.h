#pragma once

#include <string_view>
#include <type_traits>

#include "coop/framework/fight_course.h"
#include "coop/framework/room_record.h"
#include "state/account.h"

class Object;

/// Through this, ants, soldiers and bosses report to the room that they fight in. `Tell` passes any value on to the
/// other players and does nothing else. What also changes something in this player's game has a function of its own.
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

    /// Writes a value into the room's record, under this player's id if each player has a value of their own. If the
    /// value has `seconds`, they are set here, to the time left on the clock.
    ///
    ///     RoomLink::The()->Tell(RoomRecord::bossPlace, place);
    template <class Value>
    void Tell(const RoomKey<Value>& key, std::type_identity_t<Value> value) const {
        const DataNode* record = WritableRecord();
        if (!record) return;
        if constexpr (requires { value.seconds; }) value.seconds = FightCourse::The()->SecondsLeft();
        key.Put(*record, value, Puntos.account.fbid);
    }

    // --- The player's ant ---
    /// It has gone through the door to the boss. If the player leads, the fight begins. Calling this again is harmless.
    virtual void EnterTerKingNew() {}
    virtual void EnterTerQueenRoom() {}

    // --- The player's soldiers ---
    /// All living soldiers attack the first or the second boss, 1 or 2.
    virtual void SoldiersAtk(int /*boss*/) {}
    virtual void SoldiersCancelAtk() {}
    virtual void DieSelfSoldier(Object& /*soldier*/) {}

    // --- The bosses ---
    // The total damage that this player has dealt to each of them so far:
    virtual void SendKingHp(int /*dealt*/) {}
    virtual void SendQueenHp(int /*dealt*/) {}
    /// The last boss is dead.
    virtual void Win() {}

    // --- The great frog's room: what the player's ant does there ---
    /// It has taken hold of a cannon, 1 to 8, or let go of it.
    virtual void SendPlayerCannon(int /*cannon*/, bool /*holds*/) {}
    /// Its fly has met a small frog, 1 to 8, of its own shade or of the other one.
    virtual void SendPlayerM2color(int /*frog*/, bool /*matches*/) {}
    /// It has stopped a ball: 10 * launcher + kind (see SmokeBalls).
    virtual void SendPlayerM3poison(int /*ball*/) {}
    // The frog:
    /// The next move of the leader's frog, on all screens, this one too. See FrogAct for the variants.
    virtual void SendKingAtk(int /*attack*/, std::string_view /*variant*/) {}
    /// The damage of this player's last blow to the shield, and of all their blows so far.
    virtual void SendKingShieldHp(int /*amount*/, int /*total*/) {}
    /// Hides the cannons on this screen while the frog makes the players do something else.
    virtual void HideShowCannons(bool /*shown*/) {}

protected:
    RoomLink() { the = this; }
    RoomLink(const RoomLink&) = delete;
    virtual ~RoomLink() {
        if (the == this) the = nullptr;
    }

private:
    /// The room's record; null while the player may not write into it.
    virtual const DataNode* WritableRecord() const = 0;

    inline static RoomLink* the = nullptr;
};
