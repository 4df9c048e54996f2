#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "server/data.h"
#include "state/list_of.h"
#include "state/raid.h"

/// Who may be raided, and by whom. Times are server seconds. The search asks the world; what its answers mean is
/// decided here.
class MatchRules {
public:
    /// Opponents have a rating in this range, both ends included.
    struct Ratings {
        int from, to;
    };
    static Ratings RatingsFor(int rating);

    /// Who stands in a match record; none when it is not whole.
    static std::optional<Opponent> Read(const std::string& id, const Data& match);
    /// The player, or one of the clan.
    static bool IsFriend(const std::string& id);
    /// Neither playing nor under a shield nor, unless it was found `earlier`, raided by somebody else. Whoever has been
    /// away for five days can always be raided.
    static bool CanBeRaided(const Opponent& opponent, int64_t now, bool earlier = false);
    /// Away for ten days: its colony is half defended.
    static bool IsInactive(const Opponent& opponent, int64_t now);
    /// The one whose army is most like this; of equals the first. Null when there is none.
    static std::shared_ptr<Opponent> Nearest(const ListOf<Opponent>& opponents, int pvpscore);

    /// Seconds until a shield ends: it began at `sh` and lasts `shpr` hours, or as long as the league has it when that
    /// is 0.
    static int64_t ShieldLeft(int64_t sh, int shpr, int rating, int64_t now);
};
