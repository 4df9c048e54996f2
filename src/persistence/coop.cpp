#include "state/coop.h"

#include "persistence/lists.h"
#include "persistence/outbox.h"
#include "persistence/snapshot.h"
#include "state/account.h"
#include "state/home_map.h"
#include "state/moments.h"
#include "state/quests.h"
#include "state/statistics.h"
#include "texts/lang.h"

namespace {

// How many of the shrine's hidden texts the player has heard, and on which day the last one.
Data FrogDayText() {
    if (Puntos.quests.frogday < 1) return "0";
    return Join({Puntos.quests.frogday, "_", ServerDay()});
}

}  // namespace

std::vector<Key> CoopKeys() {
    using enum Writer;
    return {
        // clang-format off
        {"Frog/Frogpts",   &Puntos.coop.frogbar,             Required, Stays,      Frog},
        {"Frog/Frogtries", &Puntos.coop.frogtries,           Required, Becomes(0), Frog},
        {"Frog/Attempts",  &Puntos.statistics.frogattempts,        Required, Stays,      Frog},
        {"Frog/Completed", &Puntos.statistics.frogrewards,         Required, Stays,      Frog},
        {"Frog/Practice",  &Puntos.coop.frogpracticecounter, Required, Becomes(0), Frog},
        {"Frog/Added",     &Puntos.statistics.frogsadded,          Required, Stays,      Frog},
        {"Frog/Penal",     &Puntos.coop.frogpenalized,       Required, Becomes(0), Frog},
        {"Frog/Active",    &Puntos.map.frogpond,            Required, Becomes(2), Frog, {0, 2}},
        {"Frog/Day",       FrogDayText,                 Required, Stays,      FrogDay},

        {"Premium/Tertries",      &Puntos.coop.tertries,      With("Premium/Tertries"),  Becomes(0), Tertries},
        {"Premium/ClanTertries",  &Puntos.coop.clantertries,  With("Premium/Tertries"),  Becomes(0), Tertries},
        {"Premium/Crabtries",     &Puntos.coop.crabtries,     With("Premium/Crabtries"), Becomes(0), Crabtries},
        {"Premium/ClanCrabtries", &Puntos.coop.clancrabtries, With("Premium/Crabtries"), Becomes(0), Crabtries},
        {"Premium/Crabpts",       &Puntos.coop.crabbar,       Optional, Stays, CrabPts},
        {"Premium/TerOff",        &Puntos.map.tertimelast,   Optional, Stays, {}},
        // clang-format on
    };
}

// A hidden text only counts if the next one is heard on the following day. Without saved data, the pond's frog starts
// by hunting all ants.
void SettleFrog(Snapshot& snapshot) {
    if (!snapshot.tree["Frog"].Exists()) {
        Puntos.map.frogpond = 2;
        snapshot.afterwards.push_back([] { Outbox::Save(Writer::Frog | Writer::FrogDay); });
        return;
    }
    const std::string text = PlainText(snapshot.tree.At("Frog/Day"));
    if (text.size() < 4) return;
    const Cells cells(text, '_');
    const int day = cells.Whole(1);
    const bool clockWasAhead = day > snapshot.today + 1;
    if (day >= snapshot.today && !clockWasAhead) return;
    Puntos.quests.frogday = day == snapshot.today - 1 ? cells.Whole(0) : 0;
    if (!Puntos.quests.frogday) snapshot.afterwards.push_back([] { Outbox::Write("Frog/Day", "0"); });
}

// After a win in the termites' room, the termites on the resin tree rest for a while.
void SettleTermites(Snapshot& snapshot) {
    if (Puntos.map.tertimelast < 1 || !snapshot.now) return;
    Puntos.map.termitesoff = SecondsSince(Puntos.map.tertimelast) < Puntos.map.tertimer;
    if (Puntos.map.termitesoff) return;
    Puntos.map.tertimelast = 0;
    snapshot.afterwards.push_back([] { Outbox::Write("Premium/TerOff", 0); });
}
