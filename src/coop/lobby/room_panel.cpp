#include "coop/lobby/room_panel.h"

#include "army/army.h"
#include "coop/framework/room_rules.h"
#include "coop/lobby/boosters.h"
#include "coop/lobby/lobby.h"
#include "coop/lobby/requirements.h"
#include "economy/gem_shop.h"
#include "events/christmas_crab.h"
#include "interface/alerts.h"
#include "interface/colours.h"
#include "interface/game_window.h"
#include "interface/sound_fxs.h"
#include "interface/today.h"
#include "persistence/outbox.h"
#include "persistence/save_data.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/random.h"
#include "platform/widgets/button.h"
#include "platform/widgets/image.h"
#include "platform/widgets/label.h"
#include "platform/widgets/list.h"
#include "platform/widgets/text_field.h"
#include "platform/widgets/toggle.h"
#include "state/clan.h"
#include "state/coop.h"
#include "state/creatures.h"
#include "state/home_map.h"
#include "state/statistics.h"
#include "texts/lang.h"
#include "texts/limits.h"
#include "texts/rooms.h"
#include "texts/shortages.h"
#include "texts/times.h"

namespace {

const bool taught = [] {
    Layout::TeachAttribute(
        "room", [](const Layout::Element& element) { element.object.Add<RoomPanel>(element.Whole("room")); });
    return true;
}();

constexpr Colour on = Colour::Hex(0x508252), off = Colour::Hex(0x906049);

/// The creature that many wins earn.
struct Earned {
    int species;
    int* wins;
    int* most;
    int* added;
    Writer writer;
    std::string_view picture;

    bool Complete() const { return *wins >= *most; }
};

/// What the window needs to know of a room beside its RoomRules.
struct Row {
    Boosters::Group boosters;
    int reset;  ///< gems
    void (*save)();
    std::string_view prize;
    Earned earned{};
};
constexpr Row rows[] = {
    {Boosters::Soldiers, 350, SaveData::SaveTertries, "icon/resin"},
    {Boosters::Soldiers,
     350,
     SaveData::SaveCrabtries,
     "icon/parts",
     {11, &Puntos.coop.crabbar, &Puntos.coop.crabmaxbar, &Puntos.statistics.crabsadded, Writer::CrabPts, "icon/crab"}},
    {Boosters::Frog,
     450,
     [] { Outbox::Save(Writer::Frog); },
     "icon/honeydew",
     {12, &Puntos.coop.frogbar, &Puntos.coop.frogmaxbar, &Puntos.statistics.frogsadded, Writer::Frog, "icon/frog"}},
    {Boosters::Christmas, 350, [] { Outbox::Save(Writer::EventOthers); }, "icon/xcrab"},
};
const Row& RowOf(int room) { return rows[room - 1]; }

constexpr int frog = 3;

// --- What a room requires and pays ---

struct Prize {
    std::string_view picture;
    std::string amount;
};

/// How long the termites at home rest after a win: "2h", "30m". Empty for less than a minute.
std::string Peace(int seconds) {
    constexpr int hour = 3600, minute = 60;
    if (seconds >= hour) return Join({seconds / hour, Lang::h});
    return seconds >= minute ? Join({seconds / minute, Lang::m}) : "";
}

std::vector<Prize> PrizesOf(int room) {
    const Row& row = RowOf(room);
    const auto towards = [](int wins) { return Join({"+1/", wins}); };  // it takes so many for a creature
    if (room == RoomRules::christmas) return {{row.prize, towards(ChristmasCrab::xprogress)}};
    std::vector<Prize> prizes{{row.prize, Join({"+", RoomRules::Of(room).Prize().amount})}};
    if (row.earned.wins) {
        if (!row.earned.Complete()) prizes.push_back({row.earned.picture, towards(*row.earned.most)});
    } else if (const std::string peace = Peace(Puntos.map.tertimer); !peace.empty()) {
        prizes.push_back({"icon/termite", peace});
    }
    if (Puntos.clan.hasclan && room != frog) {
        const bool grown = Puntos.clan.tempclanlv == 12;  // such a clan gets goods instead of points
        prizes.push_back({grown ? "icon/leaf" : "icon/clan",
                          Join({"+", grown ? Puntos.coop.coopclan12res : Puntos.coop.coopclanxp})});
    }
    return prizes;
}

void ShowLine(Object& entry, std::string_view picture, const std::string& text, bool good = true) {
    entry.Need<Image>("picture").Show(picture);
    auto& amount = entry.Need<Label>("amount");
    amount.SetText(text);
    amount.colour = good ? inkColour : alarmColour;
}

// --- Boosters ---

std::vector<const Boosters::Row*> BoostersOf(int room) {
    std::vector<const Boosters::Row*> boosters;
    for (const Boosters::Row& booster : Boosters::All()) {
        if (booster.group == RowOf(room).boosters) boosters.push_back(&booster);
    }
    return boosters;
}

bool Busy() { return Lobby::The()->Busy(); }

}  // namespace

/// What the colony lacks is shown in red, and so is a win that no longer pays today.
void RoomPanel::ShowTerms(const Object& price, const Object& win, int room) {
    const auto asked = Requirements::Of(room);
    price.Need<List>("asks").Fill(static_cast<int>(asked.size()), [&](Object& entry, int i) {
        ShowLine(entry, asked[i].picture, std::to_string(asked[i].amount), asked[i].met);
    });
    const auto prizes = PrizesOf(room);
    win.Need<List>("gives").Fill(static_cast<int>(prizes.size()),
                                 [&](Object& entry, int i) { ShowLine(entry, prizes[i].picture, prizes[i].amount); });
    auto& tries = win.Need<Label>("tries");
    tries.SetText(Join({*RoomRules::Of(room).tries, "/1"}));
    tries.colour = Requirements::PaysToday(room) ? inkColour : alarmColour;
}

void RoomPanel::Created() {
    owner.Need<GameWindow>("").closed = [this] { Closed(); };
    for (const char* way : {"createlobbypanel", "joinlobbypanel"}) {
        owner.Need<GameWindow>(way).closed = [] { Lobby::The()->CallOff(); };
    }
    const auto press = [&](const char* button, std::function<void()> does) {
        if (!owner.Child(button)) return;
        owner.Need<Button>(button).pressed = [does = std::move(does)] {
            SoundFxs::MenuClick();
            if (!Till::TurnsAwayGuest()) does();
        };
    };
    press("search", [this] { Lobby::The()->FindPublicLobby(room); });
    press("create", [this] { ClickCoopCreate(); });
    press("join", [this] { ClickCoopJoin(); });
    press("clan", [this] { Lobby::The()->EnterClansRoom(room); });
    press("win/reset", [this] { ClickReset(); });
    press("earned/add", [this] { AddEarned(); });
    press("createlobbypanel/create",
          [this] { Lobby::The()->Create(room, owner.Need<Toggle>("createlobbypanel/togpriv").On()); });
    press("joinlobbypanel/join", [this] { JoinByCode(); });
    owner.Need<TextField>("joinlobbypanel/entradacode").entered = [this] { JoinByCode(); };
    if (room == frog) owner.Need<Toggle>("togpractice").changed = [this](bool now) { TogglePractice(now); };
    FillBoosters();
}

/// Workers go on meanwhile, and may bring what was missing.
void RoomPanel::Frame() {
    constexpr double often = 0.5;
    if (Clock::Real() >= shown + often) Show();
}

void RoomPanel::Show() {
    shown = Clock::Real();
    ShowTerms(owner, owner.Need("win"), room);
    const int reset = RowOf(room).reset;
    owner.Need("win/reset").SetActive(*RoomRules::Of(room).tries > 0);
    const bool saysWhyNot = room == RoomRules::christmas;
    owner.Need<Button>("win/reset").pressable = saysWhyNot || Boosters::FreeGems() >= reset;
    owner.Need<Label>("win/reset/gems").SetText(std::to_string(reset));
    ShowBoosters();
    if (RowOf(room).earned.wins) ShowEarned();
    if (room == frog) {
        owner.Need<Toggle>("togpractice").SetSilently(Puntos.coop.frogpractice);
        owner.Need<Label>("practices")
            .SetText(Join({Lang::practice, ": ", Puntos.coop.frogpracticecounter, "/", Puntos.coop.frogpracticemax}));
    }
    if (owner.Child("clan")) {
        owner.Need<Button>("clan").pressable = Lobby::The()->ClansRoomIsFor(room);
        owner.Need<Label>("clan/tries").SetText(Join({*RoomRules::Of(room).clantries, "/1"}));
    }
}

// --- Ways in ---

void RoomPanel::ClickCoopCreate() {
    if (Busy() || !Requirements::Met(room)) return;
    owner.Need<Toggle>("createlobbypanel/togpriv").SetSilently(false);
    owner.Need<GameWindow>("createlobbypanel").Open();
}

void RoomPanel::ClickCoopJoin() {
    if (Busy() || !Requirements::Met(room)) return;
    owner.Need<TextField>("joinlobbypanel/entradacode").SetText("");
    owner.Need<GameWindow>("joinlobbypanel").Open();
}

/// Clears the field after a code that is invalid or has no lobby, so that the player needn't do it. They may already
/// have typed another one.
Handler RoomPanel::JoinByCode() {
    auto& code = owner.Need<TextField>("joinlobbypanel/entradacode");
    const std::string typed = code.Text();
    const Answer<bool> asked = Lobby::The()->JoinByCode(room, typed);
    const bool exists = co_await asked;
    if (!exists && code.Text() == typed) code.SetText("");
}

// --- Boosters ---

void RoomPanel::FillBoosters() {
    const auto boosters = BoostersOf(room);
    owner.Need<List>("boosters").Fill(std::ssize(boosters), [&](Object& entry, int i) {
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

void RoomPanel::ShowBoosters() const {
    const auto boosters = BoostersOf(room);
    const auto entries = owner.Need<List>("boosters").Entries();
    for (size_t i = 0; i < entries.size(); ++i) {
        const bool chosen = *boosters[i]->on;
        entries[i]->Need<Button>("").selected = chosen;
        entries[i]->Need<Image>("mark").tint = chosen ? on : off;
        entries[i]->Need<Label>("says").SetText(boosters[i]->Text());
    }
}

void RoomPanel::Closed() {
    Lobby::The()->CallOff();
    if (Busy()) return;  // the player is on the way into a room with these choices
    Boosters::DeactivateBoosters(RowOf(room).boosters);
    Puntos.coop.frogpractice = false;
}

// --- Wins ---

void RoomPanel::ClickReset() {
    if (room == frog && Puntos.coop.frogtestmode) return Alerts::ShowAlert(Lang::cantactivateintestmode);
    if (!Requirements::IsWanted(room)) return Alerts::ShowAlert(Lang::maxrewards);
    if (!LoadedToday()) return;
    if (Boosters::FreeGems() < RowOf(room).reset) return Alerts::ShowAlert(Lang::notenoughgems);
    const auto tries = RoomRules::Of(room).tries;
    GemShop::ConfirmationWindow({.type = GemShop::RoomWin,
                                 .price = RowOf(room).reset,
                                 .possible = [=](auto&) { return *tries > 0; },
                                 .give =
                                     [tries, room = room] {
                                         *tries = 0;
                                         if (room == frog) Puntos.coop.frogpracticecounter = 0;
                                         ++Puntos.statistics.coopresets;
                                         RowOf(room).save();
                                     }});
}

void RoomPanel::ShowEarned() const {
    const Earned& earned = RowOf(room).earned;
    const int wins = *earned.wins, most = *earned.most;
    owner.Need<Label>("earned/wins").SetText(Join({wins, "/", most}));
    owner.Need<Image>("earned/bar").fill = std::min(static_cast<float>(wins) / static_cast<float>(most), 1.0f);
    owner.Need<Button>("earned/add").pressable = earned.Complete();
}

Handler RoomPanel::AddEarned() {
    constexpr int golden = 45, all = 101;  // one in `all` is golden
    const Earned* earned = &RowOf(room).earned;
    const auto complete = [=] { return earned->Complete(); };
    const auto pay = [=] {
        *earned->wins = 0;
        ++(*earned->added);
        Outbox::Save(earned->writer);
    };
    const DefInsect creature{.type = earned->species, .skin = Random::Whole(0, all) == golden};
    const Answer<bool> joined = Army::Welcome(creature, complete, pay);
    co_await joined;
    Show();
}

// --- The frog, without price and prize ---

void RoomPanel::TogglePractice(bool now) {
    if (now && Puntos.coop.frogtestmode) {
        Alerts::ShowAlert(Lang::cantactivateintestmode);
    } else if (now && Puntos.coop.frogpracticecounter >= Puntos.coop.frogpracticemax) {
        TellLimit(Lang::limitreached);
    } else if (!Busy()) {
        if (now) Boosters::DeactivateBoosters(Boosters::Frog);
        Puntos.coop.frogpractice = now;
    }
    Show();
}
