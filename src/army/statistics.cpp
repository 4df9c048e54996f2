#include "army/statistics.h"

#include "army/army_menu.h"
#include "interface/game_window.h"
#include "persistence/save_data.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/widgets/label.h"
#include "platform/widgets/list.h"
#include "state/puntos.h"
#include "texts/lang.h"

static const Behaviour known("Statistics", Behaviour::Adds<Statistics>);

namespace {

enum class Form { Plain, Colon, FireAntNest };  // plain texts bring their own colon

struct Line {
    const char* name;
    Text text;
    int GameState::*number;  // none: the day on which it all began
    Form form = Form::Plain;
};

constexpr Line lines[] = {
    {"playerdeaths", Lang.playerdeaths, &GameState::playerdeaths},
    {"workerdeaths", Lang.workerdeaths, &GameState::workerdeaths},
    {"soldierdeaths", Lang.soldierdeaths, &GameState::soldierdeaths},
    {"redworkerskilled", Lang.redworkerskilled, &GameState::redworkerskilled},
    {"redsoldierskilled", Lang.redsoldierskilled, &GameState::redsoldierskilled},
    {"redqueenskilled", Lang.redqueenskilled, &GameState::redqueenskilled},
    {"insectsdefeated", Lang.insectsdefeated, &GameState::insectsdefeated},
    {"insectscaptured", Lang.insectscaptured, &GameState::insectscaptured},
    {"fuseattempts", Lang.fuseattempts, &GameState::fuseattempts},
    {"fusesuccess", Lang.fusesuccess, &GameState::fusesuccess},
    {"fusefails", Lang.fusefails, &GameState::fusefails},
    {"pvpbattles", Lang.pvpbattles, &GameState::pvpbattles},
    {"pvpwins", Lang.pvpwins, &GameState::pvpwins},
    {"pvploses", Lang.pvploses, &GameState::pvploses},
    {"aphidconq", Lang.aphidconq, &GameState::aphidconquered},
    {"fireantskilled", Lang.fireantskilled, &GameState::fireantskilled},
    {"termiteskilled", Lang.termiteskilled, &GameState::termiteskilled},
    {"datestart", Lang.startdate, nullptr, Form::Colon},
    {"cooptercompleted", Lang.tercompleted, &GameState::cooprewards, Form::Colon},
    {"coopcrabcompleted", Lang.crabcompleted, &GameState::crabrewards, Form::Colon},
    {"coopfrogcompleted", Lang.frogcompleted, &GameState::frogrewards, Form::Colon},
    {"totalharvest", Lang.flowersharvested, &GameState::totalharvested, Form::Colon},
    {"beemazes", Lang.beenestcompleted, &GameState::beemazes, Form::Colon},
    {"vinekilled", Lang.vinedefeated, &GameState::vinekilled, Form::Colon},
    {"fanattempts", Lang.attempts, &GameState::dungattempts, Form::FireAntNest},
    {"fancleared", Lang.cleared, &GameState::dungcleared, Form::FireAntNest},
};

std::string Read(const Line& line) {
    const std::string value = line.number ? std::to_string(Puntos.*line.number) : SaveData::DateStart();
    switch (line.form) {
        case Form::Colon:
            return Join({line.text, ": ", value});
        case Form::FireAntNest:
            return Join({Lang.fireantnest, " ", line.text, value});
        default:
            return Join({line.text, value});
    }
}

}  // namespace

void Statistics::Created() {
    auto& window = owner.Need<GameWindow>("");
    window.opened = [this] { Show(); };
    window.closed = [] { ArmyMenu::ShowArmy(); };
}

void Statistics::Show() {
    owner.Need<List>("lines").Fill(std::ssize(lines), [](Object& entry, int number) {
        const Line& line = lines[number];
        entry.SetName(line.name);
        entry.Get<Label>()->SetText(Read(line));
        entry.SetActive(line.number || !Puntos.guest);  // who made no account began on no day
    });
}
