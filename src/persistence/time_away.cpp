#include "persistence/time_away.h"

#include "persistence/online.h"
#include "persistence/reload.h"
#include "persistence/save_data.h"
#include "platform/services/server_time.h"
#include "state/moments.h"

namespace {

/// Seconds for which the home map stood still, and for which nobody has been paid yet. After a raid, opening the map
/// pays for them too, unless all of it together was too short.
double unpaid = 0;
int64_t paidUntil = 0;
/// Workers are only paid for more than ten minutes. Shorter gaps add up, except for those in which a machine was busy.
constexpr double leastPaid = 11 * 60, leastGap = 60;

void CountPaid() {
    if (ServerTime::Known()) paidUntil = ServerTime::Seconds() - static_cast<int64_t>(unpaid);
}

}  // namespace

void TimeAway::Frame() {
    const double now = OutsideClock::Steady(), gap = now - std::exchange(lastFrame, now);
    if (gap >= leastPaid) Reload::Ask();
    if (SaveData::MapCloses()) return;  // nobody works any more
    const bool cameBack = gap >= leastGap && SaveData::AtHome();
    if (cameBack) unpaid += gap;
    Online::TellTime();
    CountPaid();
    if (cameBack) Reload::LookForNews();
}

int64_t TimeAway::PaidUntil() { return paidUntil ? paidUntil : ServerSecond(); }

bool TimeAway::HasToPay() { return unpaid >= leastPaid; }

int64_t TimeAway::Take() {
    if (Reload::Asked()) return 0;
    const int64_t seconds = static_cast<int64_t>(unpaid) / 60 * 60;  // only whole minutes are paid for
    unpaid -= static_cast<double>(seconds);
    CountPaid();
    return seconds;
}

void TimeAway::Reset() {
    unpaid = 0;
    paidUntil = 0;
}
