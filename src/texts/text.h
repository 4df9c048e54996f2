#pragma once

#include <cstdint>
#include <string>
#include <string_view>

/// One text of the game in all its languages. It is just a number, so constant tables can hold it.
/// Converted to a string, it gives the text in the current language; `Lang::notenough[1]` is the Spanish one.
/// A default `Text` is no text: it converts to "".
struct Text {
    uint16_t key = 0;

    std::string_view operator[](int language) const;
    operator std::string_view() const;
    operator std::string() const;
    constexpr explicit operator bool() const { return key != 0; }
    constexpr bool operator==(const Text&) const = default;
};
/// For fmt, from version 10 on.
inline std::string_view format_as(const Text& text) { return text; }

/// All texts of the game. A new one is a new line in each language's file in assets/texts, under the topic that needs
/// it. tools/texts writes a header for each topic, such as "texts/garden.h", so only files that use it are recompiled.
namespace Lang {

/// The current language: 0 English, 1 Spanish, 2 Russian, 3 Portuguese, 4 French, 5 Turkish, 7 German, 8 Italian.
inline int lang = 0;

/// The text with this key, as layout files name it; no text if there is none.
Text Find(std::string_view key);

}  // namespace Lang
