#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "platform/services/database.h"
#include "server/clan_texts.h"

/// The chat of the player's clan, as it is kept for all its members: they read it on the map and in rooms of friends.
class ClanChat {
public:
    /// The lines of a day since 1900, each under the milliseconds at which it was written.
    static DataNode Day(int day);
    /// The last line of all.
    static DataNode Live();

    /// A line of the player's, as FilterChat leaves it.
    static void Say(std::string_view text);

    enum Where { Kept, OnlyLive };
    /// Something has happened that all members should read.
    static void Tell(const ClanNews& news, Where where = Kept);
    /// The same, as a part of what it tells of: the changes go into one Database::Agree.
    static std::vector<Put> Telling(const ClanNews& news);

    /// What has happened in the clan, such as "Ben left the clan.": it stands in the chat as a code.
    struct News {
        std::string text;
        bool kicksMe = false;
    };
    static News DecodeLocalChat(const RoomLine& line);

    /// A kept line for a rich label, if somebody said it with how long ago that was (`saidAt` in server seconds; 0:
    /// just now). Empty for what says nothing to anybody.
    static std::string Shown(std::string_view kept, int64_t saidAt = 0);
    /// Not only that the player himself has come.
    static bool IsNewToMe(const std::string& shown);
};
