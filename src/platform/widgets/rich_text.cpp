/*
 * Turns tagged text into runs, each with the colour, scale and boldness in force where it begins.
 * Read cuts the text at each opening bracket and lets ReadTag change that state; what ReadTag
 * refuses stays ordinary text. Escaped puts a joiner behind each opening bracket so that ReadTag
 * refuses it, and Read drops that joiner again.
 */
#include "platform/widgets/rich_text.h"

#include <charconv>

namespace {

// An invisible character that joins what stands beside it: a bracket followed by it opens no tag.
constexpr std::string_view joiner = "\u2060";
// Texts come from other players too, so the size of their letters has limits.
constexpr int smallest = 6, largest = 60;

class Reader {
public:
    std::vector<TextRun> runs;

    Reader(Colour colour, float size, std::span<const Picture* const> sprites)
        : colours{colour}, scales{1}, size(size), sprites(sprites) {}

    void Read(std::string_view text) {
        while (!text.empty()) {
            const size_t open = std::min(text.find('<'), text.size());
            Add(text.substr(0, open));
            text.remove_prefix(open);
            const size_t close = text.find('>');
            if (close != text.npos && ReadTag(text.substr(1, close - 1))) {
                text.remove_prefix(close + 1);
            } else if (!text.empty()) {
                // Only the bracket is used up, so a real tag further on in what was refused is
                // still found.
                Add("<");
                text.remove_prefix(text.substr(1).starts_with(joiner) ? 1 + joiner.size() : 1);
            }
        }
    }

private:
    bool ReadTag(std::string_view tag) {
        uint32_t number = 0;
        if (tag == "b") {
            ++bold;
        } else if (tag == "/b") {
            // One closing tag too many is taken out of the text but changes nothing.
            bold = std::max(0, bold - 1);
        } else if (tag == "/color") {
            // The first colour is that of the surrounding text and has to stay, as Run reads the
            // last one.
            if (colours.size() > 1) colours.pop_back();
        } else if (tag == "/size") {
            if (scales.size() > 1) scales.pop_back();
        } else if (tag.size() == 13 && HasNumber(tag, "color=#", number, 16)) {
            // The 13 letters are the word and exactly six digits.
            colours.push_back(Colour::Hex(number));
        } else if (HasNumber(tag, "size=", number, 10)) {
            // In a text of size 20, a size of 30 gives the scale 1.5, and 200 is limited to 60,
            // which gives 3.
            scales.push_back(static_cast<float>(std::clamp(static_cast<int>(number), smallest, largest)) / size);
        } else if (HasNumber(tag, "sprite index=", number, 10)) {
            runs.push_back(Run());
            if (number < sprites.size()) runs.back().picture = sprites[number];
        } else {
            return false;
        }
        return true;
    }

    static bool HasNumber(std::string_view tag, std::string_view word, uint32_t& number, int base) {
        if (!tag.starts_with(word)) return false;
        const char* end = tag.data() + tag.size();
        const auto read = std::from_chars(tag.data() + word.size(), end, number, base);
        // Everything after the word must be digits: "12x" or nothing at all is refused, and so is
        // a number too large for 32 bits.
        return read.ec == std::errc() && read.ptr == end;
    }

    void Add(std::string_view text) {
        if (text.empty()) return;
        runs.push_back(Run());
        runs.back().text = text;
    }
    TextRun Run() const { return {"", colours.back(), scales.back(), bold > 0}; }

    // Each kind of tag has a state of its own, so they may be closed in any order.
    std::vector<Colour> colours;
    std::vector<float> scales;
    int bold = 0;
    float size;
    std::span<const Picture* const> sprites;
};

}  // namespace

std::vector<TextRun> RichText::Read(std::string_view text, Colour colour, float size,
                                    std::span<const Picture* const> sprites) {
    Reader reader(colour, size, sprites);
    reader.Read(text);
    return std::move(reader.runs);
}

std::string RichText::Escaped(std::string_view text) {
    std::string escaped;
    for (const char letter : text) {
        escaped += letter;
        if (letter == '<') escaped += joiner;
    }
    return escaped;
}
