#pragma once

#include "platform/stage/component.h"

struct GemGood;

/// The cards of the gem shop's window: what can be had there, if anybody can use it.
class GemGoods : public Component {
public:
    void Created() override;
    void Enabled() override;

private:
    Handler Buy(const GemGood& good);

    bool packs = false;  // the resource pack takes the fungus's place; settled when the map opens
};
