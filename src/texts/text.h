#pragma once

#include <cstdint>
#include <string>
#include <string_view>

/// One text of the game in all its languages: no more than a number, so that any table may name it.
/// Used as text it reads in the language of that moment; `Lang::notenough[1]` is the Spanish one.
/// The default is no text and reads as "".
struct Text {
    uint16_t key = 0;

    std::string_view operator[](int language) const;
    operator std::string_view() const;
    operator std::string() const;
    constexpr explicit operator bool() const { return key != 0; }
    constexpr bool operator==(const Text&) const = default;
};

/// All that the game says. A new text is a new line in assets/texts, under the topic that needs it; tools/texts writes
/// a header for each topic, such as "texts/garden.h", so that only who speaks of it is compiled anew.
namespace Lang {

/// Which language is spoken: 0 English, 1 Spanish, 2 Russian, 3 Portuguese, 4 French, 5 Turkish, 7 German, 8 Italian.
inline int lang = 0;

/// The text of a layout file's key; no text if there is none of this name.
Text Find(std::string_view key);

}  // namespace Lang
