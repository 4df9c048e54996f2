#pragma once

/// The effect of a garden flower while one of the two bonus slots holds it. The numbers are stored with the colony.
/// Effects that are applied when a flower begins and undone when it ends are in its row of the garden's kinds instead.
enum class FlowerBonus {
    None = 0,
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
    SafeFromFlies = 20,  ///< in the great frog's room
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
    RoomDamage = 9,  ///< to the great frog
    CheapSeeds = 10,
    SoldierHp = 11,
    AttackRate = 12
};

bool HasFlower(FlowerBonus bonus);
/// The sum of the percentages of all slots that hold such a flower.
float FlowerPercent(FlowerBonus bonus);
/// `value` raised by the percentage of each slot that holds such a flower.
float WithFlowers(float value, FlowerBonus bonus);
/// The level of the active pet if one of its two stats is this one, else 0.
float PetLevelWith(PetStat stat);
/// The same in the great frog's room, where a booster doubles the level.
float PetLevelInRoom(PetStat stat);
/// The damage of a blow at the great frog, with the pet's bonus.
int WithPet(int damage);

// The values of the colony's ants, with all upgrades and bonuses.
/// The player's own ant, with nothing in its jaws.
float PlayerSpeed(float base);
/// Hit points of an unhurt soldier.
int SoldierHp();
/// Before rain slows it down.
float SoldierSpeed(float base);
/// The same for workers, but without the pet's bonus: it doesn't help the workers of a convoy.
float WorkerSpeed(float base);
/// A speed in the current weather: rain multiplies it by `share`, unless a flower helps.
float InRain(float speed, float share);
/// Seconds between two bites at a creature.
float BiteRate();
/// The pet may slow them down.
float FireAntSpeed(float base);

constexpr float Percent(float percent) { return percent / 100; }
