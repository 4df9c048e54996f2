#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "state/list_of.h"
#include "state/puntos.h"
#include "state/stocks.h"

/// A goal that pays when it is reached.
struct Quest {
    enum Reward { fungus, leaves, seeds, insectParts, gems, honeydew, resin };

    int quant = 1;  // the goal
    int rewardid = fungus;
    int rewardammount = 0;
    int amm = 0;     // reached so far
    int status = 0;  // 1 can be claimed, 2 is claimed
};

/// What a quest pays in.
struct QuestGoods {
    int* stock;
    std::string_view icon;
};

/// By `Quest::Reward`. A reward can't be claimed before its chamber is built (see Stocks::HasPlace).
inline constexpr QuestGoods questGoods[] = {
    {&Puntos.stock.fungusammount, "icon/fungus"},
    {&Puntos.stock.leafammount, "icon/leaf"},
    {&Puntos.stock.seedammount, "icon/seed"},
    {&Puntos.stock.insectammount, "icon/parts"},
    {&Puntos.stock.gems, "icon/gem"},
    {&Puntos.stock.honeyammount, "icon/honeydew"},
    {&Puntos.stock.resineammount, "icon/resin"},
};

/// The story, today's quests, and how far the guide has come.
struct QuestState {
    ListOf<Quest> misiones;  // the story's quests; a quest's number is its index

    ListOf<Quest> diarias;       // all possible quests of a day
    std::vector<int> diariasix;  // indices of today's four
    int diariascompleted = 0;    // claimed today, 5 with the bonus for all
    bool generatenewdailies = false;
    bool retrievedailiesdata = false;  // `dailydata` has been loaded, but not restored yet
    std::string dailydata;             // today's quests as they were saved

    int tutorialcompleted = 0;
    int tutindexcompleted = 0;  // current step, 0 to 24; 200 when finished
    bool dontshowtut = false;   // back from a raid: the current step isn't told again
    bool tutuntold = false;     // the current step was reached away from the home map, and is still to be told
    // How many texts each step has before the last one, which ends with "OK".
    static constexpr int tutcanttextbeforeok[] = {2, 1, 2, 0, 0, 1, 1, 2, 1, 0, 1, 0, 0,
                                                  2, 2, 0, 1, 3, 4, 3, 1, 1, 2, 2, 2};
    int frogday = 0;  // hidden texts heard at the shrine, one a day
};
