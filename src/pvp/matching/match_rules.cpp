#include "pvp/matching/match_rules.h"

#include "persistence/keys.h"
#include "server/raid_target.h"
#include "state/account.h"
#include "state/clan.h"
#include "state/leagues.h"
#include "state/list_of.h"
#include "state/raid.h"

namespace {

constexpr int64_t day = 86'400;
constexpr int64_t hour = 3'600;

}  // namespace

MatchRules::Ratings MatchRules::RatingsFor(int rating) {
    const int aside = rating > 2000 ? rating * 25 / 100 : rating > 1300 || rating < 900 ? 100 : 50;
    return {rating - aside, rating + aside};
}

std::optional<Opponent> MatchRules::Read(const std::string& id, const Data& match) try {
    Opponent opponent{.id = id,
                      .shield = match["sh"].Exists() ? LongOf(match["sh"]) : 0,
                      .shieldprem = WholeOr(RaidTarget::usualShield, match["shpr"]),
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
    if (id == Puntos.account.fbid) return true;
    return Puntos.clan.hasclan &&
           std::ranges::any_of(Puntos.clan.clmembers, [&](const auto& member) { return member->id == id; });
}

bool MatchRules::CanBeRaided(const Opponent& opponent, int64_t now, bool earlier) {
    const RaidTarget target{opponent.shield, opponent.shieldprem, opponent.login, opponent.underatk};
    return target.CanBeRaided(now, earlier);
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
