#include "pvp/battle/raid_score.h"

#include <cmath>

#include <spdlog/fmt/fmt.h>

#include "pvp/raid_kind.h"
#include "state/chambers.h"
#include "state/raid.h"

namespace {

constexpr float points[] = {0, 1, 3, 10};  // by kill

struct Loot {
    int *offered, *gotten;
};
constexpr Loot goods[] = {{&Puntos.raid.pvpfungus, &Puntos.raid.gottenfungus},
                          {&Puntos.raid.pvpleaf, &Puntos.raid.gottenleaf},
                          {&Puntos.raid.pvpseed, &Puntos.raid.gottenseed},
                          {&Puntos.raid.pvpinsectpart, &Puntos.raid.gotteninsectpart}};
constexpr int parts = 3;

void Take(const Loot& loot, int amount) {
    *loot.offered -= amount;
    *loot.gotten += amount;
}

}  // namespace

float CutPercent(float percent) {
    const bool isCut = std::nearbyint(percent * 100) / 100 == percent;
    return isCut ? percent : std::floor(percent * 100) / 100;
}

void RaidScore::Begin() {
    const int workers = Puntos.raid.pvpworkers, soldiers = Puntos.raid.pvpsoldiers,
              targets = Puntos.raid.pvpenemytargets;
    const float queen = std::nearbyint(static_cast<float>(20 * workers + 60 * soldiers + 200 * targets) / 100);
    *this = {};
    unitsscore = static_cast<float>(workers + 3 * soldiers + 10 * targets) + queen;
    insectpactive = Puntos.raid.pvpinsectpart >= 0 && Puntos.chambers[Chamber::Parts].level >= 1;
    resscore = static_cast<float>(Puntos.raid.pvpfungus + Puntos.raid.pvpleaf + Puntos.raid.pvpseed +
                                  (insectpactive ? Puntos.raid.pvpinsectpart : 0));
}

bool RaidScore::Add(int kill) {
    if (unitsscore <= 0 || kill < Worker || kill > Creature) return false;
    const float share = points[kill] / unitsscore * 100;
    porcacumulado += share;
    porcentdestroyed += share;
    const float due = porcacumulado * resscore / 100;
    if (due < 1) return false;
    bool moved = false;
    for (int step = static_cast<int>(std::nearbyint(due)); step > 0; --step) moved |= MovePiece();
    if (moved) porcacumulado = 0;
    return true;
}

/// If the goods that are next have run out, fungus is next again and this step is lost. So once there is no fungus
/// left, nothing moves any more.
bool RaidScore::MovePiece() {
    const Loot& loot = goods[lastresremoved];
    const bool partsGo =
        !RaidKind::Now().invented && Puntos.chambers[Chamber::Parts].level >= 1 && porcentdestroyed >= 50;
    const bool moves = *loot.offered >= 1 && (lastresremoved != parts || partsGo);
    lastresremoved = moves ? (lastresremoved + 1) % 4 : 0;
    if (moves) Take(loot, 1);
    return moves;
}

void RaidScore::TakeAll() {
    constexpr int quorrilsParts = 3;  // whatever his stock says
    for (const Loot& loot : goods) {
        if (&loot != &goods[parts] || insectpactive) Take(loot, *loot.offered);
    }
    if (insectpactive && RaidKind::Now().invented) Puntos.raid.gotteninsectpart = quorrilsParts;
    porcentdestroyed = 100;
}

void RaidScore::Cut() {
    if (!RaidKind::Now().invented) porcentdestroyed = CutPercent(porcentdestroyed);
}

std::string RaidScore::Text() const {
    return fmt::format("{:.2f}%", RaidKind::Now().invented ? porcentdestroyed : CutPercent(porcentdestroyed));
}
