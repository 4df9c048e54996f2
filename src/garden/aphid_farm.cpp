#include "garden/aphid_farm.h"

#include "colony/fire_ant.h"
#include "economy/deeds.h"
#include "economy/till.h"
#include "garden/convoy.h"
#include "interface/alerts.h"
#include "persistence/online.h"
#include "persistence/outbox.h"
#include "persistence/save_data.h"
#include "platform/picture/camera.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/random.h"
#include "platform/stage/stage.h"
#include "state/home_map.h"
#include "state/statistics.h"
#include "texts/garden.h"
#include "texts/lang.h"
#include "texts/news.h"
#include "units/landmarks.h"

static const Behaviour known("AphidFarmHandler", Behaviour::Adds<AphidFarmHandler>);

namespace {

constexpr int fewestGuards = 6, mostGuards = 40;
constexpr std::string_view aphidIcon = "icon/aphid";
constexpr Area meadow{{31, 40}, {186, 140}};

}  // namespace

void AphidFarmHandler::Created() {
    farm = Stage::FindAlsoInactive("farm");
    aphids = farm->Need("aphids");
}

void AphidFarmHandler::Started() {
    if (Puntos.map.aphidworkers > 0) {  // workers that were still on their way when the player left the map
        ShowFarm(Puntos.map.aphidworkers);
        return TellConquest();
    }
    if (Puntos.map.aphidfarmrespawn) return ReSpawn();
    if (Puntos.map.aphidfarminmap) PopulateSaved();
}

// --- A farm appears ---

void AphidFarmHandler::FirstSpawn() { SpawnFarm(fewestGuards); }

void AphidFarmHandler::ReSpawn() {
    SpawnFarm(std::clamp(Puntos.statistics.aphidconquered + fewestGuards, fewestGuards, mostGuards));
}

void AphidFarmHandler::SpawnFarm(int guards) {
    constexpr double untilItIsNews = 5;
    Puntos.map.aphidfarminmap = 1;
    Puntos.map.aphidfarmrespawn = false;
    Puntos.map.aphidfarmpos = Random::Of(std::span(Way("farmlocations")));
    Stand(guards);
    After(untilItIsNews, [] { Alerts::ShowAlertWindow(Alerts::News, Lang::newaphidfarm, aphidIcon); });
}

void AphidFarmHandler::PopulateSaved() {
    if (!meadow.Has(Puntos.map.aphidfarmpos)) Puntos.map.aphidfarmpos = Way("farmlocations").front();
    Stand(std::max(Puntos.map.aphidfarmfireants, 1));
}

void AphidFarmHandler::Stand(int guards) {
    Puntos.map.aphidfarmfireants = guards;
    ShowFarm(Convoy::workers);
    for (int i = 0; i < guards; ++i) FireAnt::Appear(FireAnt::Guard, Puntos.map.aphidfarmpos);
    SaveData::SaveAphidFarm();
}

void AphidFarmHandler::ShowFarm(int aphidsThere) {
    farm->SetPosition(Puntos.map.aphidfarmpos);
    farm->SetActive(true);
    aphids->SetActive(true);
    for (Object* aphid : aphids->Children()) aphid->SetActive(aphidsThere-- > 0);
}

// --- It is conquered ---

void AphidFarmHandler::GuardFallen() {
    Outbox::Write("AphidFarm/FireAnts", --Puntos.map.aphidfarmfireants);
    if (Puntos.map.aphidfarmfireants <= 0 && !conquest.Running()) conquest = Start(Conquer());
}

Routine AphidFarmHandler::Conquer() {
    if (Till::TurnsAwayGuest()) co_return;
    while (true) {
        const bool online = co_await Online::Check();
        if (online) break;
        // Another check would warn the player again, so wait until the warning is gone.
        do co_await RealSeconds(1);
        while (Online::Shown() != Online::Warning::None);
    }
    Puntos.map.aphidfarminmap = 0;
    Puntos.map.aphidworkers = Convoy::workers;
    Puntos.map.aphidworkersarrived = 0;
    ++Puntos.statistics.aphidconquered;
    Happened(Deed::FarmConquered);
    SaveData::SaveStats();
    SaveData::SaveAphidsConquered();
    TellConquest();
}

void AphidFarmHandler::TellConquest() {
    Alerts::ShowAlertWindow(Alerts::News, Lang::aphidconquered, aphidIcon, [this] { TriggerConvoy(); });
}

void AphidFarmHandler::TriggerConvoy() { Convoy::The()->Begin(); }

std::vector<Vec2> AphidFarmHandler::GiveAphids() {
    std::vector<Vec2> places;
    for (const Object* aphid : aphids->Children()) {
        if (aphid->Active()) places.push_back(aphid->Position());
    }
    aphids->SetActive(false);
    return places;
}
