#include "platform/stage/letters.h"

namespace {

// Letters of two bytes, U+0080 to U+07FF.
char32_t Lower(char32_t letter) {
    const auto within = [&](char32_t first, char32_t last) { return letter >= first && letter <= last; };
    if (letter == 0x130) return 'i';   // Turkish dotted I
    if (letter == 0x178) return 0xff;  // Y with two dots, the only one whose small letter lies elsewhere
    if (within(0xc0, 0xde) && letter != 0xd7) return letter + 0x20;
    if (within(0x410, 0x42f)) return letter + 0x20;
    if (within(0x400, 0x40f)) return letter + 0x50;
    // Pairs of a capital and its small letter. In two stretches the capitals are the odd ones.
    if (within(0x139, 0x148) || within(0x179, 0x17e)) return letter % 2 == 1 ? letter + 1 : letter;
    if (within(0x100, 0x137) || within(0x14a, 0x177) || within(0x460, 0x481) || within(0x48a, 0x4bf) ||
        within(0x4d0, 0x52f)) {
        return letter | 1;
    }
    return letter;
}

/// A letter of two bytes begins here, U+0080 to U+07FF.
bool IsPair(std::string_view text, size_t at) {
    const auto byte = static_cast<uint8_t>(text[at]);
    return byte >= 0xc2 && byte < 0xe0 && at + 1 < text.size() && (text[at + 1] & 0xc0) == 0x80;
}

}  // namespace

std::string LowerCase(std::string_view text) {
    std::string lower;
    lower.reserve(text.size());
    for (size_t i = 0; i < text.size(); ++i) {
        const auto byte = static_cast<uint8_t>(text[i]);
        if (!IsPair(text, i)) {
            lower += byte >= 'A' && byte <= 'Z' ? static_cast<char>(byte + 32) : text[i];
            continue;
        }
        const char32_t letter = Lower(static_cast<char32_t>((byte & 0x1f) << 6 | (text[++i] & 0x3f)));
        if (letter < 0x80) {
            lower += static_cast<char>(letter);
        } else {
            lower += static_cast<char>(0xc0 | letter >> 6);
            lower += static_cast<char>(0x80 | (letter & 0x3f));
        }
    }
    return lower;
}

std::string CleanName(std::string_view typed) {
    constexpr std::string_view accented = "äÄëËïÏöÖüÜÁáÉéÍíÓóÚúÑñçÇÃãÕõ";
    std::string name;
    for (size_t i = 0; i < typed.size(); ++i) {
        const auto byte = static_cast<uint8_t>(typed[i]);
        if (byte < 0x80) {
            if (std::isalnum(byte) || byte == '!' || byte == '_') name += typed[i];
        } else if (IsPair(typed, i)) {
            const std::string_view letter = typed.substr(i++, 2);
            if ((letter >= "А" && letter <= "я") || accented.find(letter) != accented.npos) name += letter;
        }
    }
    return name;
}

bool IsHex(std::string_view text) {
    return text.size() == 6 && text.find_first_not_of("0123456789ABCDEF") == text.npos;
}
bool IsColour(std::string_view text) {
    return text.size() == 6 && std::ranges::all_of(text, [](unsigned char sign) { return std::isxdigit(sign); });
}
