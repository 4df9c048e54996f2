#pragma once

#include <cstdint>
#include <string>

#include "state/puntos.h"

/// The player's account, the databases, and the server's time.
///
/// Server times count from the beginning of 1900: `nettime` in milliseconds, a "server second" in seconds, and a
/// "server day" in whole days.
struct AccountState {
    bool guest = false;            // plays without an account; nothing is kept on a server
    bool userislogged = false;     // through Google or Facebook
    bool userisloggedios = false;  // through Apple
    std::string fbid;              // the player's id, "temporary" for a guest
    std::string nickname;
    int firstimer = 0;         // 1 once the player owns a saved colony
    int firstday = 0;          // server day on which the colony began
    int curday = 0;            // server day on which the colony was loaded
    std::string ip = "nullo";  // with "-" for "."
    bool resettingprogress = false;

    int64_t nettime = 0;  // 0 until the server has answered

    int whereisplayer = 0;  // 0 in the player's nest, 1 outside, 2 in the red nest, 4 up the tree
    int customscreen = 0;   // opening picture: 1 snow, 2 Halloween, 3 anniversary

    // Loading and saving.
    float loading = 0;          // steps of the loading bar, 1 to 25
    bool cansavenow = false;    // the home map is complete
    bool alreadysaved = false;  // a full save has already run in this interval
    int savetimer = 50;         // seconds between two full saves

    // Addresses of the databases. `userdb` says which one keeps the player's colony: 3 to 12 are us3 to us12,
    // any other number is us1.
    int userdb = 1;
    int currentdb = 0;              // for new players
    std::string us1 = "local:us1";  // shared data: names, leaderboards, settings
    std::string usi = "local:usi";  // each player's `userdb`
    std::string us3 = "local:us3";
    std::string us4 = "local:us4";
    std::string us5 = "local:us5";
    std::string us6 = "local:us6";
    std::string us7 = "local:us7";
    std::string us8 = "local:us8";
    std::string us9 = "local:us9";
    std::string us10 = "local:us10";
    std::string us11 = "local:us11";
    std::string us12 = "local:us12";
    std::string bdp = "local:bdp";              // raid defences
    std::string bdm = "local:bdm";              // finding opponents
    std::string bdc = "local:bdc";              // co-op rooms of clans,
    std::string bdcp = "local:bdcp";            // private ones,
    std::string bdcf = "local:bdcf";            // the free public ones,
    std::string bdctemplate = "local:bdc$num";  // the numbered public ones,
    std::string bdxc = "local:bdxc";            // rooms for Christmas and for practice
    std::string bdclist = "local:bdclist";      // lobbies
    std::string cl1 = "local:cl1";              // clans
};
