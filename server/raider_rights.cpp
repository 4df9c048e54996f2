/*
 * Judges what a raider writes into a raided colony's records, and adds what has to follow. A mark
 * comes first: once it stands, KeepOneMark notes a raid for the raider if the colony could be
 * raided. LeaveReport needs such a note, and UseUpRaid takes it away again when the report is
 * there. The reports that wait are then the grounds for changes of rating, stakes and shield. The
 * checks only read; what follows is pushed to `to`, and all state lies in the world's trees and
 * notes.
 */
#include "server/raider_rights.h"

#include "platform/stage/letters.h"
#include "server/notes.h"
#include "server/raid_report.h"
#include "server/raid_target.h"

namespace {

constexpr int64_t lowestRating = 700, firstRating = 1000;
constexpr int64_t minute = 60, day = 86'400;  // seconds

const Data& RecordOf(const Attempt& attempt, std::string_view id) { return attempt.world("bdp")["PVP"][id]; }
const Data& Reports(const Attempt& attempt) { return RecordOf(attempt, attempt.names.front())["PendAttacks"]; }

/// Calls for each report that waits, and for no more of them than others can leave: an owner may have invented
/// thousands, to keep the world busy.
template <class Call>
bool AnyWaiting(const Attempt& attempt, const Call& call) {
    // The 101st report ends the walk unseen. A call that must see them all, as in IsBearable,
    // answers false each time.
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
    // The names are gathered once, so that one object can be asked about a whole list.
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
    // The sum starts with the new report, and so does the count of this raider's: with nine of his
    // waiting he may leave another, with ten not.
    auto lost = report.lost;
    int ofOne = 1;
    AnyWaiting(attempt, [&](const Data& earlier) {
        const Data& losses = earlier["ResLost"];
        for (size_t i = 0; i < lost.size(); ++i) {
            const int64_t told = losses[RaidReport::goods[i]].Whole().value_or(0);
            // Stored numbers are not taken at their word: 9000 Food counts as 1500, and a negative
            // loss as 0, so that it makes no room for others.
            lost[i] += std::clamp<int64_t>(told, 0, RaidReport::mostLost[i]);
        }
        ofOne += isOwn(earlier);
        return false;
    });
    // Two raids' worth at most: with 2500 Food in waiting reports, a new one may take 500 but not
    // 600.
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

// --- Raids that may still be reported ---

/// Somebody who was found earlier may be raided by two at once.
bool CanBeRaided(const Data& match, int64_t now) {
    const auto target = RaidTarget::Read(match);
    return target && target->CanBeRaided(now, true);
}

/// The moment of the oldest one; none without any. The line may have been cut for a day.
const std::string* FindRaid(const Attempt& attempt) {
    // Moments are milliseconds, hence the factor 1000. The answer points to a key within the
    // notes, so use it before they change.
    for (const auto& [moment, whom] : Notes::Of(attempt, "Raids", attempt.member).Children()) {
        if (whom.Text() == attempt.names.front() && std::stoll(moment) >= attempt.now - 1000 * day) return &moment;
    }
    return nullptr;
}

bool IsRatingOf(const Attempt& attempt, std::string_view id) {
    const auto rating = attempt.After().Whole();
    // Two missing numbers would be equal, so the new value must be a number first.
    return rating && rating == RecordOf(attempt, id)["Rating"].Whole();
}

}  // namespace

bool RaiderRights::LeaveReport(const Attempt& attempt) {
    const auto report = RaidReport::Read(attempt.After());
    // A number that is taken already is refused: no report is overwritten.
    if (!report || !report->IsPossible() || !IsOwn(attempt)(attempt.After()) || attempt.Standing().Exists())
        return false;
    const int64_t now = attempt.Seconds();
    return FindRaid(attempt) && report->time >= now - day && report->time < now + minute &&
           RecordOf(attempt, attempt.names.front())["DefVars"].Exists() &&
           RaidReport::MayBeNumber(std::string(attempt.names[1]), Reports(attempt)) && IsBearable(attempt, *report);
}

bool RaiderRights::ChangeRating(const Attempt& attempt) {
    const auto rating = attempt.After().Whole();
    const auto waiting = static_cast<int64_t>(Reports(attempt).Children().size());
    const int64_t own = attempt.AccountOf(attempt.names.front())["Rating"].Whole().value_or(firstRating);
    // Measured from the owner's account, not from the rating that stands, so repeated writes don't
    // add up. With 1000 and two reports, 920 to 1080 are allowed; an account below 700 counts as
    // 700.
    return waiting && rating && *rating >= lowestRating &&
           std::abs(*rating - std::max(own, lowestRating)) <= waiting * RaidReport::mostRating;
}

bool RaiderRights::TakeStakes(const Attempt& attempt) {
    const auto before = attempt.Standing().Whole(), after = attempt.After().Whole();
    // Stakes can only shrink or stay, and only while a report of the writer himself waits.
    return before && after && *after >= 0 && *after <= *before && AnyWaiting(attempt, IsOwn(attempt));
}

bool RaiderRights::CopyRating(const Attempt& attempt) {
    return CanBeFound(attempt) && IsRatingOf(attempt, attempt.names.front());
}

bool RaiderRights::BeginShield(const Attempt& attempt) {
    const Data after = attempt.After();
    // IsTimeOfDefeat has made sure of a whole number before it is read here. An older defeat can't
    // move a later shield back.
    return CanBeFound(attempt) && IsTimeOfDefeat(attempt, after) &&
           *after.Whole() > attempt.Standing().Whole().value_or(0);
}

bool RaiderRights::LeaveShieldAsUsual(const Attempt& attempt) {
    // Looks at the shield's beginning that stands in the match record, so that has to be written
    // first.
    return CanBeFound(attempt) && attempt.After().Whole() == 0 && IsTimeOfDefeat(attempt, MatchOf(attempt)["sh"]);
}

bool RaiderRights::MarkRaid(const Attempt& attempt) {
    const auto mark = attempt.After().Whole();
    const int64_t now = attempt.Seconds();
    return CanBeFound(attempt) && (mark == 0 || Attempt::Within(mark, now - day, now + minute));
}

bool RaiderRights::CopyRatingToBoard(const Attempt& attempt) {
    // The path holds a name here, not an id; the rating is looked up under the id of its holder.
    const std::string_view name = attempt.names.front(), holder = attempt.HolderOf(name);
    return attempt.world("us1")["searcher"][name].Text() == holder && IsRatingOf(attempt, holder);
}

// --- What follows ---

void RaiderRights::UseUpRaid(const Attempt& attempt, Sequels& to) {
    const bool left = attempt.names[0] != attempt.member && attempt.Standing().Exists();
    const std::string* raid = left ? FindRaid(attempt) : nullptr;
    if (raid) to.push_back(Notes::Put("Raids", std::string(attempt.member) + '/' + *raid, {}));
}

void RaiderRights::KeepOneMark(const Attempt& attempt, Sequels& to) {
    constexpr size_t mostRaids = 100;     // on one day
    constexpr int64_t shortestRaid = 10;  // seconds, with the way home and the next search
    const std::string whom(attempt.names[0]), mark = attempt.Standing().Json(), noted = whom + '/' + mark;
    if (whom == attempt.member || mark == "0") return;
    const std::string& last = Notes::Of(attempt, "Marked", attempt.member).Text();
    // The same mark written again notes no second raid.
    if (last == noted) return;
    to.push_back(Notes::Put("Marked", attempt.member, noted));
    // "A/500" gives "A" and "500". Without a last mark, adding nothing keeps substr within the
    // empty text, where 1 would throw.
    const std::string earlier = last.substr(0, last.find('/')), its = last.substr(earlier.size() + !last.empty());
    const bool stands = attempt.world("bdm")["Match"][earlier]["uat"].Json() == its;  // others mark with other times
    if (earlier != whom && stands) to.push_back({"bdm", "Match/" + earlier + "/uat", 0});

    // The search was a moment ago: meanwhile he may have come home, or another raid may have ended.
    const int64_t now = attempt.Seconds(), until = Notes::Of(attempt, "Raidable", whom).Whole().value_or(0);
    // Somebody who came home at second 1000 can still be marked at 1060, but not at 1061. The mark
    // itself is no hindrance, since CanBeRaided overlooks other raids.
    if (!CanBeRaided(MatchOf(attempt), now) && until < now - minute) return;
    // One of each colony: who could collect them while it sleeps would rob it by day.
    const auto counts = [&](int64_t moment, const std::string& other) {
        // A raid begun less than ten seconds ago is dropped when the next begins, as it can't have
        // been finished. The same colony's earlier note gives way to the new one.
        return other != whom && Attempt::Within(moment, attempt.now - 1000 * day, attempt.now - 1000 * shortestRaid);
    };
    Notes::Add(attempt, "Raids", attempt.member, whom, mostRaids, counts, to);
}

void RaiderRights::NoteRaidable(const Attempt& attempt, Sequels& to) {
    const int64_t now = attempt.Seconds();
    // Only the change from raidable to not raidable is noted; later writes in that state leave the
    // noted second alone.
    if (CanBeRaided(attempt.Standing(), now) || !CanBeRaided(attempt.Formerly(attempt.node), now)) return;
    to.push_back(Notes::Put("Raidable", attempt.names[0], now));
}
