#include "coop/lobby/entry_panel.h"

#include "army/army.h"
#include "coop/framework/room_rules.h"
#include "coop/lobby/boosters.h"
#include "coop/lobby/clan_manager.h"
#include "coop/lobby/lobby.h"
#include "coop/lobby/requirements.h"
#include "economy/gem_shop.h"
#include "interface/alerts.h"
#include "interface/colours.h"
#include "interface/game_window.h"
#include "interface/sound_fxs.h"
#include "persistence/outbox.h"
#include "persistence/save_data.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/random.h"
#include "platform/stage/stage.h"
#include "platform/widgets/button.h"
#include "platform/widgets/image.h"
#include "platform/widgets/label.h"
#include "platform/widgets/list.h"
#include "platform/widgets/text_field.h"
#include "platform/widgets/toggle.h"
#include "startup/remote_config.h"
#include "state/species.h"
#include "texts/lang.h"

static const Behaviour known("EntryPanel", Behaviour::Adds<EntryPanel>);

namespace {

using State = GameState;

constexpr Colour on = Colour::Hex(0x508252), off = Colour::Hex(0x906049);

/// The creature that many wins earn.
struct Earned {
    int species;
    int GameState::*wins;
    int GameState::*most;
    int GameState::*added;
    void (*save)();
    std::string_view picture;

    bool Complete() const { return Puntos.*wins >= Puntos.*most; }
};

/// What the window tells of a room beside its rules.
struct Card {
    std::string_view picture, title;
    int reset;  ///< gems
    void (*save)();
    std::string_view prize;
    Earned earned{};
};
constexpr Card cards[] = {
    {"room/card_termites", "ternest", 350, SaveData::SaveTertries, "icon/resin"},
    {"room/card_crab",
     "crabcoop",
     350,
     SaveData::SaveCrabtries,
     "icon/parts",
     {11, &State::crabbar, &State::crabmaxbar, &State::crabsadded, SaveData::SaveCrabPts, "icon/crab"}},
    {"room/card_frog",
     "frogcoop",
     450,
     SaveData::SaveFrog,
     "icon/honeydew",
     {12, &State::frogbar, &State::frogmaxbar, &State::frogsadded, SaveData::SaveFrog, "icon/frog"}},
};
const Card& CardOf(int room) { return cards[room - 1]; }

constexpr int rooms[] = {1, 2, 3}, frog = 3;

struct Prize {
    std::string_view picture;
    std::string amount;
};

/// "2h", "30m"; nothing for less than a minute.
std::string Peace(int seconds) {
    constexpr int hour = 3600, minute = 60;
    if (seconds >= hour) return Join({seconds / hour, Lang.h});
    return seconds >= minute ? Join({seconds / minute, Lang.m}) : "";
}

std::vector<Prize> PrizesOf(int room) {
    const Card& card = CardOf(room);
    std::vector<Prize> prizes{{card.prize, Join({"+", RoomRules::Of(room).Prize().amount})}};
    if (card.earned.wins) {
        prizes.push_back({card.earned.picture, "+1"});
    } else if (const std::string peace = Peace(Puntos.tertimer); !peace.empty()) {
        prizes.push_back({"icon/termite", peace});
    }
    if (Puntos.hasclan && room != frog) {
        const bool grown = Puntos.tempclanlv == 12;  // it gets goods instead
        prizes.push_back(
            {grown ? "icon/leaf" : "icon/clan", Join({"+", grown ? Puntos.coopclan12res : Puntos.coopclanxp})});
    }
    return prizes;
}

void ShowLine(Object& entry, std::string_view picture, const std::string& text, bool good = true) {
    entry.Need<Image>("picture").Show(picture);
    auto& amount = entry.Need<Label>("amount");
    amount.SetText(text);
    amount.colour = good ? inkColour : alarmColour;
}

/// In red where the colony lacks it.
void ShowPrice(const Object& place, int room) {
    const auto asked = Requirements::Of(room);
    place.Need<List>("asks").Fill(static_cast<int>(asked.size()), [&](Object& entry, int i) {
        ShowLine(entry, asked[i].picture, std::to_string(asked[i].amount), asked[i].met);
    });
}

/// What a win brings, and whether one still does today.
void ShowWin(const Object& place, int room) {
    const auto prizes = PrizesOf(room);
    place.Need<List>("gives").Fill(static_cast<int>(prizes.size()),
                                   [&](Object& entry, int i) { ShowLine(entry, prizes[i].picture, prizes[i].amount); });
    auto& tries = place.Need<Label>("tries");
    tries.SetText(Join({Puntos.*RoomRules::Of(room).tries, "/1"}));
    tries.colour = Requirements::PaysToday(room) ? inkColour : alarmColour;
}

std::vector<const Boosters::Row*> BoostersOf(int room) {
    std::vector<const Boosters::Row*> boosters;
    const auto group = RoomRules::Of(room).soldiers ? Boosters::Soldiers : Boosters::Frog;
    for (const Boosters::Row& booster : Boosters::All()) {
        if (booster.group == group) boosters.push_back(&booster);
    }
    return boosters;
}

bool Busy() { return Lobby::The()->Busy(); }

}  // namespace

void EntryPanel::Created() {
    auto& list = owner.Need<List>("cards");
    list.Fill(std::ssize(rooms), [this](Object& card, int i) {
        card.Need<Button>("").pressed = [this, i] { OpenCard(rooms[i]); };
        card.Need<Image>("picture").Show(CardOf(rooms[i]).picture);
        card.Need<Label>("title").Say(CardOf(rooms[i]).title);
    });
    for (const int number : rooms) PreparePanel(number);
    owner.Need<Button>("createlobbypanel/create").pressed = [this] {
        SoundFxs::MenuClick();
        Lobby::The()->Create(room, owner.Need<Toggle>("createlobbypanel/togpriv").On());
    };
    owner.Need<Button>("joinlobbypanel/join").pressed = [this] { JoinByCode(); };
    owner.Need<TextField>("joinlobbypanel/entradacode").entered = [this] { JoinByCode(); };
}

Object& EntryPanel::Panel(int number) const { return owner.Need("cooppanel" + std::to_string(number)); }

void EntryPanel::PreparePanel(int number) {
    Object& panel = Panel(number);
    panel.Need<GameWindow>("").closed = [this] { ForgetChoices(); };
    const auto press = [&](const char* button, std::function<void()> does) {
        panel.Need<Button>(button).pressed = [does = std::move(does)] {
            SoundFxs::MenuClick();
            if (!Till::TurnsAwayGuest()) does();
        };
    };
    press("search", [=] { Lobby::The()->FindPublicLobby(number); });
    press("create", [=, this] { ClickCoopCreate(number); });
    press("join", [=, this] { ClickCoopJoin(number); });
    press("win/reset", [=, this] { ClickReset(number); });
    if (number == frog) {
        panel.Need<Toggle>("togpractice").changed = [this](bool now) { TogglePractice(now); };
    } else {
        press("clan", [=] { Lobby::The()->EnterClansRoom(number); });
    }
    if (CardOf(number).earned.wins) press("earned/add", [=, this] { AddEarned(number); });
    const auto boosters = BoostersOf(number);
    panel.Need<List>("boosters").Fill(std::ssize(boosters), [&](Object& entry, int i) {
        const Boosters::Row& booster = *boosters[i];
        entry.SetName(booster.button);
        entry.Need<Image>("picture").Show(booster.picture);
        entry.Need<Label>("price").SetText(std::to_string(booster.price));
        entry.Need<Button>("").pressed = [this, &booster] {
            SoundFxs::MenuClick();
            Boosters::Press(booster);
            Show();
        };
    });
}

/// The tab shows: nothing is chosen yet.
void EntryPanel::Enabled() {
    SaveData::SaveSrvTime();
    CloseCards();
    ClanManager::UpdateVars();
    Show();
}

/// Workers go on meanwhile, and bring what was short.
void EntryPanel::Frame() {
    constexpr double often = 0.5;
    if (Clock::Real() >= shown + often) Show();
}

// --- Cards and panels ---

void EntryPanel::OpenCard(int number) {
    if (Puntos.*RoomRules::Of(number).on != 1) return Alerts::ShowAlert(Lang.coopnotavailable);
    if (Busy() || Panel(number).Active()) return;
    CloseCards();
    room = number;
    Show();
    Panel(number).Need<GameWindow>("").Open();
}

void EntryPanel::CloseCards() {
    if (Busy()) return;
    for (const char* window : {"createlobbypanel", "joinlobbypanel", "cooppanel1", "cooppanel2", "cooppanel3"}) {
        owner.Need<GameWindow>(window).Close();
    }
    ForgetChoices();
}

/// Whatever was chosen for a room goes with its panel. If somebody looks for a way in with it, only when he finds none.
Handler EntryPanel::ForgetChoices() {
    while (Busy()) {
        const Handler waited = AfterRealSeconds(0.1f);
        co_await waited;
    }
    ClanManager::DeactivateBoosters();
    ClanManager::DeactivateFBoosters();
    Puntos.frogpractice = false;
}

Handler EntryPanel::ReadPrices() {
    Puntos.coopclanxp = Puntos.coclanxp[Puntos.tempclanlv];
    const auto asked = (Outbox::Shared() / "MyVars").Read();
    const Reading found = co_await asked;
    if (!found) co_return;
    RemoteConfig::TakeRooms(found.value);
    Show();
}

void EntryPanel::Show() {
    shown = Clock::Real();
    const auto entries = owner.Need<List>("cards").Entries();
    for (size_t i = 0; i < entries.size(); ++i) ShowCard(*entries[i], rooms[i]);
    ShowPanel(room);
}

void EntryPanel::ShowCard(Object& card, int number) const {
    ShowPrice(card, number);
    ShowWin(card, number);
    card.Need<Button>("").alpha = Puntos.*RoomRules::Of(number).on == 1 ? 1 : 0.5f;
}

void EntryPanel::ShowPanel(int number) const {
    const Object& panel = Panel(number);
    ShowPrice(panel, number);
    ShowWin(panel.Need("win"), number);
    panel.Need("win/reset").SetActive(Puntos.*RoomRules::Of(number).tries > 0);
    panel.Need<Button>("win/reset").pressable = Boosters::FreeGems() >= CardOf(number).reset;
    panel.Need<Label>("win/reset/gems").SetText(std::to_string(CardOf(number).reset));
    const auto boosters = BoostersOf(number);
    const auto entries = panel.Need<List>("boosters").Entries();
    for (size_t i = 0; i < entries.size(); ++i) {
        const bool chosen = Puntos.*boosters[i]->on;
        entries[i]->Need<Button>("").selected = chosen;
        entries[i]->Need<Image>("mark").tint = chosen ? on : off;
        entries[i]->Need<Label>("says").SetText(boosters[i]->Text());
    }
    if (number == frog) {
        panel.Need<Toggle>("togpractice").SetSilently(Puntos.frogpractice);
        panel.Need<Label>("practices")
            .SetText(Join({Lang.practice, ": ", Puntos.frogpracticecounter, "/", Puntos.frogpracticemax}));
    } else {
        panel.Need<Button>("clan").pressable = Lobby::The()->ClansRoomIsFor(number);
        panel.Need<Label>("clan/tries").SetText(Join({Puntos.*RoomRules::Of(number).clantries, "/1"}));
    }
    if (const Earned& earned = CardOf(number).earned; earned.wins) {
        const int wins = Puntos.*earned.wins, most = Puntos.*earned.most;
        panel.Need<Label>("earned/wins").SetText(Join({wins, "/", most}));
        panel.Need<Image>("earned/bar").fill = std::min(static_cast<float>(wins) / static_cast<float>(most), 1.0f);
        panel.Need<Button>("earned/add").pressable = earned.Complete();
    }
}

void EntryPanel::ClickCoopCreate(int number) {
    if (Busy() || !Requirements::Met(number)) return;
    owner.Need<Toggle>("createlobbypanel/togpriv").SetSilently(false);
    owner.Need<GameWindow>("createlobbypanel").Open();
}

void EntryPanel::ClickCoopJoin(int number) {
    if (Busy() || !Requirements::Met(number)) return;
    owner.Need<TextField>("joinlobbypanel/entradacode").SetText("");
    owner.Need<GameWindow>("joinlobbypanel").Open();
}

/// A code that is none, or leads nowhere, need not be wiped away by hand.
Handler EntryPanel::JoinByCode() {
    SoundFxs::MenuClick();
    auto& code = owner.Need<TextField>("joinlobbypanel/entradacode");
    const Answer<bool> asked = Lobby::The()->JoinByCode(room, code.Text());
    const bool exists = co_await asked;
    if (!exists) code.SetText("");
}

// --- Wins ---

void EntryPanel::ClickReset(int number) {
    if (number == frog && Puntos.frogtestmode) return Alerts::ShowAlert(Lang.cantactivateintestmode);
    if (Boosters::FreeGems() < CardOf(number).reset) return Alerts::ShowAlert(Lang.notenoughgems);
    const auto tries = RoomRules::Of(number).tries;
    GemShop::ConfirmationWindow({.type = GemShop::RoomWin,
                                 .price = CardOf(number).reset,
                                 .possible = [=](auto&) { return Puntos.*tries > 0; },
                                 .give =
                                     [=] {
                                         Puntos.*tries = 0;
                                         if (number == frog) Puntos.frogpracticecounter = 0;
                                         ++Puntos.coopresets;
                                         CardOf(number).save();
                                     }});
}

Handler EntryPanel::AddEarned(int number) {
    constexpr int golden = 45, all = 101;  // one in so many
    if (Puntos.insectinslavechamber > 0) co_return Alerts::ShowAlert(Lang.insectalreadyinmap);
    const Earned* earned = &CardOf(number).earned;
    const Till::Deal deal{.possible =
                              [=](auto&) {
                                  if (!Army::HasPlace()) Alerts::ShowAlertFull();
                                  return Army::HasPlace() && earned->Complete();
                              },
                          .give =
                              [=] {
                                  const Species& species = *FindSpecies(earned->species);
                                  Puntos.*earned->wins = 0;
                                  ++(Puntos.*earned->added);
                                  earned->save();
                                  Army::Join({.type = species.id, .skin = Random::Whole(0, all) == golden});
                                  Alerts::ShowAlertWindow(species.added, 10, species.icon);
                              }};
    const Answer<bool> added = Till::Close(deal);
    co_await added;
    Show();
}

// --- The frog, without price and prize ---

void EntryPanel::TogglePractice(bool now) {
    if (now && Puntos.frogtestmode) {
        Alerts::ShowAlert(Lang.cantactivateintestmode);
    } else if (now && Puntos.frogpracticecounter >= Puntos.frogpracticemax) {
        Alerts::ShowAlert(Lang.limitreached);
    } else if (!Busy()) {
        if (now) ClanManager::DeactivateFBoosters();
        Puntos.frogpractice = now;
    }
    Show();
}
