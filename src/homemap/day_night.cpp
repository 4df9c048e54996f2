#include "homemap/day_night.h"

#include "colony/black_soldier.h"
#include "colony/black_worker.h"
#include "garden/flower_seeds.h"
#include "homemap/daylight.h"
#include "homemap/follow_player.h"
#include "persistence/save_data.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/random.h"
#include "platform/stage/stage.h"
#include "platform/widgets/image.h"
#include "state/feasts.h"
#include "state/puntos.h"
#include "units/landmarks.h"

static const Behaviour known("DayNight", Behaviour::Adds<DayNight>);

namespace {
constexpr int daySeconds = 600, nightSeconds = 300;
constexpr double weatherSeconds = 120;
constexpr Colour white;
}  // namespace

void DayNight::Created() {
    Puntos.raining = Puntos.snowing = false;  // a spell of weather ends with its map
    Puntos.nightmode = Puntos.daycycle >= 2;
    Daylight::tint = Puntos.nightmode ? Puntos.night : white;
    ShowIcon(Puntos.nightmode ? "icon/night" : "icon/day");
    if (Puntos.rockoff == 1) ShowScenery("Rock", false);
}

void DayNight::Started() {
    oldtime = Puntos.nettime;
    ShowScenery("Frog", Puntos.frogpond > 0 && Puntos.waterchamberlv > 0 && Puntos.evento != Feast::christmas);
    Start(Watch());
}

// --- The cycle: two halves of the day, two of the night ---

Routine DayNight::Watch() {
    while (true) {
        // 1 January 1900 was a Monday.
        if (Puntos.nettime > 0) Puntos.weekend = Puntos.nettime / 86'400'000 % 7 >= 5;
        SaveData::SaveSrvTime();
        const int length = Puntos.nightmode ? nightSeconds : daySeconds;
        const int64_t now = Puntos.nettime, elapsed = (now - oldtime) / 1000;
        if (elapsed >= length / 2 && (Puntos.daycycle == 0 || Puntos.daycycle == 2)) {
            ++Puntos.daycycle;
            SaveData::SaveDayNight(Puntos.daycycle);
        } else if (now > 0 && oldtime > 0 && elapsed >= length) {
            oldtime = now;
            Turn();
        }
        co_await RealSeconds(length / 2 / 3);
    }
}

void DayNight::Turn() {
    Puntos.nightmode = !Puntos.nightmode;
    Puntos.daycycle = Puntos.nightmode ? 2 : 0;
    RollWeather();
    SaveData::SaveDayNight(Puntos.daycycle);
    if (transition) return;
    if (Puntos.nightmode) {
        Start(FadeTo({white, Puntos.dawn, Puntos.night}, "icon/dusk", "icon/night"));
    } else {
        Start(FadeTo({Puntos.night, Puntos.dawn, white}, "icon/dawn", "icon/day"));
    }
}

/// By way of the colour of dusk, in steps that nobody notices.
Routine DayNight::FadeTo(std::array<Colour, 3> colours, const char* during, const char* after) {
    constexpr int steps = 13;
    transition = true;
    ShowIcon(during);
    ShowScenery("rglow", !Puntos.nightmode);
    for (int half = 0; half < 2; ++half) {
        for (int step = 0; step <= steps; ++step) {
            Daylight::tint = Mix(colours[half], colours[half + 1], static_cast<float>(step) / steps);
            co_await Seconds(0.4);
        }
    }
    ShowIcon(after);
    ShowScenery("rglow", false);
    transition = false;
}

void DayNight::ShowIcon(const char* name) {
    if (const Object* icon = Stage::Find("weathicon")) icon->Get<Image>()->Show(name);
}

// --- Weather ---

void DayNight::RollWeather() {
    const int roll = Random::Whole(0, 101);
    if (Puntos.evento == Feast::christmas) {
        if (!Puntos.snowing && roll >= 81) Start(Snow());
    } else if (!Puntos.raining && roll >= 99) {
        Start(Rain());
    }
}

Routine DayNight::Rain() {
    Puntos.raining = true;
    if (Puntos.waterchamberlv > 0) FlowerSeeds::ForceWaterAll();
    UpdateWorkersSoldiersSpeed();
    ShowScenery("rainicon", true);
    co_await RealSeconds(weatherSeconds);
    ShowScenery("rainicon", false);
    Puntos.raining = false;
    UpdateWorkersSoldiersSpeed();
}

Routine DayNight::Snow() {
    Puntos.snowing = true;
    ShowScenery("snowicon", true);
    co_await RealSeconds(weatherSeconds);
    ShowScenery("snowicon", false);
    Puntos.snowing = false;
}

void DayNight::UpdateWorkersSoldiersSpeed() {
    for (Object* ant : Stage::WithTag("BlackWorker")) {
        if (auto* worker = ant->Get<BlackWorker>()) worker->SpeedUpdater();
    }
    for (const char* tag : {"BlackSoldier", "SoldierArmy", "DefSoldier"}) {
        for (Object* ant : Stage::WithTag(tag)) {
            if (auto* soldier = ant->Get<BlackSoldier>()) soldier->SpeedUpdater();
        }
    }
}

// --- The pond ---

void DayNight::FirstFrogSpawn() {
    if (Puntos.evento == Feast::christmas) return;
    Puntos.frogpond = 2;
    ShowScenery("Frog", true);
}

void DayNight::ActivatePath() {
    ShowScenery("pathcave", true);
    ShowScenery("pondbarrier", false);
    if (Object* path = Stage::Find("pathcave")) FollowPlayer::ShortPan(*path);
}

void DayNight::ClosePath() { ShowScenery("pondbarrier", true); }
