/*
 * Turns the short texts and tree records of clans into structs and back. Texts that end in numbers
 * go through Split and Join, while the records are read from and put into Data, with Founding
 * building on the functions for a single member. The Read functions return empty when a part they
 * need is missing or malformed, so a caller gets a complete value or none.
 */
#include "server/clan_texts.h"

#include <array>

#include "server/room_forms.h"

namespace {

/// Splits a text into a name and `amount` numbers, with a "-" before each number. Names contain no "-".
template <size_t amount>
std::optional<std::pair<std::string, std::array<int64_t, amount>>> Split(std::string_view text) {
    std::array<int64_t, amount> numbers;
    // Reads from the end, because the numbers come last: "Ben-2-150-400" gives 400, then 150, then
    // 2, and leaves "Ben" as the name.
    for (size_t i = amount; i-- > 0;) {
        const size_t dash = text.rfind('-');
        const auto number = dash == text.npos ? std::nullopt : NumberIn(text.substr(dash + 1));
        if (!number || *number < 0) return {};
        numbers[i] = *number;
        text = text.substr(0, dash);
    }
    // A "-" that is left over means too many parts or a doubled dash: "Ben--5" split for one
    // number leaves "Ben-" and is refused.
    if (text.empty() || text.find('-') != text.npos) return {};
    return std::pair(std::string(text), numbers);
}

// Checks nothing: a name with a "-" in it, or a negative number, gives a text that Split refuses
// to read back.
std::string Join(std::string text, std::initializer_list<int64_t> numbers) {
    for (const int64_t number : numbers) text += '-' + std::to_string(number);
    return text;
}

/// Reads a whole number that fits into an int.
bool Take(const Data& value, int& to) {
    const auto number = value.Whole();
    // Without the range check, the cast below would turn a huge number into an unrelated small
    // one.
    if (!number || !std::in_range<int>(*number)) return false;
    to = static_cast<int>(*number);
    return true;
}

}  // namespace

std::optional<GiftRequest> GiftRequest::Read(std::string_view text) {
    const auto parts = Split<3>(text);
    if (!parts) return {};
    const auto& [type, given, asked] = parts->second;
    // A request that is met in full, such as 400 of 400, still reads.
    if (type < 1 || type > 3 || given > asked) return {};
    return GiftRequest{parts->first, type, given, asked};
}

std::string GiftRequest::Written() const { return Join(nick, {type, given, asked}); }

std::optional<WaitingGift> WaitingGift::Read(const Data& value) {
    if (const auto total = value.Whole()) return WaitingGift{0, *total};
    const std::string_view text = value.Text();
    const size_t underscore = text.find('_');
    const auto type = underscore == text.npos ? 0 : NumberIn(text.substr(0, underscore));
    // npos + 1 wraps around to 0, so substr then starts at the beginning. A value that is neither
    // number nor text has an empty Text, which is no number, and gives an empty result.
    const auto total = NumberIn(text.substr(underscore + 1));  // the whole text if it has no "_"
    return type && total ? std::optional(WaitingGift{*type, *total}) : std::nullopt;
}

// The type is written even when it is 0, so a bare 150 becomes "0_150", which reads back as the
// same gift.
std::string WaitingGift::Written() const { return std::to_string(type) + '_' + std::to_string(total); }

std::optional<ClanShout> ClanShout::Read(std::string_view text) {
    const auto parts = Split<3>(text);
    if (!parts) return {};
    const auto& [level, minElo, minQc] = parts->second;
    return ClanShout{parts->first, level, minElo, minQc};
}

std::string ClanShout::Written() const { return Join(clan, {level, minElo, minQc}); }

std::optional<ClanNews> ClanNews::Read(const RoomLine& line) {
    const auto parts = Split<1>(line.nick);
    // Joined and BonusActivated are the first and last values of What, so this range check is what
    // makes the cast below valid; a new kind of news at either end has to move it. With code 7 and
    // the nick "Ben-500", the result is Donated, "Ben" and 500.
    if (line.kind != RoomLine::Ended || !parts || line.code < Joined || line.code > BonusActivated) return {};
    return ClanNews{static_cast<What>(line.code), parts->first, parts->second[0]};
}

bool ClanNews::IsOfficers() const {
    switch (what) {
        case Promoted:
        case Kicked:
        case LevelUp:
        case NewQueen:
        case BonusActivated:
            return true;
        // News that isn't listed above counts as being about its writer, so a new kind that only
        // officers may write needs its own case.
        default:
            return false;
    }
}

std::string ClanNews::Written() const {
    // The name must not be empty even for news that doesn't use it, or Read would refuse the text.
    return Join(RoomLine{.kind = RoomLine::Ended, .code = what}.Written() + '-' + name, {number});
}

std::optional<ClanMember> ClanRecords::ReadMember(const Data& record) {
    ClanMember member;
    const auto last = record["last"].Whole();
    // One missing or mistyped field rejects the whole record, though the texts may be empty.
    const bool whole = Take(record["rank"], member.rank) && Take(record["elo"], member.elo) &&
                       Take(record["qc"], member.qc) && Take(record["pts"], member.pts) &&
                       Take(record["xp"], member.xp) && last && record["nick"].IsText() && record["col"].IsText();
    if (!whole) return {};
    member.nick = record["nick"].Text();
    member.col = record["col"].Text();
    member.last = *last;
    return member;
}

Data ClanRecords::Written(const ClanMember& member) {
    Data record;
    record.Put("nick", member.nick);
    record.Put("rank", member.rank);
    record.Put("elo", member.elo);
    record.Put("qc", member.qc);
    record.Put("col", member.col);
    record.Put("pts", member.pts);
    record.Put("xp", member.xp);
    record.Put("last", member.last);
    return record;
}

std::optional<ClanRecords::Founding> ClanRecords::Founding::Read(const Data& clan) {
    const Data& news = clan["Upds"];
    // Without a "Leader", the key is empty, no member is found, and the founding is refused.
    auto queen = ReadMember(clan["Membs"][news["Leader"].Text()]);
    const auto emblem = news["ColIx"].Whole(), day = clan["CreationDay"].Whole();
    if (!queen || !emblem || !day) return {};
    queen->id = news["Leader"].Text();
    return Founding{*queen, news["Info"].Text(), news["Col1"].Text(), news["Col2"].Text(), *emblem, *day};
}

Data ClanRecords::Founding::Written() const {
    Data news;
    news.Put("Lv", 1);
    news.Put("Leader", queen.id);
    news.Put("Points", 0);
    news.Put("Col1", baseColour);
    news.Put("Col2", iconColour);
    news.Put("ColIx", emblem);
    news.Put("Info", info);
    // The zeros are stored as real values, so these keys exist from the start.
    for (const std::string_view goods : pool) news.Put(goods, 0);
    for (const std::string_view perk : perks) news.Put(perk, 0);

    Data clan;
    // The id becomes part of a path here, so a "/" in it would create a further level.
    clan.Put("Membs/" + queen.id, ClanRecords::Written(queen));
    clan.Put("Online/" + queen.id, queen.last);
    clan.Put("Upds", std::move(news));
    clan.Put("Numm", 1);
    // At level 1 and with the queen as the only member, the sum of ratings times the level is just
    // her rating.
    clan.Put("Score", queen.elo);
    clan.Put("MinQC", 1);
    clan.Put("MinElo", ClanLimits::lowestElo);
    clan.Put("Any", 0);
    clan.Put("CreationDay", day);
    return clan;
}

Data ClanRecords::PublicEntry(const Data& clan) {
    const Data& news = clan["Upds"];
    Data entry;
    // A value that the clan lacks is left out of the entry, since Put ignores a missing value
    // under a new key.
    for (const std::string_view key : {"Lv", "Col1", "Col2", "ColIx"}) entry.Put(key, news[key]);
    for (const std::string_view key : {"MinQC", "MinElo", "Any", "Score", "Numm"}) entry.Put(key, clan[key]);
    entry.Put("Lead", clan["Membs"][news["Leader"].Text()]["nick"]);
    return entry;
}
