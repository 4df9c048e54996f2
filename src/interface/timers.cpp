#include "interface/timers.h"

#include "homemap/creature_spawning.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "platform/widgets/label.h"
#include "state/puntos.h"
#include "texts/lang.h"
#include "texts/languages.h"

static const Behaviour known("Timers", Behaviour::Adds<Timers>);

namespace {

struct Row {
    std::string_view plate;
    int64_t HomeMapState::*fell;  ///< server second; 0: never
    int HomeMapState::*wait;      ///< seconds
    bool (*awaited)();            ///< it is not there, and will come
    void (*comes)();              ///< none: when the map opens the next time, and the player is told so
};
constexpr Row rows[] = {
    {"creature", &HomeMapState::creaturetimelast, &HomeMapState::creaturetimer,
     [] { return !Puntos.insectinmap && !Puntos.insectinmapwaits; }, nullptr},
    {"vinegaroon", &HomeMapState::vinetimelast, &HomeMapState::vinetimer,
     [] { return Puntos.weekend && !Stage::Find("vine"); }, SpawnVine},
};

/// A whole day reads "24h 00m 00s".
std::string Left(int64_t seconds) {
    const int64_t hours = seconds / 3600;
    return Join({hours < 10 ? "0" : "", hours, Lang.h, " ", Duration(seconds % 3600, TimeUnit::Minute)});
}

}  // namespace

void Timers::Created() {
    for (size_t i = 0; i < std::size(rows); ++i) countdowns[i].plate = owner.Need(rows[i].plate);
}

void Timers::Frame() {
    const int64_t now = Puntos.nettime / 1000;
    if (std::exchange(shown, now) == now) return;
    for (size_t i = 0; i < std::size(rows); ++i) Show(i, now);
}

void Timers::Show(size_t i, int64_t now) {
    const Row& row = rows[i];
    auto& [plate, running] = countdowns[i];
    const int64_t fell = Puntos.*row.fell, left = fell + Puntos.*row.wait - now;
    if (fell < 1 || !row.awaited()) {
        running = false;
        return plate->SetActive(false);
    }
    if (left > 0) {
        running = true;
        plate->Need<Label>("time").SetText(Left(left));
        return plate->SetActive(true);
    }
    if (!std::exchange(running, false)) return;
    if (row.comes) return row.comes();
    plate->Need<Label>("time").SetText(Lang.restart);
}
