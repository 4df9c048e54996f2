#pragma once

#include <string>
#include <string_view>

class Object;

/// What the touch menu offers for a thing, by its tag.
struct Selection {
    std::string title;
    std::string icon;
    unsigned actions = 0;  ///< flags of TouchMenu
    std::string amount;

    /// What the menu says about a thing that may be selected.
    static Selection Of(const Object& object);
    /// What is left of a source; "" for everything else.
    static std::string AmountOf(const Object& object);
    /// What it says about a thing in the ant's jaws.
    static Selection OfPiece(const Object& piece);
    /// May the ant select it by touching it?
    static bool Selects(std::string_view tag);
    /// Does a tap on it send the ant there?
    static bool Walks(std::string_view tag);
    /// What one carries away from a storage heap ("FoodGroup" gives fungus); "" when the tag is no heap.
    static std::string_view PieceOfHeap(std::string_view tag);
};
