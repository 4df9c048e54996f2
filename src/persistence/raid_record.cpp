#include "persistence/raid_record.h"

#include <spdlog/spdlog.h>

#include "persistence/outbox.h"
#include "persistence/records.h"
#include "texts/typed.h"

namespace {

constexpr int lowestRating = 700;
constexpr size_t mostRaids = 25;

std::vector<std::string> readRaids;  // their keys

int CreatureScore() {
    constexpr LevelTable<int> byStars{0, 75, 170, 400, 1000};
    int score = 0;
    for (const auto& creature : Puntos.creatures) {
        if (creature->stars >= 1 && creature->stars <= byStars.Top()) score += byStars[creature->stars];
    }
    return score;
}

int DefendingWorkers() {
    const int workers = Puntos.antworkerpop;
    return workers <= 30 ? workers : std::clamp(workers * 30 / 100, 30, 50);
}

/// Soldiers at their three posts. If the player placed all of them, the largest post takes what rounding leaves over.
Data DefendingSoldiers() {
    const int soldiers = Puntos.antsoldierpop;
    const int percent[] = {Puntos.defsoldierin, Puntos.defsoldierout, Puntos.defsoldierqueen};
    int posts[] = {soldiers * percent[0] / 100, soldiers * percent[1] / 100, soldiers * percent[2] / 100};
    if (percent[0] + percent[1] + percent[2] == 100) {
        const auto largest = std::ranges::max_element(percent) - percent;  // the first of equals: the nest
        posts[largest] += soldiers - posts[0] - posts[1] - posts[2];
    }
    Data record;
    record.Put("level", Puntos.queenchamberlv - 1);
    record.Put("Total", std::clamp(soldiers, 0, ShopState::rssmaxbonus[Puntos.rssmaxlv]));
    record.Put("defendingEntrance", posts[1]);
    record.Put("defendingAnthill", posts[0]);
    record.Put("defendingQueen", posts[2]);
    return record;
}

int Lootable(int64_t stock, int percent, int most) {
    return static_cast<int>(std::clamp<int64_t>((stock * percent + 99) / 100, 0, most));
}

Data PlacedPlants() {
    ListOf<Defplant> placed;
    std::ranges::copy_if(Puntos.myplants, std::back_inserter(placed),
                         [](const auto& plant) { return plant->pos >= 1; });
    return WriteList(placed);
}

void SaveLeaderboard(const std::string& clan) {
    if (Puntos.nickname.empty()) return;
    const DataNode shared = Outbox::Shared();
    Outbox::Write(shared / "searcher" / Puntos.nickname, Puntos.fbid);
    if (Puntos.elorating >= Puntos.maxrank) return;
    const DataNode row = shared / "Ranking" / Puntos.nickname;
    Outbox::Write(row / "Rating", Puntos.elorating);
    Outbox::Write(row / "Wins", Puntos.pvpwins);
    Outbox::Write(row / "Clan", clan);
}

void SaveMatchValues() {
    const DataNode match = Outbox::Match();
    Outbox::Write(match / "log", Puntos.nettime / 1000);
    Outbox::Write(match / "elo", Puntos.elorating);
    Outbox::Write(match / "pvps", Puntos.pvpscore);
}

void SaveDefence(const std::string& clan) {
    const DataNode raids = Outbox::Raids();
    const auto write = [&raids](const char* path, Data value) { Outbox::Write(raids.At(path), std::move(value)); };
    write("QueenChamberLV", Puntos.queenchamberlv);
    write("Nickname", Puntos.nickname);
    write("Clan", clan);
    write("Rating", Puntos.elorating);
    write("PVPScore", Puntos.pvpscore);
    if (Puntos.hswspeedlv > 0 || Puntos.hssspeedlv > 0 || Puntos.hsshplv > 0) {
        write("Bonus/wspeed", Puntos.hswspeedlv);
        write("Bonus/sspeed", Puntos.hssspeedlv);
        write("Bonus/shp", Puntos.hsshplv);
    }
    if (Puntos.rsvhplv > 0) {
        write("BonusR/vhp", Puntos.rsvhplv);
        write("BonusR/vatk", Puntos.rsvatklv);
        write("BonusR/vrange", Puntos.rsvrangelv);
    }
    write("DefVars/Soldiers", DefendingSoldiers());
    write("DefVars/Workers", DefendingWorkers());
    write("DefVars/DefPlants", PlacedPlants());
    write("ResVars/Fungus", Lootable(Puntos.fungusammount, 33, 3000));
    write("ResVars/Leaves", Lootable(Puntos.leafammount, 33, 3000));
    write("ResVars/Seeds", Lootable(Puntos.seedammount, 33, 3000));
    write("ResVars/InsectParts", Puntos.insectchamberlv ? Lootable(Puntos.insectammount, 10, 1000) : -1);
}

Attacks ReadRaid(const Data& stored) {
    const Data& lost = stored["ResLost"];
    return {.nick = Decoder(PlainText(stored["Enemy"])),
            .percdestroyed = std::nearbyint(DecimalOf(stored["Percentage"]) * 100) / 100,
            .timestamp = static_cast<uint64_t>(LongOf(stored["TimeStamp"])),
            .elochange = WholeOf(stored["EloChanged"]),
            .funguslost = WholeOf(lost["Food"]),
            .leaflost = WholeOf(lost["Leaves"]),
            .seedlost = WholeOf(lost["Seeds"]),
            .insectplost = WholeOf(lost["InsectParts"]),
            .clan = stored["Clan"].Exists() ? Decoder(PlainText(stored["Clan"])) : ""};
}

}  // namespace

void RaidRecord::Save() {
    if (Outbox::Shut() || Puntos.queenchamberlv < 2) return;
    const std::string clan = Puntos.hasclan ? Puntos.clanname : " ";
    SaveLeaderboard(clan);  // with the rating as it is, however low
    Puntos.elorating = std::max(Puntos.elorating, lowestRating);
    Puntos.pvpscore = CreatureScore() + Puntos.antsoldierpop * Puntos.queenchamberlv;
    SaveMatchValues();
    SaveDefence(clan);
    Outbox::Save(Writer::RaidRecord);
}

Answer<bool> RaidRecord::ReadRaids() {
    const Reading record = co_await Outbox::Raids().Read();
    if (!record) co_return false;
    Puntos.pendattacks.clear();
    readRaids.clear();
    const Data& raids = record.value["PendAttacks"];
    const int rating = static_cast<int>(record.value["Rating"].Whole().value_or(1000));
    Puntos.pendattackexist = raids.HasChildren();
    for (const auto& [key, raid] : raids.Children()) {
        if (readRaids.size() == mostRaids) {
            Puntos.pendattackelo = rating;  // the reports no longer add up to it
            break;
        }
        readRaids.push_back(key);
        try {
            Puntos.pendattacks.push_back(std::make_shared<Attacks>(ReadRaid(raid)));
        } catch (const Unreadable& error) {
            spdlog::warn("A raid's report left out: {}", error.what());
            Puntos.pendattackelo = rating;
        }
    }
    co_return true;
}

void RaidRecord::ForgetRaids() {
    Outbox::Write("pInfo/Rating", Puntos.elorating);
    for (const std::string& key : readRaids) Outbox::Write(Outbox::Raids() / "PendAttacks" / key, {});
    readRaids.clear();
    Puntos.pendattacks.clear();
    Puntos.pendattackexist = false;
    Puntos.pendattackelo = 0;
}
