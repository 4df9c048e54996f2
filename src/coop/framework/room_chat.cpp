#include "coop/framework/room_chat.h"

#include "clans/clan_chat.h"
#include "clans/clan_places.h"
#include "coop/framework/chat_line.h"
#include "coop/framework/coop_room.h"
#include "coop/framework/fight_course.h"
#include "coop/framework/room_record.h"
#include "coop/framework/shared_room.h"
#include "interface/game_window.h"
#include "interface/tabs.h"
#include "platform/services/server_time.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "platform/widgets/button.h"
#include "platform/widgets/list.h"
#include "platform/widgets/text_field.h"
#include "state/account.h"
#include "state/clan.h"
#include "state/coop.h"
#include "texts/lang.h"
#include "texts/rooms.h"
#include "texts/typed.h"

static const Behaviour known("RoomChat", Behaviour::Adds<RoomChat>);

namespace {

std::string DecodeCoopChat(const RoomLine& line) {
    const Text text = line.code == RoomLine::Came      ? Lang::coplon
                      : line.code == RoomLine::Went    ? Lang::coploff
                      : line.code == RoomLine::Dropped ? Lang::copldis
                                                       : Text();
    return FillRich(text, {{"$name", Decoder(line.nick)}});
}

}  // namespace

// --- The window ---

void RoomChat::Created() {
    chatpanel = owner.Need<GameWindow>("chatpanel");
    room = FindPage("chatpanel/roompanel", &RoomChat::SendChat);
    clan = FindPage("chatpanel/clanpanel", &RoomChat::SendClanChat);
    for (const char* tab : {"chatpanel/roomtab", "chatpanel/clantab"}) owner.Need(tab).SetActive(Puntos.clan.hasclan);
    chatpanel->opened = [this] {
        GameWindow::CloseAll();
        ShowUnread(false);
    };
}

RoomChat::Page RoomChat::FindPage(const char* name, void (RoomChat::*send)()) {
    Object& page = owner.Need(name);
    auto& entrada = page.Need<TextField>("entrada");
    page.Need<Button>("sendbt").pressed = [this, send] { (this->*send)(); };
    entrada.entered = [this, send, &entrada] {
        (this->*send)();
        entrada.Edit();  // for the next message
    };
    return {page, ChatLog(page.Need<List>("lines")), entrada};
}

/// Takes the text out of the field. Game masters may use forbidden words, to quote what was said.
std::string RoomChat::Typed(Page& page) {
    const std::string& typed = page.entrada->Text();
    std::string text = SharedRoom::The()->Watches() ? WithoutMarkup(typed) : FilterChat(typed);
    page.entrada->SetText("");
    if (!text.empty()) page.lines.ShowNewest();
    return text;
}

void RoomChat::Frame() {
    room.lines.Write();
    clan.lines.Write();
}

void RoomChat::ShowUnread(bool unread) const {
    if (Object* mark = Stage::FindAlsoInactive("cexclam")) mark->SetActive(unread && !chatpanel->IsOpen());
}

// --- The room ---

void RoomChat::Entered() {
    RoomRecord::chat.At(SharedRoom::The()->Record()).OnValue(this, [this](const Data& value) {
        const auto line = RoomRecord::chat.read(value);
        if (line && SharedRoom::The()->IsIn()) GetChat(*line);
    });
    if (!Puntos.clan.hasclan) return;
    GetCChat();
    loading = Start(LoadTodayChat());
    // A player who is thrown out doesn't hear the clan's chat any more, but the list of members is open to everybody.
    member = (ClanPlaces::Member() / "rank").OnValue(this, [this](const Data& rank) {
        if (!rank.Exists()) LeaveClan();
    });
}

void RoomChat::Leaving() {
    StopRoutines();
    live.Detach();
    member.Detach();
    chatpanel->Close();
}

void RoomChat::Close() {
    room.entrada->pressable = room.object->Need<Button>("sendbt").pressable = false;
    room.entrada->Finish();
}

void RoomChat::SendChat() {
    if (!SharedRoom::The()->IsIn()) return;
    const std::string text = Typed(room);
    if (text.empty()) return;
    unsent.push_back({.nick = Puntos.account.nickname,
                      .text = text,
                      .colour = Puntos.coop.coopcolor,
                      .byMaster = SharedRoom::The()->Watches()});
    if (!sending.Running()) sending = Start(SendLines());
}

Routine RoomChat::SendLines() {
    const DataNode place = RoomRecord::chat.At(SharedRoom::The()->Record());
    while (!unsent.empty()) {
        const auto sent = place.SetAndWait(RoomRecord::chat.write(unsent.front()));
        unsent.pop_front();
        co_await sent;
    }
}

void RoomChat::GetChat(const RoomLine& line) {
    if (line.kind == RoomLine::Ended) return End(line.code);
    if (line.kind == RoomLine::News) return room.lines.Add(ChatLine::News(DecodeCoopChat(line)));
    room.lines.Add(ChatLine::Said(line));
    if (line.nick != Puntos.account.nickname) ShowUnread(true);
}

void RoomChat::End(int why) {
    static constexpr int reasons[] = {RoomLine::LeaderLeft, RoomLine::TimeIsUp, RoomLine::Won, RoomLine::Failed,
                                      RoomLine::Poisoned};
    const bool own = why == RoomLine::LeaderLeft && SharedRoom::The()->Leads();
    if (own || !std::ranges::count(reasons, why)) return;
    FightCourse::The()->StopClock();
    SharedRoom::The()->End(why);
}

// --- The clan ---

void RoomChat::SendClanChat() {
    const std::string text = Typed(clan);
    if (!text.empty()) ClanChat::Say(text);
}

Routine RoomChat::LoadTodayChat() {
    constexpr size_t few = 100, leastSkipped = 50, mostSkipped = 100, longest = 1000;
    // The chat is read last, so that all that is said later is heard after this.
    const auto askedMembers = (ClanPlaces::Clan() / "Membs").Read(), asked = ClanChat::Day(ServerTime::Day()).Read();
    const Reading members = co_await askedMembers, today = co_await asked;
    if (!today) co_return;
    clan.lines.Clear();
    const DataMap& lines = today.value.Children();
    const size_t skipped = lines.size() < few ? 0 : std::clamp(lines.size() / 2, leastSkipped, mostSkipped);
    for (const auto* kept : ClanChat::Latest(lines, std::min(lines.size() - skipped, longest), members.value)) {
        const auto& [time, value] = *kept;
        const int64_t seconds = std::strtoll(time.c_str(), nullptr, 10) / 1000;
        const std::string text = ClanChat::Shown(value.Text(), seconds);
        if (!text.empty()) clan.lines.Add(text);
    }
}

/// Messages that arrive before the chat has loaded are skipped, since they will be in it.
void RoomChat::GetCChat() {
    const auto hear = [this](const Data& value) {
        if (std::exchange(firsttx, true) && !loading.Running()) GetClanChat(value);
    };
    live = ClanChat::Live().OnValue(this, hear, [this] { loading = Start(LoadTodayChat()); });
}

void RoomChat::GetClanChat(const Data& value) {
    const std::string text = ClanChat::Shown(value.Text());
    if (text.empty()) return;
    clan.lines.Add(text);
    if (ClanChat::IsNewToMe(value.Text())) ShowUnread(true);
}

void RoomChat::LeaveClan() {
    loading.Stop();
    live.Detach();
    member.Detach();
    chatpanel->owner.Get<Tabs>()->Show("room");
    for (const char* tab : {"chatpanel/roomtab", "chatpanel/clantab"}) owner.Need(tab).SetActive(false);
    chatpanel->Close();
    // The clan can't fight here any more, so the friends who wait are told that their leader has left.
    const CoopRoom* own = CoopRoom::The();
    if (own && own->OfClan() && own->Leads() && !FightCourse::The()->Fights()) CoopRoom::The()->Return();
}
