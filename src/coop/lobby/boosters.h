#pragma once

#include <span>
#include <string>

/// What gems can buy for the next room. Nothing is charged before its fight begins: until then the prices of all that
/// is on are reserved.
class Boosters {
public:
    enum Group { Soldiers, Frog, Christmas };
    struct Row {
        const char* button;  ///< in the panel of its room
        Group group;
        int price;  ///< gems
        bool* on;
        const char* picture;
        const char* says;  ///< what it does, with keys in braces
        /// Tells the player why it cannot be pressed now. None: it always can.
        bool (*mayPress)() = nullptr;

        std::string Text() const;
    };
    static std::span<const Row> All();

    // Neither does anything while a way into a room is being looked for: it was chosen with them.

    /// On or off. Refused when the gems that are left do not cover it.
    static void Press(const Row& booster);
    static void DeactivateBoosters(Group group);

    /// Gems that the player can still spend.
    static int FreeGems();
};
