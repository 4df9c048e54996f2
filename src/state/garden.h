#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "platform/stage/object.h"
#include "platform/stage/ref.h"
#include "state/list_of.h"
#include "state/puntos.h"

/// A stack of seeds: 1 to 24 grow flowers, 51 to 54 plants that defend the nest.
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
    int status = 0;  // 0 to 5, from empty to ripe
    int64_t starttime = 0;
};

/// A flower and what it does for the colony.
struct Flower {
    int type = 0;
    int subtype = 0;  // two of one kind never work together
    bool oneuse = false;
    int duration = 0;  // seconds, or how many there are of a flower for one use
    float percent = 0;
    int64_t starttime = 0;
};

/// A plant that defends the nest in raids.
struct Defplant {
    int type = 0;  // 1 to 4
    int level = 1;
    // 1 to 15, as it grew.
    int dmg = 0;
    int atkrate = 0;
    int range = 0;
    int hp = 0;
    int pos = 0;  // 1 to 4 where it stands, 0 in the bag
};

/// An aphid kept as a pet, with its two gifts.
struct Pet {
    int level = 1;
    int xp = 0;
    std::string color;  // RRGGBB
    int stat1 = 0;      // 1 to 12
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

    int dailydigs = 2;  // left today
    int diggemprice = 50;
    bool alreadygotdigwithad = false;

    // Bought in the garden's shop today.
    int shoplimitredsage = 0;
    int shoplimitfcseed = 0;
    int shoplimitgempack = 0;

    // In total.
    int shoppacksbought = 0;
    int diggemmed = 0;
    int totaldigs = 0;
    int totalharvested = 0;
};
