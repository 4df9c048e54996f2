// The reports that raiders leave in the colonies they have raided: the player's own, and those found at home.
#include <spdlog/spdlog.h>

#include "persistence/keys.h"
#include "persistence/outbox.h"
#include "persistence/raid_record.h"
#include "server/raid_report.h"
#include "state/account.h"
#include "state/clan.h"
#include "state/leagues.h"
#include "state/moments.h"
#include "state/raid.h"
#include "texts/typed.h"

namespace {

constexpr size_t mostRaids = 25;

std::vector<std::string> readRaids;  // keys of the reports that were read

DataNode OpponentsMatch() { return Database::Open(Puntos.account.bdm) / "Match" / Puntos.raid.currentenemyid; }

// --- A report ---

Data WriteRaid(const Attacks& raid) {
    Data stored;
    stored.Put("Enemy", raid.nick);
    if (!raid.clan.empty()) stored.Put("Clan", raid.clan);
    stored.Put("Percentage", static_cast<int>(raid.percdestroyed));
    stored.Put("TimeStamp", raid.timestamp);
    stored.Put("EloChanged", raid.elochange);
    stored.Put("ResLost/Food", raid.funguslost);
    stored.Put("ResLost/Leaves", raid.leaflost);
    stored.Put("ResLost/Seeds", raid.seedlost);
    stored.Put("ResLost/InsectParts", raid.insectplost);
    return stored;
}

Attacks ReadRaid(const Data& stored) {
    const Data& lost = stored["ResLost"];
    const Attacks raid{.nick = Decoder(PlainText(stored["Enemy"])),
                       .percdestroyed = std::nearbyint(DecimalOf(stored["Percentage"]) * 100) / 100,
                       .timestamp = static_cast<uint64_t>(LongOf(stored["TimeStamp"])),
                       .elochange = WholeOf(stored["EloChanged"]),
                       .funguslost = WholeOf(lost["Food"]),
                       .leaflost = WholeOf(lost["Leaves"]),
                       .seedlost = WholeOf(lost["Seeds"]),
                       .insectplost = WholeOf(lost["InsectParts"]),
                       .clan = stored["Clan"].Exists() ? Decoder(PlainText(stored["Clan"])) : ""};
    const RaidReport report{.destroyed = raid.percdestroyed,
                            .rating = raid.elochange,
                            .lost = {raid.funguslost, raid.leaflost, raid.seedlost, raid.insectplost}};
    return report.IsPossible() ? raid : throw Unreadable("no raid can have come to that");
}

// --- Leaving one ---

bool Holds(const Data& reports, const Data& report) {
    return std::ranges::any_of(reports.Children(), [&](const auto& waiting) { return waiting.second == report; });
}

/// Leaves a report under this number, or the next free one if another raider has taken it since the colony was loaded.
Answer<bool> Leave(DataNode reports, int64_t number, Data report) {
    constexpr int mostReadings = 5;
    for (int readings = 0;; ++readings) {
        const Ended left = co_await (reports / std::to_string(number)).SetAndWait(report);
        if (left.how != Ended::Refused || readings == mostReadings) co_return left.how == Ended::Done;
        const Reading waiting = co_await reports.Read();
        if (!waiting) co_return false;
        if (Holds(waiting.value, report)) co_return true;  // it had arrived, and only the answer was lost
        number = RaidReport::NextNumber(waiting.value);
    }
}

/// What the opponent still has at stake.
std::vector<std::pair<const char*, int>> StakesLeft() {
    const auto left = [](int stake, int taken) { return std::max(0, stake - taken); };
    std::vector<std::pair<const char*, int>> stakes{
        {"ResVars/Fungus", left(Puntos.raid.pvpresvarfood, Puntos.raid.gottenfungus)},
        {"ResVars/Leaves", left(Puntos.raid.pvpresvarleaf, Puntos.raid.gottenleaf)},
        {"ResVars/Seeds", left(Puntos.raid.pvpresvarseed, Puntos.raid.gottenseed)}};
    if (Puntos.raid.gotteninsectpart > 0) {
        stakes.emplace_back("ResVars/InsectParts", left(Puntos.raid.pvpresvarinsectp, Puntos.raid.gotteninsectpart));
    }
    return stakes;
}

}  // namespace

void RaidRecord::MarkOpponent() { Outbox::Write(OpponentsMatch() / "uat", ServerSecond()); }

Handler RaidRecord::Report(float destroyed, int elochange) {
    if (Outbox::Shut()) co_return;
    const Data report = WriteRaid({.nick = Puntos.account.nickname,
                                   .percdestroyed = destroyed,
                                   .timestamp = static_cast<uint64_t>(ServerSecond()),
                                   .elochange = elochange,
                                   .funguslost = Puntos.raid.gottenfungus,
                                   .leaflost = Puntos.raid.gottenleaf,
                                   .seedlost = Puntos.raid.gottenseed,
                                   .insectplost = Puntos.raid.gotteninsectpart,
                                   .clan = Puntos.clan.hasclan ? Puntos.clan.clanname : ""});
    const DataNode match = OpponentsMatch(),
                   record = Database::Open(Puntos.account.bdp) / "PVP" / Puntos.raid.currentenemyid;
    const DataNode board = Outbox::Shared() / "Ranking" / Puntos.raid.currentenemynick;
    const bool listed = Puntos.raid.enemyhasname;
    const int rating = Puntos.raid.currentenemyelorating + elochange;
    const auto stakes = StakesLeft();

    const bool left = co_await Leave(record / "PendAttacks", Puntos.raid.currentenemybattlelogammount, report);
    if (!left) {
        spdlog::warn("The opponent could not be told about the raid");
        Outbox::Write(match / "uat", 0);
        co_return;
    }
    // The server has applied the report itself, and only accepts the same values. The first one shows whether they are.
    bool rated = rating >= LeagueState::lowestrating && rating < Puntos.leagues.maxrank;
    if (rated) {
        const Ended written = co_await (record / "Rating").SetAndWait(rating);
        rated = written.how == Ended::Done;
    }
    if (rated) Outbox::Write(match / "elo", rating);
    if (rated && listed) Outbox::Write(board / "Rating", rating);
    for (const auto& [path, stake] : stakes) Outbox::Write(record.At(path), stake);
    if (destroyed >= RaidReport::victory) {
        Outbox::Write(match / "sh", report["TimeStamp"]);
        Outbox::Write(match / "shpr", 0);
    }
    Outbox::Write(match / "uat", 0);
}

// --- At home ---

Answer<bool> RaidRecord::ReadRaids() {
    const Reading record = co_await Outbox::Raids().Read();
    if (!record) co_return false;
    Puntos.raid.pendattacks.clear();
    readRaids.clear();
    const Data& raids = record.value["PendAttacks"];
    // This rating includes every report. It is used as soon as one of them isn't applied here.
    const int rating = static_cast<int>(record.value["Rating"].Whole().value_or(1000));
    Puntos.raid.pendattackexist = raids.HasChildren();
    for (const auto& [key, raid] : raids.Children()) {
        readRaids.push_back(key);
        if (Puntos.raid.pendattacks.size() == mostRaids) {
            Puntos.raid.pendattackelo = rating;
            continue;
        }
        try {
            Puntos.raid.pendattacks.push_back(std::make_shared<Attacks>(ReadRaid(raid)));
        } catch (const Unreadable& error) {
            spdlog::warn("A raid's report was skipped: {}", error.what());
            Puntos.raid.pendattackelo = rating;
        }
    }
    co_return true;
}

void RaidRecord::ForgetRaids() {
    Outbox::Write("pInfo/Rating", Puntos.leagues.elorating);
    for (const std::string& key : readRaids) Outbox::Write(Outbox::Raids() / "PendAttacks" / key, {});
    readRaids.clear();
    Puntos.raid.pendattacks.clear();
    Puntos.raid.pendattackexist = false;
    Puntos.raid.pendattackelo = 0;
}
