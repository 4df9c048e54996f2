#pragma once

#include <string>
#include <string_view>

/// Writes one character as UTF-8. What is no character, such as half a pair, becomes U+FFFD.
void Append(std::string& text, char32_t character);

/// The text as valid UTF-8, however broken it came.
std::string Mended(std::string_view text);
