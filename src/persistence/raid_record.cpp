#include "persistence/raid_record.h"

#include "persistence/outbox.h"
#include "persistence/records.h"
#include "persistence/save_data.h"
#include "state/account.h"
#include "state/chambers.h"
#include "state/clan.h"
#include "state/colony.h"
#include "state/creatures.h"
#include "state/defence_posts.h"
#include "state/garden.h"
#include "state/leagues.h"
#include "state/level_table.h"
#include "state/list_of.h"
#include "state/raid.h"
#include "state/shops.h"
#include "state/skins.h"
#include "state/statistics.h"
#include "state/stocks.h"

namespace {

int CreatureScore() {
    constexpr LevelTable<int> byStars{0, 75, 170, 400, 1000};
    int score = 0;
    for (const auto& creature : Puntos.creatures.creatures) {
        if (creature->stars >= 1 && creature->stars <= byStars.Top()) score += byStars[creature->stars];
    }
    return score;
}

int DefendingWorkers() {
    const int workers = Puntos.colony.antworkerpop;
    return workers <= 30 ? workers : std::clamp(workers * 30 / 100, 30, 50);
}

Data DefendingSoldiers() {
    const int soldiers = Puntos.colony.antsoldierpop;
    const DefencePosts percent{Puntos.raid.defsoldierin, Puntos.raid.defsoldierout, Puntos.raid.defsoldierqueen};
    const DefencePosts posts = DefencePosts::Of(soldiers, percent);
    Data record;
    record.Put("level", Puntos.chambers[Chamber::Queen].level - 1);
    record.Put("Total", std::clamp(soldiers, 0, ShopState::rssmaxbonus[Puntos.shops.rssmaxlv]));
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
    std::ranges::copy_if(Puntos.garden.myplants, std::back_inserter(placed),
                         [](const auto& plant) { return plant->pos >= 1; });
    return WriteList(placed);
}

void SaveLeaderboard(const std::string& clan) {
    if (Puntos.account.nickname.empty()) return;
    const DataNode shared = Outbox::Shared();
    Outbox::Write(shared / "searcher" / Puntos.account.nickname, Puntos.account.fbid);
    if (Puntos.leagues.elorating >= Puntos.leagues.maxrank) return;
    const DataNode row = shared / "Ranking" / Puntos.account.nickname;
    Outbox::Write(row / "Rating", Puntos.leagues.elorating);
    Outbox::Write(row / "Wins", Puntos.statistics.pvpwins);
    Outbox::Write(row / "Clan", clan);
}

void SaveMatchValues() {
    const DataNode match = Outbox::Match();
    SaveData::MarkOnline();
    Outbox::Write(match / "pvps", Puntos.raid.pvpscore);
    // The world takes it only after the colony. What is awaited is sent last.
    (match / "elo").SetAndWait(Puntos.leagues.elorating);
}

void SaveDefence(const std::string& clan) {
    const DataNode raids = Outbox::Raids();
    const auto write = [&raids](const char* path, Data value) { Outbox::Write(raids.At(path), std::move(value)); };
    write("QueenChamberLV", Puntos.chambers[Chamber::Queen].level);
    write("Nickname", Puntos.account.nickname);
    write("Clan", clan);
    write("Skin", Puntos.skins.skinselected);
    write("Skin2", Puntos.skins.skin2selected);
    write("Rating", Puntos.leagues.elorating);
    write("PVPScore", Puntos.raid.pvpscore);
    if (Puntos.shops.hswspeedlv > 0 || Puntos.shops.hssspeedlv > 0 || Puntos.shops.hsshplv > 0) {
        write("Bonus/wspeed", Puntos.shops.hswspeedlv);
        write("Bonus/sspeed", Puntos.shops.hssspeedlv);
        write("Bonus/shp", Puntos.shops.hsshplv);
    }
    if (Puntos.shops.rsvhplv > 0) {
        write("BonusR/vhp", Puntos.shops.rsvhplv);
        write("BonusR/vatk", Puntos.shops.rsvatklv);
        write("BonusR/vrange", Puntos.shops.rsvrangelv);
    }
    write("DefVars/Soldiers", DefendingSoldiers());
    write("DefVars/Workers", DefendingWorkers());
    write("DefVars/DefPlants", PlacedPlants());
    write("ResVars/Fungus", Lootable(Puntos.stock.fungusammount, 33, 3000));
    write("ResVars/Leaves", Lootable(Puntos.stock.leafammount, 33, 3000));
    write("ResVars/Seeds", Lootable(Puntos.stock.seedammount, 33, 3000));
    write("ResVars/InsectParts",
          Puntos.chambers[Chamber::Parts].level ? Lootable(Puntos.stock.insectammount, 10, 1000) : -1);
}

}  // namespace

void RaidRecord::Save() {
    if (Outbox::Shut() || Puntos.chambers[Chamber::Queen].level < 2) return;
    const std::string clan = Puntos.clan.hasclan ? Puntos.clan.clanname : " ";
    SaveLeaderboard(clan);  // with the rating as it is, however low
    Puntos.leagues.elorating = std::max(Puntos.leagues.elorating, LeagueState::lowestrating);
    Puntos.raid.pvpscore = CreatureScore() + Puntos.colony.antsoldierpop * Puntos.chambers[Chamber::Queen].level;
    SaveMatchValues();
    SaveDefence(clan);
    Outbox::Save(Writer::RaidRecord);
}

void RaidRecord::SaveOutcome(bool rated) {
    if (Outbox::Shut()) return;
    Outbox::Save(Writer::RaidOutcome);
    Outbox::Write(Outbox::Raids().At("DefVars/Soldiers"), DefendingSoldiers());
    SaveData::MarkOnline();
    if (!rated) return;
    Outbox::Write("pInfo/Rating", Puntos.leagues.elorating);
    Outbox::Write(Outbox::Raids() / "Rating", Puntos.leagues.elorating);
    Outbox::Write(Outbox::Match() / "elo", Puntos.leagues.elorating);
}
