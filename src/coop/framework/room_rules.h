#pragma once

#include <array>
#include <string_view>
#include <vector>

#include "state/coop.h"
#include "state/stocks.h"

/// What sets the rooms of friends apart. Whatever is done in all three is done once, by `CoopRoom` and the parts beside
/// it, and asks this row.
struct RoomRules {
    int number;              ///< as in `Puntos.coop.cooproom`
    std::string_view scene;  ///< "CoopRoom"
    std::string_view root;   ///< above the rooms' records, and above their lobbies
    int* on;                 ///< 1 while the operators have it open; none: always
    int full = 0;            ///< players without whom it does not begin; 0: who is there is enough
    bool soldiers = true;    ///< each player brings some; without them he has lives

    /// A boss: its hit points in the settings, and against those who have come.
    struct Boss {
        int* base = nullptr;
        int* final = nullptr;
    };
    std::array<Boss, 2> bosses;  ///< the second one may be missing
    float* forClan = nullptr;    ///< how many times as strong for more than ten of a clan; none: always the same
    float* harder = nullptr;     ///< how many times as strong besides

    std::vector<Goods> (*entry)();  ///< beside three battle tokens, unless it is free
    int* seconds;                   ///< to win
    std::string_view music;         ///< of the fight, with its opening
    int decimals;                   ///< of a player's share of the damage, in percent
    float leadersHeartbeat = 0;     ///< real seconds; 0: it has only that of everybody
    double reports = 2;             ///< real seconds from one word of an ant in the fight to the next

    // A win pays once a day.
    int* tries;
    int* clantries = nullptr;
    int* reward = nullptr;  ///< none: it is only counted
    int* prize = nullptr;   ///< how much of it,
    int perPetLevel = 0;    ///< and how much more with a pet that helps
    int costume = 0;        ///< that can be won, very rarely

    static constexpr int tokens = 3;
    /// The crab's room in snow: another row, though `cooproom` is the same.
    static constexpr int christmas = 4;

    /// Of the room that the player is in, or is about to enter.
    static const RoomRules& Now();
    static const RoomRules& Of(int number);

    bool IsChristmas() const { return this == &Of(christmas); }
    bool IsOpen() const { return !on || *on == 1; }
    /// It is kept where nobody else finds it: see RoomAddress.
    bool LiesApart() const;

    /// False for practice and trial runs of the frog: they ask for nothing and pay nothing.
    bool Counts() const;
    /// Whoever has chosen to pay in gems has them among his boosters.
    bool IsFree() const;
    /// What a win pays, with the pet's share.
    Goods Prize() const;
    int Places() const { return full ? full : Puntos.coop.lobbylimit; }
    /// Sets the bosses' final hit points against so many players.
    void Strengthen(int players) const;
};
