#pragma once

#include "platform/stage/single.h"

/// Breeding soldiers, in the army window: one, one after the other, or all that are missing for gems.
class BreedingButtons : public Single<BreedingButtons> {
public:
    void Created() override;
    void Frame() override;
    static void SetPressable(bool pressable);
    static void Fill(float share);
    static void ShowAuto(bool on);

private:
    bool ready = true;  // as the button looks
};
