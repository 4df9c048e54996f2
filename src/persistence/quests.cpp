#include "state/quests.h"

#include "persistence/records.h"
#include "persistence/snapshot.h"
#include "state/story_quests.h"
#include "texts/lang.h"

namespace {

void ReadStory(int i, const Data& stored) {
    const std::string text = PlainText(stored);
    const Cells cells(text, '-');
    const int status = cells.Whole(0), amm = cells.Whole(1);
    Quest& quest = *Puntos.quests.misiones.at(i);
    quest.status = status;
    quest.amm = amm;
}

Data TutorialDone() { return Puntos.quests.tutorialcompleted ? 1 : 0; }
void ReadTutorialDone(const Data& stored) { Puntos.quests.tutorialcompleted = WholeOf(stored); }
Data TutorialStep() { return Puntos.quests.tutindexcompleted; }

}  // namespace

std::string QuestText(int i) {
    return Join({Puntos.quests.misiones.at(i)->status, "-", Puntos.quests.misiones.at(i)->amm});
}

std::vector<Key> QuestKeys() {
    const int last = static_cast<int>(storyQuests.size()) - 1;
    return {
        {"QuestsNew/$i", {0, last, nullptr, ReadStory}, Optional, Stays, {}},
        {"Tutorial/Completed", {TutorialDone, ReadTutorialDone}, Required, Stays, Writer::Tutorial},
        {"Tutorial/Index", TutorialStep, ByItself, Stays, Writer::Tutorial},
    };
}

// A player who has finished the tutorial needs no step.
void TakeTutorialStep(Snapshot& snapshot) {
    const Data& tutorial = snapshot.tree["Tutorial"];
    if (tutorial.Exists() && !Puntos.quests.tutorialcompleted) {
        Puntos.quests.tutindexcompleted = std::clamp(WholeOf(tutorial["Index"]), 0, 24);
    }
}
