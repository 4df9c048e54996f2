#include "persistence/raid_record.h"

#include "persistence/outbox.h"
#include "persistence/records.h"
#include "persistence/save_data.h"
#include "state/defence_posts.h"

namespace {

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

Data DefendingSoldiers() {
    const int soldiers = Puntos.antsoldierpop;
    const DefencePosts percent{Puntos.defsoldierin, Puntos.defsoldierout, Puntos.defsoldierqueen};
    const DefencePosts posts = DefencePosts::Of(soldiers, percent);
    Data record;
    record.Put("level", Puntos.queenchamberlv - 1);
    record.Put("Total", std::clamp(soldiers, 0, ShopState::rssmaxbonus[Puntos.rssmaxlv]));
    record.Put("defendingEntrance", posts.out);
    record.Put("defendingAnthill", posts.in);
    record.Put("defendingQueen", posts.queen);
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
    SaveData::ForceOnline();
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

}  // namespace

void RaidRecord::Save() {
    if (Outbox::Shut() || Puntos.queenchamberlv < 2) return;
    const std::string clan = Puntos.hasclan ? Puntos.clanname : " ";
    SaveLeaderboard(clan);  // with the rating as it is, however low
    Puntos.elorating = std::max(Puntos.elorating, LeagueState::lowestrating);
    Puntos.pvpscore = CreatureScore() + Puntos.antsoldierpop * Puntos.queenchamberlv;
    SaveMatchValues();
    SaveDefence(clan);
    Outbox::Save(Writer::RaidRecord);
}

void RaidRecord::SaveOutcome(bool rated) {
    if (Outbox::Shut()) return;
    Outbox::Save(Writer::RaidOutcome);
    Outbox::Write(Outbox::Raids().At("DefVars/Soldiers"), DefendingSoldiers());
    SaveData::ForceOnline();
    if (!rated) return;
    Outbox::Write("pInfo/Rating", Puntos.elorating);
    Outbox::Write(Outbox::Raids() / "Rating", Puntos.elorating);
    Outbox::Write(Outbox::Match() / "elo", Puntos.elorating);
}
