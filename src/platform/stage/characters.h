#pragma once

#include <cstdint>
#include <string>
#include <string_view>

// UTF-8, taken apart and put together.

/// How many bytes the character at the start of a text takes; 0 when it is no proper UTF-8.
size_t CharacterSize(std::string_view text);
constexpr bool BeginsCharacter(char byte) { return (byte & 0xc0) != 0x80; }
int64_t CountCharacters(std::string_view text);

/// Broken bytes become "?".
std::u32string SplitCharacters(std::string_view text);
/// Appends one character. An invalid one, such as half a surrogate pair, becomes U+FFFD.
void Append(std::string& text, char32_t character);

/// The text as valid UTF-8, however broken it came.
std::string Mended(std::string_view text);
