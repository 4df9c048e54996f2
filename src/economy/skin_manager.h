#pragma once

#include <string>
#include <string_view>

class Object;
struct Picture;

/// What a colony wears: a colour or a costume, never both.
struct Outfit {
    int colour = 0;    ///< 0: as the ants are
    int costume = -1;  ///< none

    bool operator==(const Outfit&) const = default;
    /// Of a colony that has both saved, the colour is the one that is worn.
    static Outfit Of(int colour, int costume) { return {colour, colour > 0 ? -1 : costume}; }
};

/// Dresses the ants of the colony. Nobody else decides what an ant wears.
class SkinManager {
public:
    /// Puts on an ant what the colony wears: for whoever appears. A disguise on top of it hides the costume.
    static void Dress(const Object& ant);
    /// The same for somebody else's, who has the pictures `look`: see CostumeFor.
    static void Dress(const Object& ant, std::string_view look, const Outfit& outfit);
    /// When the home map opens: everybody there is dressed.
    static void ComeHome();

    static Outfit Worn();
    static bool Owns(const Outfit& outfit);
    /// Gems; 0 for what is never sold.
    static int PriceOf(const Outfit& outfit);
    /// Everybody changes into it, and it is saved. `bought`: it is the colony's own from now on.
    static void Wear(const Outfit& outfit, bool bought = false);
    /// A costume that was won.
    static void UnlockSpecialSkin(int costume);

    /// The costume for an ant with the pictures `ant`: "ant", "soldier", "player" or "queen".
    static const Picture& CostumeFor(std::string_view ant, int costume);
    /// Its pictures in a colour, as a sprite's skin.
    static std::string CoatFor(std::string_view ant, int colour);
};
