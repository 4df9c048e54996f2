#include "persistence/lists.h"
#include "persistence/outbox.h"
#include "persistence/snapshot.h"
#include "state/moments.h"
#include "texts/lang.h"

namespace {

// How many of the guide's hidden texts were read, and on which day the last one.
Data FrogDayText() {
    if (Puntos.frogday < 1) return "0";
    return Join({Puntos.frogday, "_", Puntos.nettime / 86'400'000});
}

}  // namespace

std::vector<Key> CoopKeys() {
    using enum Writer;
    using State = GameState;
    return {
        // clang-format off
        {"Frog/Frogpts",   &State::frogbar,             Required, Stays,      Frog},
        {"Frog/Frogtries", &State::frogtries,           Required, Becomes(0), Frog},
        {"Frog/Attempts",  &State::frogattempts,        Required, Stays,      Frog},
        {"Frog/Completed", &State::frogrewards,         Required, Stays,      Frog},
        {"Frog/Practice",  &State::frogpracticecounter, Required, Becomes(0), Frog},
        {"Frog/Added",     &State::frogsadded,          Required, Stays,      Frog},
        {"Frog/Penal",     &State::frogpenalized,       Required, Becomes(0), Frog},
        {"Frog/Active",    &State::frogpond,            Required, Becomes(2), Frog, {0, 2}},
        {"Frog/Day",       FrogDayText,                 Required, Stays,      FrogDay},

        {"Premium/Tertries",      &State::tertries,      With("Premium/Tertries"),  Becomes(0), Tertries},
        {"Premium/ClanTertries",  &State::clantertries,  With("Premium/Tertries"),  Becomes(0), Tertries},
        {"Premium/Crabtries",     &State::crabtries,     With("Premium/Crabtries"), Becomes(0), Crabtries},
        {"Premium/ClanCrabtries", &State::clancrabtries, With("Premium/Crabtries"), Becomes(0), Crabtries},
        {"Premium/Crabpts",       &State::crabbar,       Optional, Stays, CrabPts},
        {"Premium/TerOff",        &State::tertimelast,   Optional, Stays, {}},
        // clang-format on
    };
}

// A hidden text counts until the next day only. A player who never met the frog starts with an angry one.
void SettleFrog(Snapshot& snapshot) {
    if (!snapshot.tree["Frog"].Exists()) {
        Puntos.frogpond = 2;
        snapshot.afterwards.push_back([] { Outbox::Save(Writer::Frog | Writer::FrogDay); });
        return;
    }
    const std::string text = PlainText(snapshot.tree.At("Frog/Day"));
    if (text.size() < 4) return;
    const Cells cells(text, '_');
    const int day = cells.Whole(1);
    const bool clockWasAhead = day > snapshot.today + 1;
    if (day >= snapshot.today && !clockWasAhead) return;
    Puntos.frogday = day == snapshot.today - 1 ? cells.Whole(0) : 0;
    if (!Puntos.frogday) snapshot.afterwards.push_back([] { Outbox::Write("Frog/Day", "0"); });
}

// After a win in the termite room those on the tree rest for a while.
void SettleTermites(Snapshot& snapshot) {
    if (Puntos.tertimelast < 1 || !snapshot.now) return;
    Puntos.termitesoff = SecondsSince(Puntos.tertimelast) < Puntos.tertimer;
    if (Puntos.termitesoff) return;
    Puntos.tertimelast = 0;
    snapshot.afterwards.push_back([] { Outbox::Write("Premium/TerOff", 0); });
}
