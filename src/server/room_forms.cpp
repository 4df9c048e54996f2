#include "server/room_forms.h"

#include <algorithm>
#include <array>

#include "platform/stage/letters.h"
#include "server/data.h"

namespace {

constexpr std::string_view ended = "zx81cpm2-", news = "zx81cpm3-";
constexpr std::string_view colourTag = "<color=#", says = ": </color>";
// A game master's whole message is in bold and of one colour.
constexpr std::string_view masters = "<b><color=#", mastersEnd = "</color></b>";

/// Removes and returns the text before a separator, or all of it if there is none.
std::string_view Take(std::string_view& text, std::string_view sign) {
    const size_t end = std::min(text.find(sign), text.size());
    const std::string_view taken = text.substr(0, end);
    text.remove_prefix(std::min(end + sign.size(), text.size()));
    return taken;
}

bool HasMarkup(std::string_view text) { return text.find_first_of("<>") != text.npos; }
bool IsControl(char sign) { return (sign >= 0 && sign < ' ') || sign == 127; }

/// Reads a player's message from its colour on: the colour, ">", the nickname, `between` and the text.
std::optional<RoomLine> ReadSaid(std::string_view line, std::string_view between) {
    const std::string_view colour = Take(line, ">"), nick = Take(line, between);
    if (!IsColour(colour) || nick.empty() || HasMarkup(nick) || HasMarkup(line)) return {};
    RoomLine said{.nick = std::string(nick), .text = std::string(line), .colour = std::string(colour)};
    std::ranges::replace_if(said.text, IsControl, ' ');  // after a line break, another player would seem to speak
    return said;
}

std::optional<RoomLine> ReadCode(RoomLine::Kind kind, std::string_view rest) {
    const auto code = NumberIn(Take(rest, "-"));
    if (!code || *code < 1 || *code > 99 || HasMarkup(rest) || std::ranges::any_of(rest, IsControl)) return {};
    return RoomLine{.kind = kind, .code = static_cast<int>(*code), .nick = std::string(rest)};
}

}  // namespace

RoomEntry RoomEntry::Read(std::string_view key) {
    const std::string_view id = Take(key, "-"), nick = Take(key, "-"), colour = Take(key, "-");
    return {std::string(id), std::string(nick), std::string(colour), std::string(key)};
}

std::string RoomEntry::Key() const { return nick.empty() ? id : id + '-' + nick + '-' + colour + '-' + clan; }

std::optional<RoomLine> RoomLine::Read(std::string_view line) {
    constexpr size_t longest = 2048;  // bytes, and more than any message has
    if (line.size() > longest) return std::nullopt;
    if (line.starts_with(ended)) return ReadCode(Ended, line.substr(ended.size()));
    if (line.starts_with(news)) return ReadCode(News, line.substr(news.size()));
    if (line.starts_with(masters) && line.ends_with(mastersEnd)) {
        line.remove_suffix(mastersEnd.size());
        auto said = ReadSaid(line.substr(masters.size()), ": ");
        if (said) said->byMaster = true;
        return said;
    }
    return line.starts_with(colourTag) ? ReadSaid(line.substr(colourTag.size()), says) : std::nullopt;
}

bool RoomLine::HasCode(std::string_view line) { return line.starts_with(ended) || line.starts_with(news); }

std::string RoomLine::Written() const {
    const std::string number = std::to_string(code);
    if (kind == Ended) return std::string(ended) + number;
    if (kind == News) return std::string(news) + number + '-' + nick;
    if (byMaster) return std::string(masters) + colour + '>' + nick + ": " + text + std::string(mastersEnd);
    return std::string(colourTag) + colour + '>' + nick + std::string(says) + text;
}

std::optional<RoomListing> RoomListing::Read(std::string_view text) {
    std::array<int64_t, 3> numbers;
    for (int64_t& number : numbers) {
        const auto read = NumberIn(Take(text, "-"));
        if (!read || *read < 0) return {};
        number = *read;
    }
    if (!text.empty() || numbers[0] < 1) return {};
    return RoomListing{numbers[0], numbers[1], numbers[2]};
}

std::string RoomListing::Written() const {
    return std::to_string(players) + '-' + std::to_string(number) + '-' + std::to_string(seconds);
}

std::string RoomListing::Instance() const {
    if (number == 0 || number == 99) return "bdcp";
    return number == 1 ? "bdcf" : "bdc" + std::to_string(number);
}
