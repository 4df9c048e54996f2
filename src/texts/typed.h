#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "texts/text.h"

// What players type: names, chat lines, and the form in which these come back from the tree.

/// Why a cleaned name is refused (too short, a forbidden word in it), or no text if it is a good name.
Text CheckName(std::string_view name);

/// Forbidden words become "***", and the whole text loses its capitals with them.
std::string FilterWords(std::string_view text);
/// What would be read as markup, or end the text, is gone or replaced, and so are blanks around it.
std::string WithoutMarkup(std::string_view line);
/// A chat line as it may be sent: both.
std::string FilterChat(std::string_view line);

/// Turns the \uXXXX of a text read from the tree back into characters.
std::string Decoder(std::string_view value);

/// How long ago a chat line was sent, as the tag in front of it: "[5m ago] ". The moment is in server seconds.
std::string ClanAgo(int64_t time);
