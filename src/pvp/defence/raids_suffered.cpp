#include "pvp/defence/raids_suffered.h"

#include "persistence/save_data.h"
#include "server/raid_report.h"
#include "state/puntos.h"

namespace {

constexpr int mostPheromones = 3;  // until the count begins anew
constexpr size_t rows = 3;

bool Held(const Attacks& raid) { return raid.percdestroyed < RaidReport::victory; }

void Lose(int Attacks::*lost, int GameState::*stock) {
    for (const auto& raid : Puntos.pendattacks) Puntos.*stock = std::max(0, Puntos.*stock - (*raid).*lost);
}

/// How many were earned.
int PayHeldDefences() {
    int earned = 0;
    for (const auto& raid : Puntos.pendattacks) {
        if (Held(*raid) && Puntos.defpherolimit < mostPheromones) {
            ++Puntos.defpherolimit;
            ++earned;
        }
    }
    Puntos.pheroammount += earned;
    return earned;
}

void ChangeRating() {
    if (Puntos.pendattackelo >= LeagueState::lowestrating) {
        Puntos.elorating = Puntos.pendattackelo;
    } else {
        for (const auto& raid : Puntos.pendattacks) Puntos.elorating += raid->elochange;
    }
}

}  // namespace

RaidsSuffered RaidsSuffered::Settle() {
    Lose(&Attacks::funguslost, &GameState::fungusammount);
    Lose(&Attacks::leaflost, &GameState::leafammount);
    Lose(&Attacks::seedlost, &GameState::seedammount);
    Lose(&Attacks::insectplost, &GameState::insectammount);
    ChangeRating();
    int earned = PayHeldDefences();

    RaidsSuffered suffered;
    const auto& all = Puntos.pendattacks;
    for (auto raid = all.rbegin(); raid != all.rend() && suffered.newest.size() < rows; ++raid) {
        suffered.newest.push_back({**raid, Held(**raid) && earned-- > 0});
    }
    SaveData::SaveResources();
    SaveData::SavePVPData();
    SaveData::SavePendAttacks();
    return suffered;
}
