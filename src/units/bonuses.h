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
    LongDisguise = 17,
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
    RoomRewards = 8,
    SoldierHp = 11,
    AttackRate = 12
};

bool HasFlower(FlowerBonus bonus);
/// `value` raised by the percentage of each slot that holds such a flower.
float WithFlowers(float value, FlowerBonus bonus);
/// The level of the active pet if one of its two stats is this one, else 0.
float PetLevelWith(PetStat stat);

// What the colony's soldiers are, with all that raises it.
/// Hit points of an unhurt one.
int SoldierHp();
/// Before rain slows it down.
float SoldierSpeed(float base);
/// Seconds between two bites at a creature.
float BiteRate();

constexpr float Percent(float percent) { return percent / 100; }
