#include "coop/lobby/entry_panel.h"

#include "coop/framework/room_rules.h"
#include "coop/lobby/lobby.h"
#include "coop/lobby/room_panel.h"
#include "interface/alerts.h"
#include "interface/game_window.h"
#include "persistence/online.h"
#include "persistence/outbox.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/widgets/button.h"
#include "platform/widgets/image.h"
#include "platform/widgets/label.h"
#include "platform/widgets/list.h"
#include "startup/remote_config.h"
#include "state/clan.h"
#include "state/coop.h"
#include "state/dungeon.h"
#include "texts/lang.h"
#include "texts/rooms.h"

static const Behaviour known("EntryPanel", Behaviour::Adds<EntryPanel>);

namespace {

struct Card {
    int room;
    std::string_view picture, title;
};
constexpr Card cards[] = {
    {1, "room/card_termites", "ternest"}, {2, "room/card_crab", "crabcoop"}, {3, "room/card_frog", "frogcoop"}};

}  // namespace

void EntryPanel::Created() {
    owner.Need<List>("cards").Fill(std::ssize(cards), [this](Object& card, int i) {
        card.Need<Button>("").pressed = [this, i] { OpenCard(cards[i].room); };
        card.Need<Image>("picture").Show(cards[i].picture);
        card.Need<Label>("title").Say(cards[i].title);
    });
}

Object& EntryPanel::Panel(int room) const { return owner.Need("cooppanel" + std::to_string(room)); }

/// The tab opens, with no card chosen yet.
void EntryPanel::Enabled() {
    Online::SaveSrvTime();
    CloseCards();
    ReadPrices();
    Show();
}

/// Workers go on meanwhile, and may bring what was missing.
void EntryPanel::Frame() {
    constexpr double often = 0.5;
    if (Clock::Real() >= shown + often) Show();
}

void EntryPanel::OpenCard(int room) {
    if (!RoomRules::Of(room).IsOpen()) return Alerts::ShowAlert(Lang::coopnotavailable);
    if (Lobby::The()->Busy() || Panel(room).Active()) return;
    CloseCards();
    if (Puntos.clan.hasclan) Lobby::CloseUnledRoom();
    Panel(room).Need<GameWindow>("").Open();
}

void EntryPanel::CloseCards() {
    if (Lobby::The()->Busy()) return;
    for (const Card& card : cards) Panel(card.room).Need<GameWindow>("").Close();
}

Handler EntryPanel::ReadPrices() {
    const int level = Puntos.clan.tempclanlv, missing = Puntos.clan.clmaxpoints[level] - Puntos.clan.tempoints;
    Puntos.coop.coopclanxp = std::min(Puntos.clan.coclanxp[level], missing);  // the clan can't gain more than it lacks
    const auto asked = (Outbox::Shared() / "MyVars").Read();
    const Reading found = co_await asked;
    if (!found) co_return;
    RemoteConfig::TakeRooms(found.value);
    Show();
}

void EntryPanel::Show() {
    shown = Clock::Real();
    const auto entries = owner.Need<List>("cards").Entries();
    for (size_t i = 0; i < entries.size(); ++i) {
        RoomPanel::ShowTerms(*entries[i], *entries[i], cards[i].room);
        auto& card = entries[i]->Need<Button>("");
        card.alpha = RoomRules::Of(cards[i].room).IsOpen() ? 1 : 0.5f;
        card.pressable = !Puntos.dungeon.dungeon;
    }
}
