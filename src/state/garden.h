#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "platform/stage/object.h"
#include "platform/stage/ref.h"
#include "state/list_of.h"
#include "state/puntos.h"

/// A stack of seeds. Types 1 to 24 grow into flowers, 51 to 54 into plants that defend the nest.
struct Seed {
    int type = 0;
    int amount = 0;
};

/// One of the six plots.
struct GardenPatch {
    int ix = 0;  // 1 to 6
    Ref<Object> obj;
    int seedtype = 0;
    bool unlocked = false;
    int status = 0;         // 0 to 5, from empty to ripe
    int64_t starttime = 0;  // server second at which this stage began
};

/// A flower and what it does for the colony.
struct Flower {
    int type = 0;
    int subtype = 0;  // two flowers of one subtype never work at the same time
    bool oneuse = false;
    int duration = 0;  // seconds; of flowers for one use, their number
    float percent = 0;
    int64_t starttime = 0;  // server second at which it was switched on
};

/// A plant that defends the nest in raids.
struct Defplant {
    int type = 0;  // 1 to 4
    int level = 1;
    // Its qualities, each 1 to 15, drawn at the harvest.
    int dmg = 0;
    int atkrate = 0;
    int range = 0;
    int hp = 0;
    int pos = 0;  // 1 to 4 where it stands, 0 in the bag
};

/// An aphid kept as a pet, with its two bonuses.
struct Pet {
    int level = 1;
    int xp = 0;
    std::string color;  // RRGGBB
    int stat1 = 0;      // the two bonuses, 1 to 12: see PetStat
    int stat2 = 0;
    bool isactive = false;
    std::string name;
};

/// The garden, its harvest and its pets.
struct GardenState {
    ListOf<GardenPatch> gardenpatch;
    int patchtimer = 3600;  // seconds from one stage to the next
    ListOf<Seed> seedinv;
    ListOf<Flower> flowerinv;
    std::shared_ptr<Flower> fbonus1;  // the flowers at work
    std::shared_ptr<Flower> fbonus2;
    ListOf<Defplant> myplants;

    ListOf<Pet> pets;
    std::shared_ptr<Pet> activepet;  // one of `pets`

    int dailydigs = 2;     // left today
    int diggemprice = 50;  // gems for one more dig
    bool alreadygotdigwithad = false;

    // Bought in the garden's shop today.
    int shoplimitredsage = 0;  // sage seeds
    int shoplimitfcseed = 0;   // seeds of plants that defend the nest
    int shoplimitgempack = 0;  // packs for gems

    // In total.
    int shoppacksbought = 0;
    int diggemmed = 0;  // digs bought for gems
    int totaldigs = 0;
    int totalharvested = 0;
};
