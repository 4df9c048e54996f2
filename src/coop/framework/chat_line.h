#pragma once

#include <string>
#include <string_view>

struct RoomLine;

/// Chat messages, as the rich text that labels show.
struct ChatLine {
    /// The speaker's name in their colour, and what they say.
    static std::string Said(const RoomLine& line);
    /// News, in the game's own colour.
    static std::string News(std::string_view text);
};
