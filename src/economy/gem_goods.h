#pragma once

#include "platform/stage/component.h"

struct GemGood;

/// The cards in the gem shop's window.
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
    bool packs = false;  // the resource pack is sold instead of fungus; decided when the map opens
};
