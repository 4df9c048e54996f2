#include "coop/lobby/requirements.h"

#include "coop/framework/room_rules.h"
#include "events/christmas_crab.h"
#include "interface/alerts.h"
#include "texts/lang.h"

namespace {

constexpr int termites = 1, crab = 2, frog = 4, christmas = 8;  // rooms, as a set

/// Those whom the player brings, and one more: a nest is not left alone.
int SoldiersNeeded() {
    const int brought = Puntos.rssmaxbonus[Puntos.rssmaxlv] * 10 / 100 + (Puntos.boostextra ? 3 : 0);
    return brought + 1;
}

/// So much of something in the colony.
struct Row {
    int rooms;
    int GameState::*has;
    int least;
    std::string_view picture;
    Text why;
    int (*leastNow)() = nullptr;  ///< where it depends

    int Least() const { return leastNow ? leastNow() : least; }
    bool Met() const { return Puntos.*has >= Least(); }
};

using State = GameState;
constexpr Row rows[] = {
    {termites | frog, &State::resinechamberlv, 1, "icon/chamber_resin", Lang.q71},
    {crab | frog | christmas, &State::slavechamberlv, 1, "icon/chamber_creatures", Lang.needslavechamber},
    {frog, &State::honeychamberlv, 1, "icon/chamber_honeydew", Lang.q56},
    {frog, &State::queenchamberlv, 8, "icon/chamber_queen", Lang.q73},
    {termites | crab | christmas, &State::queenchamberlv, 2, "icon/chamber_queen", Lang.nosoldiers},
    {termites | crab | christmas, &State::antsoldierpop, 0, "icon/soldier", Lang.nosoldiers, SoldiersNeeded},
};

bool IsFor(const Row& row, int room) { return row.rooms & 1 << (room - 1); }

std::string_view PictureOf(int StockState::*stock) {
    const auto found = std::ranges::find(questGoods, stock, &QuestGoods::stock);
    return found == std::end(questGoods) ? std::string_view() : found->icon;
}

/// One chamber's message names another level.
std::string WhyNot(const Row& row) {
    std::string why(row.why);
    if (row.why == Lang.q73) why.replace(why.find('6'), 1, std::to_string(row.least));
    return why;
}

}  // namespace

bool Requirements::PaysToday(int room) {
    if (Puntos.*RoomRules::Of(room).tries == 0) return true;
    const bool practises = Puntos.frogpractice && Puntos.frogpracticecounter < Puntos.frogpracticemax;
    return room == 3 && (Puntos.frogtestmode || practises);
}

bool Requirements::IsWanted(int room) { return room != RoomRules::christmas || ChristmasCrab::WantsWins(); }

bool Requirements::Met(int room, int groups) {
    const auto refuse = [](const std::string& why) {
        Alerts::ShowAlert(why);
        return false;
    };
    if (groups & Limit && !PaysToday(room)) return refuse(Lang.limitreached);
    if (groups & Limit && !IsWanted(room)) return refuse(Lang.maxrewards);
    for (const Row& row : rows) {
        if (groups & Colony && IsFor(row, room) && !row.Met()) return refuse(WhyNot(row));
    }
    const bool covered = Puntos.pherobdaily >= RoomRules::tokens && Stocks::Cover(RoomRules::Of(room).entry());
    return !(groups & Price) || covered || RoomRules::Of(room).IsFree() || refuse(Lang.notenough);
}

std::vector<Requirements::Shown> Requirements::Of(int room) {
    std::vector<Shown> shown;
    for (const Row& row : rows) {
        if (IsFor(row, room)) shown.push_back({row.picture, row.Least(), row.Met()});
    }
    if (RoomRules::Of(room).IsFree()) return shown;
    shown.push_back({"icon/battle_token", RoomRules::tokens, Puntos.pherobdaily >= RoomRules::tokens});
    for (const Goods& goods : RoomRules::Of(room).entry()) {
        shown.push_back({PictureOf(goods.stock), goods.amount, Stocks::Cover({&goods, 1})});
    }
    return shown;
}
