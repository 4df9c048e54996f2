#include "units/bonuses.h"

#include "state/puntos.h"

namespace {
bool Holds(const std::shared_ptr<Flower>& slot, FlowerBonus bonus) {
    return slot && slot->type == static_cast<int>(bonus);
}
}  // namespace

bool HasFlower(FlowerBonus bonus) { return Holds(Puntos.fbonus1, bonus) || Holds(Puntos.fbonus2, bonus); }

float WithFlowers(float value, FlowerBonus bonus) {
    for (const auto& slot : {Puntos.fbonus1, Puntos.fbonus2}) {
        if (Holds(slot, bonus)) value += value * Percent(slot->percent);
    }
    return value;
}

float PetLevelWith(PetStat stat) {
    const auto& pet = Puntos.activepet;
    const int number = static_cast<int>(stat);
    return pet && (pet->stat1 == number || pet->stat2 == number) ? static_cast<float>(pet->level) : 0;
}
