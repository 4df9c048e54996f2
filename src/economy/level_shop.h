#pragma once

#include <vector>

#include "economy/goods_panel.h"
#include "state/shops.h"

/// Sells permanent bonuses, level by level: a card for each, and a panel with details. Layouts use it as `HoneyShop`
/// and `ResinShop`.
class LevelShop : public Component {
public:
    struct Kind;
    explicit LevelShop(const Kind& kind) : kind(&kind) {}

    void Created() override;
    void Enabled() override { ShowBonuses(); }

private:
    void ShowBonuses();
    void ShowBonus(Object& card, const ShopBonus& bonus) const;
    GoodsPanel::Shown Describe(const ShopBonus& bonus);
    Answer<bool> BuyBonus(const ShopBonus& bonus, int level);

    const Kind* kind;
    std::vector<Ref<Object>> cards;  // in the order of the bonuses
};
