#include "dungeon/dung_move_player.h"
#include "dungeon/dungeon_generator.h"
#include "economy/gem_shop.h"
#include "economy/till.h"
#include "homemap/move_player.h"
#include "interface/alerts.h"
#include "interface/colours.h"
#include "interface/game_window.h"
#include "persistence/outbox.h"
#include "platform/picture/map_drawing.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "platform/widgets/button.h"
#include "platform/widgets/label.h"
#include "state/chambers.h"
#include "state/raid.h"
#include "state/statistics.h"
#include "state/stocks.h"
#include "texts/common.h"
#include "texts/lang.h"
#include "texts/shortages.h"
#include "units/landmarks.h"

// The entrance, and what a run costs.

namespace {

constexpr int tokens = 3, leaves = 500, seeds = 500, gems = 150;

int Guards() { return static_cast<int>(Stage::WithTag("DefSoldier").size()); }

/// Without soldiers a run could be neither won nor lost, and nobody should pay for that. Those that guard the flag stay
/// there.
bool HasCompany() {
    if (DungMovePlayer::Company() > 0) return true;
    Alerts::ShowAlert(Guards() > 0 ? Lang::allguardflag : Lang::nosoldiers);
    return false;
}

bool HasTokens() {
    if (Puntos.raid.pherobdaily >= tokens) return true;
    Alerts::ShowAlert(Lang::notenough);
    return false;
}

/// Asked after the server has answered: if the player has closed the panel since the press, or the ant has died in
/// front of it, the ant stays outside and nothing is paid.
bool MayEnter(const GameWindow::Opening& panel) { return panel.Lasts() && !MovePlayer::The()->Dead() && HasCompany(); }

struct Cost {
    const char* label;
    int amount, owned;
    bool Lacks() const { return owned < amount; }
};

/// Shows a price. Amounts that the player lacks stand out, and the button looks disabled, but a press still tells why.
void ShowPrice(Button& button, const char* look, Colour written, std::initializer_list<Cost> price) {
    button.SetLook(std::ranges::any_of(price, &Cost::Lacks) ? "button_off" : look);
    for (const Cost& cost : price) {
        auto& label = button.owner.Need<Label>(cost.label);
        label.SetText(std::to_string(cost.amount));
        label.colour = cost.Lacks() ? alarmColour : written;
    }
}

}  // namespace

void DungeonGenerator::EntryDungeon() {
    if (Puntos.chambers[Chamber::Honeydew].level < 1) return Alerts::ShowAlert(Lang::buildhoney);
    if (run != Run::Outside || !HasCompany()) return;
    const int company = DungMovePlayer::Company();
    owner.Need<Label>("entrydungpanel/queen/company").SetText(Join({company, "/", company + Guards()}));
    owner.Need<Label>("entrydungpanel/queen/dattempts")
        .SetText(Join({Lang::attempts, std::max(Puntos.statistics.dungattempts, 0)}));
    owner.Need<Label>("entrydungpanel/queen/dcleared")
        .SetText(Join({Lang::cleared, std::max(Puntos.statistics.dungcleared, 0)}));
    ShowPrice(owner.Need<Button>("entrydungpanel/resbt"), "button", inkColour,
              {{"tokens", tokens, Puntos.raid.pherobdaily},
               {"leaves", leaves, Puntos.stock.leafammount},
               {"seeds", seeds, Puntos.stock.seedammount}});
    ShowPrice(owner.Need<Button>("entrydungpanel/gembt"), "button_green", paperColour,
              {{"gems", gems, Puntos.stock.gems}});
    Entrance().owner.Need<Widget>("").StandFor(std::to_string(++visits));  // no button waits for an earlier press
    Entrance().Open();
    MapDrawing::Expect({Landmark("spawnpoint"), Camera::The()->View().size});
}

GameWindow& DungeonGenerator::Entrance() const { return owner.Need<GameWindow>("entrydungpanel"); }

void DungeonGenerator::CancelEntry() { Entrance().Close(); }

void DungeonGenerator::Enter() {
    CancelEntry();
    MovePlayer::The()->MoveDungeon();
}

void DungeonGenerator::ClickResBT() {
    const GameWindow::Opening panel(Entrance());
    const auto enter = [this] {
        Puntos.raid.pherobdaily -= tokens;
        Outbox::Save(Writer::PheroDailies);
        Enter();
    };
    Till::Close({.price = {{&Puntos.stock.leafammount, leaves}, {&Puntos.stock.seedammount, seeds}},
                 .possible = [panel](auto&) { return MayEnter(panel) && HasTokens(); },
                 .give = enter});
}

void DungeonGenerator::ClickGemsBT() {
    const GameWindow::Opening panel(Entrance());
    GemShop::ConfirmationWindow({.type = GemShop::DungeonEntry,
                                 .price = gems,
                                 .possible = [panel](auto&) { return MayEnter(panel); },
                                 .give = [this] { Enter(); }});
}
