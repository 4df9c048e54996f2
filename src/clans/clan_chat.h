#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "platform/services/database.h"
#include "server/clan_texts.h"

/// The stored chat of the player's clan. Members read it on the home map and in rooms of friends.
class ClanChat {
public:
    /// The messages of a day, which is counted from 1900. The key of each message is its time in milliseconds.
    static DataNode Day(int day);
    /// The latest message.
    static DataNode Live();

    /// The latest messages of a day, at most `most`. As long as others have something to show, nobody gets more than
    /// half of the places, nor do all together who are no `members` (the clan's node "Membs") any more: otherwise a
    /// stranger who has joined could hide the clan's own talk.
    static std::vector<DataMap::const_pointer> Latest(const DataMap& day, size_t most, const Data& members);

    /// Sends a message of the player's that has passed FilterChat.
    static void Say(std::string_view text);

    enum Where { Kept, OnlyLive };
    /// Sends news to all members; with `OnlyLive`, only to those who are online.
    static void Tell(const ClanNews& news, Where where = Kept);
    /// The changes that send news. They belong in the same Database::Agree as the event itself.
    static std::vector<Put> Telling(const ClanNews& news);

    /// News as players read it, such as "Ben left the clan." The chat stores it as a code. Empty if it is none.
    static std::string DecodeLocalChat(const RoomLine& line);

    /// A stored message as text for a rich label. If a member wrote it, the text begins with how long ago that was
    /// (`saidAt` in server seconds; 0: leaves this out). Empty if the message can't be read.
    static std::string Shown(std::string_view kept, int64_t saidAt = 0);
    /// False for what the player wrote, and for the player's own news, such as that they have logged in. To be asked
    /// once for each message: news of a promotion don't tell who wrote them.
    static bool IsNewToMe(std::string_view kept);
};
