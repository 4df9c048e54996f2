#pragma once

#include <array>
#include <string_view>
#include <vector>

#include "state/coop.h"
#include "state/stocks.h"

/// What differs between the rooms of friends, one row for each. What they have in common is in `CoopRoom` and the parts
/// beside it, which look up the differences here.
struct RoomRules {
    int number;              ///< as in `Puntos.coop.cooproom`
    std::string_view scene;  ///< "CoopRoom"
    std::string_view root;   ///< the key above the rooms' records, and above their lobbies
    int* on;                 ///< 1 while the operators have it open; null: always open
    int full = 0;            ///< players needed to begin; 0: any number
    bool soldiers = true;    ///< each player brings some; where there are none, players have lives

    /// A boss's hit points: as the operators set them, and adjusted to the number of players.
    struct Boss {
        int* base = nullptr;
        int* final = nullptr;
    };
    std::array<Boss, 2> bosses;  ///< the second one may be missing
    float* forClan = nullptr;    ///< factor on the hit points for more than ten clan members; null: they never change
    float* harder = nullptr;     ///< another factor on the hit points; null: none

    std::vector<Goods> (*entry)();  ///< the price besides three battle tokens, unless it is free
    int* seconds;                   ///< that the players have to win
    std::string_view music;         ///< during the fight
    int decimals;                   ///< of a player's share of the damage, in percent
    float leadersHeartbeat = 0;     ///< real seconds between the leader's extra heartbeats; 0: none
    double reports = 2;             ///< real seconds between an ant's reports during the fight

    // A win pays once a day.
    int* tries;
    int* clantries = nullptr;
    int* reward = nullptr;  ///< what is paid; null: a win is only counted
    int* prize = nullptr;   ///< how much of it
    int perPetLevel = 0;    ///< how much more for each level of a pet that helps
    int costume = 0;        ///< that can be won, very rarely

    static constexpr int tokens = 3;
    /// The crab's room at Christmas: a row of its own, though `cooproom` is the same as for the other crab.
    static constexpr int christmas = 4;

    /// The rules of the room that the player is in, or is about to enter.
    static const RoomRules& Now();
    static const RoomRules& Of(int number);

    bool IsChristmas() const { return this == &Of(christmas); }
    bool IsOpen() const { return !on || *on == 1; }
    /// It is kept apart from the ordinary rooms: see RoomAddress.
    bool LiesApart() const;

    /// False for practice and trial runs of the frog: they cost nothing and pay nothing.
    bool Counts() const;
    /// Also true if the player has chosen to pay in gems, as these are charged with the boosters.
    bool IsFree() const;
    /// What a win pays, including the pet's bonus.
    Goods Prize() const;
    int Places() const { return full ? full : Puntos.coop.lobbylimit; }
    /// Sets the bosses' `final` hit points for this number of players.
    void Strengthen(int players) const;
};
