#include "economy/quests.h"

#include "economy/quest_window.h"
#include "persistence/home_map_calls.h"
#include "persistence/save_data.h"
#include "platform/stage/layout.h"
#include "state/account.h"
#include "state/chambers.h"
#include "state/quests.h"
#include "state/statistics.h"
#include "state/story_quests.h"
#include "texts/common.h"
#include "texts/lang.h"

static const Behaviour known("Quests", Behaviour::Adds<Quests>);

namespace {

Quest* OpenQuest(int index) {
    if (index < 0 || index >= static_cast<int>(Puntos.quests.misiones.size())) return nullptr;
    Quest* quest = Puntos.quests.misiones[static_cast<size_t>(index)].get();
    return quest->status == 0 ? quest : nullptr;
}

/// Completes a quest when enough termites have fallen.
void CreditTermites(int index) {
    Quest* quest = OpenQuest(index);
    if (!quest || Puntos.statistics.termiteskilled < quest->quant) return;
    quest->amm = quest->quant;
    quest->status = 1;
}

}  // namespace

void Quests::Created() {
    homeMap.drawDailies = [] { GenerateDailies(true); };
}

void Quests::Started() {
    PrepareDailies();
    QuestChecker();
}

void Quests::UpdateQuest(int questindex) {
    Puntos.account.firstimer = 1;
    Quest* quest = OpenQuest(questindex);
    if (!quest) return;
    if (++quest->amm >= quest->quant) quest->status = 1;
    QuestWindow::Progressed(questindex);
    SaveData::SaveQuests(questindex);
}

bool Quests::Reached(const Goal& goal) {
    bool counted = false;
    for (size_t i = 0; i < storyQuests.size(); ++i) {
        if (storyQuests[i].goal != goal) continue;
        UpdateQuest(static_cast<int>(i));
        counted = true;
    }
    return counted;
}

void Quests::QuestChecker() {
    // The quests of the water chamber are only credited when it is upgraded.
    for (int chamber = 0; chamber < Chamber::Water; ++chamber) {
        for (int level = 1; level <= Puntos.chambers[chamber].level; ++level) Reached({chamber, level});
    }
    for (size_t i = 0; i < storyQuests.size(); ++i) {
        if (storyQuests[i].goal == Goal::TermiteDefeated) CreditTermites(static_cast<int>(i));
    }
}

std::string Quests::TextOf(int questindex) {
    const StoryQuest& quest = storyQuests[static_cast<size_t>(questindex)];
    const int number = quest.goal.feat == Goal::ChamberBuilt ? quest.goal.level : quest.quant;
    return Fill(quest.text, {{"$num", number}, {"$chamber", Lang::waterchamber}});
}
