#include "army/statistics.h"

#include "army/army_menu.h"
#include "interface/game_window.h"
#include "persistence/save_data.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/widgets/label.h"
#include "platform/widgets/list.h"
#include "state/account.h"
#include "state/garden.h"
#include "state/statistics.h"
#include "texts/army.h"
#include "texts/common.h"
#include "texts/lang.h"

static const Behaviour known("Statistics", Behaviour::Adds<Statistics>);

namespace {

enum class Form { Plain, Colon, FireAntNest };  // plain texts bring their own colon

struct Line {
    const char* name;
    Text text;
    int* number;  // null for the date on which the player started
    Form form = Form::Plain;
};

constexpr Line lines[] = {
    {"playerdeaths", Lang::playerdeaths, &Puntos.statistics.playerdeaths},
    {"workerdeaths", Lang::workerdeaths, &Puntos.statistics.workerdeaths},
    {"soldierdeaths", Lang::soldierdeaths, &Puntos.statistics.soldierdeaths},
    {"redworkerskilled", Lang::redworkerskilled, &Puntos.statistics.redworkerskilled},
    {"redsoldierskilled", Lang::redsoldierskilled, &Puntos.statistics.redsoldierskilled},
    {"redqueenskilled", Lang::redqueenskilled, &Puntos.statistics.redqueenskilled},
    {"insectsdefeated", Lang::insectsdefeated, &Puntos.statistics.insectsdefeated},
    {"insectscaptured", Lang::insectscaptured, &Puntos.statistics.insectscaptured},
    {"fuseattempts", Lang::fuseattempts, &Puntos.statistics.fuseattempts},
    {"fusesuccess", Lang::fusesuccess, &Puntos.statistics.fusesuccess},
    {"fusefails", Lang::fusefails, &Puntos.statistics.fusefails},
    {"pvpbattles", Lang::pvpbattles, &Puntos.statistics.pvpbattles},
    {"pvpwins", Lang::pvpwins, &Puntos.statistics.pvpwins},
    {"pvploses", Lang::pvploses, &Puntos.statistics.pvploses},
    {"aphidconq", Lang::aphidconq, &Puntos.statistics.aphidconquered},
    {"fireantskilled", Lang::fireantskilled, &Puntos.statistics.fireantskilled},
    {"termiteskilled", Lang::termiteskilled, &Puntos.statistics.termiteskilled},
    {"datestart", Lang::startdate, nullptr, Form::Colon},
    {"cooptercompleted", Lang::tercompleted, &Puntos.statistics.cooprewards, Form::Colon},
    {"coopcrabcompleted", Lang::crabcompleted, &Puntos.statistics.crabrewards, Form::Colon},
    {"coopfrogcompleted", Lang::frogcompleted, &Puntos.statistics.frogrewards, Form::Colon},
    {"totalharvest", Lang::flowersharvested, &Puntos.garden.totalharvested, Form::Colon},
    {"beemazes", Lang::beenestcompleted, &Puntos.statistics.beemazes, Form::Colon},
    {"vinekilled", Lang::vinedefeated, &Puntos.statistics.vinekilled, Form::Colon},
    {"fanattempts", Lang::attempts, &Puntos.statistics.dungattempts, Form::FireAntNest},
    {"fancleared", Lang::cleared, &Puntos.statistics.dungcleared, Form::FireAntNest},
};

std::string Read(const Line& line) {
    const std::string value = line.number ? std::to_string(*line.number) : SaveData::DateStart();
    switch (line.form) {
        case Form::Colon:
            return Join({line.text, ": ", value});
        case Form::FireAntNest:
            return Join({Lang::fireantnest, " ", line.text, value});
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
        entry.SetActive(line.number || !Puntos.account.guest);  // guests have no start date
    });
}
