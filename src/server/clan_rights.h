#pragma once

#include "server/access.h"

/// What players may write into the records of clans. A member can credit their own clan with more than was earned, but
/// nobody can take anything from others, speak for them, or leave a clan without a queen.
///
/// Within a write, the value that grants the right to write the others must change last: at a hand-over the queen's own
/// rank and then `Leader`, at a kick the member's record, at a clan's end the clan itself. Prices and gifts are
/// compared with the values from before the write, so a perk goes before its price, the day of a win before its reward,
/// and `don` before `Dons`.
class ClanRights {
public:
    /// Whether the player is in the clan that the first "$" key names.
    static bool IsMember(const Attempt& attempt);

    // Clans/$clan
    static bool Clan(const Attempt& attempt);  ///< founding it, ending it, and the requirements for newcomers
    static bool Member(const Attempt& attempt);
    static bool AskForGift(const Attempt& attempt);
    static bool BeOnline(const Attempt& attempt);
    static bool AskToJoin(const Attempt& attempt);
    static bool Speak(const Attempt& attempt);
    static bool SpeakLive(const Attempt& attempt);
    static bool ForgetDay(const Attempt& attempt);
    static bool Update(const Attempt& attempt);

    // What everybody sees
    static bool TakeName(const Attempt& attempt);
    static bool Publish(const Attempt& attempt);
    static bool Shout(const Attempt& attempt);
    static bool LeaveBoard(const Attempt& attempt);  ///< Ranking/$name/Clan of a member who was kicked

    // Notis/$id
    static bool ClearNotices(const Attempt& attempt);
    static bool TellHasClan(const Attempt& attempt);
    static bool Accept(const Attempt& attempt);
    static bool Invite(const Attempt& attempt);
    static bool TellKicked(const Attempt& attempt);

    // --- Resulting changes ---
    /// Removes the calls for members of other days.
    static void ForgetShouts(const Attempt& attempt, Sequels& to);
    /// Notes who founds a clan, and removes everything that belongs to a clan when it ends.
    static void BeginOrEnd(const Attempt& attempt, Sequels& to);
    /// The score is always the sum of the members' ratings times the clan's level, whatever a player writes there.
    static void KeepScore(const Attempt& attempt, Sequels& to);
    /// A player who joins a clan leaves the previous one, unless they are its queen and others are in it, and no longer
    /// asks to join. A player who is kicked needs a new invitation to come back on the same day. A clan without members
    /// ends, and its room closes when the room's leader leaves the clan.
    static void KeepOneClan(const Attempt& attempt, Sequels& to);
    /// When a day's chat is full, the player who has written most loses their oldest messages. When the whole chat is
    /// full, its oldest day is removed.
    static void MakeRoomInChat(const Attempt& attempt, Sequels& to);
    static constexpr size_t largestDay = 1 << 20;  // bytes
    /// Limits the open invitations of each sender, whose oldest are removed, and of each invited player: there, the
    /// clan that was founded last makes room.
    static void KeepFewInvited(const Attempt& attempt, Sequels& to);
    /// The same for requests to join: in a full list, players who have asked the most clans lose their requests first,
    /// and among them the youngest account.
    static void KeepFewRequests(const Attempt& attempt, Sequels& to);
    /// The player's account was removed: they leave their clan, and it ends once none of its members has an account.
    static void Forget(const Attempt& attempt, Sequels& to);
};
