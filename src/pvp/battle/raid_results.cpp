#include "pvp/battle/raid_results.h"

#include <algorithm>
#include <cmath>

#include "pvp/battle/raid_score.h"
#include "pvp/raid_kind.h"
#include "state/chambers.h"
#include "state/leagues.h"
#include "state/raid.h"
#include "state/stocks.h"
#include "units/bonuses.h"

namespace {

constexpr float half = 50;  // percent that win a raid against a player

int Rounded(float number) { return static_cast<int>(std::nearbyint(number)); }
/// `percent` of an amount, rounded.
int Share(float percent, int amount) { return Rounded(percent * static_cast<float>(amount) / 100); }

/// The rating points at stake: the likelier the winner was to win, the fewer.
int Step(int winner, int loser) {
    const float chance = 1 / (std::pow(10.0f, static_cast<float>(loser - winner) / 400) + 1);
    return std::clamp(Rounded(30 * (1 - chance)), 8, 40);
}

struct Stock {
    int taken, left;
    bool Poor(int bonus, int floor) const { return taken + left + bonus < floor; }
};

class BonusOf {
public:
    BonusOf(float destroyed, int rating)
        : destroyed(destroyed), flower(FlowerPercent(FlowerBonus::Loot)), league(LeagueOf(rating)) {}

    int Goods(const Stock& stock) const {
        const int bonus = OfLeague(stock);
        return stock.Poor(bonus, league.floor) ? std::max(bonus, Least(league.floor) - stock.taken) : bonus;
    }
    int Parts(const Stock& stock) const {
        constexpr int few = 4;
        if (stock.left == -1 || Puntos.chambers[Chamber::Parts].level == 0) return 0;
        const int bonus = OfLeague(stock);
        return stock.Poor(bonus, few) ? Least(league.partsfloor) : bonus;
    }

private:
    int OfLeague(const Stock& stock) const { return Share(flower + static_cast<float>(league.bonus), stock.taken); }
    int Least(int floor) const {
        const int base = Share(destroyed, floor);
        return base + Share(flower, base);
    }

    float destroyed, flower;
    const League& league;
};

}  // namespace

RatingChange RatingChangeOf(float destroyed, int attacker, int defender, bool inactive) {
    if (destroyed >= half) {
        const int won = Share(destroyed, Step(attacker, defender));
        return {won, -won};
    }
    const int lost = Share(100 - destroyed, Step(defender, attacker));
    return {-lost, inactive ? 0 : lost};
}

RaidResults RaidResults::Of(float destroyed) {
    const RaidKind& kind = RaidKind::Now();
    destroyed = std::clamp(destroyed, 0.0f, 100.0f);
    RaidResults results;
    results.gottenphero = kind.PrizesAt(destroyed);
    results.victory = results.gottenphero > 0;
    if (kind.rated) {
        const auto change = RatingChangeOf(destroyed, Puntos.leagues.elorating, Puntos.raid.currentenemyelorating,
                                           Puntos.raid.currentenemyinactive);
        results.p1final = change.attacker;
        results.p2final = change.defender;
    }
    results.destroyed = kind.invented ? std::nearbyint(destroyed * 100) / 100 : CutPercent(destroyed);
    if (!kind.rated) return results;
    const BonusOf bonus(results.destroyed, Puntos.leagues.elorating + results.p1final);
    results.extra = {.food = bonus.Goods({Puntos.raid.gottenfungus, Puntos.raid.pvpfungus}),
                     .leaf = bonus.Goods({Puntos.raid.gottenleaf, Puntos.raid.pvpleaf}),
                     .seed = bonus.Goods({Puntos.raid.gottenseed, Puntos.raid.pvpseed}),
                     .insect = bonus.Parts({Puntos.raid.gotteninsectpart, Puntos.raid.pvpinsectpart})};
    return results;
}

const League& PayingLeague() { return RaidKind::Now().invented ? leagues[0] : LeagueOf(Puntos.leagues.elorating); }

int StockWith(int stock, int brought, int capacity) { return std::min(stock + std::max(brought, 0), capacity); }
