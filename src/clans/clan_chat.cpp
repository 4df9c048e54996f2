#include "clans/clan_chat.h"

#include "platform/services/server_time.h"
#include "server/clan_texts.h"
#include "server/room_forms.h"
#include "state/puntos.h"
#include "texts/lang.h"
#include "texts/typed.h"

static DataNode Clan() { return Database::Open(Puntos.cl1) / "Clans" / Puntos.clanname; }

DataNode ClanChat::Day(int day) { return Clan() / "chat" / std::to_string(day); }
DataNode ClanChat::Live() { return Clan() / "chatlive"; }

void ClanChat::Say(std::string_view text) {
    static int64_t last = 0;  // two lines of one moment need two places
    last = std::max(last + 1, ServerTime::Milliseconds());
    const std::string line =
        RoomLine{.nick = Puntos.nickname, .text = std::string(text), .colour = Puntos.clancolor}.Written();
    (Day(ServerTime::Day()) / std::to_string(last)).Set(line);
    Live().Set(line);
}

ClanChat::News ClanChat::DecodeLocalChat(const RoomLine& line) {
    static constexpr Text texts[] = {{},
                                     Lang.memberjoined,
                                     Lang.memberon,
                                     Lang.memberoff,
                                     Lang.memberpromoted,
                                     Lang.memberkicked,
                                     Lang.memberleft,
                                     Lang.memberdonated,
                                     Lang.clanlvup,
                                     Lang.memberqueen,
                                     Lang.bonusactivated};
    const auto news = ClanNews::Read(line);
    if (!news) return {};
    const std::string name = Decoder(news->name);
    return {FillRich(texts[news->what], {{"$name", name}, {"$num", std::to_string(news->number)}}),
            news->what == ClanNews::Kicked && name == Puntos.nickname};
}
