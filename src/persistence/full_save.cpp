/*
 * Runs a table of save steps, each with a bit mask of the occasions on which it is due. Run goes
 * through the rows in order and calls those that share the bit of its occasion; a periodic run
 * then restarts the interval that IntervalPassed measures.
 */
#include "persistence/full_save.h"

#include "persistence/home_map_calls.h"
#include "persistence/online.h"
#include "persistence/outbox.h"
#include "persistence/raid_record.h"
#include "persistence/save_data.h"
#include "platform/stage/clock.h"
#include "state/account.h"
#include "state/clan.h"

namespace {

void LeaveClansList() {
    if (Puntos.clan.hasclan && !Online::IsOffline()) Tell(homeMap.clanLogout);
}

struct Row {
    void (*save)();
    int occasions;
};
constexpr int always = FullSave::Periodic | FullSave::Forced | FullSave::Quit | FullSave::LogOut;
// The order matters: on a forced save, carried goods return to the stores before the resources are
// saved. `QuitElsewhere` matches only the row of LeaveClansList.
constexpr Row rows[] = {
    {[] { Tell(homeMap.putBack); }, FullSave::Forced},
    {[] { Outbox::Save(Writer::Jobs); }, always},
    {[] { SaveData::SaveResources(); }, always},
    {[] { Outbox::Save(Writer::Creature); }, always},
    {SaveData::SaveFCannons, FullSave::Forced | FullSave::Quit | FullSave::LogOut},
    {SaveData::SaveStats, always},
    {[] { Outbox::Save(Writer::RedAnts); }, always},
    {RaidRecord::Save, always},
    {SaveData::MarkOnline, FullSave::Periodic | FullSave::Forced},
    {LeaveClansList, FullSave::Quit | FullSave::QuitElsewhere | FullSave::LogOut},
    {[] { Tell(homeMap.saveZoom); }, FullSave::Forced | FullSave::Quit},
};

double intervalBegan = 0;  // real seconds

}  // namespace

void FullSave::Run(Occasion occasion) {
    for (const Row& row : rows) {
        if (row.occasions & occasion) row.save();
    }
    // Other occasions leave the interval running.
    if (occasion != Periodic) return;
    Puntos.account.alreadysaved = true;
    BeginInterval();
}

void FullSave::BeginInterval() { intervalBegan = Clock::Real(); }
bool FullSave::IntervalPassed() {
    // A `savetimer` of 20 waits 50 seconds, one of 600 waits 180.
    return Clock::Real() - intervalBegan >= std::clamp(Puntos.account.savetimer, 50, 180);
}
