#pragma once

#include <span>
#include <string>
#include <string_view>

/// One of those who fight the great frog: the player himself, or a friend as his reports tell.
struct FrogHunter {
    std::string id;
    int lives = 0;   ///< left; below 0 he is out
    int cannon = 0;  ///< that he holds, 1 to 8; 0: none
    /// What he has done in the running mechanic: the number of his leaf, or of the ball that he has stopped; 0:
    /// nothing.
    int result = 0;
};

/// Whom the frog may aim at, and what it asks of all together. Rules without a scene: who asks them has the list.
class FrogChecks {
public:
    using Hunters = std::span<const FrogHunter>;

    /// Somebody who is not out, by chance. Null when all are.
    static const FrogHunter* GetRandomPlayer(Hunters all);
    static bool AllAreDead(Hunters all);

    // --- The judges ---
    /// The flood comes, and `id` is on this leaf: a leaf bears one ant.
    static bool CheckIfIDiedMecha1(Hunters all, std::string_view id, int leaf);
    /// So many small frogs are still waiting for a fly.
    static bool CheckIfMecha2IsSuccess(int left);
    /// Each who is not out has stopped a ball of venom, and no two the same one.
    static bool CheckIfMecha3IsSuccess(Hunters all);
};
