#include "server/raid_target.h"

#include <algorithm>

#include "state/leagues.h"

std::optional<RaidTarget> RaidTarget::Read(const Data& match) {
    constexpr int64_t latest = 100'000'000'000;
    const auto within = [](int64_t number, int64_t most) { return std::clamp<int64_t>(number, 0, most); };
    const auto moment = [&](const char* key) { return within(match[key].Whole().value_or(0), latest); };
    const auto rating = match["elo"].Whole();
    if (!rating || !match["log"].Whole()) return {};
    const auto hours = static_cast<int>(within(match["shpr"].Whole().value_or(usualShield), INT32_MAX));
    return RaidTarget{.shield = moment("sh"),
                      .hours = hours ? hours : LeagueOf(static_cast<int>(within(*rating, INT32_MAX))).shield,
                      .seen = moment("log"),
                      .raided = moment("uat")};
}

bool RaidTarget::CanBeRaided(int64_t now, bool earlier) const {
    constexpr int64_t hour = 3600, longAway = 5 * 24 * hour;
    constexpr int64_t playing = 720;     // a player last seen more recently counts as playing
    constexpr int64_t shortestLeft = 2;  // a shield with less time left doesn't protect any more
    const int64_t away = now - seen;
    const bool protects = shield != 0 && shield + hours * hour - now >= shortestLeft, bought = hours > usualShield;
    if (away > longAway) return !(protects && bought);
    if (!earlier && raided != 0 && now - raided <= longest) return false;
    if (seen != 0 && away < playing) return false;
    return !protects;
}
