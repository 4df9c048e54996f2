/*
 * Works out speeds, hit points, damage and the time between bites from a base value and the
 * bonuses kept in Puntos. For speeds and hit points, each percentage is taken of what the step
 * before has left, so shop upgrade, clan perk, flowers and pet multiply and don't add up. A flower
 * or pet that doesn't match leaves the value as it was. The functions only read the state, so a
 * caller that keeps a result has to ask again after a bonus changes.
 */
#include "units/bonuses.h"

#include "state/chambers.h"
#include "state/clan.h"
#include "state/colony.h"
#include "state/coop.h"
#include "state/garden.h"
#include "state/home_map.h"
#include "state/shops.h"

namespace {
bool Holds(const std::shared_ptr<Flower>& slot, FlowerBonus bonus) {
    return slot && slot->type == static_cast<int>(bonus);
}
}  // namespace

bool HasFlower(FlowerBonus bonus) { return Holds(Puntos.garden.fbonus1, bonus) || Holds(Puntos.garden.fbonus2, bonus); }

float FlowerPercent(FlowerBonus bonus) {
    float percent = 0;
    for (const auto& slot : {Puntos.garden.fbonus1, Puntos.garden.fbonus2}) {
        if (Holds(slot, bonus)) percent += slot->percent;
    }
    return percent;
}

float WithFlowers(float value, FlowerBonus bonus) {
    // Two slots with the same flower compound: 100 with 10 percent in each becomes 110 and then
    // 121, while FlowerPercent gives 20 for them.
    for (const auto& slot : {Puntos.garden.fbonus1, Puntos.garden.fbonus2}) {
        if (Holds(slot, bonus)) value += value * Percent(slot->percent);
    }
    return value;
}

// WithPet and the functions for speeds and hit points take this level as a percentage: level 20
// means 20 percent.
float PetLevelWith(PetStat stat) {
    const auto& pet = Puntos.garden.activepet;
    const int number = static_cast<int>(stat);
    return pet && (pet->stat1 == number || pet->stat2 == number) ? static_cast<float>(pet->level) : 0;
}

float PetLevelInRoom(PetStat stat) { return PetLevelWith(stat) * (Puntos.coop.boostaphid ? 2 : 1); }

int WithPet(int damage) {
    const float level = PetLevelInRoom(PetStat::RoomDamage);
    // A matching pet adds at least 1: 4 percent of 10 damage rounds to 0, and still the blow does
    // 11.
    const auto more = static_cast<int>(std::nearbyint(static_cast<float>(damage) * Percent(level)));
    return level > 0 ? damage + std::max(1, more) : damage;
}

float PlayerSpeed(float base) {
    float speed = base + base * Percent(Puntos.shops.rspspeedbonus[Puntos.shops.rspspeedlv]);
    if (Puntos.clan.hasclan && Puntos.clan.clp2)
        speed += speed * Percent(Puntos.clan.clperkpercent1[Puntos.clan.perkindex]);
    speed += speed * Percent(PetLevelWith(PetStat::PlayerSpeed));
    return WithFlowers(speed, FlowerBonus::PlayerSpeed);
}

int SoldierHp() {
    auto hp = static_cast<float>(Puntos.colony.soldierhp[Puntos.chambers[Chamber::Queen].level]);
    hp += hp * Percent(Puntos.shops.hsshpbonus[Puntos.shops.hsshplv]);
    if (Puntos.clan.hasclan && Puntos.clan.clp4) hp += hp * Percent(Puntos.clan.clperkpercent1[Puntos.clan.perkindex]);
    hp += hp * Percent(PetLevelWith(PetStat::SoldierHp));
    // Rounded once, at the end, so that small bonuses aren't lost between the steps.
    return static_cast<int>(std::nearbyint(hp));
}

float SoldierSpeed(float base) {
    float speed = base + base * Percent(Puntos.shops.hssspeedbonus[Puntos.shops.hssspeedlv]);
    if (Puntos.clan.hasclan && Puntos.clan.clp3)
        speed += speed * Percent(Puntos.clan.clperkpercent1[Puntos.clan.perkindex]);
    speed = WithFlowers(speed, FlowerBonus::SoldierSpeed);
    return speed + speed * Percent(PetLevelWith(PetStat::SoldierSpeed));
}

float WorkerSpeed(float base) {
    float speed = base + base * Percent(Puntos.shops.hswspeedbonus[Puntos.shops.hswspeedlv]);
    if (Puntos.clan.hasclan && Puntos.clan.clp1)
        speed += speed * Percent(Puntos.clan.clperkpercent1[Puntos.clan.perkindex]);
    return WithFlowers(speed, FlowerBonus::WorkerSpeed);
}

float InRain(float speed, float share) {
    return Puntos.map.raining && !HasFlower(FlowerBonus::Rainproof) ? speed * share : speed;
}

float FireAntSpeed(float base) { return base - base * Percent(PetLevelWith(PetStat::SlowFireAnts)); }

/// Each further level of the pet helps less.
float BiteRate() {
    const float rate = Puntos.colony.soldierattackrate[Puntos.chambers[Chamber::Queen].level],
                level = PetLevelWith(PetStat::AttackRate);
    // The share per level sinks from 0.0092 toward 0.0075 at level 40. With a rate of 1 second,
    // level 20 takes off 0.167 and level 40 takes off 0.3, which leaves 0.7 seconds.
    return rate - level * rate * (0.0092f - level * (0.0092f - 0.0075f) / 40);
}
