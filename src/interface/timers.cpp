/*
 * Counts down to what is due to return or disappear, and runs down the player's disguise. Each row
 * of `rows` points at live values in `Puntos` and pairs by index with a plate in `countdowns`,
 * which `Started` must have filled before the first `Frame`. The disguise loses time on each frame
 * while it is worn; the rows are refreshed once per server second through `Show`, which also calls
 * a row's `comes` when its time is up.
 */
#include "interface/timers.h"

#include <spdlog/fmt/fmt.h>

#include "colony/hive_item.h"
#include "colony/tree_handler.h"
#include "homemap/creature_spawning.h"
#include "homemap/player_disguise.h"
#include "homemap/source.h"
#include "persistence/new_day.h"
#include "persistence/save_data.h"
#include "platform/sound/sound.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "platform/widgets/label.h"
#include "state/account.h"
#include "state/home_map.h"
#include "state/moments.h"
#include "state/shops.h"
#include "texts/interface.h"
#include "texts/lang.h"
#include "texts/languages.h"
#include "texts/times.h"
#include "units/bonuses.h"

static const Behaviour known("Timers", Behaviour::Adds<Timers>);

namespace {

/// "02h 15m"
std::string HoursAndMinutes(int64_t seconds) {
    return fmt::format("{:02}{} {:02}{}", seconds / 3600, Lang::h, seconds / 60 % 60, Lang::m);
}

/// "02h 15m 09s"; a whole day reads "24h 00m 00s".
std::string InWords(int64_t seconds) {
    return HoursAndMinutes(seconds) + fmt::format(" {:02}{}", seconds % 60, Lang::s);
}

/// "59:59", "1:00:00"
std::string AsClock(int64_t seconds) {
    if (seconds < 3600) return fmt::format("{}:{:02}", seconds / 60, seconds % 60);
    return fmt::format("{}:{:02}:{:02}", seconds / 3600, seconds / 60 % 60, seconds % 60);
}

void WakeTermites() {
    Sound::Play("notice");
    SaveData::SaveTerOff(false);
    if (TreeHandler::The()) TreeHandler::The()->EnableTermites();
}

// Dividing by it turns a server second into a day number: 954,000 / 86,400 gives day 11.
constexpr int day = 86'400;

/// One defeated late on a Sunday only returns on the next Saturday.
bool VineComesAtWeekend() { return IsWeekend((Puntos.map.vinetimelast + Puntos.map.vinetimer) / day); }

struct Row {
    std::string_view plate;
    int64_t* fell;      ///< when it was defeated (server second); 0: never
    int* wait;          ///< seconds; `nullptr`: a day
    bool (*awaited)();  ///< whether it is gone and will return
    std::string (*reads)(int64_t seconds) = InWords;
    void (*comes)() = nullptr;  ///< brings it back; `nullptr`: it returns when the map reopens, as "Restart" says
};
// `countdowns` in the header has a fixed size of 6 and must grow with this table, since both are
// used with the same index.
constexpr Row rows[] = {
    {"countdowns/creature", &Puntos.map.creaturetimelast, &Puntos.map.creaturetimer,
     [] { return !Puntos.map.insectinmap && !Puntos.map.insectinmapwaits; }},
    {"countdowns/vinegaroon", &Puntos.map.vinetimelast, &Puntos.map.vinetimer,
     [] { return Puntos.map.weekend && !Stage::Find("vine") && VineComesAtWeekend(); }, InWords, SpawnVine},
    {"countdowns/aphids", &Puntos.map.aphidtimelast, &Puntos.map.aphidtimer, [] { return !Puntos.map.aphidfarminmap; }},
    {"countdowns/termites", &Puntos.map.tertimelast, &Puntos.map.tertimer, [] { return Puntos.map.termitesoff; },
     AsClock, WakeTermites},
    {"populationRow/rivals/return", &Puntos.map.redanttimelast, &Puntos.map.redanttimer,
     [] { return Puntos.map.redqueen < 1; }, HoursAndMinutes},
    // The other way round: the strawberry is there, and will disappear.
    {"gempanel/goods/strawberry/lasts", &Puntos.map.fruittimer, nullptr,
     [] { return Puntos.map.strawberry && Puntos.map.strawberry->Active(); }, InWords,
     [] { Puntos.map.strawberry->Get<Source>()->Depleted(Puntos.map.fruittimer); }},
};

}  // namespace

void Timers::Started() {
    for (size_t i = 0; i < std::size(rows); ++i) countdowns[i].plate = owner.Parent()->Need(rows[i].plate);
    disguise = owner.Need("disguise");
    // Time left over from before is still in `beeseconds`, so the disguise is put on again.
    if (Puntos.shops.beeseconds > 0) PlayerDisguise::The()->StartBeeMode();
}

void Timers::Frame() {
    if (PlayerDisguise::On()) CountDisguise();
    const int64_t now = ServerSecond();
    if (std::exchange(shown, now) == now) return;
    for (size_t i = 0; i < std::size(rows); ++i) Show(i);
}

void Timers::Show(size_t i) {
    const Row& row = rows[i];
    auto& [plate, running] = countdowns[i];
    const int64_t wait = row.wait ? *row.wait : day;
    // Defeated 1,000 seconds ago with a wait of 3,600, a creature has 2,600 left, which `InWords`
    // writes as 00h 43m 20s.
    const int64_t left = wait - SecondsSince(*row.fell);
    // Resetting `running` here keeps `comes` from being called for something that is back already
    // or was never defeated.
    if (*row.fell < 1 || !row.awaited()) {
        running = false;
        return plate->SetActive(false);
    }
    if (left > 0) {
        running = true;
        plate->Need<Label>("time").SetText(row.reads(left));
        return plate->SetActive(true);
    }
    // `running` is true only if this countdown was seen above zero before, so a wait that was
    // already over at the start does nothing, and the end is handled once. A restart text then
    // stays until the row is no longer awaited.
    if (!std::exchange(running, false)) return;
    if (row.comes) {
        row.comes();
        return plate->SetActive(false);
    }
    plate->Need<Label>("time").SetText(Lang::restart);
}

// --- The disguise ---

void Timers::StartBeeTimer() {
    constexpr int flowersGift = 30;
    PlayerDisguise* wearer = PlayerDisguise::The();
    if (!wearer) return;
    // Replaces what was left instead of adding to it: with a bonus of 120 and the flower, 150
    // seconds.
    Puntos.shops.beeseconds = static_cast<double>(Puntos.shops.rsbeebonus[Puntos.shops.rsbeelv]);
    if (HasFlower(FlowerBonus::LongDisguise)) Puntos.shops.beeseconds += flowersGift;
    wearer->StartBeeMode();
    HiveItem::AllBack();
}

// May go below zero; `CountDisguise` raises it to 0 on the next frame in disguise and ends the bee
// mode.
void Timers::LoseBeeTime(float seconds) { Puntos.shops.beeseconds -= seconds; }

void Timers::CountDisguise() {
    double& left = Puntos.shops.beeseconds;
    // Cut off at exactly 0, which the comparison below relies on.
    left = std::max(left - Clock::Frame(), 0.0);
    disguise->SetActive(left > 0);
    if (left == 0) return PlayerDisguise::The()->EndBeeMode();
    disguise->Need<Label>("time").SetText(AsClock(static_cast<int64_t>(left)));
}
