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

constexpr int bringALeaf = 1;
constexpr int none = -1;

// By chamber number, then by level from 1 on.
const std::vector<int> chamberQuests[] = {
    {none, 9, 30, none, none, 73, 76, 79, 83, 88, 93, 100},        // queen
    {3, 15, 26, 39, 45, 49, 53},                                   // leaves
    {0, 4, 6, 16, 23, 32, 47},                                     // food processing
    {7, 28, 43, 55},                                               // seeds
    {17, 35, 41, 51},                                              // nursery
    {13, 37},                                                      // body parts
    {21},                                                          // creatures
    {56, 58, 60, 63, 65, 70},                                      // honeydew
    {71, 74, 77, 80, 81, 84, 86, 89, 91, 95, 97, 99},              // resin
    {102, 104, 106, 108, 110, 113, 115, 117, 119, 121, 124, 128},  // water
};

Quest* OpenQuest(int index) {
    if (index < 0 || index >= static_cast<int>(Puntos.quests.misiones.size())) return nullptr;
    Quest* quest = Puntos.quests.misiones[static_cast<size_t>(index)].get();
    return quest->status == 0 ? quest : nullptr;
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

void Quests::UpdateTermiteQuest(int questindex) {
    Quest* quest = OpenQuest(questindex);
    if (!quest || Puntos.statistics.termiteskilled < quest->quant) return;
    quest->amm = quest->quant;
    quest->status = 1;
}

int Quests::QuestOfChamber(int chamber, int level) {
    const auto& quests = chamberQuests[chamber];
    const bool listed = level >= 1 && level <= static_cast<int>(quests.size());
    const int quest = listed ? quests[static_cast<size_t>(level - 1)] : none;
    return quest == none ? bringALeaf : quest;
}

void Quests::QuestChecker() {
    // The quests of the water chamber are only credited when it is upgraded.
    for (int chamber = 0; chamber < Chamber::Water; ++chamber) {
        for (int level = 1; level <= Puntos.chambers[chamber].level; ++level) {
            const int quest = QuestOfChamber(chamber, level);
            if (quest != bringALeaf) UpdateQuest(quest);
        }
    }
    for (int quest : termiteQuests) UpdateTermiteQuest(quest);
}

std::string Quests::TextOf(int questindex) {
    const StoryQuest& quest = storyQuests[static_cast<size_t>(questindex)];
    return Fill(quest.text, {{"$num", quest.num}, {"$chamber", Lang::waterchamber}});
}
