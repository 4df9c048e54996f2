#pragma once

#include <string>
#include <string_view>

class Object;
struct Picture;

/// What a colony wears: a colour or a costume, never both.
struct Outfit {
    int colour = 0;    ///< 0: the ants' natural colour
    int costume = -1;  ///< none

    bool operator==(const Outfit&) const = default;
    /// If a colony has both saved, the colour is worn.
    static Outfit Of(int colour, int costume) { return {colour, colour > 0 ? -1 : costume}; }
};

/// Dresses the ants of the colony. No other class decides what an ant wears.
class SkinManager {
public:
    /// Dresses an ant like the rest of the colony. Call it for each ant that appears. A disguise hides the costume.
    static void Dress(const Object& ant);
    /// Dresses another player's ant. `look` is the name of the ant's pictures: see CostumeFor.
    static void Dress(const Object& ant, std::string_view look, const Outfit& outfit);
    /// Dresses all ants when the home map opens.
    static void ComeHome();

    static Outfit Worn();
    static bool Owns(const Outfit& outfit);
    /// In gems; 0 if it is never sold.
    static int PriceOf(const Outfit& outfit);
    /// Dresses all ants in an outfit and saves it. With `bought`, the colony owns it from now on.
    static void Wear(const Outfit& outfit, bool bought = false);
    /// Gives the colony a costume that was won.
    static void UnlockSpecialSkin(int costume);

    /// The costume for an ant with the pictures `ant`: "ant", "soldier", "player" or "queen".
    static const Picture& CostumeFor(std::string_view ant, int costume);
    /// The sprite skin that shows such an ant in a colour; empty for its natural colour.
    static std::string CoatFor(std::string_view ant, int colour);
};
