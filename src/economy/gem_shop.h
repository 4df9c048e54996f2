#pragma once

#include <functional>
#include <vector>

#include "economy/till.h"
#include "state/stocks.h"

/// Sells things for gems, after asking the player to confirm.
class GemShop : public Single<GemShop> {
public:
    /// What can be sold. A table in the .cpp file has the question for each.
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
        int ammount = 0;                            ///< 0: the question names no amount; for a shield, hours
        int price = 0;                              ///< gems
        std::vector<Goods> also;                    ///< paid besides the gems
        std::function<bool(Till::Deal&)> possible;  ///< as in Till::Deal
        std::function<void()> give;
    };

    /// Asks in a panel over all other windows, and sells. The answer comes when the panel has closed: whether the offer
    /// was bought. If the player has too few gems, they are told so and the panel doesn't open; for the strawberry,
    /// they are only told so when they confirm.
    static Answer<bool> ConfirmationWindow(Offer offer);
};
