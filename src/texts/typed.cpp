/*
 * Screens text that players type and turns saved text back into characters. A name is only judged,
 * while a chat message is rewritten: it loses its markup first and its forbidden words after that,
 * because a sign between two letters would otherwise split a word. Both compare lower-cased text
 * with one shared table, byte by byte and without regard to where words begin or end. Decoding
 * saved text and showing a message's age are separate from this and use no table.
 */
#include "texts/typed.h"

#include "platform/stage/characters.h"
#include "platform/stage/letters.h"
#include "state/account.h"
#include "state/moments.h"
#include "texts/lang.h"
#include "texts/names.h"
#include "texts/times.h"

namespace {

// Entries have to be in lower case, since they are compared with text that went through LowerCase.
// They also match inside longer words, so a short entry reaches far: "computadora" turns into
// "com***dora".
constexpr std::string_view prohibidos[] = {
    "fuck",      "bitch",       "cunt",     "asshole",     "shit",          "pussy",         "nigg",      "wtf",
    "fagget",    "fück",        "fúck",     "fùck",        "puta",          "puto",          "mierda",    "coño",
    "polla",     "zenci",       "orospu",   "oruspu",      "siktir",        "sikme",         "amcik",     "putain",
    "connard",   "conard",      "connasse", "salaud",      "salop",         "salope",        "enculé",    "pute",
    "pétasse",   "encule",      "petasse",  "сука",        "пизда",         "пиздец",        "уёбище",    "уебище",
    "уебок",     "уёбок",       "хуесос",   "ебанат",      "долбаёб",       "долбоеб",       "долбаеб",   "долбоёб",
    "мудак",     "хуйня",       "залупа",   "пидорас",     "пидор",         "хуйло",         "заебенить", "злоебучая",
    "злоебучий", "козлоеб",     "козлоёб",  "мозгоеб",     "мазгаеб",       "мудаеб",        "мудаёб",    "мудазвон",
    "наебать",   "наебнуть",    "наебка",   "нахуярить",   "нахуяриваться", "нахуяриватся",  "напиздеть", "нехуевый",
    "нихуевый",  "охуенный",    "хуя",      "пиздос",      "блятство",      "блядина",       "блядки",    "блядский",
    "блядская",  "блядство",    "блядун",   "выебываться", "выебыватся",    "заебал",        "отьебал",   "отъебал",
    "обьебал",   "объебал",     "обьебать", "объебать",    "обьебаться",    "охуеный",       "отьебись",  "отъебись",
    "переебать", "переебаться", "пиздаеб",  "пиздаёб",     "пиздатый",      "пиздатая",      "пиздеж",    "пиздёж",
    "пиздить",   "приебался",   "проеб",    "припиздить",  "припиздел",     "разьебал",      "разъебал",  "распиздел",
    "распиздяй", "расхуярить",  "уебать",   "уебался",     "хитровыебаный", "хитровыебаная", "россист",   "рассист",
    "сексист",   "мразь",       "мразота",  "пидар",       "стерва",        "тварь",         "тупица",    "ублюдок",
    "гандон",    "гондон",      "шизик",    "придурок",    "тварина",       "лохудра",       "урод",
};

/// Longer words first, so that "puta" does not leave the rest of "putain" standing.
const std::vector<std::string_view>& ForbiddenWords() {
    // Sorted once, at the first call, and then kept. The views point at string literals, so they
    // stay valid.
    static const auto words = [] {
        std::vector<std::string_view> sorted(std::begin(prohibidos), std::end(prohibidos));
        // Sizes are in bytes, so a Cyrillic letter counts twice. That does no harm to the order,
        // because a word contained in another one is shorter in bytes too.
        std::ranges::stable_sort(sorted, std::greater(), &std::string_view::size);
        return sorted;
    }();
    return words;
}

/// The character code of an escape such as \u00e9, if `text` begins with one.
std::optional<char32_t> EscapeAt(std::u32string_view text) {
    if (!text.starts_with(U"\\u") || text.size() < 6) return {};
    char32_t code = 0;
    for (const char32_t digit : text.substr(2, 4)) {
        // The comparison with 'f' has to come first: std::isxdigit is defined only for values of
        // an unsigned char and EOF, and a character here can be far larger.
        if (digit > 'f' || !std::isxdigit(static_cast<int>(digit))) return {};
        // Setting bit 32 makes a capital letter small, so both cases count. For "00e9" the code
        // goes 0, 0, 14 and then 14 * 16 + 9 = 233.
        code = code * 16 + (digit <= '9' ? digit - '0' : (digit | 32) - 'a' + 10);
    }
    return code;
}

}  // namespace

Text CheckName(std::string_view name) {
    // Counts characters and not bytes, so three Cyrillic letters are enough. A name that is both
    // too short and forbidden gets this answer.
    if (SplitCharacters(name).size() < 3) return Lang::nick3letters;
    const std::string lower = LowerCase(name);
    const auto within = [&](std::string_view word) { return lower.find(word) != lower.npos; };
    return std::ranges::any_of(prohibidos, within) ? Lang::forbiddenwords : Text();
}

std::string FilterWords(std::string_view text) {
    constexpr std::string_view stars = "***";
    std::string filtered = LowerCase(text);
    bool found = false;
    for (const std::string_view word : ForbiddenWords()) {
        // The search goes on behind the stars. For "putain!" the text becomes "***!" and `at`
        // moves from 0 to 3. Each shorter word then starts again at the front.
        for (size_t at = 0; (at = filtered.find(word, at)) != filtered.npos; at += stars.size()) {
            filtered.replace(at, word.size(), stars);
            found = true;
        }
    }
    // The lower-case copy is given back only after a replacement; otherwise the player's capitals
    // survive.
    return found ? filtered : std::string(text);
}

std::string WithoutMarkup(std::string_view line) {
    std::string whole = Mended(line);
    std::erase_if(whole, [](char sign) { return sign == '<' || sign == '>'; });  // they could hide a forbidden word
    std::ranges::replace(whole, '"', '\'');
    std::ranges::replace(whole, '\\', '/');
    // If there are only spaces, `first` becomes the size, and npos + 1 wraps to 0 below. The
    // length is then huge or 0, and substr gives an empty text either way. For " ab " it takes 2 +
    // 1 - 1 = 2 characters from place 1.
    const size_t first = std::min(whole.find_first_not_of(' '), whole.size());
    return whole.substr(first, whole.find_last_not_of(' ') + 1 - first);
}

std::string FilterChat(std::string_view line) { return FilterWords(WithoutMarkup(line)); }

std::string Decoder(std::string_view value) {
    const std::u32string letters = SplitCharacters(value);
    const auto escapeAt = [&](size_t at) { return EscapeAt(std::u32string_view(letters).substr(at)); };
    // Line breaks pass, but tabs count as control characters. It is applied to the decoded letter,
    // so an escape can't bring one in.
    const auto control = [](char32_t c) { return (c < 0x20 && c != '\n') || (c >= 0x7f && c < 0xa0); };

    std::string text;
    for (size_t at = 0; at < letters.size();) {
        const auto escape = escapeAt(at);
        char32_t letter = escape.value_or(letters[at]);
        at += escape ? 6 : 1;
        // The shift leaves 0x36 for d800 to dbff, and 0x37 for the second halves, dc00 to dfff.
        if (letter >> 10 == 0x36) {  // the first half of a surrogate pair
            const auto second = escapeAt(at);
            if (second && *second >> 10 == 0x37) {
                letter = 0x10000 + ((letter & 0x3ff) << 10 | (*second & 0x3ff));
                at += 6;
            }
        }
        Append(text, control(letter) ? 0xfffd : letter);
    }
    return text;
}

std::string ClanAgo(int64_t time) {
    const int64_t now = ServerSecond();
    // A time in the future counts as 0 minutes. The subtraction is unsigned, so that even a far
    // negative `time` can't overflow.
    const uint64_t minutes = time < now ? (static_cast<uint64_t>(now) - static_cast<uint64_t>(time)) / 60 : 0;
    // Below an hour the hours are left out; 125 minutes give 2 hours and 5 minutes.
    const std::string hours = minutes < 60 ? "" : Join({minutes / 60 % 24, Lang::h});
    return Join({"<color=#DBAC77><size=10>[", hours, minutes % 60, Lang::m, " ", Lang::ago, "]</color></size> "});
}
