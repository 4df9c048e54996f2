#include "units/bonuses.h"

#include "state/puntos.h"

namespace {
bool Holds(const std::shared_ptr<Flower>& slot, FlowerBonus bonus) {
    return slot && slot->type == static_cast<int>(bonus);
}
}  // namespace

bool HasFlower(FlowerBonus bonus) { return Holds(Puntos.fbonus1, bonus) || Holds(Puntos.fbonus2, bonus); }

float FlowerPercent(FlowerBonus bonus) {
    float percent = 0;
    for (const auto& slot : {Puntos.fbonus1, Puntos.fbonus2}) {
        if (Holds(slot, bonus)) percent += slot->percent;
    }
    return percent;
}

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

int WithPet(int damage) {
    const float level = PetLevelWith(PetStat::RoomDamage) * (Puntos.boostaphid ? 2 : 1);
    const auto more = static_cast<int>(std::nearbyint(static_cast<float>(damage) * Percent(level)));
    return level > 0 ? damage + std::max(1, more) : damage;
}

float PlayerSpeed(float base) {
    float speed = base + base * Percent(Puntos.rspspeedbonus[Puntos.rspspeedlv]);
    if (Puntos.hasclan && Puntos.clp2) speed += speed * Percent(Puntos.clperkpercent1[Puntos.perkindex]);
    speed += speed * Percent(PetLevelWith(PetStat::PlayerSpeed));
    return WithFlowers(speed, FlowerBonus::PlayerSpeed);
}

int SoldierHp() {
    auto hp = static_cast<float>(Puntos.soldierhp[Puntos.queenchamberlv]);
    hp += hp * Percent(Puntos.hsshpbonus[Puntos.hsshplv]);
    if (Puntos.hasclan && Puntos.clp4) hp += hp * Percent(Puntos.clperkpercent1[Puntos.perkindex]);
    hp += hp * Percent(PetLevelWith(PetStat::SoldierHp));
    return static_cast<int>(std::nearbyint(hp));
}

float SoldierSpeed(float base) {
    float speed = base + base * Percent(Puntos.hssspeedbonus[Puntos.hssspeedlv]);
    if (Puntos.hasclan && Puntos.clp3) speed += speed * Percent(Puntos.clperkpercent1[Puntos.perkindex]);
    speed = WithFlowers(speed, FlowerBonus::SoldierSpeed);
    return speed + speed * Percent(PetLevelWith(PetStat::SoldierSpeed));
}

float WorkerSpeed(float base) {
    float speed = base + base * Percent(Puntos.hswspeedbonus[Puntos.hswspeedlv]);
    if (Puntos.hasclan && Puntos.clp1) speed += speed * Percent(Puntos.clperkpercent1[Puntos.perkindex]);
    return WithFlowers(speed, FlowerBonus::WorkerSpeed);
}

float InRain(float speed, float share) {
    return Puntos.raining && !HasFlower(FlowerBonus::Rainproof) ? speed * share : speed;
}

float FireAntSpeed(float base) { return base - base * Percent(PetLevelWith(PetStat::SlowFireAnts)); }

/// A pet's levels help less and less.
float BiteRate() {
    const float rate = Puntos.soldierattackrate[Puntos.queenchamberlv], level = PetLevelWith(PetStat::AttackRate);
    return rate - level * rate * (0.0092f - level * (0.0092f - 0.0075f) / 40);
}
