#pragma once

#include <span>
#include <string>

/// What gems can buy for the next room. Nothing is charged before the fight begins; until then, the prices of all
/// chosen boosters are reserved.
class Boosters {
public:
    enum Group { Soldiers, Frog, Christmas };
    struct Row {
        const char* button;  ///< in the panel of its room
        Group group;
        int price;  ///< gems
        bool* on;
        const char* picture;
        const char* says;  ///< what it does, with text keys in braces
        /// Whether it can be pressed now; if not, tells the player why. Null: it always can.
        bool (*mayPress)() = nullptr;

        std::string Text() const;
    };
    static std::span<const Row> All();

    // Neither does anything while the player is on the way into a room, which was chosen with these boosters.

    /// Switches a booster on or off. Refused if the player's free gems don't cover it.
    static void Press(const Row& booster);
    static void DeactivateBoosters(Group group);

    /// Gems that the player can still spend.
    static int FreeGems();
};
