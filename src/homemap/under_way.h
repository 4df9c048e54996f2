#pragma once

#include "platform/stage/component.h"
#include "state/stocks.h"

class Object;

/// What the colony's ants have taken and not brought home yet. It still belongs to where it comes from: that is how it
/// is saved, and how the map finds it when it opens again. Whoever leaves loses nothing that was on its way, and has
/// nothing twice.
class UnderWay : public Component {
public:
    /// A piece of a source or carcass, or out of a store.
    static void Take(Object& piece, Object& source);
    static void Take(Object& piece, int* store);
    /// It is home, eaten or lost.
    static void Over(const Object& piece);

    /// So many pieces.
    static int From(const Object& source);
    static int From(int* store);
    /// Nothing lies there any more. What is under way keeps the carcass's record until the last part is over.
    static void Emptied(const Object& carcass);

    /// The map is left. What came out of a store is there again; sources and carcasses are read from what was saved.
    static void PutBack();

    void Created() override;
};
