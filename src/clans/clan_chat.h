#pragma once

#include <string>
#include <string_view>

#include "platform/services/database.h"

struct RoomLine;

/// The chat of the player's clan, as it is kept for all its members: they read it on the map and in rooms of friends.
class ClanChat {
public:
    /// The lines of a day since 1900, each under the milliseconds at which it was written.
    static DataNode Day(int day);
    /// The last line of all.
    static DataNode Live();

    /// A line of the player's, as FilterChat leaves it.
    static void Say(std::string_view text);

    /// What has happened in the clan, such as "Ben left the clan.": it stands in the chat as a code.
    struct News {
        std::string text;
        bool kicksMe = false;
    };
    static News DecodeLocalChat(const RoomLine& line);
};
