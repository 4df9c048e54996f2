#include "coop/framework/room_chat.h"

#include <ranges>

#include <spdlog/fmt/fmt.h>

#include "clans/clan_chat.h"
#include "coop/framework/coop_room.h"
#include "coop/framework/ready_check.h"
#include "coop/framework/room_mates.h"
#include "coop/framework/room_record.h"
#include "coop/framework/room_results.h"
#include "interface/game_window.h"
#include "interface/tabs.h"
#include "platform/services/server_time.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "platform/widgets/button.h"
#include "platform/widgets/label.h"
#include "platform/widgets/list.h"
#include "platform/widgets/text_field.h"
#include "state/puntos.h"
#include "texts/lang.h"
#include "texts/typed.h"

static const Behaviour known("RoomChat", Behaviour::Adds<RoomChat>);

namespace {

std::string InColour(std::string_view colour, std::string_view text) {
    return fmt::format("<color=#{}>{}</color>", colour, text);
}
std::string AsNews(std::string_view text) { return InColour("DBAC77", text); }

std::string AsSaid(const RoomLine& line) {
    const Colour colour = RoomMates::Readable(line.colour);
    const auto hex = [](float part) { return fmt::format("{:02X}", static_cast<int>(std::lround(part * 255))); };
    return InColour(hex(colour.r) + hex(colour.g) + hex(colour.b), line.nick + ": ") + line.text;
}

std::string DecodeCoopChat(const RoomLine& line) {
    const Text text = line.code == RoomLine::Came      ? Lang.coplon
                      : line.code == RoomLine::Went    ? Lang.coploff
                      : line.code == RoomLine::Dropped ? Lang.copldis
                                                       : Text();
    return FillRich(text, {{"$name", Decoder(line.nick)}});
}

}  // namespace

// --- The window ---

void RoomChat::Created() {
    chatpanel = owner.Need<GameWindow>("chatpanel");
    room = FindPage("chatpanel/roompanel", &RoomChat::SendChat);
    clan = FindPage("chatpanel/clanpanel", &RoomChat::SendClanChat);
    for (const char* tab : {"chatpanel/roomtab", "chatpanel/clantab"}) owner.Need(tab).SetActive(Puntos.hasclan);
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
        entrada.Edit();  // for the next line
    };
    return {page, page.Need<List>("lines"), entrada};
}

/// Takes it out of the field.
std::string RoomChat::Typed(const Page& page) {
    const std::string text = FilterChat(page.entrada->Text());
    page.entrada->SetText("");
    return text;
}

void RoomChat::Add(const Page& page, const std::string& text) {
    page.lines->AddEntry().Get<Label>()->SetText(text);
    page.lines->ScrollToEnd();
}

void RoomChat::ShowUnread(bool unread) const {
    if (Object* mark = Stage::FindAlsoInactive("cexclam")) mark->SetActive(unread && !chatpanel->IsOpen());
}

// --- The room ---

void RoomChat::Entered() {
    RoomRecord::chat.At(CoopRoom::The()->Record()).OnValue(this, [this](const Data& value) {
        const auto line = RoomRecord::chat.read(value);
        if (line && CoopRoom::The()->IsIn()) GetChat(*line);
    });
    if (Puntos.hasclan) Start(LoadTodayChat());
}

void RoomChat::Leaving() {
    StopRoutines();
    live.Detach();
    chatpanel->Close();
}

void RoomChat::Close() {
    room.entrada->pressable = room.object->Need<Button>("sendbt").pressable = false;
    room.entrada->Finish();
}

void RoomChat::SendChat() {
    if (!CoopRoom::The()->IsIn()) return;
    const std::string text = Typed(room);
    if (text.empty()) return;
    RoomRecord::chat.Put(CoopRoom::The()->Record(),
                         {.nick = Puntos.nickname, .text = text, .colour = Puntos.coopcolor});
}

void RoomChat::GetChat(const RoomLine& line) {
    if (line.kind == RoomLine::Ended) return End(line.code);
    if (line.kind == RoomLine::News) return Add(room, AsNews(DecodeCoopChat(line)));
    Add(room, AsSaid(line));
    ShowUnread(true);
}

void RoomChat::End(int why) {
    const bool own = why == RoomLine::LeaderLeft && CoopRoom::The()->Leads();
    if (own || (why != RoomLine::LeaderLeft && why != RoomLine::TimeIsUp && why != RoomLine::Won)) return;
    ReadyCheck::The()->StopClock();
    RoomResults::The()->ShowResult(static_cast<RoomResults::Why>(why));
}

// --- The clan ---

void RoomChat::SendClanChat() {
    const std::string text = Typed(clan);
    if (!text.empty()) ClanChat::Say(text);
}

Routine RoomChat::LoadTodayChat() {
    constexpr size_t few = 100, leastSkipped = 50, mostSkipped = 100;
    const auto asked = ClanChat::Day(ServerTime::Day()).Read();
    const Reading today = co_await asked;
    if (!today) co_return;
    const DataMap& lines = today.value.Children();
    const size_t skipped = lines.size() < few ? 0 : std::clamp(lines.size() / 2, leastSkipped, mostSkipped);
    for (const auto& [time, value] : lines | std::views::drop(skipped)) {
        const auto line = RoomLine::Read(value.Text());
        if (!line) continue;
        const int64_t seconds = std::strtoll(time.c_str(), nullptr, 10) / 1000;
        Add(clan, line->kind == RoomLine::Said ? ClanAgo(seconds) + AsSaid(*line)
                                               : AsNews(ClanChat::DecodeLocalChat(*line).text));
    }
    GetCChat();
}

void RoomChat::GetCChat() {
    live = ClanChat::Live().OnValue(this, [this](const Data& value) {
        if (std::exchange(firsttx, true)) GetClanChat(value);
    });
}

void RoomChat::GetClanChat(const Data& value) {
    const auto line = RoomLine::Read(value.Text());
    if (!line) return;
    const bool said = line->kind == RoomLine::Said;
    const ClanChat::News news = said ? ClanChat::News{} : ClanChat::DecodeLocalChat(*line);
    const std::string text = said ? AsSaid(*line) : AsNews(news.text);
    Add(clan, text);
    if (text.find(' ' + Puntos.nickname + ' ') == text.npos) ShowUnread(true);
    if (news.kicksMe) LeaveClan();
}

void RoomChat::LeaveClan() {
    live.Detach();
    chatpanel->owner.Get<Tabs>()->Show("room");
    for (const char* tab : {"chatpanel/roomtab", "chatpanel/clantab"}) owner.Need(tab).SetActive(false);
    chatpanel->Close();
}
