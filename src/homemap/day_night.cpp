#include "homemap/day_night.h"

#include "colony/black_soldier.h"
#include "colony/black_worker.h"
#include "garden/flower_seeds.h"
#include "homemap/daylight.h"
#include "homemap/follow_player.h"
#include "persistence/online.h"
#include "persistence/save_data.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/random.h"
#include "platform/stage/stage.h"
#include "platform/widgets/image.h"
#include "state/account.h"
#include "state/chambers.h"
#include "state/events.h"
#include "state/feasts.h"
#include "state/home_map.h"
#include "state/moments.h"
#include "units/landmarks.h"

static const Behaviour known("DayNight", Behaviour::Adds<DayNight>);

namespace {
constexpr int daySeconds = 600, nightSeconds = 300;
constexpr double weatherSeconds = 120;
constexpr Colour white;
}  // namespace

void DayNight::Created() {
    Puntos.map.raining = Puntos.map.snowing = false;  // rain and snow end when the map closes
    Puntos.map.nightmode = Puntos.map.daycycle >= 2;
    Daylight::tint = Puntos.map.nightmode ? Puntos.map.night : white;
    ShowIcon(Puntos.map.nightmode ? "icon/night" : "icon/day");
    if (Puntos.map.rockoff == 1) ShowScenery("Rock", false);
}

void DayNight::Started() {
    oldtime = Puntos.account.nettime;
    ShowScenery("Frog", Puntos.map.frogpond > 0 && Puntos.chambers[Chamber::Water].level > 0 &&
                            Puntos.events.evento != Feast::christmas);
    Start(Watch());
}

// --- The cycle: two halves of the day, two of the night ---

Routine DayNight::Watch() {
    while (true) {
        // 1 January 1900 was a Monday.
        if (Puntos.account.nettime > 0) Puntos.map.weekend = ServerDay() % 7 >= 5;
        Online::SaveSrvTime();
        const int length = Puntos.map.nightmode ? nightSeconds : daySeconds;
        const int64_t now = Puntos.account.nettime;
        oldtime = std::min(oldtime, now);  // the server's clock may have been ahead and then set right
        const int64_t elapsed = (now - oldtime) / 1000;
        if (elapsed >= length / 2 && (Puntos.map.daycycle == 0 || Puntos.map.daycycle == 2)) {
            ++Puntos.map.daycycle;
            SaveData::SaveDayNight(Puntos.map.daycycle);
        } else if (now > 0 && oldtime > 0 && elapsed >= length) {
            oldtime = now;
            Turn();
        }
        co_await RealSeconds(length / 2 / 3);
    }
}

void DayNight::Turn() {
    Puntos.map.nightmode = !Puntos.map.nightmode;
    Puntos.map.daycycle = Puntos.map.nightmode ? 2 : 0;
    RollWeather();
    SaveData::SaveDayNight(Puntos.map.daycycle);
    fade.Stop();  // the last one may still run, since it pauses with the game and the server's time doesn't
    if (Puntos.map.nightmode) {
        fade = Start(FadeTo({Daylight::tint, Puntos.map.dawn, Puntos.map.night}, "icon/dusk", "icon/night"));
    } else {
        fade = Start(FadeTo({Daylight::tint, Puntos.map.dawn, white}, "icon/dawn", "icon/day"));
    }
}

/// Passes through the colour of dusk, in steps too small to notice.
Routine DayNight::FadeTo(std::array<Colour, 3> colours, const char* during, const char* after) {
    constexpr int steps = 13;
    ShowIcon(during);
    ShowScenery("rglow", !Puntos.map.nightmode);
    for (int half = 0; half < 2; ++half) {
        for (int step = 0; step <= steps; ++step) {
            Daylight::tint = Mix(colours[half], colours[half + 1], static_cast<float>(step) / steps);
            co_await Seconds(0.4);
        }
    }
    ShowIcon(after);
    ShowScenery("rglow", false);
}

void DayNight::ShowIcon(const char* name) {
    if (const Object* icon = Stage::Find("weathicon")) icon->Get<Image>()->Show(name);
}

// --- Weather ---

void DayNight::RollWeather() {
    const int roll = Random::Whole(0, 101);
    if (Puntos.events.evento == Feast::christmas) {
        if (!Puntos.map.snowing && roll >= 81) Start(Snow());
    } else if (!Puntos.map.raining && roll >= 99) {
        Start(Rain());
    }
}

Routine DayNight::Rain() {
    Puntos.map.raining = true;
    if (Puntos.chambers[Chamber::Water].level > 0) FlowerSeeds::ForceWaterAll();
    UpdateWorkersSoldiersSpeed();
    ShowScenery("rainicon", true);
    co_await RealSeconds(weatherSeconds);
    ShowScenery("rainicon", false);
    Puntos.map.raining = false;
    UpdateWorkersSoldiersSpeed();
}

Routine DayNight::Snow() {
    Puntos.map.snowing = true;
    ShowScenery("snowicon", true);
    co_await RealSeconds(weatherSeconds);
    ShowScenery("snowicon", false);
    Puntos.map.snowing = false;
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
    if (Puntos.events.evento == Feast::christmas) return;
    Puntos.map.frogpond = 2;
    ShowScenery("Frog", true);
}

void DayNight::ActivatePath() {
    ShowScenery("pathcave", true);
    ShowScenery("pondbarrier", false);
    if (Object* path = Stage::Find("pathcave")) FollowPlayer::ShortPan(*path);
}

void DayNight::ClosePath() { ShowScenery("pondbarrier", true); }
