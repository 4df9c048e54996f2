#pragma once

#include <string>
#include <string_view>

/// Lower case of UTF-8 text with Latin (accents and all) and Cyrillic letters, the same in every language: I becomes i.
std::string LowerCase(std::string_view text);

/// What is left of a typed name: letters, digits, "!" and "_". Every name (player, clan, pet) goes through this first.
std::string CleanName(std::string_view typed);

/// Six hexadecimal digits in capitals, as the game makes them: a colour, the code of a room.
bool IsHex(std::string_view text);
/// The same in capitals or small letters, since a colour from elsewhere may have been written in either.
bool IsColour(std::string_view text);
