/*
 * Fills the red nest with ants when the map opens, hands out their jobs, lets the colony grow
 * while its queen lives, and ends it when she dies. The counts in `Puntos.map` are the colony's
 * state: Started turns them into pooled ants, and KillQueen can set them to zero even when no map
 * is open. A job is just a number written to `changedstatus`, which the ant takes up by itself
 * later. Two routines run on the open map: DelayActivity gives the first jobs, and AutoBornRedAnt
 * adds ants.
 */
#include "colony/red_colony.h"

#include "colony/rival_soldier.h"
#include "colony/rival_worker.h"
#include "economy/deeds.h"
#include "interface/alerts.h"
#include "interface/menus.h"
#include "persistence/save_data.h"
#include "platform/sound/sound.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/pool.h"
#include "platform/stage/random.h"
#include "platform/stage/stage.h"
#include "platform/widgets/label.h"
#include "state/account.h"
#include "state/home_map.h"
#include "state/statistics.h"
#include "state/stocks.h"
#include "texts/lang.h"
#include "texts/map.h"
#include "texts/news.h"
#include "units/landmarks.h"

static const Behaviour known("RedAntRandomizator", Behaviour::Adds<RedAntRandomizator>);

namespace {

// `first` is for a new player, `later` for a colony that comes back. With the queen they make 50 +
// 25 + 1 = 76 and 60 + 35 + 1 = 96 ants. AutoBornRedAnt compares that sum with `full`, so the
// larger colony gets no births until it has shrunk to 76.
constexpr struct Colony { int workers, soldiers; } first{50, 25}, later{60, 35};

// The jobs that red ants may get.
constexpr int workersJobs[] = {RivalWorker::Idle, RivalWorker::Carrying, RivalWorker::Patrol,
                               RivalWorker::CarryingSeeds};
constexpr int soldiersJobs[] = {RivalSoldier::Idle, RivalSoldier::Escort, RivalSoldier::Patrol,
                                RivalSoldier::EscortSeeds, RivalSoldier::GuardQueen};

void Settle(const Colony& colony) {
    Puntos.map.redworkerpop = colony.workers;
    Puntos.map.redsoldierpop = colony.soldiers;
    Puntos.map.redqueen = 1;
}

Object* Appear(const char* tag) {
    Object* ant = Pool::TakeByTag(tag);
    if (!ant) return nullptr;
    // The place is set before the ant is switched on, because RivalSoldier::Enabled takes its
    // position as the centre of its roaming.
    ant->SetPosition(Random::Around(Landmark("redanthill"), {4, 1.6f}));
    ant->SetTurn(Random::Between(0, 360));
    ant->SetActive(true);
    return ant;
}

void GiveJob(Object& ant, std::span<const int> jobs) { ant.Get<Rival>()->changedstatus = Random::Of(jobs); }

void Bear(const char* tag, std::span<const int> jobs) {
    Object* ant = Appear(tag);
    if (!ant) return;
    // The job comes after Appear has switched the ant on: its Enabled resets `changedstatus` and
    // would wipe out an earlier order.
    GiveJob(*ant, jobs);
    ++Puntos.map.redantpop;
    Menus::UpdateResources();
}

}  // namespace

// --- The map opens ---

// This has to run before Quests starts: any progress in a quest sets `firstimer`, and the player no longer looks new.
void RedAntRandomizator::Started() {
    // If the player is neither new nor due a returning colony, the counts stand as they are. After
    // KillAll they are zero, so no ant appears.
    const bool returns = Puntos.account.firstimer != 0 && Puntos.map.respawnredants;
    if (Puntos.account.firstimer == 0) Settle(first);
    if (returns) Settle(later);
    GenerateRedWorkers(Puntos.map.redworkerpop);
    GenerateRedSoldiers(Puntos.map.redsoldierpop);
    Puntos.map.redantpop = Puntos.map.redworkerpop + Puntos.map.redsoldierpop + Puntos.map.redqueen;
    ShowThrone(Puntos.map.redqueen > 0);
    Menus::UpdateResources();
    Start(AutoBornRedAnt());
    if (!returns) return;
    Alerts::ShowAlertWindow(Alerts::News, Lang::newredcolony, "icon/red_queen");
    Puntos.map.respawnredants = false;
    SaveData::SaveRedColonyAfterRespawn();
}

void RedAntRandomizator::ShowThrone(bool shown) {
    for (const char* name : {"redqueen", "decoratives"}) ShowScenery(name, shown);
}

void RedAntRandomizator::GenerateRedWorkers(int amount) {
    for (int i = 0; i < amount; ++i) Appear("RedWorker");
}

void RedAntRandomizator::GenerateRedSoldiers(int amount) {
    for (int i = 0; i < amount; ++i) Appear("RedSoldier");
    Start(DelayActivity());
}

// --- Jobs and births ---

Routine RedAntRandomizator::DelayActivity() {
    // Until now the red workers idle. The soldiers follow 5 seconds after them, at 25 seconds; by
    // then an escort can find workers that have the matching job.
    co_await Seconds(20);
    RandomizeWorkers();
    co_await Seconds(5);
    RandomizeSoldiers();
}

void RedAntRandomizator::RandomizeWorkers() {
    for (Object* ant : Stage::WithTag("RedWorker")) GiveJob(*ant, workersJobs);
}

void RedAntRandomizator::RandomizeSoldiers() {
    for (Object* ant : Stage::WithTag("RedSoldier")) GiveJob(*ant, soldiersJobs);
}

void RedAntRandomizator::GenerateOneRedAnt() { Bear("RedWorker", workersJobs); }
void RedAntRandomizator::GenerateOneRedSoldier() { Bear("RedSoldier", soldiersJobs); }

// Two workers and a soldier, again and again. Only before the first worker does it check whether there is room.
Routine RedAntRandomizator::AutoBornRedAnt() {
    constexpr double between = 150;
    constexpr int full = 76;
    do {
        co_await Seconds(between);
        // `continue` goes to the condition at the bottom: a dead queen ends the routine, while a
        // full colony waits another 150 seconds. At 76 ants there is still room, so a round can
        // bring the count to 79 before births pause.
        if (Puntos.map.redqueen < 1 || Puntos.map.redantpop > full) continue;
        GenerateOneRedAnt();
        co_await Seconds(between);
        // She may have died during the wait, so this is asked again before each birth.
        if (Puntos.map.redqueen >= 1) GenerateOneRedAnt();
        co_await Seconds(between);
        if (Puntos.map.redqueen >= 1) GenerateOneRedSoldier();
    } while (Puntos.map.redqueen >= 1);
}

// --- The queen has fallen ---

namespace {

void KillAll() {
    if (RedAntRandomizator::The()) {
        for (const char* tag : {"RedWorker", "RedSoldier"}) {
            for (Object* ant : Stage::WithTag(tag)) ant->Get<Fighter>()->Die();
        }
        RedAntRandomizator::ShowThrone(false);  // the map may have been opened again since she died
    }
    // `redqueen` at 0 is what makes a second KillQueen return at once. The zeros are written after
    // the calls to Die, so they replace whatever those calls changed in the counts.
    Puntos.map.redqueen = Puntos.map.redantpop = Puntos.map.redworkerpop = Puntos.map.redsoldierpop = 0;
    Menus::UpdateResources();
}

/// Shows the gems where the queen sat, if the map is open. A moment later, a window tells what they are for.
void ShowReward(int gems) {
    constexpr float seen = 2;
    Object* reward = Stage::FindAlsoInactive("gemraise");
    // KillQueen has already added the gems, so leaving here skips just the display and the window.
    if (!reward || !RedAntRandomizator::The()) return;
    reward->Need<Label>("plate/gemamm").SetText("+" + std::to_string(gems));
    reward->SetActive(true);
    Sound::Play("victory");
    RedAntRandomizator::The()->After(
        seen, [] { Alerts::ShowAlertWindow(Alerts::News, Lang::redqueendefeated, "icon/red_queen"); });
}

}  // namespace

void RedAntRandomizator::KillQueen() {
    if (Puntos.map.redqueen < 1) return;  // an earlier call has already done all this
    ++Puntos.statistics.redqueenskilled;
    KillAll();
    SaveData::SaveColonyKilled();
    // Drawn once, so that the label shows the same amount that goes into the stock.
    const int gems = Random::Whole(5, 11);
    Happened(Deed::RedColonyDefeated);
    Stocks::Add({&Puntos.stock.pheroammount, 1});
    Stocks::Add({&Puntos.stock.gems, gems});
    ShowReward(gems);
    Menus::UpdateResources();
    SaveData::SaveResources();
    SaveData::SaveStats();
}
