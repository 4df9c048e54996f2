#pragma once

#include "server/access.h"

/// What players may write into the record of a room of friends. Who joins a room trusts its leader with the boss and
/// the end; nobody else can end it, win it, empty it or speak for somebody.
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
    static bool MoveBoss(const Attempt& attempt);  ///< the rest of both
    // In the great frog's room
    static bool StrikeShield(const Attempt& attempt);  ///< King/sh/$id
    static bool LayPuddle(const Attempt& attempt);     ///< King/Puddles
    static bool Speak(const Attempt& attempt);
    // The lists of lobbies
    static bool List(const Attempt& attempt);

    // Clans/$clan
    static bool OpenForClan(const Attempt& attempt);  ///< Upds/NewCode, Cooplead and Dung

    // --- What follows ---
    /// A player leads one room at a time: his earlier one goes, unless somebody is still heard there.
    static void KeepOneRoom(const Attempt& attempt, Sequels& to);
    /// And he stands in one. A room in which nobody stands any more goes.
    static void KeepOnePlace(const Attempt& attempt, Sequels& to);
    /// A room that goes takes its place in the list of lobbies along.
    static void TakeOffList(const Attempt& attempt, Sequels& to);
    /// A clan's room waits for its leader.
    static void NoteOpening(const Attempt& attempt, Sequels& to);
    /// The rooms of the attempt's instance that everybody has left. To be asked now and then.
    static Sequels Abandoned(const Attempt& attempt);
};
