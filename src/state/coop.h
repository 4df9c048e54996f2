#pragma once

#include <string>
#include <vector>

#include "platform/stage/object.h"
#include "platform/stage/ref.h"
#include "state/level_table.h"
#include "state/puntos.h"

/// The rooms where friends fight a boss together: termites, crab and frog.
struct CoopState {
    // The room.
    int coopmode = 0;  // 0 none, 1 clan, 2 public and 3 private as leader, 4 as member
    int cooproom = 1;  // 1 termites, 2 crab, 3 frog
    int cooprank = 0;  // 1 leader, 4 member
    std::string coopname = "temp";
    std::string coopcolor = "000000";  // the player's, RRGGBB
    std::string coopleaderid = "temp";
    std::string coopclanleaderid = "temp";
    int coopbd = 0;                     // database of the room: 0 and 99 private, 1 free public, others numbered public
    int coopshards = 3;                 // databases for public rooms
    int lobbylimit = 10;                // most players in a room
    int coopdmg = 0;                    // damage that the player has done to the bosses
    bool dropped = false;               // was away for so long that the others went on: the player is told at home
    std::vector<Ref<Object>> canvases;  // name tags, which one button hides and shows

    // 1 if rooms of this kind are open: termites, crab, frog.
    int coopon = 0;
    int crabon = 0;
    int frogon = 0;

    // What a win pays.
    int coopresinwin = 1;       // resin, for termites
    int cooplegswin = 1;        // insect parts, for the crab
    int honwin = 1;             // honeydew, for the frog
    int coopclanxp = 5;         // points for the clan
    int coopclan12res = 15000;  // goods for the pool of a clan at level 12, instead of points
    int coopclanruns = 0;       // won by the clan so far

    // 1 once today's win has paid.
    int tertries = 0;  // termites
    int clantertries = 0;
    int crabtries = 0;
    int clancrabtries = 0;
    int frogtries = 0;

    // Wins towards a crab or a frog for the army.
    int crabbar = 0;
    int crabmaxbar = 15;
    int frogbar = 0;
    int frogmaxbar = 10;

    // Boosters for the next room.
    bool boostextra = false;    // three more soldiers
    bool boostspeed = false;    // speed of the player and the soldiers
    int boostspeednum = 25;     // percent that a speed booster adds
    bool boostspit = false;     // the player can spit while leading soldiers
    bool boostplsp = false;     // speed of the player, against the frog
    bool boostcannon = false;   // cannons charge faster
    bool boostaphid = false;    // the pet's bonuses count twice
    int boostaccgems = 0;       // price of the chosen boosters
    float coopextrapspeed = 0;  // percent that the player is faster apart from speed boosters,
    float coopextrasspeed = 0;  // and the soldiers

    // Bosses. Their hit points are divided by the entry of `hpcalc` for the number of players, which gives `...final`.
    int dungsegs = 600;  // seconds to beat termites or crab
    int tkhp = 20000;    // termite king
    int tkhpfinal = 20000;
    int tqhp = 25000;  // termite queen
    int tqhpfinal = 25000;
    int crabhp = 50000;
    int crabhpfinal = 50000;
    float hpmultforclan = 1;      // factor for clans with more than ten players in the room: termites,
    float hpmultforclancrab = 1;  // and crab
    static constexpr LevelTable<float> hpcalc{1.5, 1.5, 1.5, 1.5, 1.5, 1.5, 1.3, 1.18, 1.1, 1.035, 1};
    // In place of `hpcalc` for such clans, with one entry for every five players.
    static constexpr LevelTable<float> hpclancalcnew{1.0,   1.0,   1.0, 0.75, 0.6,  0.5, 0.43,
                                                     0.375, 0.333, 0.3, 0.27, 0.25, 0.23};
    static constexpr LevelTable<float> tkspeed{0, 2, 2.25, 2.5, 3, 3.25};
    static constexpr LevelTable<float> tqspeed{0, 1, 1.25, 1.5, 1.75, 2};
    static constexpr LevelTable<float> crabcoopspeed{0, 5, 5.25, 5.5, 6, 6.25};

    // The frog.
    int froghpfinal = 40000;
    int frogshieldhp = 600;
    int frogshieldhpfinal = 600;
    int froglogdmg = 400;         // damage when it swallows a log
    int frogdungsegs = 900;       // seconds to beat it
    int frogmecha2canfail = 2;    // small frogs that may stay hungry
    int frogbpreq = 250;          // insect parts to enter
    int frogresinreq = 2500;      // resin to enter
    bool frogentergems = false;   // gems are paid instead
    int froglives = 2;            // extra lives at the start
    int lives = 0;                // the player's extra lives left; below 0: out of the fight
    bool frogtestmode = false;    // rooms cost and pay nothing
    bool frogpractice = false;    // the same for this room alone
    int frogpracticemax = 3;      // a day
    int frogpracticecounter = 0;  // today
    int frogpenalized = 0;        // saved and loaded, but not used

    bool OfClan() const { return coopmode == 1; }
};
