#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <string_view>

#include "state/level_table.h"
#include "state/puntos.h"
#include "state/stocks.h"
#include "texts/text.h"

/// The levels of all bonuses sold for honeydew and resin. Reaching a level costs that level's entry in the price table.
struct ShopState {
    // For honeydew.
    int hshonlv = 0;     // honeydew from each aphid
    int hswspeedlv = 0;  // workers' speed
    int hsegglv = 0;     // hatching time
    int hssspeedlv = 0;  // soldiers' speed
    int hsshplv = 0;     // soldiers' strength
    int hsfuselv = 0;    // chance to fuse creatures
    int hspplv = 0;      // how long creatures stay paralysed
    int hsiplv = 0;      // how long the player can't be hurt
    int hsarlv = 0;      // soldiers that follow the player

    // For resin.
    int rssmaxlv = 0;    // most soldiers
    int rsdeflv = 0;     // soldiers at a defence point
    int rspspeedlv = 0;  // player's speed
    int rsplatklv = 0;   // player's chance to win a fight
    int rsbeelv = 0;     // time in the hive
    int rsvhplv = 0;     // flytrap's health
    int rsvatklv = 0;    // flytrap's speed
    int rsvrangelv = 0;  // flytrap's range

    int essprice = 300;     // resin for the essence that opens the hive
    int beetries = 0;       // rewards won there today
    double beeseconds = 0;  // left of the bee disguise
    int hivetaken = 0;      // one bit for each treasure already taken in this disguise: see HiveItem

    // Honeydew from each aphid.
    static constexpr LevelTable<int> hshonbonus{1, 2, 3, 4, 5, 10, 11, 12, 13, 14, 15};
    static constexpr LevelTable<int> hshonprice{0, 75, 450, 1200, 3200, 6000, 9500, 9500, 9500, 9500, 9500};

    // Speed of workers, percent.
    static constexpr LevelTable<float> hswspeedbonus{0, 5, 10, 15, 20, 25, 26, 27, 28, 29, 30, 31, 32, 33, 34, 35};
    static constexpr LevelTable<int> hswspeedprice{0,    25,   50,   200,  500,  2500, 9500, 9500,
                                                   9500, 9500, 9500, 9990, 9990, 9990, 9990, 9990};

    // Hatching time, percent shorter.
    static constexpr LevelTable<float> hseggbonus{0, 10, 20, 30, 40, 50, 51, 52, 53, 54, 55, 56, 57, 58, 59, 60};
    static constexpr LevelTable<int> hseggprice = hswspeedprice;

    // Speed of soldiers, percent.
    static constexpr LevelTable<float> hssspeedbonus{0, 5, 10, 20, 30, 40, 41, 42, 43, 44, 45, 46, 47, 48, 49, 50};
    static constexpr LevelTable<int> hssspeedprice{0,    75,   450,  1200, 3200, 6000, 9500, 9500,
                                                   9500, 9500, 9500, 9990, 9990, 9990, 9990, 9990};

    // Strength of soldiers, percent.
    static constexpr LevelTable<int> hsshpbonus{0, 10, 20, 30, 40, 50, 51, 52, 53, 54, 55, 56, 57, 58, 59, 60};
    static constexpr LevelTable<int> hsshpprice = hssspeedprice;

    // Chance to fuse creatures, extra percentage points.
    static constexpr LevelTable<float> hsfusebonus{0, 2, 3, 5, 7, 10};
    static constexpr LevelTable<int> hsfuseprice{0, 75, 450, 1200, 3200, 6000};

    // Seconds that creatures stay paralysed.
    static constexpr LevelTable<int> hsppbonus{0, 5, 10, 15, 25, 45, 46, 47, 48, 49, 50, 51, 52, 53, 54, 55};
    static constexpr LevelTable<int> hsppprice{0,    15,   30,   150,  2500, 6000, 9500, 9500,
                                               9500, 9500, 9500, 9990, 9990, 9990, 9990, 9990};

    // Seconds that the player cannot be hurt.
    static constexpr LevelTable<int> hsipbonus{0, 10, 20, 30, 45, 60, 62, 64, 66, 68, 70, 71, 72, 73, 74, 75};
    static constexpr LevelTable<int> hsipprice{0,    30,   250,  1200, 3200, 7500, 9500, 9500,
                                               9500, 9500, 9500, 9990, 9990, 9990, 9990, 9990};

    // Soldiers that follow the player's call.
    static constexpr LevelTable<int> hsarbonus{10, 12, 15, 20, 25, 30, 31, 32, 33, 34, 35, 36, 37, 38, 39, 40};
    static constexpr LevelTable<int> hsarprice{0,    25,   100,  1200, 3200, 6000, 9500, 9500,
                                               9500, 9500, 9500, 9990, 9990, 9990, 9990, 9990};

    // Most soldiers the colony can have.
    static constexpr LevelTable<int> rssmaxbonus{50, 52, 55, 60, 65, 70, 71, 72, 73, 74, 75, 76, 77, 78, 79, 80};
    static constexpr LevelTable<int> rssmaxprice{0,     7500,  25000, 50000, 75000, 95000, 95000, 95000,
                                                 95000, 95000, 95000, 99000, 99000, 99000, 99000, 99000};

    // Soldiers that gather at a defence point.
    static constexpr LevelTable<int> rsdefbonus{10, 12, 15, 20, 25, 30, 31, 32, 33, 34, 35, 36, 37, 38, 39, 40};
    static constexpr LevelTable<int> rsdefprice{0,     2000,  7500,  25000, 50000, 75000, 95000, 95000,
                                                95000, 95000, 95000, 99000, 99000, 99000, 99000, 99000};

    // Speed of the player, percent.
    static constexpr LevelTable<float> rspspeedbonus{0, 10, 20, 30, 40, 50, 51, 52, 53, 54, 55, 56, 57, 58, 59, 60};
    static constexpr LevelTable<int> rspspeedprice = rssmaxprice;

    // Chance of the player to win a fight, percent.
    static constexpr LevelTable<float> rsplatkbonus{50, 55, 60, 70, 80, 90, 91, 92, 93, 94, 95};
    static constexpr LevelTable<int> rsplatkprice{0,     2000,  7500,  25000, 50000, 95000,
                                                  95000, 95000, 95000, 95000, 95000};

    // Seconds in the hive, and the same as the shop shows them; the server may send other values.
    LevelTable<int64_t> rsbeebonus{360, 380, 400, 420, 440, 460};
    std::array<std::string, 6> rsbeebonustx{"6:00", "6:20", "6:40", "7:00", "7:20", "7:40"};
    static constexpr LevelTable<int> rsbeeprice{0, 7500, 25000, 50000, 75000, 95000};

    // The flytrap.
    static constexpr LevelTable<int> rsvhpprice{0, 2500, 10000, 25000, 50000, 75000};
    static constexpr LevelTable<int> rsvatkprice{0, 7500, 25000, 50000, 75000, 95000};
    static constexpr LevelTable<int> rsvrangeprice = rsvatkprice;
};

/// A bonus of the two shops.
struct ShopBonus {
    int* level;
    const LevelTable<int>* price;
    int* currency;
    Text name;
    Text info;
    std::string_view picture;
    LevelTable<float> values{};  // empty for the hive (see `rsbeebonustx`) and the flytrap, which shows its level
    std::string_view reads{};    // text around the value "$b", with text keys in braces; empty: the level is shown
    bool helpsUnbought = false;  // it has a value even at level 0
    int* opener = nullptr;       // level of another bonus that must be bought first
};

extern const ShopBonus honeyShop[9];

/// The essence's button stands between the fourth and the fifth of these.
extern const ShopBonus resinShop[8];
