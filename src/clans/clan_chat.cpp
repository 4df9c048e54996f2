#include "clans/clan_chat.h"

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

void Write(const std::string& line, ClanChat::Where where) {
    SayLive(line);
    if (where == ClanChat::Kept) Keep(line);
}

}  // namespace

DataNode ClanChat::Day(int day) { return ClanPlaces::Clan() / "chat" / std::to_string(day); }
DataNode ClanChat::Live() { return ClanPlaces::Clan() / "chatlive"; }

void ClanChat::Say(std::string_view text) {
    const RoomLine line{.nick = Puntos.account.nickname, .text = std::string(text), .colour = Puntos.clan.clancolor};
    Write(line.Written(), Kept);
}

void ClanChat::Tell(const ClanNews& news, Where where) { Write(news.Written(), where); }

std::vector<Put> ClanChat::Telling(const ClanNews& news) {
    const std::string line = news.Written();
    return {{Live(), line}, {NextPlace(ClanPlaces::Clan() / "chat"), line}};
}

ClanChat::News ClanChat::DecodeLocalChat(const RoomLine& line) {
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
    const std::string name = Decoder(news->name);
    return {FillRich(texts[news->what], {{"$name", name}, {"$num", std::to_string(news->number)}}),
            news->what == ClanNews::Kicked && name == Puntos.account.nickname};
}

std::string ClanChat::Shown(std::string_view kept, int64_t saidAt) {
    const auto line = RoomLine::Read(kept);
    if (line && line->kind != RoomLine::Said) {
        const std::string text = DecodeLocalChat(*line).text;
        return text.empty() ? "" : ChatLine::News(text);
    }
    if (RoomLine::HasCode(kept)) return "";
    return (saidAt ? ClanAgo(saidAt) : "") + (line ? ChatLine::Said(*line) : RichText::Escaped(kept));
}

bool ClanChat::IsNewToMe(std::string_view kept) {
    const auto line = RoomLine::Read(kept);
    const auto news = line ? ClanNews::Read(*line) : std::nullopt;
    if (news && news->IsOfficers()) return true;
    return !line || (news ? news->name : line->nick) != Puntos.account.nickname;
}
