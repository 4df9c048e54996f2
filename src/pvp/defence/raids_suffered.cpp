#include "pvp/defence/raids_suffered.h"

#include "persistence/raid_record.h"
#include "persistence/save_data.h"
#include "server/raid_report.h"
#include "state/leagues.h"
#include "state/raid.h"
#include "state/stocks.h"

namespace {

constexpr int mostPheromones = 3;  // until a new day resets the count
constexpr size_t rows = 3;

bool Held(const Attacks& raid) { return raid.percdestroyed < RaidReport::victory; }

void Lose(int Attacks::*lost, int* stock) {
    for (const auto& raid : Puntos.raid.pendattacks) *stock = std::max(0, *stock - (*raid).*lost);
}

/// Returns how many pheromones were earned.
int PayHeldDefences() {
    int earned = 0;
    for (const auto& raid : Puntos.raid.pendattacks) {
        if (Held(*raid) && Puntos.raid.defpherolimit < mostPheromones) {
            ++Puntos.raid.defpherolimit;
            ++earned;
        }
    }
    Puntos.stock.pheroammount += earned;
    return earned;
}

void ChangeRating() {
    if (Puntos.raid.pendattackelo >= LeagueState::lowestrating) {
        Puntos.leagues.elorating = Puntos.raid.pendattackelo;
    } else {
        for (const auto& raid : Puntos.raid.pendattacks) Puntos.leagues.elorating += raid->elochange;
    }
}

}  // namespace

RaidsSuffered RaidsSuffered::Settle() {
    Lose(&Attacks::funguslost, &Puntos.stock.fungusammount);
    Lose(&Attacks::leaflost, &Puntos.stock.leafammount);
    Lose(&Attacks::seedlost, &Puntos.stock.seedammount);
    Lose(&Attacks::insectplost, &Puntos.stock.insectammount);
    ChangeRating();
    int earned = PayHeldDefences();

    RaidsSuffered suffered;
    const auto& all = Puntos.raid.pendattacks;
    for (auto raid = all.rbegin(); raid != all.rend() && suffered.newest.size() < rows; ++raid) {
        suffered.newest.push_back({**raid, Held(**raid) && earned-- > 0});
    }
    SaveData::SaveResources();
    RaidRecord::Save();
    SaveData::SavePendAttacks();
    return suffered;
}
