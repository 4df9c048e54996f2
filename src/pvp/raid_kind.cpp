#include "pvp/raid_kind.h"

#include "state/raid.h"

namespace {

constexpr float never = std::numeric_limits<float>::infinity();

constexpr RaidKind player{.counts = true, .rated = true, .invented = false, .prizes = {50, 75, 100}};
constexpr RaidKind bot{.counts = true, .rated = false, .invented = true, .prizes = {100, never, never}};
constexpr RaidKind test{.counts = false, .rated = false, .invented = false, .prizes = {50, 75, 100}};

}  // namespace

const RaidKind& RaidKind::Now() { return Puntos.raid.botbattle ? bot : Puntos.raid.testdef ? test : player; }

int RaidKind::PrizesAt(float destroyed) const {
    return static_cast<int>(std::ranges::count_if(prizes, [=](float prize) { return destroyed >= prize; }));
}
