#pragma once

#include <array>

#include "platform/stage/colour.h"
#include "state/level_table.h"
#include "state/puntos.h"
#include "texts/keys.h"

/// The colours and costumes of the player's ants.
struct SkinState {
    int skinselected = 0;    // 0 to 10
    int skin2selected = -1;  // costume, -1 for none
    std::array<int, 11> skinsunlocked{};
    std::array<int, 126> skins2unlocked{};

    // Costumes that were won.
    bool terskunlock = false;
    bool crabskunlock = false;
    bool frogskunlock = false;

    int enemyskinselected = 0;
    int enemyskin2selected = -1;

    static constexpr LevelTable<Colour> antcolor{Colour::Hex(0x4D4D4D), Colour::Hex(0xFFF200), Colour::Hex(0xB3007F),
                                                 Colour::Hex(0xC1492F), Colour::Hex(0x000000), Colour::Hex(0xFFFFFF),
                                                 Colour::Hex(0x37BBFF), Colour::Hex(0x1AFF89), Colour::Hex(0x27D233),
                                                 Colour::Hex(0xFF51AD), Colour::Hex(0x432F93)};
};

/// Costumes that are come by in the same way.
struct CostumeClass {
    enum Listed { Always, OnceOwned, AtTheAnniversary };  // what is owned is listed in any case

    int price;  // gems; 0: it is won, never sold
    Listed listed;
    Text label;
};

inline constexpr CostumeClass regularCostume{250, CostumeClass::Always, {}},
    communityCostume{250, CostumeClass::Always, Lang.community},
    limitedCostume{500, CostumeClass::OnceOwned, Lang.limited},
    anniversaryCostume{500, CostumeClass::AtTheAnniversary, Lang.limited}, earnedCostume{0, CostumeClass::Always, {}},
    secretCostume{0, CostumeClass::OnceOwned, {}};

struct CostumeRange {
    int first;  // up to the next range
    const CostumeClass* kind;
};
inline constexpr CostumeRange costumeRanges[] = {
    {0, &regularCostume},       {16, &earnedCostume},    {17, &limitedCostume},   {19, &earnedCostume},
    {20, &limitedCostume},      {22, &regularCostume},   {26, &communityCostume}, {37, &limitedCostume},
    {41, &earnedCostume},       {42, &regularCostume},   {43, &communityCostume}, {45, &regularCostume},
    {48, &limitedCostume},      {51, &communityCostume}, {62, &limitedCostume},   {89, &communityCostume},
    {106, &limitedCostume},     {112, &earnedCostume},   {113, &secretCostume},   {114, &limitedCostume},
    {123, &anniversaryCostume},
};

constexpr const CostumeClass& CostumeClassOf(int costume) {
    const CostumeRange* range = std::end(costumeRanges) - 1;
    while (range != costumeRanges && costume < range->first) --range;
    return *range->kind;
}
