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
    int aphidconquered = 0;  // farms
    int aphidsgem = 0;       // farms called back for gems
    int vinekilled = 0;      // vinegaroons
    int vinegemmed = 0;      // vinegaroons called back for gems
    int beemazes = 0;        // treasures brought from the hive

    int fuseattempts = 0;
    int fusesuccess = 0;
    int fusefails = 0;
    int gemfusion25 = 0;  // fusions made 25 points likelier for gems
    int gemfusion50 = 0;  // and 50 points

    int pvpbattles = 0;
    int pvpwins = 0;
    int pvploses = 0;
    int botwins = 0;  // raids won against Dr.Quorril

    int dungattempts = 0;  // fire ants' dungeon
    int dungcleared = 0;
    int cooprewards = 0;  // wins against the termites
    int cooprevs = 0;     // revivals bought in co-op rooms
    int coopresets = 0;   // daily limits reset for gems
    int coopboosts = 0;   // fights with boosters
    int crabrewards = 0;  // wins against the crab
    int crabsadded = 0;   // crabs earned for the army
    int frogrewards = 0;  // wins against the frog
    int frogsadded = 0;   // frogs earned for the army
    int frogattempts = 0;

    int drewarded = 0;  // bonuses for completing all quests of a day
    int day7rew = 0;    // daily gifts of the seventh day
    int gemspent = 0;
};
