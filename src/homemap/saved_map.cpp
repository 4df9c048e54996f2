#include "homemap/saved_map.h"

#include <spdlog/spdlog.h>

#include "homemap/colony_restore.h"
#include "homemap/creature_spawning.h"
#include "homemap/follow_player.h"
#include "homemap/map_records.h"
#include "homemap/populate_map.h"
#include "homemap/source.h"
#include "homemap/under_way.h"
#include "interface/alerts.h"
#include "interface/load_text.h"
#include "persistence/home_map_calls.h"
#include "persistence/outbox.h"
#include "persistence/save_data.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "pvp/defence/pend_attacks.h"
#include "startup/error_panel.h"
#include "startup/loading_screen.h"
#include "state/account.h"
#include "state/coop.h"
#include "state/home_map.h"
#include "state/raid.h"
#include "texts/lang.h"
#include "texts/limits.h"
#include "texts/news.h"

static const Behaviour known("SavedMap", Behaviour::Adds<SavedMap>);

namespace {

/// The error codes that the player is shown when a part of the colony can't be restored. Things that merely lie on the
/// map have no code: it opens without them.
enum NetCode { opensAllTheSame = 0, treeLost = 18, upgradesLost = 21, antsLost = 22, jobsLost = 26 };

struct Step {
    NetCode otherwise;
    void (*restore)(const Data& tree);
};
constexpr Step steps[] = {
    {opensAllTheSame, LoadStrawberry}, {opensAllTheSame, LoadEventItem},   {opensAllTheSame, LoadSources},
    {opensAllTheSame, LoadClan},       {opensAllTheSame, LoadTimeAway},    {upgradesLost, LoadTimers},
    {antsLost, LoadBlackAnts},         {opensAllTheSame, SpawnResInsects}, {opensAllTheSame, SpawnInsect},
    {opensAllTheSame, LoadVine},       {opensAllTheSame, LoadTaming},
};
constexpr Step lastStep{jobsLost, LoadWorkersBehavs};

/// The code of what went wrong, or 0.
int Take(const Step& step, const Data& tree) try {
    step.restore(tree);
    return 0;
} catch (const std::exception& error) {
    spdlog::error("The home map lacks something of the saved colony, code {}: {}", int{step.otherwise}, error.what());
    return step.otherwise;
}

float AmountLeft(const Object& object) {
    const auto* source = object.Get<Source>();
    return source ? source->Kept() : 0;
}

}  // namespace

void SavedMap::Created() {
    loadingpanel = owner.Need("loadingpanel");
    netwpanel = owner.Need<ErrorPanel>("netwpanel");
    netwpanel->again = [] { Stage::OpenScene("Scene01"); };
    loadingpanel->SetActive(!Puntos.account.guest);
    homeMap.amountOut = [](int* store) { return UnderWay::From(store); };
    homeMap.putBack = UnderWay::PutBack;
    homeMap.saveZoom = FollowPlayer::SavePrefZoom;
}

void SavedMap::Disabled() { homeMap.amountLeft = nullptr; }

void SavedMap::Open() {
    Clock::scale = 1;
    Puntos.map.sourcleaf = Puntos.map.sourcseed = false;  // the chosen sources may be gone by now
    for (auto* guarded : {&Puntos.raid.defpos, &Puntos.raid.defposout, &Puntos.raid.defposin}) guarded->fill(0);
    Progress(17);
    Start(netwpanel->CheckNet());
    Start(Populate());
}

Routine SavedMap::Populate() {
    Data tree;
    if (!Puntos.account.guest) tree = co_await netwpanel->Read(Outbox::Colony(), treeLost);
    if (Puntos.account.firstimer == 1) {
        Progress(20);
        for (const Step& step : steps) {
            if (const int netcode = Take(step, tree)) co_await netwpanel->Stop(netcode);
        }
    } else {
        PopulateMap::LayOutFreshMap();
        LoadEventItem(tree);
        LoadClan(tree);  // new players can join a clan, too
    }
    homeMap.amountLeft = AmountLeft;
    Progress(25);
    co_await Seconds(1);
    if (netwpanel->Stopped()) co_return;
    LoadText::ChangeText();
    if (Puntos.raid.pendattackexist) {
        PendAttacks::The()->UpdateResources();
        co_await Seconds(0.5);
    }
    if (const int netcode = Take(lastStep, tree)) co_await netwpanel->Stop(netcode);
    Puntos.account.cansavenow = true;
    if (Puntos.account.firstimer == 1) SaveData::SaveResources();  // or the harvest while away could count twice
    loadingpanel->SetActive(false);
    if (std::exchange(Puntos.raid.enemymissing, false)) Alerts::ShowAlert(Lang::playernotfound);
    if (std::exchange(Puntos.coop.dropped, false)) Alerts::ShowAlert(Lang::netstatus);
    StopRoutines();
}
