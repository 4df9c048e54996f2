#pragma once

/// What a flower of the garden does while one of the two bonus slots holds it. The numbers are stored with the colony.
/// What begins and ends with a flower stands in its row of the garden's kinds instead.
enum class FlowerBonus {
    SoldierSpeed = 1,
    ArmySpeed = 2,  ///< of the player's creatures in raids
    UncommonCreatures = 4,
    ToughSoldiers = 6,  ///< for a while in each raid
    Spitting = 7,       ///< the player's ant, in raids
    ExtraDamage = 8,
    RareCreatures = 9,
    FusionChance = 11,
    DoubleResin = 12,
    AcornArrow = 13,
    WorkerSpeed = 14,
    Rainproof = 15,
    DoubleWater = 16,
    LongDisguise = 17,
    QuickEggs = 18,
    PlayerSpeed = 19,
    SafeFromFlies = 20,  ///< at the pond's frog
    DoubleGoods = 21,
    Loot = 22,
    DungeonHoneydew = 23,
    LuckWithPets = 24,
};

/// What an aphid pet improves, by its level.
enum class PetStat {
    WorkerSpeed = 1,
    PlayerSpeed = 2,
    SlowFireAnts = 3,
    ArmySpeed = 4,  ///< of the player's creatures in raids
    SoldierSpeed = 5,
    HiveFinds = 6,
    RoomCostume = 7,
    RoomRewards = 8,
    RoomDamage = 9,  ///< to the pond's frog
    CheapSeeds = 10,
    SoldierHp = 11,
    AttackRate = 12
};

bool HasFlower(FlowerBonus bonus);
/// The percentages of all slots that hold such a flower.
float FlowerPercent(FlowerBonus bonus);
/// `value` raised by the percentage of each slot that holds such a flower.
float WithFlowers(float value, FlowerBonus bonus);
/// The level of the active pet if one of its two stats is this one, else 0.
float PetLevelWith(PetStat stat);
/// A blow at the great frog, and what the pet adds.
int WithPet(int damage);

// What the colony's ants are, with all that raises it.
/// The player's own ant, with nothing in its jaws.
float PlayerSpeed(float base);
/// Hit points of an unhurt soldier.
int SoldierHp();
/// Before rain slows it down.
float SoldierSpeed(float base);
/// The same for workers, without the pet: those of a convoy have other company.
float WorkerSpeed(float base);
/// What rain leaves of a speed: so many of it, unless a flower helps.
float InRain(float speed, float share);
/// Seconds between two bites at a creature.
float BiteRate();
/// A pet in their way slows them down.
float FireAntSpeed(float base);

constexpr float Percent(float percent) { return percent / 100; }
