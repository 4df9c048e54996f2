#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "texts/text.h"

// Text that players type: names and chat messages, and how to read them from saved data.

/// Why a cleaned name is refused (too short, or with a forbidden word), or no text if it is allowed.
Text CheckName(std::string_view name);

/// Replaces forbidden words by "***". If there are any, the whole text also becomes lower case.
std::string FilterWords(std::string_view text);
/// Removes or replaces characters that could be read as markup or end the text, and trims spaces.
std::string WithoutMarkup(std::string_view line);
/// A chat message as it may be sent: both of the above.
std::string FilterChat(std::string_view line);

/// Turns each \uXXXX of a saved text back into a character.
std::string Decoder(std::string_view value);

/// The tag in front of a chat message that tells how old it is: "[5m ago] ". `time` is in server seconds.
std::string ClanAgo(int64_t time);
