#pragma once

#include "state/puntos.h"

/// What the colony has done since it began.
struct StatisticsState {
    int playerdeaths = 0;
    int workerdeaths = 0;
    int soldierdeaths = 0;
    int insectsdefeated = 0;
    int insectscaptured = 0;
    int redworkerskilled = 0;
    int redsoldierskilled = 0;
    int redqueenskilled = 0;
    int fireantskilled = 0;
    int termiteskilled = 0;
    int aphidconquered = 0;
    int aphidsgem = 0;  // farms called back for gems
    int vinekilled = 0;
    int vinegemmed = 0;
    int beemazes = 0;

    int fuseattempts = 0;
    int fusesuccess = 0;
    int fusefails = 0;
    int gemfusion25 = 0;
    int gemfusion50 = 0;

    int pvpbattles = 0;
    int pvpwins = 0;
    int pvploses = 0;
    int botwins = 0;

    int dungattempts = 0;
    int dungcleared = 0;
    int cooprewards = 0;
    int cooprevs = 0;
    int coopresets = 0;
    int coopboosts = 0;
    int crabrewards = 0;
    int crabsadded = 0;
    int frogrewards = 0;
    int frogsadded = 0;
    int frogattempts = 0;

    int drewarded = 0;  // bonuses for all quests of a day
    int day7rew = 0;
    int gemspent = 0;
};
