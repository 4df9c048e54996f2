#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "state/level_table.h"
#include "state/list_of.h"
#include "state/puntos.h"

/// What a member may do, from the highest standing to the lowest.
struct ClanRank {
    enum Number { Queen = 1, Major = 2, Worker = 3, Larva = 4, Supermajor = 5 };  // as they are stored

    Number number;
    bool officer;       ///< answers who asks to join, and writes the clan's news
    bool chief;         ///< raises the level and buys perks
    Number commands{};  ///< the highest rank that it may kick and paint, with all below it; none: nobody

    /// None for what is no rank, as when somebody only asks to join.
    static constexpr const ClanRank* Find(int64_t number);
    static constexpr bool Commands(int64_t number, int64_t other);
    static constexpr bool Promotes(int64_t from, int64_t to);

    static constexpr int mostSupermajors = 2;
};

inline constexpr ClanRank clanRanks[] = {
    {ClanRank::Queen, true, true, ClanRank::Supermajor},
    {ClanRank::Supermajor, true, true, ClanRank::Worker},
    {ClanRank::Major, true, false, ClanRank::Worker},
    {ClanRank::Worker, false, false},
    {ClanRank::Larva, false, false},
};

constexpr const ClanRank* ClanRank::Find(int64_t number) {
    for (const ClanRank& rank : clanRanks) {
        if (rank.number == number) return &rank;
    }
    return nullptr;
}
constexpr bool ClanRank::Commands(int64_t number, int64_t other) {
    const ClanRank *rank = Find(number), *its = Find(other);
    return rank && its && rank->commands && its >= Find(rank->commands);
}
constexpr bool ClanRank::Promotes(int64_t from, int64_t to) {
    const ClanRank *before = Find(from), *after = Find(to);
    return before && after && after < before;
}

/// Within what a clan keeps, for those who write it and for the world that judges it.
struct ClanLimits {
    // Letters.
    static constexpr int shortestName = 3, longestName = 16, longestLine = 200, longestInfo = 500;
    static constexpr int emblems = 24;
    // What newcomers can be asked for.
    static constexpr int highestChamber = 12, lowestElo = 700, highestElo = 99'999;
    static constexpr int mostRequests = 15;
    static constexpr int mostAsked = 1999;  // of a gift
    static constexpr int mostInPool = 99'999'999;
    static constexpr int perkLasts = 604'800;  // seconds
};

/// A member of a clan; also someone who asks to join or for a gift, or a player in a co-op room.
struct ClanMember {
    std::string id;
    std::string nick;
    int rank = 0;  // 1 leads, then 5, 2, 3, 4; who asks for a gift: 1 fungus, 2 leaves, 3 seeds
    int elo = 0;
    int qc = 0;        // level of the queen's chamber
    std::string col;   // RRGGBB
    int pts = 0;       // given; of a gift: received
    int xp = 0;        // earned; of a gift: asked for
    int64_t last = 0;  // seen
};

/// A clan as others see it.
struct ClanInvite {
    std::string name;
    std::string leader;
    int lv = 0;
    int mn = 0;   // members
    int clx = 0;  // emblem
    std::string cl1;
    std::string cl2;
    int score = 0;
    // Who may join.
    int minqc = 1;
    int minelo = 700;
    int any = 0;
};

/// The player's clan.
struct ClanState {
    static constexpr int topLevel = 12;
    /// Of perks: their price and strength, and how often a day members give to the pool.
    static constexpr int TierOf(int level) {
        constexpr int second = 6;
        return level >= topLevel ? 2 : level >= second ? 1 : 0;
    }

    int clanon = 0;
    int clanban = 0;
    bool hasclan = false;
    std::string clanname;
    std::string clancolor = "5D5D5D";
    int clanrank = 0;
    int tempclanlv = 0;
    int tempoints = 0;
    ListOf<ClanMember> clmembers;
    ListOf<ClanInvite> clsearchers;
    std::vector<std::string> clanskicked;  // clans that do not want the player back
    int lastdayjoinedclan = 0;
    int64_t clpaid = 0;  // the number of the last bill that was settled
    bool clanfirstlog = false;
    bool loadedclaninfo = false;

    // Today.
    int cldons = 0;
    int clask = 0;

    // Server seconds at which each perk was bought, and whether it still works: speed of workers, of the player, of
    // soldiers, soldiers' strength, fusion.
    int64_t clwspeed = 0;
    int64_t clpspeed = 0;
    int64_t clsspeed = 0;
    int64_t clshp = 0;
    int64_t clfuse = 0;
    bool clp1 = false;
    bool clp2 = false;
    bool clp3 = false;
    bool clp4 = false;
    bool clp5 = false;

    // By perk level; the running game may get other numbers from the server.
    int perkindex = 0;
    LevelTable<int> clperksprice{250000, 500000, 1000000};
    LevelTable<float> clperkpercent1{15, 20, 30};  // speeds and strength
    LevelTable<float> clperkpercent2{2, 3, 5};     // fusion

    // By clan level.
    static constexpr LevelTable<int> cllevelmember{0, 10, 12, 15, 20, 25, 30, 35, 40, 45, 50, 55, 60};
    static constexpr LevelTable<int> clmaxpoints{0,       10000,   25000,   50000,    100000,   250000,  500000,
                                                 1000000, 2000000, 5000000, 10000000, 20000000, 50000000};
    static constexpr LevelTable<int> coclanxp{0,     1000,  2000,  3000,  5000,  7500, 10000,
                                              12500, 15000, 20000, 25000, 35000, 50000};
};
