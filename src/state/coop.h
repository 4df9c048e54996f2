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
    std::string coopcolor = "000000";
    std::string coopleaderid = "temp";
    std::string coopclanleaderid = "temp";
    int coopbd = 0;  // database: 0 and 99 private, 1 free, others numbered
    int coopshards = 3;
    int lobbylimit = 10;
    int coopdmg = 0;
    std::vector<Ref<Object>> canvases;  // hidden and shown with one button

    // Open at present?
    int coopon = 0;
    int crabon = 0;
    int frogon = 0;

    // What a win pays.
    int coopresinwin = 1;
    int cooplegswin = 1;
    int honwin = 1;
    int coopclanxp = 5;
    int coopclan12res = 15000;
    int coopclanruns = 0;

    // 1 once today's win has paid.
    int tertries = 0;
    int clantertries = 0;
    int crabtries = 0;
    int clancrabtries = 0;
    int frogtries = 0;

    // Wins towards a creature.
    int crabbar = 0;
    int crabmaxbar = 15;
    int frogbar = 0;
    int frogmaxbar = 10;

    // Boosters for the next room.
    bool boostextra = false;
    bool boostspeed = false;
    int boostspeednum = 25;
    bool boostspit = false;
    bool boostplsp = false;
    bool boostcannon = false;
    bool boostaphid = false;
    int boostaccgems = 0;
    float coopextrapspeed = 0;  // percent, from clan and pet
    float coopextrasspeed = 0;

    // Bosses. Their strength is divided by what the number of players says.
    int dungsegs = 600;  // seconds to beat termites or crab
    int tkhp = 20000;
    int tkhpfinal = 20000;
    int tqhp = 25000;
    int tqhpfinal = 25000;
    int crabhp = 50000;
    int crabhpfinal = 50000;
    float hpmultforclan = 1;
    float hpmultforclancrab = 1;
    static constexpr LevelTable<float> hpcalc{1.5, 1.5, 1.5, 1.5, 1.5, 1.5, 1.3, 1.18, 1.1, 1.035, 1};
    // By fives.
    static constexpr LevelTable<float> hpclancalcnew{1.0,   1.0,   1.0, 0.75, 0.6,  0.5, 0.43,
                                                     0.375, 0.333, 0.3, 0.27, 0.25, 0.23};
    static constexpr LevelTable<float> tkspeed{0, 2, 2.25, 2.5, 3, 3.25};
    static constexpr LevelTable<float> tqspeed{0, 1, 1.25, 1.5, 1.75, 2};
    static constexpr LevelTable<float> crabcoopspeed{0, 5, 5.25, 5.5, 6, 6.25};

    // The frog.
    int froghpfinal = 40000;
    int frogshieldhp = 600;
    int frogshieldhpfinal = 600;
    int froglogdmg = 400;
    int frogdungsegs = 900;
    int frogmecha2canfail = 2;
    int frogbpreq = 250;
    int frogresinreq = 2500;
    bool frogentergems = false;
    int froglives = 2;
    int lives = 0;
    bool frogtestmode = false;
    bool frogpractice = false;
    int frogpracticemax = 3;
    int frogpracticecounter = 0;
    int frogpenalized = 0;
};
