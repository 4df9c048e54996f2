#include "server/raider_rights.h"

#include "platform/services/server_time.h"
#include "server/access.h"
#include "server/raid_report.h"

namespace {

constexpr int64_t lowestRating = 700, firstRating = 1000;

int64_t Now(const Attempt& attempt) { return (attempt.now + ServerTime::from1900To1970) / 1000; }

const Data& RecordOf(const Attempt& attempt, std::string_view id) { return attempt.world("bdp")["PVP"][id]; }
const Data& Reports(const Attempt& attempt) { return RecordOf(attempt, attempt.names.front())["PendAttacks"]; }

std::vector<RaidReport> Waiting(const Attempt& attempt) {
    std::vector<RaidReport> waiting;
    for (const auto& [number, stored] : Reports(attempt).Children()) {
        const auto report = RaidReport::Read(stored);
        if (report && report->IsPossible()) waiting.push_back(*report);  // the owner may have invented others
    }
    return waiting;
}

bool IsByWriter(const Attempt& attempt, const RaidReport& report) {
    return attempt.HolderOf(report.enemy) == attempt.member;
}

/// With those that wait already, so that nobody loses more than can be at stake.
bool IsBearable(const Attempt& attempt, const RaidReport& report) {
    constexpr int mostOfOne = 10;
    auto lost = report.lost;
    int ofOne = 1;
    for (const RaidReport& earlier : Waiting(attempt)) {
        std::ranges::transform(lost, earlier.lost, lost.begin(), std::plus());
        if (IsByWriter(attempt, earlier)) ++ofOne;
    }
    const auto most = [](int64_t all, int64_t inOneRaid) { return all <= 2 * inOneRaid; };
    return ofOne <= mostOfOne && Reports(attempt).Children().size() < RaidReport::mostWaiting &&
           std::ranges::equal(lost, RaidReport::mostLost, most);
}

bool IsTimeOfDefeat(const Attempt& attempt, const Data& time) {
    return std::ranges::any_of(Waiting(attempt), [&](const RaidReport& report) {
        return report.destroyed >= RaidReport::victory && time.Whole() == report.time;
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
    if (!report || !report->IsPossible() || !IsByWriter(attempt, *report) || attempt.Before().Exists()) return false;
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
    return before && after && *after >= 0 && *after <= *before &&
           std::ranges::any_of(Waiting(attempt), [&](const auto& report) { return IsByWriter(attempt, report); });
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
