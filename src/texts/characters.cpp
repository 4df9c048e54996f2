#include "texts/characters.h"

#include "platform/picture/font.h"

void Append(std::string& text, char32_t character) {
    const auto add = [&](char32_t bits) { text += static_cast<char>(bits); };
    if (character > 0x10ffff || (character >= 0xd800 && character < 0xe000)) character = 0xfffd;
    if (character < 0x80) return add(character);
    if (character < 0x800) {
        add(0xc0 | character >> 6);
    } else {
        if (character < 0x10000) {
            add(0xe0 | character >> 12);
        } else {
            add(0xf0 | character >> 18);
            add(0x80 | (character >> 12 & 0x3f));
        }
        add(0x80 | (character >> 6 & 0x3f));
    }
    add(0x80 | (character & 0x3f));
}

std::string Mended(std::string_view text) {
    const bool plain = std::ranges::all_of(text, [](uint8_t byte) { return byte < 0x80; });
    if (plain) return std::string(text);
    std::string mended;
    mended.reserve(text.size());
    for (const char32_t character : SplitCharacters(text)) Append(mended, character);
    return mended;
}
