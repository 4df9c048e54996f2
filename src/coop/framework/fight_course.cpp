#include "coop/framework/fight_course.h"

#include <cmath>

#include <spdlog/fmt/fmt.h>

#include "coop/fighters/boss_health.h"
#include "coop/framework/ready_check.h"
#include "coop/framework/room_mates.h"
#include "coop/framework/room_record.h"
#include "coop/framework/room_rules.h"
#include "coop/framework/shared_room.h"
#include "interface/colours.h"
#include "platform/sound/sound.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/stage.h"
#include "platform/widgets/label.h"
#include "texts/lang.h"
#include "texts/times.h"
#include "units/landmarks.h"

static const Behaviour known("FightCourse", Behaviour::Adds<FightCourse>);

namespace {

void ShowBoss(const char* name, int number) {
    Object* boss = Stage::FindAlsoInactive(name);
    if (!boss) return;
    boss->SetActive(true);
    boss->Need<BossHealth>("").Fill(*RoomRules::Now().bosses[number].final);
}

}  // namespace

void FightCourse::Entered() {
    ShowDoor(false);
    RoomRecord::strength.At(SharedRoom::The()->Record()).OnValue(this, [](const Data& value) {
        const auto strength = RoomRecord::strength.read(value);
        const auto& [first, second] = RoomRules::Now().bosses;
        if (!strength || SharedRoom::The()->Leads()) return;
        *first.final = strength->first;
        if (second.final) *second.final = strength->second;
    });
    // Only to notice outages: this listener is told before those that hear the leader's moves.
    const auto ignore = [](const Data&) {};
    const auto restored = [this] { settled = Clock::Real() + 1; };
    RoomRecord::lead.At(SharedRoom::The()->Record()).OnValue(this, ignore, restored);
}

void FightCourse::Leaving() {
    StopClock();
    if (fights) Music::Stop();
}

// --- Who is ready ---

void FightCourse::Reported(RoomMate& mate, const Data& dyn) {
    // Nobody can take it back. Otherwise a modified game could be ready only while the leader's looks who is late, and
    // keep all others waiting for ever.
    if (RoomRecord::ready.In(dyn) == 1) mate.ready = true;
    if (mate.row) ShowMark(*mate.row, mate.ready);
    LookAtDoor();
}

void FightCourse::ShowMark(const Object& row, bool isReady) const { row.Need("rdy").SetActive(isReady && !fights); }

int FightCourse::WaitedFor() const {
    const ReadyCheck* own = ReadyCheck::The();
    const auto friends = std::ranges::count_if(RoomMates::The()->All(), [](const auto& mate) { return !mate->ready; });
    return static_cast<int>(friends) + (own && !own->Ready());
}

void FightCourse::LookAtDoor() const {
    if (fights) return;
    const bool allHere = !RoomRules::Now().full || RoomMates::The()->Players() == SharedRoom::The()->Places();
    ShowDoor(allHere && WaitedFor() == 0);
}

// --- Doors ---

void FightCourse::ShowDoor(bool open) {
    ShowScenery("doornext", open);
    ShowScenery("blockdoor", !open);
}

void FightCourse::ShowSecondDoor(bool open) {
    ShowScenery("doornextQ", open);
    ShowScenery("blockdoorQ", !open);
}

// --- The fight ---

void FightCourse::Begin() {
    if (std::exchange(fights, true)) return;
    for (const auto& mate : RoomMates::The()->All()) ShowMark(*mate->row, mate->ready);
    ShowDoor(true);
    ShowBoss("boss", 0);
    Music::Play(RoomRules::Now().music);
    owner.Need("lobbyplate").SetActive(false);
    owner.Need("clockplate").SetActive(true);
    timer = *RoomRules::Now().seconds;
    clockRuns = true;
    ShowTime();
    SharedRoom::The()->Begin();
}

void FightCourse::ShowSecondBoss() {
    if (!std::exchange(second, true)) ShowBoss("secondboss", 1);
}

// --- The clock ---

void FightCourse::Frame() {
    if (!clockRuns) return;
    timer = std::max(0.0, timer - Clock::RealFrame());  // as long for all friends, however slow their games are
    ShowTime();
    if (timer == 0) TimeIsUp();
}

/// Rounds up, so that the clock begins with the full time and ends with 0:00.
void FightCourse::ShowTime() const {
    constexpr int soon = 30;
    const int left = static_cast<int>(std::ceil(timer));
    auto& label = owner.Need<Label>("clockplate/timeleft");
    label.SetText(Join({Lang::timeleft, fmt::format("{}:{:02}", left / 60, left % 60)}));
    if (left <= soon) label.colour = alarmColour;
}

/// The leader's message ends the run in all games, the leader's too: blows that reached the server before it are heard
/// before it, so either all have won or nobody has. A game that doesn't hear it ends the run by itself.
void FightCourse::TimeIsUp() {
    constexpr double unheard = 10;  // seconds
    StopClock();
    SharedRoom& room = *SharedRoom::The();
    if (room.Leads()) RoomRecord::chat.Put(room.Record(), {.kind = RoomLine::Ended, .code = RoomLine::TimeIsUp});
    if (!room.Watches()) After(unheard, [&room] { room.End(RoomLine::TimeIsUp); });
}

bool FightCourse::HearsOldNews() const { return Clock::Real() <= settled; }

/// The clocks alone don't tell, as a machine that sleeps stops its own. So their usual difference is taken from the
/// last report that came in time.
int FightCourse::LateBy(int seconds) {
    constexpr int exact = 3;  // seconds
    const int behind = seconds - SecondsLeft();
    if (!HearsOldNews()) clocksDiffer = behind;
    const int late = behind - clocksDiffer;
    return late > exact ? late : 0;
}
