#include "clans/clan_talk.h"

#include "clans/clan_change.h"
#include "clans/clan_chat.h"
#include "clans/clan_mirror.h"
#include "clans/clan_places.h"
#include "clans/clan_window.h"
#include "coop/framework/chat_line.h"
#include "interface/alerts.h"
#include "interface/press.h"
#include "persistence/online.h"
#include "platform/services/server_time.h"
#include "platform/stage/layout.h"
#include "platform/stage/stage.h"
#include "platform/widgets/button.h"
#include "platform/widgets/label.h"
#include "platform/widgets/list.h"
#include "platform/widgets/rich_text.h"
#include "platform/widgets/text_field.h"
#include "state/chambers.h"
#include "state/clan.h"
#include "state/leagues.h"
#include "texts/clans.h"
#include "texts/common.h"
#include "texts/lang.h"
#include "texts/typed.h"

static const Behaviour known("ClanTalk", Behaviour::Adds<ClanTalk>);

void ClanTalk::Created() {
    chatpanel = Stage::FindAlsoInactive("chatpanel");
    const Object& page = *chatpanel;
    chat = ChatLog(page.Need<List>("chatyesclan/chat"));
    shouts = ChatLog(page.Need<List>("chatnoclan/shouts"));
    entrada = page.Need<TextField>("chatyesclan/entrada");
    entrada->entered = [this] {
        SendChat();
        entrada->Edit();  // for the next message
    };
    page.Need<Button>("chatyesclan/sendbt").pressed = [this] { SendChat(); };
    page.Need<Button>("chatyesclan/recrbt").pressed = [this] { ClickShout(); };
}

void ClanTalk::Forget() {
    ++visit;
    live.Detach();
    called.Detach();
    chat.Clear();
    shouts.Clear();
    firsttx = loaded = unread = false;
    ClanWindow::Mark({"chatexclam", "icoexclam"}, false);
}

void ClanTalk::Frame() {
    chat.Write();
    shouts.Write();
    if (unread && chatpanel->InScene()) {
        unread = false;
        ClanWindow::Mark({"chatexclam", "icoexclam"}, false);
    }
}

// --- The clan's chat ---

void ClanTalk::Entered() {
    Forget();
    chatpanel->Need<Button>("chatyesclan/recrbt").pressable = true;
    CheckChat();
    LoadChat();
    if (Puntos.clan.clanrank != ClanRank::Queen) return;
    // Removes old days without asking whether they exist: only reading the whole chat would tell, and that may be too
    // large.
    constexpr int kept = 4, longestAway = 60;
    for (int ago = kept; ago <= longestAway; ++ago) ClanChat::Day(ServerTime::Day() - ago).Remove();
}

Handler ClanTalk::LoadChat() {
    constexpr size_t most = 210, longestDay = 1000;  // so that a flooded chat can't freeze the game
    const int day = ServerTime::Day();
    const int now = ++visit;
    chat.Clear();
    loaded = false;
    const auto askedBefore = ClanChat::Day(day - 1).Read(), askedToday = ClanChat::Day(day).Read(),
               askedMembers = (ClanPlaces::Clan() / "Membs").Read();
    const Reading before = co_await askedBefore, today = co_await askedToday, members = co_await askedMembers;
    if (visit != now) co_return;
    const DataMap& lines = today.value.Children();
    const size_t room = lines.empty() ? longestDay : most - std::min(most, lines.size());
    AddDay(Lang::yesterday, ClanChat::Latest(before.value.Children(), room, members.value), false);
    AddDay(Lang::today, ClanChat::Latest(lines, most, members.value), true);
    loaded = true;
}

void ClanTalk::AddDay(Text name, const std::vector<DataMap::const_pointer>& lines, bool tellsWhen) {
    chat.Add(ChatLine::News(name));
    for (const auto* kept : lines) {
        const auto& [time, line] = *kept;
        const int64_t saidAt = tellsWhen ? std::strtoll(time.c_str(), nullptr, 10) / 1000 : 0;
        const std::string text = ClanChat::Shown(line.Text(), saidAt);
        if (!text.empty()) chat.Add(text);
    }
}

/// Messages that arrive before the chat has loaded are skipped, since they will be in it. After a broken connection the
/// chat is loaded again, since messages may have been missed.
void ClanTalk::CheckChat() {
    const auto hear = [this](const Data& value) {
        if (std::exchange(firsttx, true) && loaded) GetChat(value);
    };
    live = ClanChat::Live().OnValue(this, hear, [this] { LoadChat(); });
}

void ClanTalk::GetChat(const Data& value) {
    const std::string text = ClanChat::Shown(value.Text());
    if (text.empty()) return;
    chat.Add(text);
    if (!ClanChat::IsNewToMe(value.Text()) || chatpanel->InScene()) return;
    unread = true;
    ClanWindow::Mark({"chatexclam", "icoexclam"}, true);
}

void ClanTalk::SendChat() {
    const std::string text = FilterChat(entrada->Text());
    if (!text.empty() && Online::IsOffline()) {  // it stays in the field, and the player reads why
        Online::Check();
        return;
    }
    entrada->SetText("");
    if (text.empty()) return;
    chat.ShowNewest();
    Online::SaveSrvTime();
    ClanChat::Say(text);
}

// --- Calls for members ---

Handler ClanTalk::ClickShout() {
    const ClanMirror& clan = *ClanMirror::The();
    if (Puntos.clan.clanrank != ClanRank::Queen) co_return Alerts::ShowAlert(Lang::nopermission);
    if (clan.Full()) co_return Alerts::ShowAlert(Lang::clanfull);
    const Press press;
    const ClanShout shout{Puntos.clan.clanname, clan.Level(), clan.terms.elo, clan.terms.qc};
    const DataNode place = ClanPlaces::Root() / "Recruit" / std::to_string(ServerTime::Day()) / Puntos.clan.clanname;
    const Answer<bool> sent = ClanChange::Make({{place, shout.Written()}});
    const bool done = co_await sent;
    if (!done) co_return;
    Alerts::ShowAlert(Lang::recruitsent);
    chatpanel->Need<Button>("chatyesclan/recrbt").pressable = false;
}

void ClanTalk::Alone() {
    Forget();
    CheckRecr();
}

void ClanTalk::CheckRecr() {
    const DataNode today = ClanPlaces::Root() / "Recruit" / std::to_string(ServerTime::Day());
    called = today.OnChildren(this, [this](const std::string&, const Data& shout) {
        const std::string text = DecodeRecruit(shout.Text());
        if (!text.empty()) shouts.Add(text);
    });
}

std::string ClanTalk::DecodeRecruit(std::string_view text) {
    const auto shout = ClanShout::Read(text);
    if (!shout || Puntos.leagues.elorating < shout->minElo || Puntos.chambers[Chamber::Queen].level < shout->minQc)
        return "";
    // The clan's name stands out in the page's normal colour, and pictures keep their own colours.
    const auto plain = [](const std::string& part) { return "</color>" + part + "<color=#DBAC77>"; };
    const auto needs = [&](int picture, int64_t number) {
        return Join({"  ", plain(Join({"<size=27><sprite index=", picture, "></size>"})), " ", number});
    };
    return ChatLine::News(Join({Fill(Lang::recruiting, {{"$name", plain(RichText::Escaped(shout->clan))}}), "   ",
                                Lang::level, shout->level, needs(0, shout->minQc), needs(2, shout->minElo)}));
}
