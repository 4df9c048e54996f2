#include "platform/stage/characters.h"

size_t CharacterSize(std::string_view text) {
    const auto byte = [&](size_t i) { return i < text.size() ? static_cast<uint8_t>(text[i]) : 0; };
    const auto follows = [&](size_t i) { return (byte(i) & 0xc0) == 0x80; };
    const int first = byte(0), second = byte(1);
    if (first < 0x80) return 1;
    if (first >= 0xc2 && first < 0xe0) return follows(1) ? 2 : 0;
    if ((first & 0xf0) == 0xe0) {
        const bool tooShort = first == 0xe0 && second < 0xa0, halfPair = first == 0xed && second >= 0xa0;
        return follows(1) && follows(2) && !tooShort && !halfPair ? 3 : 0;
    }
    const bool outside = (first == 0xf0 && second < 0x90) || (first == 0xf4 && second >= 0x90);
    return first >= 0xf0 && first < 0xf5 && follows(1) && follows(2) && follows(3) && !outside ? 4 : 0;
}

int64_t CountCharacters(std::string_view text) { return std::ranges::count_if(text, BeginsCharacter); }

std::u32string SplitCharacters(std::string_view text) {
    std::u32string characters;
    while (!text.empty()) {
        const size_t size = CharacterSize(text);
        char32_t character = size > 1 ? text[0] & 0x7fu >> size : size == 1 ? static_cast<char32_t>(text[0]) : U'?';
        for (size_t i = 1; i < size; ++i) character = character << 6 | (text[i] & 0x3fu);
        characters.push_back(character);
        text.remove_prefix(std::max<size_t>(size, 1));
    }
    return characters;
}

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
