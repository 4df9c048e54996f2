#pragma once

#include "platform/stage/single.h"

/// Up to 20 plants that defend the nest, and the four places before it where they shoot in raids. A plant is dragged
/// to its place. Levels and refunds are deals; placing needs no line.
class DefencePlants : public Single<DefencePlants> {
public:
    void Enabled() override { Show(); }
    /// Writes it anew.
    void Show();
};
