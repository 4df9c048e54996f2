#include "pvp/matching/match_rules.h"

#include "persistence/keys.h"
#include "state/puntos.h"

namespace {

constexpr int64_t day = 86'400;
constexpr int64_t hour = 3'600;
constexpr int64_t playing = 720;     // seen so short a time ago
constexpr int64_t longest = 189;     // a raid, with its way there
constexpr int usualShield = 12;      // hours
constexpr int64_t shortestLeft = 2;  // of a shield that still protects

}  // namespace

MatchRules::Ratings MatchRules::RatingsFor(int rating) {
    const int aside = rating > 2000 ? rating * 25 / 100 : rating > 1300 || rating < 900 ? 100 : 50;
    return {rating - aside, rating + aside};
}

std::optional<Opponent> MatchRules::Read(const std::string& id, const Data& match) try {
    Opponent opponent{.id = id,
                      .shield = match["sh"].Exists() ? LongOf(match["sh"]) : 0,
                      .shieldprem = WholeOr(usualShield, match["shpr"]),
                      .login = LongOf(match["log"]),
                      .underatk = match["uat"].Exists() ? LongOf(match["uat"]) : 0,
                      .elo = WholeOf(match["elo"]),
                      .pvpscore = WholeOf(match["pvps"])};
    if (opponent.shieldprem == 0) opponent.shieldprem = LeagueOf(opponent.elo).shield;
    return opponent;
} catch (const Unreadable&) {
    return {};
}

bool MatchRules::IsFriend(const std::string& id) {
    if (id == Puntos.fbid) return true;
    return Puntos.hasclan &&
           std::ranges::any_of(Puntos.clmembers, [&](const auto& member) { return member->id == id; });
}

bool MatchRules::CanBeRaided(const Opponent& opponent, int64_t now, bool earlier) {
    const int64_t away = now - opponent.login;
    if (away > 5 * day) return true;
    if (!earlier && opponent.underatk != 0 && now - opponent.underatk <= longest) return false;
    if (opponent.login != 0 && away < playing) return false;
    return opponent.shield == 0 || ShieldLeft(opponent.shield, opponent.shieldprem, opponent.elo, now) < shortestLeft;
}

bool MatchRules::IsInactive(const Opponent& opponent, int64_t now) { return now - opponent.login > 10 * day; }

std::shared_ptr<Opponent> MatchRules::Nearest(const ListOf<Opponent>& opponents, int pvpscore) {
    const auto nearest = std::ranges::min_element(
        opponents, {}, [=](const auto& opponent) { return std::abs(int64_t{opponent->pvpscore} - pvpscore); });
    return nearest == opponents.end() ? nullptr : *nearest;
}

int64_t MatchRules::ShieldLeft(int64_t sh, int shpr, int rating, int64_t now) {
    return sh + (shpr == 0 ? LeagueOf(rating).shield : shpr) * hour - now;
}
