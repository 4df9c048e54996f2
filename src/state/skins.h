#pragma once

#include <array>

#include "platform/stage/colour.h"
#include "state/level_table.h"
#include "state/puntos.h"
#include "texts/text.h"

/// The colours and costumes of the player's ants.
struct SkinState {
    int skinselected = 0;
    int skin2selected = -1;  // costume, -1 for none
    int enemyskinselected = 0;
    int enemyskin2selected = -1;

    static constexpr LevelTable<Colour> antcolor{Colour::Hex(0x4D4D4D), Colour::Hex(0xFFF200), Colour::Hex(0xB3007F),
                                                 Colour::Hex(0xC1492F), Colour::Hex(0x000000), Colour::Hex(0xFFFFFF),
                                                 Colour::Hex(0x37BBFF), Colour::Hex(0x1AFF89), Colour::Hex(0x27D233),
                                                 Colour::Hex(0xFF51AD), Colour::Hex(0x432F93)};
    static constexpr int lastcolour = antcolor.Top(), lastcostume = 125;
    std::array<int, lastcolour + 1> skinsunlocked{};
    std::array<int, lastcostume + 1> skins2unlocked{};
};

/// Costumes that are obtained in the same way.
struct CostumeClass {
    enum Listed { Always, OnceOwned, AtTheAnniversary };  // costumes that the player owns are always listed

    int price;  // gems; 0: can only be won
    Listed listed;
    Text label;
};

const CostumeClass& CostumeClassOf(int costume);
