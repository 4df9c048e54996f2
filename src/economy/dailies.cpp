#include "economy/quest_window.h"
#include "economy/quests.h"
#include "persistence/outbox.h"
#include "persistence/records.h"
#include "platform/stage/random.h"
#include "state/chambers.h"
#include "state/quests.h"
#include "texts/lang.h"
#include "texts/quests.h"
#include "texts/shops.h"

namespace {

constexpr size_t atOnce = 4;

struct Daily {
    Text text;
    int least, most;  // the goal
    Quest::Reward reward;
    int amount;
};
constexpr Daily dailies[] = {
    {Lang::d0, 2, 4, Quest::insectParts, 30}, {Lang::d1, 5, 7, Quest::fungus, 50},
    {Lang::d2, 5, 9, Quest::gems, 5},         {Lang::d3, 10, 19, Quest::resin, 100},
    {Lang::q36, 1, 1, Quest::seeds, 50},      {Lang::q62, 1, 1, Quest::honeydew, 10},
    {Lang::d6, 10, 19, Quest::leaves, 50},
};

void FillTemplates() {
    Puntos.quests.diarias.clear();
    for (const Daily& daily : dailies) {
        Puntos.quests.diarias.push_back(
            std::make_shared<Quest>(Quest{.quant = Random::Whole(daily.least, daily.most + 1),
                                          .rewardid = daily.reward,
                                          .rewardammount = daily.amount}));
    }
}

void Draw() {
    Puntos.quests.diariascompleted = 0;
    Puntos.quests.diariasix.clear();
    while (Puntos.quests.diariasix.size() < atOnce) {
        const int drawn = Random::Whole(0, static_cast<int>(std::size(dailies)));
        if (!std::ranges::count(Puntos.quests.diariasix, drawn)) Puntos.quests.diariasix.push_back(drawn);
    }
}

}  // namespace

void Quests::PrepareDailies() {
    if (std::exchange(Puntos.quests.generatenewdailies, false)) return GenerateDailies(true);
    if (Puntos.quests.retrievedailiesdata && Puntos.chambers[Chamber::Food].level >= 1) GenerateDailies(false);
}

void Quests::GenerateDailies(bool save) {
    FillTemplates();
    Puntos.quests.retrievedailiesdata = false;
    if (!save && RestoreDailies(Puntos.quests.dailydata)) return;
    Draw();
    Outbox::Save(Writer::Dailies);
}

void Quests::UpdateDaily(int questindex, int amm) {
    constexpr int allClaimed = 4;
    if (Puntos.quests.diariascompleted >= allClaimed || !std::ranges::count(Puntos.quests.diariasix, questindex))
        return;
    Quest& daily = *Puntos.quests.diarias[static_cast<size_t>(questindex)];
    if (daily.status == 0) {
        daily.amm = std::clamp(daily.amm + amm, 1, daily.quant);
        if (daily.amm == daily.quant) daily.status = 1;
    }
    QuestWindow::Refresh();
    Outbox::Save(Writer::Dailies);
}

std::string Quests::DailyTextOf(int questindex) {
    const auto place = static_cast<size_t>(questindex);
    return Fill(dailies[place].text, {{"$num", Puntos.quests.diarias[place]->quant}});
}
