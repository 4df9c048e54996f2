#pragma once

#include "interface/choice.h"
#include "platform/stage/single.h"
#include "state/creatures.h"

/// Creatures for whom the army has no room, in one half of its window. Each place holds one or is free; the others are
/// locked, and the next of them is for sale.
class CreatureStorage : public Single<CreatureStorage> {
public:
    Choice<DefInsect> selected{1, Choice<DefInsect>::Replaces};

    /// Shows it instead of the breeding of soldiers, or the other way round.
    void PressStorage();
    bool IsOpen() const;
    void Open(bool shown);
    /// Draws it anew, with nobody chosen.
    void ShowStorage();
    void ShowChoice();

private:
    void ShowPlacesLocked();
    void Unlock();
};
