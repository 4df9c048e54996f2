#pragma once

#include "interface/choice.h"
#include "platform/stage/single.h"
#include "state/creatures.h"

/// The storage for creatures for which the army has no room, in one half of the army window. Only some places can be
/// used; the others are locked, and the first locked one is for sale.
class CreatureStorage : public Single<CreatureStorage> {
public:
    Choice<DefInsect> selected{1, Choice<DefInsect>::Replaces};

    /// Shows it instead of the breeding of soldiers, or the other way round.
    void PressStorage();
    bool IsOpen() const;
    void Open(bool shown);
    /// Draws it anew, with no creature chosen.
    void ShowStorage();
    void ShowChoice();

private:
    void ShowPlacesLocked();
    void Unlock();
};
