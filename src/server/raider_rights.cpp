#include "server/raider_rights.h"

#include "platform/stage/letters.h"
#include "server/notes.h"
#include "server/raid_report.h"
#include "server/raid_target.h"
#include "state/leagues.h"

namespace {

constexpr int64_t lowestRating = 700, firstRating = 1000;
constexpr int64_t minute = 60, day = 86'400;  // seconds

const Data& RecordOf(const Attempt& attempt, std::string_view id) { return attempt.world("bdp")["PVP"][id]; }
bool CanDefend(const Attempt& attempt, std::string_view id) { return RecordOf(attempt, id)["DefVars"].Exists(); }

/// Whether the report names the player who writes it as the raider.
bool IsOwn(const Attempt& attempt, const Data& report) {
    return std::ranges::count(attempt.namesIn("SocNicks"), LowerCase(report["Enemy"].Text())) > 0;
}

const Data& MatchOf(const Attempt& attempt) { return attempt.world("bdm")["Match"][attempt.names.front()]; }
bool CanBeFound(const Attempt& attempt) { return MatchOf(attempt)["log"].Exists(); }

/// The hours left of a shield that its owner has bought since the raid began; 0 if it isn't longer than the usual one.
int64_t HoursLeft(const Data& match, int64_t now) {
    constexpr int64_t hour = 3600;
    const auto number = [&](const char* key) { return match[key].Whole().value_or(0); };
    const int64_t left = (number("sh") + number("shpr") * hour - now + hour - 1) / hour;
    const auto rating = static_cast<int>(std::clamp<int64_t>(number("elo"), 0, INT32_MAX));
    return left > LeagueOf(rating).shield ? left : 0;
}

// --- Raids that may still be reported ---

/// Ignores other raiders: a player who was found earlier may be raided by two at once.
bool CanBeRaided(const Data& match, int64_t now) {
    const auto target = RaidTarget::Read(match);
    return target && target->CanBeRaided(now, true);
}

/// When the writing player's raid began, as a key of the notes; `nullptr` if there is none. A report may come up to a
/// day late, after a broken connection.
const std::string* FindRaid(const Attempt& attempt) {
    for (const auto& [moment, raider] : Notes::Of(attempt, "Raiders", attempt.names.front()).Children()) {
        if (raider.Text() == attempt.member && std::stoll(moment) >= attempt.now - 1000 * day) return &moment;
    }
    return nullptr;
}

/// What raids that were held have taken since the owner last heard of any. Leaves out the latest report.
RaidReport::Goods TakenByHeldRaids(const Data& reports, std::string_view latest) {
    RaidReport::Goods taken{};
    for (const auto& [number, waiting] : reports.Children()) {
        const auto report = RaidReport::Read(waiting);
        // The owner's game may have written anything there.
        if (number == latest || !report || !report->IsPossible() || report->IsDefeat()) continue;
        std::ranges::transform(taken, report->lost, taken.begin(), std::plus());
    }
    return taken;
}

}  // namespace

bool RaiderRights::LeaveReport(const Attempt& attempt) {
    if (attempt.Standing().Exists()) return false;  // before it is read: its owner may have written long texts there
    const Data written = attempt.After();
    const auto report = RaidReport::Read(written);
    if (!report || !report->IsPossible() || !IsOwn(attempt, written)) return false;
    const int64_t now = attempt.Seconds();
    const Data &record = RecordOf(attempt, attempt.names.front()), &reports = record["PendAttacks"];
    return FindRaid(attempt) && report->time >= now - day && report->time < now + minute &&
           CanDefend(attempt, attempt.names.front()) && reports.Children().size() < RaidReport::mostWaiting &&
           RaidReport::MayBeNumber(std::string(attempt.names[1]), reports);
}

bool RaiderRights::HasRecord(const Attempt& attempt) { return CanDefend(attempt, attempt.member); }

bool RaiderRights::MarkRaid(const Attempt& attempt) {
    const auto mark = attempt.After().Whole();
    const int64_t now = attempt.Seconds();
    return CanBeFound(attempt) && (mark == 0 || Attempt::Within(mark, now - day, now + minute));
}

// --- Resulting changes ---

void RaiderRights::Settle(const Attempt& attempt, Sequels& to) {
    const std::string whom(attempt.names[0]), record = "PVP/" + whom + '/', match = "Match/" + whom + '/';
    const auto report = RaidReport::Read(attempt.Standing());
    const std::string* raid = FindRaid(attempt);
    if (whom == attempt.member || !report || !raid) return;
    // The raider may have been kicked from the clan during the raid.
    if (!attempt.IsInClan(attempt.Standing()["Clan"].Text())) to.push_back({"bdp", attempt.node + "/Clan"});
    const Data& before = RecordOf(attempt, whom);
    // Raids that were held bring no shield, so together they take no more than one raid can: half of what was there.
    RaidReport::Goods taken{};
    if (!report->IsDefeat()) taken = TakenByHeldRaids(before["PendAttacks"], attempt.names[1]);
    for (size_t i = 0; i < taken.size(); ++i) {
        const std::string stake = std::string("ResVars/") + RaidReport::stakes[i];
        const int64_t there = std::clamp<int64_t>(before.At(stake).Whole().value_or(0), 0, 2 * RaidReport::mostLost[i]),
                      half = (there + taken[i] + 1) / 2,
                      lost = std::clamp<int64_t>(half - taken[i], 0, report->lost[i]);
        if (lost < report->lost[i]) to.push_back({"bdp", attempt.node + "/ResLost/" + RaidReport::goods[i], lost});
        if (lost > 0) to.push_back({"bdp", record + stake, there - lost});
    }

    // Nor do they lift the owner far above all others, where no search finds an opponent.
    constexpr int64_t mostLift = 100;  // on one day
    const int64_t lifted = Notes::Today(attempt, "Lifted", whom).Whole().value_or(0),
                  change = std::min(report->rating, mostLift - lifted);
    if (change > 0) to.push_back(Notes::PutToday(attempt, "Lifted", whom, lifted + change));
    if (change < report->rating) to.push_back({"bdp", attempt.node + "/EloChanged", change});
    const int64_t rating = before["Rating"].Whole().value_or(firstRating) + change;
    if (rating >= lowestRating && rating < attempt.HighestRating()) {
        const std::string& name = before["Nickname"].Text();
        const bool listed = attempt.world("us1")["Ranking"][name].Exists() && attempt.HolderOf(name) == whom;
        to.push_back({"bdp", record + "Rating", rating});
        if (CanBeFound(attempt)) to.push_back({"bdm", match + "elo", rating});
        if (listed) to.push_back({"us1", "Ranking/" + name + "/Rating", rating});
    }

    if (!report->IsDefeat()) return to.push_back(Notes::Put("Raiders", whom + '/' + *raid, {}));
    for (const char* over : {"Raiders", "Raidable"}) to.push_back(Notes::Put(over, whom, {}));
    if (!CanBeFound(attempt)) return;
    const int64_t now = attempt.Seconds(), begins = report->time > now - minute ? report->time : now;
    to.push_back({"bdm", match + "sh", begins});
    to.push_back({"bdm", match + "shpr", HoursLeft(MatchOf(attempt), begins)});
}

void RaiderRights::KeepOneMark(const Attempt& attempt, Sequels& to) {
    constexpr size_t mostRaids = 2;  // of one colony: a player who was found earlier may be raided by two at once
    const std::string whom(attempt.names[0]), mark = attempt.Standing().Json(), noted = whom + '/' + mark;
    if (whom == attempt.member || mark == "0") return;
    const std::string& last = Notes::Of(attempt, "Marked", attempt.member).Text();
    if (last == noted) return;
    to.push_back(Notes::Put("Marked", attempt.member, noted));
    const std::string earlier = last.substr(0, last.find('/')), its = last.substr(earlier.size() + !last.empty());
    const bool stands = attempt.world("bdm")["Match"][earlier]["uat"].Json() == its;  // or it is another raider's now
    if (earlier != whom && stands) to.push_back({"bdm", "Match/" + earlier + "/uat", 0});

    // The owner may have come home since the raider's search, so a raid is still allowed for a minute. The shield
    // that a defeat brings doesn't protect a player who has been away for days. But a raid doesn't count if it begins
    // sooner after a defeat than a raid takes: or many accounts could win one after the other, without a fight.
    const int64_t now = attempt.Seconds(), until = Notes::Of(attempt, "Raidable", whom).Whole().value_or(0);
    const bool lost = now - MatchOf(attempt)["sh"].Whole().value_or(0) < RaidTarget::longest;
    if ((lost || !CanBeRaided(MatchOf(attempt), now)) && until < now - minute) return;

    constexpr int64_t mostOnOneDay = 50;
    const int64_t begun = Notes::Today(attempt, "Begun", attempt.member).Whole().value_or(0);
    if (begun >= mostOnOneDay) return;
    to.push_back(Notes::PutToday(attempt, "Begun", attempt.member, begun + 1));
    const auto counts = [&](int64_t moment, const std::string& raider) {
        return raider != attempt.member && moment >= attempt.now - 1000 * day;
    };
    Notes::Add(attempt, "Raiders", whom, std::string(attempt.member), mostRaids, counts, to);
}

void RaiderRights::KeepFindable(const Attempt& attempt, Sequels& to) {
    const std::string id(attempt.names[0]);
    const bool listed = MatchOf(attempt)["elo"].Exists(), can = CanDefend(attempt, id) && CanBeFound(attempt);
    const auto rating = attempt.Standing()["Rating"].Whole();
    if (listed && !can) to.push_back({"bdm", "Match/" + id + "/elo"});
    if (!listed && can && rating) to.push_back({"bdm", "Match/" + id + "/elo", *rating});
}

void RaiderRights::NoteRaidable(const Attempt& attempt, Sequels& to) {
    const int64_t now = attempt.Seconds();
    if (CanBeRaided(attempt.Standing(), now) || !CanBeRaided(attempt.Formerly(attempt.node), now)) return;
    to.push_back(Notes::Put("Raidable", attempt.names[0], now));
}

Data RaiderRights::TurnRound(const Data& raids) {
    Data raiders;
    for (const auto& [raider, begun] : raids.Children()) {
        for (const auto& [moment, whom] : begun.Children()) raiders.Put(whom.Text() + '/' + moment, raider);
    }
    return raiders;
}

Sequels RaiderRights::WithoutRecord(const Attempt& attempt) {
    Sequels gone;
    for (const auto& [id, match] : attempt.world("bdm")["Match"].Children()) {
        if (match["elo"].Exists() && !CanDefend(attempt, id)) gone.push_back({"bdm", "Match/" + id + "/elo"});
    }
    for (const auto& [name, row] : attempt.world("us1")["Ranking"].Children()) {
        const Data& holder = attempt.world("us1")["searcher"][name];
        if (holder.Exists() && !CanDefend(attempt, holder.Text())) gone.push_back({"us1", "Ranking/" + name});
    }
    return gone;
}
