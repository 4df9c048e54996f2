#include "homemap/colony_restore.h"

#include "colony/black_worker.h"
#include "colony/jobs_panel.h"
#include "creatures/taming.h"
#include "economy/skin_manager.h"
#include "interface/colony_menu.h"
#include "interface/menus.h"
#include "interface/notis.h"
#include "persistence/keys.h"
#include "persistence/map_records.h"
#include "persistence/outbox.h"
#include "platform/stage/object.h"
#include "platform/stage/pool.h"
#include "platform/stage/stage.h"
#include "state/account.h"
#include "state/chambers.h"
#include "state/colony.h"
#include "state/moments.h"
#include "units/landmarks.h"

namespace {

void Spawn(const char* tag, int amount) {
    for (int i = 0; i < amount; ++i) {
        Object* ant = Pool::TakeByTag(tag);
        if (!ant) return;
        ant->SetPosition(Landmark("anthill"));
        ant->SetActive(true);
    }
}

}  // namespace

void LoadBlackAnts(const Data&) {
    SkinManager::ComeHome();
    Spawn("BlackWorker", Puntos.colony.antworkerpop);
    Spawn("BlackSoldier", Puntos.colony.antsoldierpop);
}

void LoadTimers(const Data& tree) {
    ColonyMenu* menu = ColonyMenu::The();
    if (!menu || ServerSecond() < 1) return;
    for (const Chamber& chamber : chambers) {
        const int index = static_cast<int>(&chamber - chambers), level = Puntos.chambers[index].level;
        const int64_t saved = ReadUpgradeStart(tree, index);
        if (saved < 1 || level >= chamber.TopLevel()) continue;
        int64_t& start = Puntos.chambers[index].start = saved;
        const int64_t length = std::max((*chamber.time)[level], 1);
        const int64_t left = std::clamp<int64_t>(length - SecondsSince(start), 1, length);
        if (start != saved) Outbox::Write("Chambers/" + std::string(chamber.node) + "/time", start);
        menu->SaveStartTime(index, left);
        Notis::NotiUpgrade(index, left);
        menu->UpdateWindowsAfterLoadData(index);
    }
}

void LoadTaming(const Data&) {
    if (Taming* taming = Taming::The()) taming->ResumeCapture();
}

void LoadTimeAway(const Data& tree) {
    const Data& log = tree.At("Premium/log");
    if (Puntos.colony.secsoff || !log.Exists() || LongOf(log) < 1) return;
    Puntos.colony.secsoff = std::max<int64_t>(ServerSecond() - LongOf(log), 0);
}

/// Some workers may have died since the player gave out the jobs. So jobs are filled in this order, feeding the queen
/// first, and those left over are kept for workers that hatch later.
void LoadWorkersBehavs(const Data& tree) {
    struct {
        Job job;
        int amount;
    } open[] = {{FeedQueen, Puntos.colony.behav4ammount},      {LeavesToStore, Puntos.colony.behav1ammount},
                {LeavesToFungus, Puntos.colony.behav2ammount}, {Seeds, Puntos.colony.behav6ammount},
                {BodyParts, Puntos.colony.behav7ammount},      {Resin, Puntos.colony.behav8ammount},
                {Water, Puntos.colony.behav9ammount}};
    Puntos.colony.idleants = 0;  // counted anew: workers that were in the egg at the last save have hatched
    for (Object* ant : Stage::WithTag("BlackWorker")) {
        const auto next = std::ranges::find_if(open, [](const auto& row) { return row.amount > 0; });
        if (next == std::end(open)) {
            ++Puntos.colony.idleants;
            continue;
        }
        --next->amount;
        ant->Get<BlackWorker>()->AssignJob(next->job);
    }
    if (JobsPanel* workers = JobsPanel::The()) workers->IdleGather(ReadChosenItem(tree));
    Menus::UpdateResources();  // shows whether workers are idle
}
