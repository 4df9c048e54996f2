#pragma once

#include "platform/stage/single.h"

class Fighter;

/// What the player's ant touches in the great frog's room, beside its cannons: leaves, flies, balls of smoke and
/// poison.
class FrogDevices : public Single<FrogDevices> {
public:
    void Created() override;
    void OverlapBegin(const Touch& touch) override;
    void OverlapStay(const Touch& touch) override;
    void OverlapEnd(const Touch& touch) override;

    /// On which it stands, 1 to 8; 0: on none.
    int Leaf() const { return curleaf; }
    /// The flood is there. Who has a leaf of his own lives.
    void Mecha1Finish();

private:
    void StepOn(int leaf);
    void Block(int ball);

    Ref<Fighter> fighter;
    int curleaf = 0;
    int m3blocked = 0;  // balls, in this fight
};
