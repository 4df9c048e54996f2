#pragma once

#include <array>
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

/// By `Quest::Reward`. Where there is no chamber for it, nothing can be claimed (see Stocks::HasPlace).
inline constexpr QuestGoods questGoods[] = {
    {&Puntos.stock.fungusammount, "icon/fungus"},
    {&Puntos.stock.leafammount, "icon/leaf"},
    {&Puntos.stock.seedammount, "icon/seed"},
    {&Puntos.stock.insectammount, "icon/parts"},
    {&Puntos.stock.gems, "icon/gem"},
    {&Puntos.stock.honeyammount, "icon/honeydew"},
    {&Puntos.stock.resineammount, "icon/resin"},
};

/// Those of the story for which termites are defeated.
inline constexpr std::array termiteQuests = {72, 75, 78, 82, 85, 87, 90, 92, 94, 96, 98, 101};

/// The story, today's quests, and how far the guide has come.
struct QuestState {
    ListOf<Quest> misiones;  // the story; a quest is known by its place in it

    ListOf<Quest> diarias;       // all there are for a day
    std::vector<int> diariasix;  // today's four
    int diariascompleted = 0;    // claimed today, 5 with the bonus for all
    bool generatenewdailies = false;
    bool retrievedailiesdata = false;
    std::string dailydata;

    int tutorialcompleted = 0;
    int tutindexcompleted = 0;  // 0 to 24, then 200
    bool dontshowtut = false;
    bool tutuntold = false;  // the step was reached away from home
    static constexpr int tutcanttextbeforeok[] = {2, 1, 2, 0, 0, 1, 1, 2, 1, 0, 1, 0, 0,
                                                  2, 2, 0, 1, 3, 4, 3, 1, 1, 2, 2, 2};  // by step
    int frogday = 0;  // how many of its hidden texts the guide has told
};
