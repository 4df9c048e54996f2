#pragma once

#include "platform/stage/component.h"
#include "state/stocks.h"

class Object;

/// Pieces that the colony's ants have taken but not brought home yet. They are saved as if they were still where they
/// came from. So a player who leaves the map loses nothing that was on its way, and doesn't get it twice.
class UnderWay : public Component {
public:
    /// To be called when an ant takes a piece from a source or carcass, or out of a store.
    static void Take(Object& piece, Object& source);
    static void Take(Object& piece, int* store);
    /// To be called when the piece has been brought home, eaten or lost.
    static void Over(const Object& piece);

    /// How many pieces from there are on their way.
    static int From(const Object& source);
    static int From(int* store);
    /// To be called when a carcass is empty. Its record stays until the last part has been brought home or lost.
    static void Emptied(const Object& carcass);

    /// To be called when the player leaves the map: puts pieces back into their stores. Those from sources and
    /// carcasses are already part of what was saved.
    static void PutBack();

    void Created() override;
};
