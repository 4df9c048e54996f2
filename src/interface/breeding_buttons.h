#pragma once

#include "platform/stage/single.h"

/// The army window's buttons for breeding soldiers: a single one, one after another automatically, or all missing ones
/// at once for gems.
class BreedingButtons : public Single<BreedingButtons> {
public:
    void Created() override;
    void Frame() override;
    static void SetPressable(bool pressable);
    static void Fill(float share);
    static void ShowAuto(bool on);

private:
    bool ready = true;  // whether the button looks enabled
};
