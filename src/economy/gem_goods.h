#pragma once

#include "platform/stage/component.h"

struct GemGood;

/// The cards of the gem shop's window: what can be had there, if anybody can use it.
class GemGoods : public Component {
public:
    void Created() override;
    void Frame() override;

private:
    void Refresh();
    void Press(const GemGood& good);
    void OpenAmounts(const GemGood& good);
    Handler Buy(const GemGood& good, size_t portion);

    Ref<Object> panel;
    bool packs = false;  // the resource pack takes the fungus's place; settled when the map opens
};
