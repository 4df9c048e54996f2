#include "persistence/records.h"
#include "persistence/snapshot.h"
#include "texts/lang.h"

namespace {

Data Story(int i) { return i < static_cast<int>(Puntos.misiones.size()) ? Data(QuestText(i)) : Data(); }
void ReadStory(int i, const Data& stored) {
    const std::string text = PlainText(stored);
    const Cells cells(text, '-');
    const int status = cells.Whole(0), amm = cells.Whole(1);
    Quest& quest = *Puntos.misiones.at(i);
    quest.status = status;
    quest.amm = amm;
}

Data TutorialDone() { return Puntos.tutorialcompleted ? 1 : 0; }
void ReadTutorialDone(const Data& stored) { Puntos.tutorialcompleted = WholeOf(stored); }
Data TutorialStep() { return Puntos.tutindexcompleted; }

}  // namespace

std::string QuestText(int i) { return Join({Puntos.misiones.at(i)->status, "-", Puntos.misiones.at(i)->amm}); }

std::vector<Key> QuestKeys() {
    constexpr int last = 129;
    return {
        {"QuestsNew/$i", {0, last, Story, ReadStory}, Optional, Stays, {}},
        {"Tutorial/Completed", {TutorialDone, ReadTutorialDone}, Required, Stays, Writer::Tutorial},
        {"Tutorial/Index", TutorialStep, ByItself, Stays, Writer::Tutorial},
    };
}

// Who has finished the guide needs no step.
void TakeTutorialStep(Snapshot& snapshot) {
    const Data& tutorial = snapshot.tree["Tutorial"];
    if (tutorial.Exists() && !Puntos.tutorialcompleted) {
        Puntos.tutindexcompleted = std::clamp(WholeOf(tutorial["Index"]), 0, 24);
    }
}
