#pragma once

#include <span>
#include <string>
#include <string_view>

/// One of the players who fight the great frog: the player of this game, or a friend according to their reports.
struct FrogHunter {
    std::string id;
    int lives = 0;   ///< left; below 0 the player is out
    int cannon = 0;  ///< that the player holds, 1 to 8; 0: none
    /// What the player has done in the current task: the number of their leaf, or of the ball that they have stopped;
    /// 0: nothing.
    int result = 0;
};

/// Whom the frog may aim at, and whether the players have passed its tasks. These rules need no scene: the caller gives
/// them the list of players.
class FrogChecks {
public:
    using Hunters = std::span<const FrogHunter>;

    /// A random player who isn't out. Null if all are.
    static const FrogHunter* GetRandomPlayer(Hunters all);
    static bool AllAreDead(Hunters all);

    // --- Judging what all do together ---
    /// Whether the flood kills this player, whose ant is on this leaf (0: none). A leaf bears only one ant.
    static bool CheckIfIDiedMecha1(Hunters all, std::string_view id, int leaf);
    /// `left` is how many small frogs are still waiting for a fly.
    static bool CheckIfMecha2IsSuccess(int left);
    /// Every player who isn't out has stopped a ball of venom, and no two the same one.
    static bool CheckIfMecha3IsSuccess(Hunters all);
};
