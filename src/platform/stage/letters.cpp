/*
 * Folds and filters UTF-8 text one code point at a time, split by SplitCharacters and rebuilt by
 * Append, and tests strings of six hexadecimal digits byte by byte.
 */
#include "platform/stage/letters.h"

#include "platform/stage/characters.h"

namespace {

char32_t Lower(char32_t letter) {
    const auto within = [&](char32_t first, char32_t last) { return letter >= first && letter <= last; };
    if (within('A', 'Z')) return letter + 0x20;
    // Has to come before the ranges below: 0x130 is even and would turn into 0x131 there, the
    // dotless i.
    if (letter == 0x130) return 'i';   // Turkish dotted I
    if (letter == 0x178) return 0xff;  // Y with two dots, the only one whose small letter lies elsewhere
    // 0xd7 is the multiplication sign; adding 0x20 would make it the division sign.
    if (within(0xc0, 0xde) && letter != 0xd7) return letter + 0x20;
    if (within(0x410, 0x42f)) return letter + 0x20;
    if (within(0x400, 0x40f)) return letter + 0x50;
    // Here capitals and their small letters alternate. In the first two ranges the capitals have odd numbers.
    if (within(0x139, 0x148) || within(0x179, 0x17e)) return letter % 2 == 1 ? letter + 1 : letter;
    // Capitals are even here, so setting the lowest bit turns 0x100 into 0x101 and leaves 0x101 as
    // it is.
    if (within(0x100, 0x137) || within(0x14a, 0x177) || within(0x460, 0x481) || within(0x48a, 0x4bf) ||
        within(0x4d0, 0x52f)) {
        return letter | 1;
    }
    return letter;
}

bool StandsInNames(char32_t letter) {
    constexpr std::u32string_view accented = U"äÄëËïÏöÖüÜÁáÉéÍíÓóÚúÑñçÇÃãÕõ";
    // std::isalnum takes only values of an unsigned char, so letters from 0x80 on must not reach
    // it.
    if (letter < 0x80) return std::isalnum(static_cast<int>(letter)) || letter == '!' || letter == '_';
    return (letter >= U'А' && letter <= U'я') || accented.find(letter) != accented.npos;
}

}  // namespace

std::string LowerCase(std::string_view text) {
    std::string lower;
    lower.reserve(text.size());
    for (const char32_t letter : SplitCharacters(text)) Append(lower, Lower(letter));
    return lower;
}

std::string CleanName(std::string_view typed) {
    std::string name;
    for (const char32_t letter : SplitCharacters(typed)) {
        if (StandsInNames(letter)) Append(name, letter);
    }
    return name;
}

bool IsHex(std::string_view text) {
    return text.size() == 6 && text.find_first_not_of("0123456789ABCDEF") == text.npos;
}
bool IsColour(std::string_view text) {
    return text.size() == 6 && std::ranges::all_of(text, [](unsigned char sign) { return std::isxdigit(sign); });
}
