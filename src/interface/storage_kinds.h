#pragma once

#include <string_view>

#include "texts/text.h"
#include "units/bonuses.h"

/// How one of the seven storage chambers differs from the others. Stock and capacity are in its row of `chambers`.
struct StorageKind {
    int chamber;                     ///< number of the chamber
    std::string_view object;         ///< its name on the map
    std::string_view heap;           ///< tag of its heap, from which goods are taken out
    std::string_view picture;        ///< of the heap, followed by 1 (nearly empty) to 5
    std::string_view piece;          ///< pool tag of what is taken out
    std::string_view accepts;        ///< tag of what the player may drop; empty: all that is handed over
    float (*seconds)();              ///< to store a dropped piece
    Text label;                      ///< over the bar
    FlowerBonus doubling;            ///< the flower that doubles what workers bring; `None` if there is none
    std::string_view plus;           ///< pool tag of the "+" over the chamber
    std::string_view treasure = {};  ///< name of a find from the hive, worth many pieces
    int treasureAmount = 0;
    int treasurePerPetLevel = 0;
    int (*worth)() = nullptr;  ///< of a worker's piece; null: 1

    int WorkerAmount() const;
};

extern const StorageKind storageKinds[7];
const StorageKind& StorageKindOf(int chamber);
