#pragma once

#include <iterator>
#include <string>
#include <string_view>

#include "platform/stage/colour.h"
#include "state/list_of.h"
#include "state/puntos.h"
#include "state/stocks.h"
#include "texts/text.h"

/// A row of a leaderboard.
struct Ranker {
    std::string nick;
    int elo = 0;
    int wins = 0;
    std::string clan;
};

/// The player's rating and the leaderboards.
struct LeagueState {
    int elorating = 1000;
    int maxrank = 24999;  // players rated this or higher aren't listed on the leaderboards
    static constexpr int lowestrating = 700;

    // Lowest rating of each league.
    static constexpr int brostart = 1001;
    static constexpr int silstart = 2000;
    static constexpr int golstart = 3000;
    static constexpr int plastart = 6000;
    static constexpr int diastart = 10000;

    // Hours that the shield lasts after a lost raid.
    static constexpr int shieldbelowgold = 12;
    static constexpr int shieldgold = 4;
    static constexpr int shieldplat = 2;
    static constexpr int shielddia = 1;

    // Leaderboards: their rows, and whether they have been read.
    ListOf<Ranker> rankers;
    ListOf<Ranker> rankersbro;
    ListOf<Ranker> rankerssil;
    ListOf<Ranker> rankersgol;
    ListOf<Ranker> rankerspla;
    ListOf<Ranker> rankersdia;
    bool loadedranking = false;
    bool loadedrankingbro = false;
    bool loadedrankingsil = false;
    bool loadedrankinggol = false;
    bool loadedrankingpla = false;
    bool loadedrankingdia = false;
};

struct League {
    int start;               // lowest rating
    int shield;              // hours that the shield lasts after a lost raid
    int bonus;               // extra loot, percent
    int floor;               // even a poor colony yields up to this much fungus, leaves and seeds each,
    int partsfloor;          // and this many insect parts
    int StockState::*phero;  // the pheromones won in its raids
    Colour colour;
    std::string_view badge;
    std::string_view pheropicture;
};

inline constexpr League leagues[] = {
    // clang-format off
    {0, LeagueState::shieldbelowgold, 0, 150, 5, &StockState::pheroammount, {},
     "icon/trophy", "icon/pheromone"},
    {LeagueState::brostart, LeagueState::shieldbelowgold, 0, 150, 5, &StockState::pheroammount,
     Colour::Hex(0x8F6757), "icon/league_bronze", "icon/pheromone"},
    {LeagueState::silstart, LeagueState::shieldbelowgold, 0, 150, 5, &StockState::pheroammount,
     Colour::Hex(0xA4A4A4), "icon/league_silver", "icon/pheromone"},
    {LeagueState::golstart, LeagueState::shieldgold, 25, 200, 7, &StockState::pherogoldammount,
     Colour::Hex(0xE2B820), "icon/league_gold", "icon/pheromone_gold"},
    {LeagueState::plastart, LeagueState::shieldplat, 50, 250, 10, &StockState::pheroplatammount,
     Colour::Hex(0x284769), "icon/league_platinum", "icon/pheromone_platinum"},
    {LeagueState::diastart, LeagueState::shielddia, 70, 300, 12, &StockState::pherodiaammount,
     Colour::Hex(0x41A1A9), "icon/league_diamond", "icon/pheromone_diamond"},
    // clang-format on
};

/// Empty for players without a league.
Text NameOf(const League& league);

/// The league for a rating; the first row is for players without a league.
constexpr const League& LeagueOf(int rating) {
    const League* league = std::end(leagues) - 1;
    while (league != leagues && rating < league->start) --league;
    return *league;
}
