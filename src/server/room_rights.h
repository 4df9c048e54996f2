#pragma once

#include "server/access.h"

/// What players may write into the record of a room of friends. Players who join a room trust its leader with the boss
/// and the end of the fight. Nobody else can end the fight, win it, empty the room or speak for another player.
class RoomRights {
public:
    // $root/$room
    static bool Remove(const Attempt& attempt);
    static bool Lead(const Attempt& attempt);
    static bool Open(const Attempt& attempt);
    static bool Enter(const Attempt& attempt);
    static bool TellTime(const Attempt& attempt);
    static bool TellOwn(const Attempt& attempt);   ///< Stat/$id, Dyn/$id
    static bool Strike(const Attempt& attempt);    ///< King/hp/$id, Queen/hp/$id
    static bool MoveBoss(const Attempt& attempt);  ///< everything else in King and Queen
    // In the great frog's room
    static bool StrikeShield(const Attempt& attempt);  ///< King/sh/$id
    static bool LayPuddle(const Attempt& attempt);     ///< King/Puddles
    static bool Speak(const Attempt& attempt);
    // The lists of lobbies
    static bool List(const Attempt& attempt);

    // Clans/$clan
    static bool OpenForClan(const Attempt& attempt);  ///< Upds/NewCode, Cooplead and Dung

    // --- Resulting changes ---
    /// A player leads one room at a time: the previous one is removed, unless other players are still active there.
    static void KeepOneRoom(const Attempt& attempt, Sequels& to);
    /// A player is in one room at a time: entering a room removes them from the previous one. An empty room is removed.
    static void KeepOnePlace(const Attempt& attempt, Sequels& to);
    /// A room that is removed also disappears from the list of lobbies.
    static void TakeOffList(const Attempt& attempt, Sequels& to);
    /// Notes when a clan's room was opened, since its leader needs some time to get there, and when the fight begins.
    static void NoteOpening(const Attempt& attempt, Sequels& to);
    /// Removes the rooms of the attempt's instance that everybody has left. Call it from time to time.
    static Sequels Abandoned(const Attempt& attempt);
};
