#pragma once

#include "platform/stage/single.h"

/// Comes across the screen when the great frog asks something of all ants together: it shows what.
class MechaBanner : public Single<MechaBanner> {
public:
    enum Mecha { Leaves = 1, Flies = 2, Smoke = 3 };
    static void ShowMechaCue(Mecha mecha);
};
