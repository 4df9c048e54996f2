#pragma once

#include "platform/stage/single.h"

/// A banner that crosses the screen when the great frog sets all players a task, and shows which one.
class MechaBanner : public Single<MechaBanner> {
public:
    enum Mecha { Leaves = 1, Flies = 2, Smoke = 3 };
    static void ShowMechaCue(Mecha mecha);
};
