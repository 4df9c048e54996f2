#include "clans/clan_chat.h"

#include <ranges>
#include <set>

#include "clans/clan_places.h"
#include "coop/framework/chat_line.h"
#include "platform/services/server_time.h"
#include "platform/widgets/rich_text.h"
#include "server/room_forms.h"
#include "state/account.h"
#include "state/clan.h"
#include "texts/clans.h"
#include "texts/lang.h"
#include "texts/typed.h"

namespace {

/// The place for a new message. Its key is the time in milliseconds, or the next free number if this game has just used
/// that. A last key that is over a second ahead doesn't count: the clock has been set back since.
DataNode NextPlace(const DataNode& chat) {
    constexpr int64_t moment = 1000, day = 86'400'000;
    static int64_t last = 0;
    const int64_t now = ServerTime::Milliseconds();
    last = last >= now && last < now + moment ? last + 1 : now;
    return chat / std::to_string(last / day) / std::to_string(last);
}

/// The server refuses a message if another member's has the same time, or if its time is too old after a broken
/// connection. Then it is sent again with the current time.
Handler Keep(std::string line) {
    constexpr int tries = 4;
    const DataNode chat = ClanPlaces::Clan() / "chat";
    for (int i = 0; i < tries; ++i) {
        const Answer<Ended> written = NextPlace(chat).SetAndWait(line);
        const Ended ended = co_await written;
        if (ended.how != Ended::Refused) co_return;
    }
}

/// The others only hear the line that stands there. So each waits until the one before it has arrived: after a broken
/// connection they would all come at once, and only the last one would be heard.
Handler SayLive(std::string line) {
    constexpr float longest = 120;
    static Answer<Ended> last = Ended();
    const Answer<Ended> before = std::exchange(last, {}), own = last;
    const auto arrived = Within(longest, before);
    co_await arrived;
    const Answer<Ended> written = ClanChat::Live().SetAndWait(line);
    const Ended ended = co_await written;
    own.Give(ended);
}

/// Officers' news don't tell who sent them. These are this game's own that it hasn't heard yet, oldest first.
std::vector<std::string> told;

/// Who takes up the room of a message: a member's name, or nothing for officers' news and former members.
std::string SpeakerOf(const Data& message, const std::set<std::string>& members) {
    const auto line = RoomLine::Read(message.Text());
    const auto news = line ? ClanNews::Read(*line) : std::nullopt;
    if (!line || (news && news->IsOfficers())) return "";
    const std::string& name = news ? news->name : line->nick;
    return members.contains(name) ? name : "";
}

void Write(const std::string& line, ClanChat::Where where) {
    SayLive(line);
    if (where == ClanChat::Kept) Keep(line);
}

}  // namespace

DataNode ClanChat::Day(int day) { return ClanPlaces::Clan() / "chat" / std::to_string(day); }
DataNode ClanChat::Live() { return ClanPlaces::Clan() / "chatlive"; }

std::vector<DataMap::const_pointer> ClanChat::Latest(const DataMap& day, size_t most, const Data& members) {
    std::set<std::string> names;
    for (const auto& [id, member] : members.Children()) names.insert(member["nick"].Text());
    std::map<std::string, size_t> places;
    std::vector<DataMap::const_pointer> latest, more;  // newest first
    for (const auto& message : day | std::views::reverse) {
        if (latest.size() == most) break;
        size_t& own = places[SpeakerOf(message.second, names)];
        if (own < most / 2) {
            ++own;
            latest.push_back(&message);
        } else {
            more.push_back(&message);
        }
    }
    more.resize(std::min(more.size(), most - latest.size()));
    std::ranges::copy(more, std::back_inserter(latest));
    std::ranges::sort(latest, KeyOrder(), [](const auto* message) -> std::string_view { return message->first; });
    return latest;
}

void ClanChat::Say(std::string_view text) {
    const RoomLine line{.nick = Puntos.account.nickname, .text = std::string(text), .colour = Puntos.clan.clancolor};
    Write(line.Written(), Kept);
}

void ClanChat::Tell(const ClanNews& news, Where where) {
    const std::string line = news.Written();
    if (news.IsOfficers()) told.push_back(line);
    Write(line, where);
}

std::vector<Put> ClanChat::Telling(const ClanNews& news) {
    const std::string line = news.Written();
    return {{Live(), line}, {NextPlace(ClanPlaces::Clan() / "chat"), line}};
}

std::string ClanChat::DecodeLocalChat(const RoomLine& line) {
    static constexpr Text texts[] = {{},
                                     Lang::memberjoined,
                                     Lang::memberon,
                                     Lang::memberoff,
                                     Lang::memberpromoted,
                                     Lang::memberkicked,
                                     Lang::memberleft,
                                     Lang::memberdonated,
                                     Lang::clanlvup,
                                     Lang::memberqueen,
                                     Lang::bonusactivated};
    const auto news = ClanNews::Read(line);
    if (!news) return {};
    return FillRich(texts[news->what], {{"$name", Decoder(news->name)}, {"$num", std::to_string(news->number)}});
}

std::string ClanChat::Shown(std::string_view kept, int64_t saidAt) {
    const auto line = RoomLine::Read(kept);
    if (line && line->kind != RoomLine::Said) {
        const std::string text = DecodeLocalChat(*line);
        return text.empty() ? "" : ChatLine::News(text);
    }
    if (RoomLine::HasCode(kept)) return "";
    return (saidAt ? ClanAgo(saidAt) : "") + (line ? ChatLine::Said(*line) : RichText::Escaped(kept));
}

bool ClanChat::IsNewToMe(std::string_view kept) {
    if (const auto own = std::ranges::find(told, kept); own != told.end()) {
        told.erase(told.begin(), std::next(own));  // it has missed those before, in a raid for example
        return false;
    }
    const auto line = RoomLine::Read(kept);
    const auto news = line ? ClanNews::Read(*line) : std::nullopt;
    if (news && news->IsOfficers()) return true;
    return !line || (news ? news->name : line->nick) != Puntos.account.nickname;
}
