#pragma once

#include "economy/goods_panel.h"

/// The resin shop's fifth card: an essence that makes bees take the player's ant for one of theirs. It is sold for
/// resin or for gems.
class Essence : public Component {
public:
    void Created() override;
    void Enabled() override;

private:
    GoodsPanel::Shown Describe();
    Answer<bool> BuyForResin();
    Answer<bool> BuyForGems();

    Ref<Object> card;
};
