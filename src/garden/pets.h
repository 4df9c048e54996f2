#pragma once

#include "platform/stage/single.h"

/// Up to 24 aphids that have stayed with the colony: they are called, fed, named and changed. One at a time follows the
/// ant about (see AphidPet), and its two gifts help.
class Pets : public Single<Pets> {
public:
    void Enabled() override { Show(); }
    /// Writes it anew.
    void Show();
};
