#include "texts/lang.h"

#include "platform/stage/characters.h"
#include "platform/widgets/rich_text.h"

// Written by tools/texts from assets/texts.
#include "texts/words.inc"

std::string_view Text::operator[](int language) const {
    const bool spoken = language >= 0 && language < std::ssize(words);
    const size_t topic = key / mostInTopic, place = key % mostInTopic;
    return topic < std::size(en) && place < en[topic].size() ? words[spoken ? language : 0][topic][place] : "";
}
Text::operator std::string_view() const { return (*this)[Lang::lang]; }
Text::operator std::string() const { return std::string((*this)[Lang::lang]); }

Text Lang::Find(std::string_view key) {
    const auto found = std::ranges::lower_bound(keys, key, {}, &std::pair<std::string_view, Text>::first);
    return found != std::end(keys) && found->first == key ? found->second : Text();
}

Piece::Piece(float number)
    : length(std::to_chars(digits, digits + sizeof digits, number, std::chars_format::general, 7).ptr - digits) {}

namespace {

/// The filling whose placeholder `rest` begins with. The longest one wins: "$p%" before "$p".
const Filling* FillingAt(std::string_view rest, std::initializer_list<Filling> fillings) {
    const Filling* longest = nullptr;
    for (const Filling& filling : fillings) {
        if (!rest.starts_with(filling.placeholder)) continue;
        if (!longest || filling.placeholder.size() > longest->placeholder.size()) longest = &filling;
    }
    return longest;
}

template <class Write>
std::string FillWith(std::string_view text, std::initializer_list<Filling> fillings, Write write) {
    std::string filled;
    filled.reserve(text.size() + 32);
    while (!text.empty()) {
        const size_t next = std::min(text.find('$'), text.size());
        filled += text.substr(0, next);
        text.remove_prefix(next);

        const Filling* filling = FillingAt(text, fillings);
        if (!filling) {
            filled += text.substr(0, 1);
            text.remove_prefix(std::min<size_t>(1, text.size()));
            continue;
        }
        text.remove_prefix(filling->placeholder.size());
        const std::string_view value = filling->value.Read();
        if (!value.empty()) {
            filled += write(value);
        } else if (filled.ends_with(' ')) {
            filled.pop_back();
        } else if ((filled.empty() || filled.ends_with('\n')) && text.starts_with(' ')) {
            text.remove_prefix(1);
        }
    }
    return filled;
}

}  // namespace

std::string Fill(std::string_view text, std::initializer_list<Filling> fillings) {
    return FillWith(text, fillings, Mended);
}

std::string FillRich(std::string_view text, std::initializer_list<Filling> fillings) {
    return FillWith(text, fillings, [](std::string_view value) { return RichText::Escaped(Mended(value)); });
}

std::string Join(std::initializer_list<Piece> pieces) {
    std::string joined;
    for (const Piece& piece : pieces) joined += piece.Read();
    return joined;
}
