#pragma once

#include "server/access.h"

/// What players may write into the records of clans. A member can give the own clan more than was earned, but nobody
/// can take anything from others, speak for them, or leave a clan without a queen.
///
/// What gives a right goes last in a write: the own rank and then `Leader` at a hand-over, the member at a kick, the
/// clan itself at its end. What a price or a gift is compared with is what stood before the write, so the perk goes
/// before its price, the won day before what it brings, and `don` before `Dons`.
class ClanRights {
public:
    /// Of the clan that the first "$" key names.
    static bool IsMember(const Attempt& attempt);

    // Clans/$clan
    static bool Clan(const Attempt& attempt);  ///< founding, its end, and what newcomers are asked for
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
    static bool LeaveBoard(const Attempt& attempt);  ///< Ranking/$name/Clan of who was kicked

    // Notis/$id
    static bool ClearNotices(const Attempt& attempt);
    static bool TellHasClan(const Attempt& attempt);
    static bool Accept(const Attempt& attempt);
    static bool Invite(const Attempt& attempt);
    static bool TellKicked(const Attempt& attempt);

    // --- What follows ---
    /// Of a clan that ends nothing is left.
    static void BeginOrEnd(const Attempt& attempt, Sequels& to);
    /// The sum of the members' ratings times the level, whatever is written there.
    static void KeepScore(const Attempt& attempt, Sequels& to);
    /// Who comes into a clan leaves his earlier one, unless he is its queen and others are in it. A clan without
    /// members ends.
    static void KeepOneClan(const Attempt& attempt, Sequels& to);
    /// On a full day whoever has said most gives up his oldest lines; in a full chat the oldest day goes.
    static void MakeRoomInChat(const Attempt& attempt, Sequels& to);
    static constexpr size_t largestDay = 1 << 20;  // bytes
    /// One sender has a few invitations out at a time, and so many wait for one player. The oldest make room.
    static void KeepFewInvited(const Attempt& attempt, Sequels& to);
    /// The same for requests: whoever asks the most clans makes room first.
    static void KeepFewRequests(const Attempt& attempt, Sequels& to);
};
