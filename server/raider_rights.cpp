#include "server/raider_rights.h"

#include "platform/services/server_time.h"
#include "platform/stage/letters.h"
#include "server/access.h"
#include "server/raid_report.h"

namespace {

constexpr int64_t lowestRating = 700, firstRating = 1000;

int64_t Now(const Attempt& attempt) { return (attempt.now + ServerTime::from1900To1970) / 1000; }

const Data& RecordOf(const Attempt& attempt, std::string_view id) { return attempt.world("bdp")["PVP"][id]; }
const Data& Reports(const Attempt& attempt) { return RecordOf(attempt, attempt.names.front())["PendAttacks"]; }

/// Calls for each report that waits, and for no more of them than others can leave: an owner may have invented
/// thousands, to keep the world busy.
template <class Call>
bool AnyWaiting(const Attempt& attempt, const Call& call) {
    int64_t seen = 0;
    for (const auto& [number, report] : Reports(attempt).Children()) {
        if (seen++ == RaidReport::mostWaiting) return false;
        if (call(report)) return true;
    }
    return false;
}

/// Whether a report names the one who writes now.
class IsOwn {
public:
    explicit IsOwn(const Attempt& attempt) : names(attempt.namesIn("SocNicks")) {}
    bool operator()(const Data& report) const { return std::ranges::count(names, LowerCase(report["Enemy"].Text())); }

private:
    std::vector<std::string> names;
};

/// With those that wait already, so that nobody loses more than can be at stake.
bool IsBearable(const Attempt& attempt, const RaidReport& report) {
    constexpr int mostOfOne = 10;
    if (Reports(attempt).Children().size() >= RaidReport::mostWaiting) return false;
    const IsOwn isOwn(attempt);
    auto lost = report.lost;
    int ofOne = 1;
    AnyWaiting(attempt, [&](const Data& earlier) {
        const Data& losses = earlier["ResLost"];
        for (size_t i = 0; i < lost.size(); ++i) {
            const int64_t told = losses[RaidReport::goods[i]].Whole().value_or(0);
            lost[i] += std::clamp<int64_t>(told, 0, RaidReport::mostLost[i]);
        }
        ofOne += isOwn(earlier);
        return false;
    });
    const auto most = [](int64_t all, int64_t inOneRaid) { return all <= 2 * inOneRaid; };
    return ofOne <= mostOfOne && std::ranges::equal(lost, RaidReport::mostLost, most);
}

bool IsTimeOfDefeat(const Attempt& attempt, const Data& time) {
    return time.Whole() && AnyWaiting(attempt, [&](const Data& stored) {
               if (stored["TimeStamp"] != time) return false;
               const auto report = RaidReport::Read(stored);
               return report && report->destroyed >= RaidReport::victory;
           });
}

const Data& MatchOf(const Attempt& attempt) { return attempt.world("bdm")["Match"][attempt.names.front()]; }
bool CanBeFound(const Attempt& attempt) { return MatchOf(attempt)["log"].Exists(); }

bool IsRatingOf(const Attempt& attempt, std::string_view id) {
    const auto rating = attempt.After().Whole();
    return rating && rating == RecordOf(attempt, id)["Rating"].Whole();
}

}  // namespace

bool RaiderRights::LeaveReport(const Attempt& attempt) {
    constexpr int64_t day = 86'400, minute = 60;  // the line may have been cut for a day
    const auto report = RaidReport::Read(attempt.After());
    if (!report || !report->IsPossible() || !IsOwn(attempt)(attempt.After()) || attempt.Before().Exists()) return false;
    const int64_t now = Now(attempt);
    return report->time >= now - day && report->time < now + minute &&
           RecordOf(attempt, attempt.names.front())["DefVars"].Exists() &&
           RaidReport::MayBeNumber(std::string(attempt.names[1]), Reports(attempt)) && IsBearable(attempt, *report);
}

bool RaiderRights::ChangeRating(const Attempt& attempt) {
    const auto rating = attempt.After().Whole();
    const auto waiting = static_cast<int64_t>(Reports(attempt).Children().size());
    const int64_t own = attempt.AccountOf(attempt.names.front())["Rating"].Whole().value_or(firstRating);
    return waiting && rating && *rating >= lowestRating &&
           std::abs(*rating - std::max(own, lowestRating)) <= waiting * RaidReport::mostRating;
}

bool RaiderRights::TakeStakes(const Attempt& attempt) {
    const auto before = attempt.Before().Whole(), after = attempt.After().Whole();
    return before && after && *after >= 0 && *after <= *before && AnyWaiting(attempt, IsOwn(attempt));
}

bool RaiderRights::CopyRating(const Attempt& attempt) {
    return CanBeFound(attempt) && IsRatingOf(attempt, attempt.names.front());
}

bool RaiderRights::BeginShield(const Attempt& attempt) {
    const Data after = attempt.After();
    return CanBeFound(attempt) && IsTimeOfDefeat(attempt, after) &&
           *after.Whole() > attempt.Before().Whole().value_or(0);
}

bool RaiderRights::LeaveShieldAsUsual(const Attempt& attempt) {
    return CanBeFound(attempt) && attempt.After().Whole() == 0 && IsTimeOfDefeat(attempt, MatchOf(attempt)["sh"]);
}

bool RaiderRights::MarkRaid(const Attempt& attempt) {
    constexpr int64_t minute = 60;
    const auto mark = attempt.After().Whole();
    const int64_t now = Now(attempt);
    return CanBeFound(attempt) && mark && (*mark == 0 || (*mark >= now - minute && *mark <= now + minute));
}

bool RaiderRights::CopyRatingToBoard(const Attempt& attempt) {
    const std::string_view name = attempt.names.front(), holder = attempt.HolderOf(name);
    return attempt.world("us1")["searcher"][name].Text() == holder && IsRatingOf(attempt, holder);
}
