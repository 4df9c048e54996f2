#pragma once

#include <cstddef>
#include <optional>
#include <string>
#include <string_view>

/// SHA-256 as 64 lower-case hexadecimal digits.
std::string Sha256(std::string_view bytes);

/// From the system's secure source, never from the game's own random numbers.
std::string RandomBytes(size_t amount);
/// The same as hexadecimal digits, two for each byte.
std::string RandomHex(size_t bytes);

/// Decodes Base64; empty if the text is not valid.
std::optional<std::string> FromBase64(std::string_view text);
