#pragma once

#include <string>
#include <string_view>

struct RoomLine;

/// Lines of a chat, as its rich labels show them.
struct ChatLine {
    /// Who says it, in his colour, and what.
    static std::string Said(const RoomLine& line);
    /// What has happened, in the colour of the game itself.
    static std::string News(std::string_view text);
};
