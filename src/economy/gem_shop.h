#pragma once

#include <functional>
#include <vector>

#include "economy/till.h"
#include "state/stocks.h"

/// Sells for gems, and asks before anybody does.
class GemShop : public Single<GemShop> {
public:
    /// What can be sold so; a row for each tells how the question reads.
    enum Type {
        Shield = 1,
        BattleTokens,
        Fungus,
        AntColour,
        AphidFarm,
        Costume,
        Vinegaroon,
        Soldiers,
        FusionChance,
        BeeEssence,
        DungeonEntry,
        Dig,
        ResourcePack,
        GardenPack,
        PetStats,
        PetColour,
        RoomWin,
        Strawberry
    };

    struct Offer {
        Type type;
        int ammount = 0;                            ///< none is named for 0; hours of a shield
        int price = 0;                              ///< gems
        std::vector<Goods> also;                    ///< what is paid besides
        std::function<bool(Till::Deal&)> possible;  ///< as in a deal
        std::function<void()> give;
    };

    /// Asks over all other windows, and sells. Answers once its panel is closed, in whatever way: whether it was
    /// bought. With too few gems it says so and does not open; for the strawberry it says so when it is confirmed.
    static Answer<bool> ConfirmationWindow(Offer offer);
};
