#pragma once

/// What a flower of the garden does while one of the two bonus slots holds it. The numbers are stored with the colony.
enum class FlowerBonus {
    SoldierSpeed = 1,
    UncommonCreatures = 4,
    ExtraDamage = 8,
    RareCreatures = 9,
    DoubleResin = 12,
    AcornArrow = 13,
    WorkerSpeed = 14,
    Rainproof = 15,
    DoubleWater = 16,
    QuickEggs = 18,
    PlayerSpeed = 19,
    DoubleGoods = 21,
};

/// What an aphid pet improves, by its level.
enum class PetStat {
    WorkerSpeed = 1,
    PlayerSpeed = 2,
    SoldierSpeed = 5,
    HiveFinds = 6,
    SoldierHp = 11,
    AttackRate = 12
};

bool HasFlower(FlowerBonus bonus);
/// `value` raised by the percentage of each slot that holds such a flower.
float WithFlowers(float value, FlowerBonus bonus);
/// The level of the active pet if one of its two stats is this one, else 0.
float PetLevelWith(PetStat stat);

constexpr float Percent(float percent) { return percent / 100; }
