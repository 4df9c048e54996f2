#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "state/level_table.h"
#include "state/list_of.h"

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
    bool clanfirstlog = false;
    bool loadedsearcher = false;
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
