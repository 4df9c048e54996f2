#include "coop/lobby/requirements.h"

#include "coop/framework/room_rules.h"
#include "coop/lobby/boosters.h"
#include "events/christmas_crab.h"
#include "interface/alerts.h"
#include "interface/today.h"
#include "state/chambers.h"
#include "state/colony.h"
#include "state/coop.h"
#include "state/quests.h"
#include "state/raid.h"
#include "state/shops.h"
#include "state/stocks.h"
#include "texts/lang.h"
#include "texts/limits.h"
#include "texts/quests.h"
#include "texts/shortages.h"

namespace {

constexpr int termites = 1, crab = 2, frog = 4, christmas = 8;  // rooms, as bit flags

/// The soldiers that the player brings, and one more to guard the nest.
int SoldiersNeeded() {
    const int brought = Puntos.shops.rssmaxbonus[Puntos.shops.rssmaxlv] * 10 / 100 + (Puntos.coop.boostextra ? 3 : 0);
    return brought + 1;
}

/// The least that a colony must have of something.
struct Row {
    int rooms;
    int* has;
    int least;
    std::string_view picture;
    Text why;
    int (*leastNow)() = nullptr;  ///< where the least isn't always the same

    int Least() const { return leastNow ? leastNow() : least; }
    bool Met() const { return *has >= Least(); }
};

constexpr Row rows[] = {
    {termites | frog, &Puntos.chambers[Chamber::Resin].level, 1, "icon/chamber_resin", Lang::q71},
    {crab | frog | christmas, &Puntos.chambers[Chamber::Creatures].level, 1, "icon/chamber_creatures",
     Lang::needslavechamber},
    {frog, &Puntos.chambers[Chamber::Honeydew].level, 1, "icon/chamber_honeydew", Lang::q56},
    {frog, &Puntos.chambers[Chamber::Queen].level, 8, "icon/chamber_queen", Lang::q73},
    {termites | crab | christmas, &Puntos.chambers[Chamber::Queen].level, 2, "icon/chamber_queen", Lang::nosoldiers},
    {termites | crab | christmas, &Puntos.colony.antsoldierpop, 0, "icon/soldier", Lang::nosoldiers, SoldiersNeeded},
};

bool IsFor(const Row& row, int room) { return row.rooms & 1 << (room - 1); }

std::string_view PictureOf(int* stock) {
    const auto found = std::ranges::find(questGoods, stock, &QuestGoods::stock);
    return found == std::end(questGoods) ? std::string_view() : found->icon;
}

/// The text q73 always names level 6; the row may need another one.
std::string WhyNot(const Row& row) {
    std::string why(row.why);
    if (row.why == Lang::q73) why.replace(why.find('6'), 1, std::to_string(row.least));
    return why;
}

}  // namespace

bool Requirements::PaysToday(int room) {
    if (*RoomRules::Of(room).tries == 0) return true;
    const bool practises = Puntos.coop.frogpractice && Puntos.coop.frogpracticecounter < Puntos.coop.frogpracticemax;
    return room == 3 && (Puntos.coop.frogtestmode || practises);
}

bool Requirements::IsWanted(int room) { return room != RoomRules::christmas || ChristmasCrab::WantsWins(); }

bool Requirements::Met(int room, int groups) {
    const auto refuse = [](const std::string& why) {
        Alerts::ShowAlert(why);
        return false;
    };
    if (groups & Limit && !PaysToday(room)) return LoadedToday() && refuse(Lang::limitreached);
    if (groups & Limit && !IsWanted(room)) return refuse(Lang::maxrewards);
    for (const Row& row : rows) {
        if (groups & Colony && IsFor(row, room) && !row.Met()) return refuse(WhyNot(row));
    }
    if (groups & Price && Boosters::FreeGems() < 0) return refuse(Lang::notenoughgems);
    const bool covered = Puntos.raid.pherobdaily >= RoomRules::tokens && Stocks::Cover(RoomRules::Of(room).entry());
    return !(groups & Price) || covered || RoomRules::Of(room).IsFree() || refuse(Lang::notenough);
}

std::vector<Requirements::Shown> Requirements::Of(int room) {
    std::vector<Shown> shown;
    for (const Row& row : rows) {
        if (IsFor(row, room)) shown.push_back({row.picture, row.Least(), row.Met()});
    }
    if (RoomRules::Of(room).IsFree()) return shown;
    shown.push_back({"icon/battle_token", RoomRules::tokens, Puntos.raid.pherobdaily >= RoomRules::tokens});
    for (const Goods& goods : RoomRules::Of(room).entry()) {
        shown.push_back({PictureOf(goods.stock), goods.amount, Stocks::Cover({&goods, 1})});
    }
    return shown;
}
