#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "server/data.h"
#include "state/list_of.h"
#include "state/raid.h"

/// The rules for who may be raided by whom. Times are server seconds. FindOpponent asks the server for match records,
/// and this class judges them.
class MatchRules {
public:
    /// Opponents have a rating in this range, both ends included.
    struct Ratings {
        int from, to;
    };
    static Ratings RatingsFor(int rating);

    /// The opponent in a match record; empty if the record is incomplete.
    static std::optional<Opponent> Read(const std::string& id, const Data& match);
    /// Whether this is the player or a clan mate.
    static bool IsFriend(const std::string& id);
    /// Whether the opponent is neither playing nor shielded nor being raided by somebody else; other raids don't matter
    /// for an opponent found `earlier`. Once a player has been away for five days, only a bought shield protects them.
    static bool CanBeRaided(const Opponent& opponent, int64_t now, bool earlier = false);
    /// Whether the opponent has been away for ten days: then the colony is only half defended.
    static bool IsInactive(const Opponent& opponent, int64_t now);
    /// The opponent whose army score is closest to `pvpscore`, the first of equals. Null if the list is empty.
    static std::shared_ptr<Opponent> Nearest(const ListOf<Opponent>& opponents, int pvpscore);

    /// Seconds until a shield ends that began at `sh` and lasts `shpr` hours. If `shpr` is 0, the league decides how
    /// long.
    static int64_t ShieldLeft(int64_t sh, int shpr, int rating, int64_t now);
};
