#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "state/level_table.h"
#include "state/list_of.h"
#include "state/puntos.h"

/// What the members of a rank may do.
struct ClanRank {
    enum Number { Queen = 1, Major = 2, Worker = 3, Larva = 4, Supermajor = 5 };  // as they are stored

    Number number;
    bool officer;       ///< answers join requests and edits the clan's message
    bool chief;         ///< raises the clan's level, buys perks and opens co-op rooms
    Number commands{};  ///< the highest rank whose members it may kick and edit, with all ranks below; 0: none

    /// `nullptr` if the number is no rank, as for a player who has only asked to join.
    static constexpr const ClanRank* Find(int64_t number);
    static constexpr bool Commands(int64_t number, int64_t other);
    static constexpr bool Promotes(int64_t from, int64_t to);

    static constexpr int mostSupermajors = 2;
};

/// From the highest to the lowest.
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

/// The limits for a clan's data, for the game that writes it and for the server that checks it.
struct ClanLimits {
    // Lengths in characters.
    static constexpr int shortestName = 3, longestName = 16, longestLine = 200, longestInfo = 500;
    static constexpr int emblems = 24;
    // Limits for what a clan may require of new members.
    static constexpr int highestChamber = 12, lowestElo = 700, highestElo = 99'999;
    static constexpr int mostRequests = 15;
    static constexpr int mostAsked = 1999;  // goods in one request for a gift
    static constexpr int mostInPool = 99'999'999;
    static constexpr int perkLasts = 604'800;  // seconds
};

/// A member of a clan, or a player who has asked to join.
struct ClanMember {
    std::string id;
    std::string nick;
    int rank = 0;  // ClanRank::Number, or 0 for a player who has asked to join
    int elo = 0;
    int qc = 0;        // level of the queen's chamber
    std::string col;   // colour, RRGGBB
    int pts = 0;       // goods donated
    int xp = 0;        // points earned for the clan
    int64_t last = 0;  // server second at which the player was last online
};

/// A clan as others see it.
struct ClanInvite {
    std::string name;
    std::string leader;
    int lv = 0;       // level
    int mn = 0;       // members
    int clx = 0;      // emblem
    std::string cl1;  // colours of the emblem
    std::string cl2;
    int score = 0;
    // What new members need.
    int minqc = 1;     // level of the queen's chamber
    int minelo = 700;  // rating
    int any = 0;       // 1: an officer has to accept them
};

/// The player's clan.
struct ClanState {
    static constexpr int topLevel = 12;
    /// The perk level, 0 to 2, for a clan's level. It decides the perks' price and strength. Members may donate to the
    /// pool once a day, and once more for each perk level.
    static constexpr int TierOf(int level) {
        constexpr int second = 6;
        return level >= topLevel ? 2 : level >= second ? 1 : 0;
    }

    int clanon = 0;   // 1 if the server has clans
    int clanban = 0;  // 1 if the player is barred from them
    bool hasclan = false;
    std::string clanname;
    std::string clancolor = "5D5D5D";  // the player's
    int clanrank = 0;
    int tempclanlv = 0;  // the clan's level
    int tempoints = 0;   // towards the next level
    ListOf<ClanMember> clmembers;
    ListOf<ClanInvite> clsearchers;        // clans listed for joining
    std::vector<std::string> clanskicked;  // clans that kicked the player today: only an officer can let them in again
    int lastdayjoinedclan = 0;             // server day
    int64_t clpaid = 0;                    // number of the last bill that was settled: see Till::Bill
    bool clanfirstlog = false;             // the clan has been told that the player is online
    bool loadedclaninfo = false;           // the clan has been loaded, or there is none

    // Today.
    int cldons = 0;  // donations to the pool
    int clask = 0;   // gifts asked for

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

    // By perk level; the server may send other numbers.
    int perkindex = 0;  // the clan's perk level: see TierOf
    LevelTable<int> clperksprice{250000, 500000, 1000000};
    LevelTable<float> clperkpercent1{15, 20, 30};  // speeds and strength
    LevelTable<float> clperkpercent2{2, 3, 5};     // fusion

    // By clan level: most members, points for the next level, points for winning a co-op room.
    static constexpr LevelTable<int> cllevelmember{0, 10, 12, 15, 20, 25, 30, 35, 40, 45, 50, 55, 60};
    static constexpr LevelTable<int> clmaxpoints{0,       10000,   25000,   50000,    100000,   250000,  500000,
                                                 1000000, 2000000, 5000000, 10000000, 20000000, 50000000};
    static constexpr LevelTable<int> coclanxp{0,     1000,  2000,  3000,  5000,  7500, 10000,
                                              12500, 15000, 20000, 25000, 35000, 50000};
};
