#pragma once

#include "platform/stage/single.h"

class Fighter;

/// Reacts to what the player's ant touches in the great frog's room, apart from the cannons: leaves, flies, smoke balls
/// and poison.
class FrogDevices : public Single<FrogDevices> {
public:
    void Created() override;
    void OverlapBegin(const Touch& touch) override;
    void OverlapStay(const Touch& touch) override;
    void OverlapEnd(const Touch& touch) override;

    /// The leaf on which it stands, 1 to 8; 0: none.
    int Leaf() const { return curleaf; }
    /// The flood has come: the ant dies unless it has a leaf to itself.
    void Mecha1Finish();

private:
    void StepOn(int leaf);
    void Block(int ball);

    Ref<Fighter> fighter;
    int curleaf = 0;
    int m3blocked = 0;  // balls that it has stopped in this fight
};
